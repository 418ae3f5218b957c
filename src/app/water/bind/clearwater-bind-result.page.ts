/*
 * Shows the record of a device after binding and offers the ways on from there. The address of the
 * device comes in as `virtualId`; `bound` loads its record and is shared with the page component,
 * which displays it and reports when the device is to be opened.
 */
import { Component, inject, input, OnInit } from '@angular/core';
import { WaterService } from '@api/water.service';
import { BoundDevicePageComponent } from '@devices/bind/bound-device-page.component';
import { boundRecord } from '@devices/bind/bound-record';
import { DeviceOpenerService } from '@devices/device-opener.service';
import { AlertService } from '@ui/popups/alert.service';
import { InfoRowComponent } from '@ui/rows/info-row.component';

/** The drinking-water device that has just been bound, and whether customers can already pay for it. */
@Component({
  selector: 'app-clearwater-bind-result',
  imports: [BoundDevicePageComponent, InfoRowComponent],
  template: `
    <app-bound-device-page
      title="绑定饮水设备"
      kind="water"
      [bound]="bound"
      exitText="首页"
      home="/clearwater-home"
      next="/clearwater-home/bind-devices"
      (open)="opener.waterDetail({ virtualId: virtualId(), brandId: $event.brandId })"
    >
      @if (bound.record.value(); as record) {
        <app-info-row label="设备类型" [value]="record.device.machineType" />
      }
    </app-bound-device-page>
  `,
})
export class ClearwaterBindResultPage implements OnInit {
  protected readonly opener = inject(DeviceOpenerService);
  private readonly alert = inject(AlertService);

  readonly virtualId = input('');
  /** What the platform wants the operator to know about the device. */
  readonly bindMsg = input('');

  protected readonly bound = boundRecord(inject(WaterService), {
    list: 'clearwater-price-detail',
    editor: 'water-special-price',
  });

  /**
   * The message waits for this hook because the inputs still hold their defaults in the
   * constructor. It runs once per page instance, so coming back to the page doesn't repeat the
   * alert.
   */
  ngOnInit() {
    if (this.bindMsg()) void this.alert.commonAlert('温馨提示', this.bindMsg(), true, '我知道了');
  }

  /**
   * Runs at each entry, so the record is loaded again after a visit to another page.
   */
  ionViewWillEnter() {
    void this.bound.load(this.virtualId());
  }
}
