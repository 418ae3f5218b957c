/*
 * Lists the service subjects that have ticket amounts of their own and opens the form for changing
 * one or adding another. The list is loaded on the first entry and renewed on later ones, so a
 * change made in the form shows after coming back. A tapped set is looked up again in current data
 * before its values travel to the form in the address.
 */
import { Component, inject } from '@angular/core';
import type { TicketTiers } from '@api/ticket.records';
import { TicketService } from '@api/ticket.service';
import { NavController } from '@ionic/angular';
import { FixConfirmFooterComponent } from '@ui/buttons/fix-confirm-footer.component';
import { command } from '@ui/flow/command';
import { PagedList } from '@ui/flow/paged-list';
import { IconComponent } from '@ui/icons/icon.component';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { PagedListComponent } from '@ui/paged-list/paged-list.component';
import { amountsOf } from '../recharge-gear/tiers-form';

/** What customers can pay for tickets, for each service subject with amounts of its own. */
@Component({
  selector: 'app-ticket-gear-list',
  imports: [FixConfirmFooterComponent, IconComponent, NavHeaderComponent, PagedListComponent],
  template: `
    <app-nav-header title="小票档位配置">
      <div class="band">
        <p class="notice">
          <app-icon class="icon" name="megaphoneOutline" />
          <span class="track"
            ><span class="running">若不设置自定义档位，则默认为2、10、20、50、100、150元</span></span
          >
        </p>
      </div>
    </app-nav-header>
    <app-paged-list [list]="tiers" emptyText="暂无记录～">
      @for (set of tiers.drawn(); track set.serviceSubjectId) {
        <section class="card">
          <button type="button" class="row" (click)="change(set)">
            <span>
              <b>{{ set.serviceSubjectName }}</b>
              <small>{{ amountsOf(set) }}</small>
            </span>
            <app-icon class="icon is-minor" name="chevronForward" />
          </button>
        </section>
      }
    </app-paged-list>
    <app-fix-confirm-footer title="+自定义小票档位" (confirmFun)="open()" />
  `,
  styles: `
    .row > :first-child {
      color: var(--ink);
      & small {
        margin-block-start: var(--s4);
        word-break: keep-all;
      }
    }
    .track {
      flex: 1;
      overflow: hidden;
      white-space: nowrap;
    }
    .running {
      display: inline-block;
      animation: run 8s linear 1s infinite;
    }
    @keyframes run {
      from {
        transform: translateX(0);
      }
      50% {
        transform: translateX(-100%);
      }
      50.01% {
        transform: translateX(22rem);
      }
    }
    @media (prefers-reduced-motion: reduce) {
      .track {
        white-space: normal;
      }
      .running {
        animation: none;
      }
    }
  `,
})
export class TicketGearListPage {
  private readonly client = inject(TicketService);
  private readonly nav = inject(NavController);

  /**
   * A template reaches only members of its class, so the imported function is made one.
   */
  protected readonly amountsOf = amountsOf;
  /** All of them come at once. */
  protected readonly tiers = new PagedList(
    () => this.client.getRechargeItem(),
    (tiers: TicketTiers[]) => tiers,
    { pageSize: Infinity },
  );

  /** After a change the list stands where it stood. */
  ionViewWillEnter() {
    // Ionic keeps a page alive under the one opened from it, so this runs at each return too. A
    // list without rows is loaded from the start, which also covers a first set that has just been
    // added.
    if (this.tiers.rows().length) this.tiers.renew();
    else this.tiers.load('all');
  }

  /** A set that has gone meanwhile opens nothing: the empty form is that for a new one. */
  protected readonly change = command(async (tapped: TicketTiers, given) => {
    // What was tapped may be out of date, so the form gets the set found here and not the one on
    // the screen.
    const sets = await given(this.tiers.current());
    // Matched by id, because freshly read sets need not be the same objects as the drawn ones.
    const set = sets.find(({ serviceSubjectId }) => serviceSubjectId === tapped.serviceSubjectId);
    if (set) this.open(set);
    return undefined;
  });

  /**
   * The footer button calls this without a set; the address then carries no values and the form is
   * for a new one. Otherwise the fields of the set become the query parameters, so the form reads
   * them from the address.
   */
  protected open(tiers?: TicketTiers) {
    this.nav.navigateForward('/ticket-home/recharge-gear', { queryParams: tiers });
  }
}
