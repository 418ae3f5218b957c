import { Component, input, output } from '@angular/core';
import type { SimCard } from '@api/device-kind.records';
import { MsFormatPipe } from '@ui/pipes/time.pipes';
import { InfoRowComponent } from '@ui/rows/info-row.component';

/** Whether a device's SIM card is paid for, and how long it lasts. */
@Component({
  selector: 'app-sim-rows',
  imports: [InfoRowComponent, MsFormatPipe],
  host: { class: 'rows' },
  template: `
    <app-info-row label="缴费状态">
      <span [class.alarm]="!card()?.paymentStatus">{{ card()?.paymentStatus ? '正常' : '欠费' }}</span>
    </app-info-row>
    <app-info-row
      label="剩余时间"
      [value]="card()?.timeLeft | msFormat: 'day'"
      [link]="payable() ? '去缴费' : ''"
      [reported]="reported()"
      (linkClick)="pay.emit()"
    />
  `,
})
export class SimRowsComponent {
  readonly card = input<Partial<SimCard> | null>();
  /** Whether "去缴费" is offered. */
  readonly payable = input(true);
  /** Reports a tap on "去缴费" under this name. */
  readonly reported = input('');
  readonly pay = output<void>();
}
