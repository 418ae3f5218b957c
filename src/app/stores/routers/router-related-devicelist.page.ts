/*
 * Loads the devices of the router whose id it is given, once when the page opens, and shows each
 * with its store, number and an id that can be copied. The load state and the cards read the same
 * `devices`, so the cards appear only when there is at least one.
 */
import { Component, inject, input, OnInit } from '@angular/core';
import { ShowerService } from '@api/shower.service';
import { IonContent } from '@ionic/angular';
import { CopyDirective } from '@ui/directives/copy.directive';
import { LoadStateComponent } from '@ui/empty/load-state.component';
import { latest } from '@ui/flow/latest';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { map } from 'rxjs';

/** The devices in the network of one router. */
@Component({
  selector: 'app-router-related-devicelist',
  imports: [CopyDirective, IonContent, LoadStateComponent, NavHeaderComponent],
  template: `
    <app-nav-header title="关联设备列表" />
    <ion-content>
      <main class="page">
        <app-load-state [of]="devices" emptyText="暂无关联设备～" />
        @if (devices.value()?.length) {
          <section class="card">
            @for (device of devices.value(); track device.deviceId) {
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
  /**
   * Takes the device list out of the reply's `data` and keeps `code` beside it, so the result
   * still has the form of a reply. Missing data or a missing list becomes an empty array.
   */
  protected readonly devices = latest((id: number) =>
    this.client
      .getRelatedDevicesReq({ id })
      .pipe(map(({ code, data }) => ({ code, data: data?.devices ?? [] }))),
  );

  ngOnInit() {
    // The check comes before the conversion because `Number('')` is 0, which would ask for a
    // router 0. The promise is left unawaited on purpose, as the template follows `devices`
    // itself.
    if (this.id()) void this.devices.load(Number(this.id()));
  }
}
