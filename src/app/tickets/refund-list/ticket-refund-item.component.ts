/*
 * Draws one refund application and reports taps through outputs, leaving the decision and the tick
 * to its parent. Outside choosing, payFlag selects what stands at the end: two buttons while
 * waiting, a plain text while refunding or in review, and nothing for other states. While
 * choosing, that part is gone and a click on the host emits the choice instead. The large amount
 * is cash and gift added up.
 */
import { Component, input, output } from '@angular/core';
import { TicketRefundState, TicketType } from '@api/ticket.constants';
import type { TicketRefundApplication } from '@api/ticket.records';
import { SquareCheckboxComponent } from '@ui/buttons/square-checkbox.component';
import { IconComponent } from '@ui/icons/icon.component';
import { MobilePipe } from '@ui/pipes/text.pipes';
import { TimeFormatPipe } from '@ui/pipes/time.pipes';
import { YuanPipe } from '@ui/pipes/yuan.pipe';

/** A customer's application for a refund. While several are being chosen, a tap ticks it, and a box takes the place of the decisions. */
@Component({
  selector: 'app-ticket-refund-item',
  imports: [IconComponent, MobilePipe, SquareCheckboxComponent, TimeFormatPipe, YuanPipe],
  host: {
    class: 'card columns',
    '[class.is-choosing]': 'managePopup()',
    '(click)': 'managePopup() && chooseItemFn.emit()',
  },
  template: `
    @if (managePopup()) {
      <app-square-checkbox [checked]="chosen()" />
    }
    <div>
      <small>{{ item().createdAt | timeFormat }}</small>
      <b>{{ item().userMobile && (item().userMobile | mobile) }}</b>
      <small>{{ item().serviceSubjectName }}</small>
    </div>
    <div>
      <span>
        <b class="money">{{ item().amount + item().giftAmount | yuan }}</b>元
      </span>
      @if (item().rechargeType === ticketType.channel) {
        <small>(渠道小票)</small>
      }
      <button type="button" class="link" (click)="$event.stopPropagation(); showBalanceModalFn.emit()">
        查看<app-icon class="icon is-minor" name="chevronForward" />
      </button>
    </div>
    @if (!managePopup()) {
      <div class="end">
        @switch (item().payFlag) {
          @case (states.waiting) {
            <button type="button" class="link" (click)="reviewRefundFn.emit()">审核</button>
            <button type="button" class="link alarm" (click)="rejectRefundFn.emit()">审核不通过</button>
          }
          @case (states.refunding) {
            退款中
          }
          @case (states.inReview) {
            审核进行中
          }
        }
      </div>
    }
  `,
  styles: `
    /* The amount and the decisions stand on the same lines. */
    :host > div {
      align-self: stretch;
      align-content: space-between;
    }
    .end {
      gap: var(--s24);
    }
  `,
})
export class TicketRefundItemComponent {
  readonly item = input.required<TicketRefundApplication>();
  /** Several are being chosen. */
  readonly managePopup = input(false);
  /**
   * Owned by the parent: a tap only asks for a change, and the box follows once this input comes
   * back changed.
   */
  readonly chosen = input(false);
  /**
   * Emitted from the host's click, and only while managePopup is true.
   */
  readonly chooseItemFn = output<void>();
  readonly reviewRefundFn = output<void>();
  readonly rejectRefundFn = output<void>();
  /**
   * Works in both modes. Its button stops the click from reaching the host, or looking at the
   * tickets would also tick the row.
   */
  readonly showBalanceModalFn = output<void>();

  /**
   * The template reaches only members of the class, so the imported constants are held as fields.
   */
  protected readonly states = TicketRefundState;
  protected readonly ticketType = TicketType;
}
