import { Component, effect, inject, input, output, untracked, viewChild } from '@angular/core';
import type { InspectionDevice, InspectionPlan, InspectionStore } from '@api/inspection.records';
import { InspectionService } from '@api/inspection.service';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { EmptyDataComponent } from '@ui/empty/empty-data.component';
import { LoadStateComponent } from '@ui/empty/load-state.component';
import { latest } from '@ui/flow/latest';
import { StoreFoldComponent } from '@ui/rows/store-fold.component';
import { InspectionDeviceItemComponent } from './inspection-device-item.component';

const ALL_DEVICES = 100_000;

/** A store of a plan, which opens to show its devices. */
@Component({
  selector: 'app-inspection-store',
  imports: [
    DataBuriedPointDirective,
    EmptyDataComponent,
    InspectionDeviceItemComponent,
    LoadStateComponent,
    StoreFoldComponent,
  ],
  template: `
    @let one = store();
    <app-store-fold
      #fold
      reported="巡检管理-营业点"
      [subject]="one.serviceSubjectName"
      [store]="one.storeName"
      (openChange)="$event && ask()"
    >
      @if (plan().period) {
        <span end
          >已巡检<span [class.done]="one.doneDeviceCount > 0">{{ one.doneDeviceCount || 0 }}</span
          >/{{ one.totalDeviceCount }}</span
        >
      }
      @if (fold.open()) {
        @for (device of devices.value()?.list ?? []; track device.deviceId) {
          <app-inspection-device-item
            appDataBuriedPoint="巡检管理-设备详情"
            [device]="device"
            [config]="plan().config"
            [storeLocation]="one.storeLocation"
            (click)="opened.emit(device)"
          />
        } @empty {
          @if (devices.value()) {
            <app-empty-data emptyText="无任何设备～" />
          } @else {
            <app-load-state [of]="devices" waiting="获取设备列表中" failed="获取设备列表失败" />
          }
        }
      }
    </app-store-fold>
  `,
  styles: `
    .done {
      color: var(--accent);
    }
  `,
})
export class InspectionStoreComponent {
  private readonly client = inject(InspectionService);
  private readonly fold = viewChild.required<StoreFoldComponent>('fold');

  readonly plan = input.required<InspectionPlan>();
  readonly store = input.required<InspectionStore>();
  /** 0 shows the devices still to inspect, 1 the inspected ones. */
  readonly type = input.required<0 | 1>();
  readonly opened = output<InspectionDevice>();

  protected readonly devices = latest((type: 0 | 1) =>
    this.client.getInspectionDeviceList({
      inspectId: this.plan().id,
      storeId: [this.store().storeId],
      serviceSubjectId: [this.store().serviceSubjectId],
      type,
      category: this.plan().category,
      limit: ALL_DEVICES,
      skip: 0,
    }),
  );

  constructor() {
    // A store that comes anew may have lost devices to the other side.
    effect(() => {
      this.store();
      if (untracked(() => this.fold().open())) this.ask();
    });
  }

  protected ask() {
    this.devices.load(this.type());
  }
}
