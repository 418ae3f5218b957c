import { Component, effect, input } from '@angular/core';
import type { DeviceKey, ModuleInfo } from '@api/device-kind.records';
import type { Reply } from '@core/request.service';
import { IonContent } from '@ionic/angular';
import { CopyDirective } from '@ui/directives/copy.directive';
import { LoadFailedComponent } from '@ui/empty/load-failed.component';
import { latest } from '@ui/flow/latest';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { InfoRowComponent } from '@ui/rows/info-row.component';

/** The page that names a device's communication module and its SIM card. */
@Component({
  selector: 'app-module-info',
  imports: [CopyDirective, InfoRowComponent, IonContent, LoadFailedComponent, NavHeaderComponent],
  template: `
    <app-nav-header title="通信模块" />
    <ion-content>
      <main class="page">
        <section class="card">
          @for (row of rows; track row.key) {
            <app-info-row [label]="row.label" [value]="info.value()?.[row.key]">
              @if (!info.value()?.[row.key]) {
                <span class="hint">未查询到信息</span>
              }
              <button slot="end" type="button" class="link" [appCopy]="info.value()?.[row.key]">复制</button>
            </app-info-row>
          }
        </section>
        @if (info.state() === 'failed') {
          <app-load-failed (retry)="info.reload()" />
        }
      </main>
    </ion-content>
  `,
  styles: ':host { display: contents; }',
})
export class ModuleInfoComponent {
  readonly ask = input.required<(device: DeviceKey) => Reply<ModuleInfo>>();
  readonly virtualId = input('');

  protected readonly info = latest((device: DeviceKey) => this.ask()(device));
  protected readonly rows = [
    { label: 'IMEI', key: 'imei' },
    { label: 'IMSI', key: 'imsi' },
  ] as const;

  constructor() {
    effect(() => {
      if (this.virtualId()) this.info.load({ virtualId: this.virtualId() });
    });
  }
}
