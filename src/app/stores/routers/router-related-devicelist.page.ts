import { Component, inject, input, OnInit } from '@angular/core';
import { ShowerService } from '@api/shower.service';
import { IonContent } from '@ionic/angular';
import { CopyDirective } from '@ui/directives/copy.directive';
import { EmptyDataComponent } from '@ui/empty/empty-data.component';
import { LoadStateComponent } from '@ui/empty/load-state.component';
import { latest } from '@ui/flow/latest';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';

/** The devices in the network of one router. */
@Component({
  selector: 'app-router-related-devicelist',
  imports: [CopyDirective, EmptyDataComponent, IonContent, LoadStateComponent, NavHeaderComponent],
  template: `
    <app-nav-header title="关联设备列表" />
    <ion-content>
      <main class="page">
        @if (found.value(); as answer) {
          @if (answer.devices?.length) {
            <section class="card">
              @for (device of answer.devices; track device.deviceId) {
                <div class="entry">
                  <p>{{ device.storeName }}</p>
                  <b>{{ device.deviceNo }}</b>
                  <p>
                    <span class="id">设备ID：{{ device.deviceId }}</span>
                    <button type="button" class="link end" [appCopy]="device.deviceId">复制</button>
                  </p>
                </div>
              }
            </section>
          } @else {
            <app-empty-data emptyText="暂无关联设备～" />
          }
        } @else {
          <app-load-state [of]="found" />
        }
      </main>
    </ion-content>
  `,
  styles: `
    .entry:first-child {
      border: 0;
    }
    .entry > p {
      min-inline-size: 0;
    }
    .id {
      overflow: hidden;
      text-overflow: ellipsis;
      white-space: nowrap;
    }
  `,
})
export class RouterRelatedDevicelistPage implements OnInit {
  private readonly client = inject(ShowerService);

  readonly id = input('');
  protected readonly found = latest((id: number) => this.client.getRelatedDevicesReq({ id }));

  ngOnInit() {
    if (this.id()) void this.found.load(Number(this.id()));
  }
}
