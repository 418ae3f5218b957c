import { Component, ElementRef, inject, input, output } from '@angular/core';
import { TicketRefundState } from '@api/ticket.constants';
import type { TicketRefundApplication } from '@api/ticket.records';
import { SquareCheckboxComponent } from '@ui/buttons/square-checkbox.component';
import { onChange } from '@ui/flow/on-change';
import { MobilePipe } from '@ui/pipes/text.pipes';
import { TimeFormatPipe } from '@ui/pipes/time.pipes';
import { YuanPipe } from '@ui/pipes/yuan.pipe';

/** So long a finger may still be on its way to what lay here before. */
const SETTLES_MS = 500;

/** A customer who wants his money back. While several are being chosen, a box takes the place of the decisions. */
@Component({
  selector: 'app-ticket-refund-item',
  imports: [MobilePipe, SquareCheckboxComponent, TimeFormatPipe, YuanPipe],
  host: { class: 'card columns' },
  template: `
    <div>
      <small>{{ item().createdAt | timeFormat }}</small>
      <b>{{ item().userMobile && (item().userMobile | mobile) }}</b>
      <small>{{ item().serviceSubjectName }}</small>
    </div>
    <div>
      <span>
        <b class="money">{{ item().amount + item().giftAmount | yuan }}</b>元
      </span>
      @if (item().giftAmount) {
        <small>可退{{ item().amount | yuan }}元</small>
      }
      @if (item().rechargeType === 12) {
        <small>(渠道小票)</small>
      }
      <button type="button" class="link" (click)="showBalanceModalFn.emit()">查看</button>
    </div>
    <div class="end">
      @switch (item().payFlag) {
        @case (states.waiting) {
          @if (managePopup()) {
            <app-square-checkbox [checked]="chosen()" (change)="chooseItemFn.emit()" />
          } @else {
            <button type="button" class="link" (click)="reviewRefundFn.emit()">审核</button>
            <button type="button" class="link alarm" (click)="rejectRefundFn.emit()">审核不通过</button>
          }
        }
        @case (states.refunding) {
          退款中
        }
        @case (states.inReview) {
          审核进行中
        }
      }
    </div>
  `,
  styles: `
    .end {
      gap: var(--s24);
    }
  `,
})
export class TicketRefundItemComponent {
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  readonly item = input.required<TicketRefundApplication>();
  /** Where it stands. When that changes it takes no taps for a moment: they are meant for another customer. */
  readonly place = input('');
  /** Several are being chosen. */
  readonly managePopup = input(false);
  readonly chosen = input(false);
  readonly chooseItemFn = output<void>();
  readonly reviewRefundFn = output<void>();
  readonly rejectRefundFn = output<void>();
  readonly showBalanceModalFn = output<void>();

  protected readonly states = TicketRefundState;

  constructor() {
    onChange(this.place, () => this.element.animate({ pointerEvents: ['none', 'none'] }, SETTLES_MS));
  }
}
