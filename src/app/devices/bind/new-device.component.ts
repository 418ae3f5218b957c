import { Component, computed, input, OnInit, output } from '@angular/core';
import type { DeviceDetail, DeviceKey } from '@api/device-kind.records';
import type { PriceKind } from '@api/price.records';
import type { Id } from '@api/values';
import type { Reply } from '@core/request.service';
import { LoadStateComponent } from '@ui/empty/load-state.component';
import { latest } from '@ui/flow/latest';
import { ModuleTypePipe } from '@ui/pipes/device.pipes';
import { InfoRowComponent } from '@ui/rows/info-row.component';
import { BindResultComponent } from './bind-result.component';
import type { PricedDevice } from './default-price';
import { DefaultPriceRowComponent } from './default-price-row.component';

/** A device that has just been bound, as the form knew it: its record comes later, or not at all. */
export interface NewDevice {
  virtualId: string;
  typeName: string;
  moduleType: number;
  subjectName?: string;
  storeName: string;
}

/** The device that has just been bound, and whether customers can already pay for it. */
@Component({
  selector: 'app-new-device',
  imports: [
    BindResultComponent,
    DefaultPriceRowComponent,
    InfoRowComponent,
    LoadStateComponent,
    ModuleTypePipe,
  ],
  template: `
    <app-bind-result (next)="next.emit()" (open)="open.emit()">
      <section class="card">
        <header class="section-title"><h2>设备信息</h2></header>
        @let store = record.value()?.store;
        <app-info-row label="设备类型" [value]="bound().typeName" />
        <app-info-row label="通信方式" [value]="bound().moduleType | moduleType" />
        <app-info-row label="学校/小区/酒店" [value]="store?.serviceObjectName ?? bound().subjectName" />
        <app-info-row label="营业点" [value]="store?.name ?? bound().storeName" />
        <app-default-price-row
          [kind]="kind()"
          [query]="priced()"
          (open)="openPrice.emit({ record: record.value()!, isPriced: $event })"
        />
      </section>
      @if (record.missed()) {
        <app-load-state [of]="record" />
      }
    </app-bind-result>
  `,
})
export class NewDeviceComponent implements OnInit {
  readonly bound = input.required<NewDevice>();
  readonly kind = input.required<PriceKind>();
  readonly ask =
    input.required<
      (device: DeviceKey) => Reply<DeviceDetail<{ serviceSubjectId?: Id; deviceTypeId: number }>>
    >();
  readonly next = output<void>();
  readonly open = output<void>();
  /** For `openDefaultPrice`. */
  readonly openPrice = output<PricedDevice>();

  protected readonly record = latest((device: DeviceKey) => this.ask()(device));
  protected readonly priced = computed(() => {
    const device = this.record.value()?.device;
    return device && { serviceSubjectId: device.serviceSubjectId!, typeId: device.deviceTypeId };
  });

  ngOnInit() {
    void this.record.load({ virtualId: this.bound().virtualId });
  }
}
