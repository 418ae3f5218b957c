import { Component, input, output } from '@angular/core';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { IconComponent } from '@ui/icons/icon.component';
import { DeviceTypeNamePipe } from '@ui/pipes/washer.pipes';
import { InfoRowComponent } from '@ui/rows/info-row.component';

/** Where an order knows its machine to stand. */
interface OrderPlace {
  serviceSubjectName: string;
  storeName: string;
  deviceTypeId: number | string;
  deviceNo: string;
}

/** Where an order was made, the way to its machine, and what that did. What the page puts inside stands before the link. */
@Component({
  selector: 'app-order-place',
  imports: [DataBuriedPointDirective, DeviceTypeNamePipe, IconComponent, InfoRowComponent],
  host: { class: 'card' },
  template: `
    <app-info-row class="is-one-line" label="学校" [value]="order()?.serviceSubjectName" />
    <app-info-row label="营业点" [value]="order()?.storeName" />
    <app-info-row label="设备情况">
      @if (order(); as order) {
        {{ order.deviceTypeId | deviceTypeName }}{{ order.deviceNo }}号
      }
      <ng-container ngProjectAs="[slot=end]"><ng-content /></ng-container>
      @if (order()) {
        <button
          slot="end"
          type="button"
          class="link"
          [appDataBuriedPoint]="reported()"
          (click)="openDevice.emit()"
        >
          去查看<app-icon class="icon is-minor" name="chevronForward" />
        </button>
      }
    </app-info-row>
    <app-info-row label="程序" [value]="program()" />
  `,
})
export class OrderPlaceComponent {
  /** Empty until the order has come. */
  readonly order = input<OrderPlace>();
  readonly program = input.required<string | undefined>();
  /** Reports a tap on "去查看" under this name. */
  readonly reported = input.required<string>();
  readonly openDevice = output<void>();
}
