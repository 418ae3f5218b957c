/*
 * Lists the recharges of single cards, for one card number or without one. The field starts with
 * the uid from the address, and the first load uses it. Typing changes only the field's signal;
 * the list follows when the form is submitted. Clearing the field or pulling the list goes back to
 * a search without a number, and the button in the header leads to the recharges made in batches.
 */
import { Component, inject, input, linkedSignal, OnInit } from '@angular/core';
import { CloudCardService } from '@api/cloud-card.service';
import { NavController } from '@ionic/angular';
import { PagedList } from '@ui/flow/paged-list';
import { IconComponent } from '@ui/icons/icon.component';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { PagedListComponent } from '@ui/paged-list/paged-list.component';
import { Name2pathPipe } from '@ui/pipes/text.pipes';
import { TimeFormatPipe } from '@ui/pipes/time.pipes';
import { YuanPipe } from '@ui/pipes/yuan.pipe';
import { CardNoPipe } from '../card-number';

/** What came onto single cards. The search takes a typed card number. */
@Component({
  selector: 'app-cloud-card-record',
  imports: [
    CardNoPipe,
    IconComponent,
    Name2pathPipe,
    NavHeaderComponent,
    PagedListComponent,
    TimeFormatPipe,
    YuanPipe,
  ],
  template: `
    <app-nav-header
      title="云卡充值记录"
      [showRightBtn]="true"
      rightBtnText="批量充值记录"
      (handleRightBtn)="openBatches()"
    >
      <form class="band" (submit)="$event.preventDefault(); find(typed())">
        <div class="search">
          <app-icon class="icon" name="search" />
          <input
            #field
            enterkeyhint="search"
            placeholder="卡号搜索"
            [value]="typed()"
            (input)="typed.set(field.value)"
          />
          @if (typed()) {
            <button type="button" aria-label="清空" (click)="findAll()">
              <app-icon class="icon" name="closeCircle" />
            </button>
          }
          <button type="submit" class="link">搜索</button>
        </div>
      </form>
    </app-nav-header>

    <app-paged-list [list]="recharges" (pulled)="findAll()">
      <div empty class="empty">
        <img alt="" [src]="'noDates' | name2path" />
        <p>暂无充值记录</p>
      </div>
      @for (recharge of recharges.drawn(); track $index) {
        <section class="card">
          <div class="entry">
            <p>
              <b>卡号：{{ recharge.uid | cardNo }}</b>
              <b class="money end">+{{ recharge.amount | yuan }}元</b>
            </p>
            <p>
              {{ recharge.serviceSubjectName }}
              <span class="end">当期余额：{{ recharge.balance | yuan }}元</span>
            </p>
            <p>
              操作人：{{ recharge.createdBy }}
              <span class="end">操作时间：{{ recharge.createdAtUnix | timeFormat }}</span>
            </p>
          </div>
        </section>
      }
    </app-paged-list>
  `,
  styles: `
    .entry {
      padding-block: var(--s8);
      border: 0;
      & > p:first-of-type {
        color: var(--ink);
        font-size: var(--body);
      }
      & > p > .end {
        flex: none;
      }
    }
  `,
})
export class CardRechargeRecordsPage implements OnInit {
  private readonly client = inject(CloudCardService);
  /**
   * Needed only for the way to the batches; everything else happens on this page.
   */
  private readonly nav = inject(NavController);

  readonly uid = input<string>();
  /**
   * Has the address as its starting value and can be overwritten by typing. If the uid in the
   * address changed, the typed text would give way to it, though the list would not load by
   * itself.
   */
  protected readonly typed = linkedSignal(() => this.uid() ?? '');
  /**
   * The query is the bare card number. An empty text is sent as it is and stands for no particular
   * card.
   */
  protected readonly recharges = new PagedList(
    (uid: string, page) => this.client.cloudCardRechargeList({ uid, ...page }),
    recharges => recharges,
  );

  /**
   * The uid from the address is available from here on and not in the constructor. Without one,
   * the search starts with an empty text.
   */
  ngOnInit() {
    this.find(this.typed());
  }

  /**
   * Loads for the number it is given and leaves the field alone, so a caller that passes something
   * other than the typed text has to bring the field into line itself, as findAll() does.
   */
  protected find(uid: string) {
    this.recharges.load(uid);
  }

  /**
   * Also runs when the list is pulled, so pulling drops the search instead of repeating it. The
   * field is emptied along with the load; otherwise it would still show a number that the list no
   * longer follows.
   */
  protected findAll() {
    this.typed.set('');
    this.find('');
  }

  /**
   * Takes no card number along: the batches are opened without regard to what is typed here.
   */
  protected openBatches() {
    this.nav.navigateForward('/could-card-home/recharge-recoder');
  }
}
