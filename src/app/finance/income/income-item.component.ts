/*
 * Shows one movement of the account as a card: the kind of operation, the balance, the signed
 * amount and the time. Operation 1 adds its status message if there is one; operation 0 adds the
 * category and the income id and has its amount coloured.
 */
import { Component, input } from '@angular/core';
import { isOutlay } from '@api/capital.constants';
import type { FlowRecord } from '@api/capital.records';
import { OperationPayPipe } from '@ui/pipes/order.pipes';
import { TimeFormatPipe } from '@ui/pipes/time.pipes';
import { YuanPipe } from '@ui/pipes/yuan.pipe';
import { RecordCardComponent } from '../record-card.component';

/** A movement of the income account. */
@Component({
  selector: 'app-income-item',
  imports: [OperationPayPipe, RecordCardComponent, TimeFormatPipe, YuanPipe],
  template: `
    @let flow = recoderItem();
    <app-record-card>
      <span>
        <b>{{ flow.operation | operationPay }}</b>
        @if (flow.operation === 1 && flow.statusMsg) {
          <span class="alarm">({{ flow.statusMsg }})</span>
        }
        @if (flow.operation === 0) {
          ({{ flow.categoryName }})-{{ flow.incomeId }}
        }
      </span>
      <small>余额：{{ flow.balance | yuan }}</small>
      <b end [class.alarm]="flow.operation === 0">{{ sign() }}{{ flow.pament | yuan }}</b>
      <small end>{{ flow.createAt | timeFormat }}</small>
    </app-record-card>
  `,
})
export class IncomeItemComponent {
  readonly recoderItem = input.required<FlowRecord>();

  /** A negative amount brings its own. */
  protected sign() {
    // A zero amount is not negative, so it still gets a sign. An amount of 5 shows a minus if
    // isOutlay holds for the operation and a plus otherwise.
    const { operation, pament } = this.recoderItem();
    if (pament < 0) return '';
    return isOutlay(operation) ? '-' : '+';
  }
}
