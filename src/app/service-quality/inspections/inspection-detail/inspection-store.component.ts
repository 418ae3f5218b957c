/*
 * Shows one store of a plan as a fold and lists its devices inside. The devices are requested when
 * the fold opens, so a store that stays closed costs no request. Each device row gets the check
 * items of the plan, and a click on a row hands the device to the parent. Whether the fold is open
 * is kept here and passed down; the fold itself just reports that it wants to turn.
 */
import { Component, inject, input, linkedSignal, output } from '@angular/core';
import type { InspectionDevice, InspectionPlan, InspectionStore } from '@api/inspection.records';
import { InspectionService } from '@api/inspection.service';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { LoadStateComponent } from '@ui/empty/load-state.component';
import { latest } from '@ui/flow/latest';
import { StoreFoldComponent } from '@ui/rows/store-fold.component';
import { InspectionDeviceItemComponent } from './inspection-device-item.component';

/**
 * The list is asked for in one go, from row 0, so this limit has to lie above the number of
 * devices in a store.
 */
const ALL_DEVICES = 100_000;

/** A store of a plan, which opens to show its devices. */
@Component({
  selector: 'app-inspection-store',
  imports: [DataBuriedPointDirective, InspectionDeviceItemComponent, LoadStateComponent, StoreFoldComponent],
  template: `
    @let one = store();
    <app-store-fold
      reported="巡检管理-营业点"
      [above]="one.serviceSubjectName"
      [name]="one.storeName"
      [open]="open()"
      (openChange)="turn($event)"
    >
      @if (plan().period) {
        <span end
          >已巡检<span [class.done]="one.doneDeviceCount > 0">{{ one.doneDeviceCount }}</span
          >/{{ one.totalDeviceCount }}</span
        >
      }
      @if (open()) {
        @for (device of devices.value()?.list ?? []; track device.deviceId) {
          <app-inspection-device-item
            appDataBuriedPoint="巡检管理-设备详情"
            [device]="device"
            [config]="plan().config"
            [storeLocation]="one.storeLocation"
            (click)="opened.emit(device)"
          />
        }
        <app-load-state [of]="devices" waiting="获取设备列表中" failed="获取设备列表失败" />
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

  readonly plan = input.required<InspectionPlan>();
  readonly store = input.required<InspectionStore>();
  /** 0 shows the devices still to inspect, 1 the inspected ones. */
  readonly type = input.required<0 | 1>();
  readonly opened = output<InspectionDevice>();

  /**
   * The inputs are read when the function runs, not when the field is made: required inputs have
   * no value yet while the fields are being set up.
   */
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

  /** Stores that come anew are closed. */
  protected readonly open = linkedSignal({ source: this.store, computation: () => false });

  /**
   * Each opening asks again, so a store that is closed and reopened shows the devices of that
   * moment, for the type then given. Closing asks nothing.
   */
  protected turn(open: boolean) {
    this.open.set(open);
    if (open) this.devices.load(this.type());
  }
}
