/*
 * Shows the device whose virtualId openResult has put into the address. The record made by
 * boundRecord is handed to the shared page component, which draws it, while this page starts its
 * loading and opens the device's own page.
 */
import { Component, inject, input } from '@angular/core';
import { ShowerService } from '@api/shower.service';
import { BoundDevicePageComponent } from '@devices/bind/bound-device-page.component';
import { boundRecord } from '@devices/bind/bound-record';
import { NavController } from '@ionic/angular';
import { InfoRowComponent } from '@ui/rows/info-row.component';

/** The shower that has just been bound, and whether customers can already pay for it. */
@Component({
  selector: 'app-shower-bind-result',
  imports: [BoundDevicePageComponent, InfoRowComponent],
  template: `
    <app-bound-device-page
      title="绑定淋浴设备"
      kind="shower"
      [bound]="bound"
      exitText="退出"
      home="/shower-home"
      next="/shower-home/select-kind"
      (open)="openDevice()"
    >
      <app-info-row label="设备类型" value="淋浴" />
    </app-bound-device-page>
  `,
})
export class ShowerBindResultPage {
  private readonly nav = inject(NavController);

  readonly virtualId = input('');

  protected readonly bound = boundRecord(inject(ShowerService), {
    list: 'shower-price-detail',
    editor: 'shower-set-price',
  });

  /**
   * Ionic keeps a page alive under those opened from it and calls this at each return, so the
   * record is read anew then.
   */
  ionViewWillEnter() {
    void this.bound.load(this.virtualId());
  }

  protected openDevice() {
    // Given as a list, the id becomes one segment of the path, encoded by the router.
    this.nav.navigateForward(['/shower-home/device-detail', this.virtualId()]);
  }
}
