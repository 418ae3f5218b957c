/*
 * Draws one card with its state, owner and balance, and below it the actions that apply. The
 * card's state and whether its mobile is virtual decide which actions are offered, and the
 * operator's permissions then remove some of them. Most actions navigate with the card's data in
 * the address. Recharging is handed to the parent through an output, as the amount is asked for
 * there.
 */
import { Component, computed, inject, input, output } from '@angular/core';
import type { CloudCard } from '@api/cloud-card.records';
import { PermissionService } from '@core/permission.service';
import { NavController } from '@ionic/angular';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { MobilePipe } from '@ui/pipes/text.pipes';
import { YuanPipe } from '@ui/pipes/yuan.pipe';
import { CardNoPipe } from '../card-number';

/**
 * The name is the button's text, its key in the template and the end of its tracking name, so it
 * has to be unique within a card.
 */
interface Action {
  name: string;
  permission: string;
  act: () => void;
}

/**
 * Indexed by bindStatus, so the order matters: 0 is drawn as danger, 1 plain, 2 as on.
 */
const LOOKS = ['is-danger', '', 'is-on'];

/** A card with what can be done about it: a customer's leads to the customer's tickets, any other has records of its own. */
@Component({
  selector: 'app-cloud-card-item',
  imports: [CardNoPipe, DataBuriedPointDirective, MobilePipe, YuanPipe],
  host: { class: 'card' },
  template: `
    <div class="entry">
      <p>
        <b>NO.{{ card().uid | cardNo }}</b>
        <span class="tag end {{ look() }}">{{ card().bindStatusName }}</span>
      </p>
      <p>
        {{ hasCustomer() ? (card().mobile | mobile) : '尚未绑定手机号' }}
        @if (card().bindStatus !== 0) {
          <span class="end">
            <b class="money">{{ card().balance | yuan }}</b>元
          </span>
        }
      </p>
      @if (card().bindStatus !== 0) {
        <p>{{ card().serviceSubjectName }}</p>
      }
    </div>
    @if (actions().length) {
      <div class="line">
        @for (action of actions(); track action.name) {
          <button
            type="button"
            class="link"
            [appDataBuriedPoint]="'云卡管理-' + action.name"
            (click)="action.act()"
          >
            {{ action.name }}
          </button>
        }
      </div>
    }
  `,
  styles: `
    :host {
      display: block;
    }
    .entry {
      padding-block: var(--s8);
      border: 0;
      & > p:first-of-type {
        color: var(--ink);
        font-size: var(--body);
      }
    }
    .money {
      font-size: var(--title);
    }
    .line {
      justify-content: flex-end;
      gap: var(--s24);
      border-block-start: 1px solid var(--line);
    }
  `,
})
export class CloudCardItemComponent {
  private readonly nav = inject(NavController);
  private readonly permissions = inject(PermissionService);

  readonly card = input.required<CloudCard>();
  /**
   * Carries no card, because the parent knows which one it gave to this item.
   */
  readonly recharge = output<void>();

  /**
   * A state beyond the three known ones gets no extra class.
   */
  protected readonly look = computed(() => LOOKS[this.card().bindStatus] ?? '');
  /**
   * Only decides whether the mobile is shown. A card in state 1 with a real mobile shows it and
   * still has no actions.
   */
  protected readonly hasCustomer = computed(() => {
    const { bindStatus, isVirtualMobile, mobile } = this.card();
    return bindStatus !== 0 && !isVirtualMobile && !!mobile;
  });
  /**
   * May refer to offered although that field is declared later, because a computed runs when it is
   * first read and not while the fields are set up. When no action is left, the template omits the
   * whole row of buttons.
   */
  protected readonly actions = computed(() =>
    this.offered().filter(({ permission }) => this.permissions.checkPermission(permission)),
  );
  /**
   * There are three outcomes: a real mobile in state 2 gets the ticket actions, a virtual mobile
   * in any state but 0 gets the card actions, and everything else gets none.
   */
  private readonly offered = computed((): Action[] => {
    const {
      bindStatus,
      isVirtualMobile,
      uid,
      mobile,
      serviceSubjectId: ssId,
      serviceSubjectName: ssName,
    } = this.card();
    // Returns a function, so building the list navigates nowhere; that happens on the click.
    const open = (page: string, queryParams: object) => () =>
      void this.nav.navigateForward(page, { queryParams });
    if (!isVirtualMobile && bindStatus === 2) {
      const gift = { ssId, ssName, mobile, type: 'freeTicket' };
      return [
        {
          name: '购票记录',
          permission: 'billRecharge',
          act: open('/ticket-home/buy-recoder', { ssId, mobile }),
        },
        { name: '消费记录', permission: 'billConsume', act: open('/ticket-home/cash-log', { ssId, mobile }) },
        { name: '小票充值', permission: 'billGift', act: open('/marketing-home/gift-ticket', gift) },
      ];
    }
    // A real mobile that gets this far is not in state 2. What passes this line has a virtual
    // mobile and a state other than 0.
    if (!isVirtualMobile || bindStatus === 0) return [];
    // Cuts at the full-width bracket: "A1B2C3D4（云卡）" becomes "A1B2C3D4", and a uid without a
    // bracket stays whole. The consumption action below passes the uid uncut.
    const recharges = { ssId, uid: uid.split('（')[0] };
    return [
      { name: '充卡记录', permission: 'waterCardRecord', act: open('/could-card-home/recoder', recharges) },
      {
        name: '云卡消费',
        permission: 'waterCardConsume',
        act: open('/could-card-home/shop-recoder', { ssId, uid, ssName }),
      },
      { name: '云卡充值', permission: 'waterCardRecharge', act: () => this.recharge.emit() },
    ];
  });
}
