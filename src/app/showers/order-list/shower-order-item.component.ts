/*
 * Draws one shower order as a card in the list, with its device number, its amount and the name of
 * its status. It keeps no state of its own: `isOpen` and `isOdd` follow from the status in `info`.
 * Taps are handed to the parent as outputs, which decides where they lead.
 */
import { Component, computed, input, output } from '@angular/core';
import type { ListedShowerOrder } from '@api/shower.records';
import { OrderCardComponent } from '@devices/order-list/order-card.component';
import { YuanPipe } from '@ui/pipes/yuan.pipe';

/** What a running shower costs is known once it has ended. */
const LAST_RUNNING = 20;
/** From here on an order did not end as the customer meant it. */
const LAST_USUAL_END = 51;

/**
 * The list page writes this selector as a tag, so the two have to change together.
 */
@Component({
  selector: 'app-washer-order-item',
  imports: [OrderCardComponent, YuanPipe],
  template: `
    <app-order-card
      reported="淋浴订单-详情按钮"
      late="严重超时 "
      [order]="info()"
      [device]="info().deviceNo + '号 '"
      (explain)="tipShowClick.emit()"
      (opened)="goDetailClick.emit(info())"
    >
      <span amount>
        @if (isOpen()) {
          待结算
        } @else {
          <b class="money">{{ info().payPrice | yuan }}</b>元
        }
      </span>
      <span [class.odd]="isOdd()">{{ info().statusName }}</span>
    </app-order-card>
  `,
  styles: `
    b {
      font-size: var(--title);
    }
    .odd {
      color: #ff4d3d;
    }
  `,
})
export class ShowerOrderItemComponent {
  readonly info = input.required<ListedShowerOrder>();
  readonly tipShowClick = output<void>();
  readonly goDetailClick = output<ListedShowerOrder>();

  /**
   * Status 20 still reads 待结算, and from 21 on `payPrice` is shown.
   */
  protected readonly isOpen = computed(() => this.info().status <= LAST_RUNNING);
  /**
   * The limit itself is usual: 51 keeps the plain colour and 52 turns red.
   */
  protected readonly isOdd = computed(() => this.info().status > LAST_USUAL_END);
}
