/*
 * Draws the start page for shop tickets from two fixed tables, one for marketing activities and
 * one for functions. Each table is turned into menu entries when the module loads, and a tap hands
 * the entry to the menu service, which both groups share. The functions are first narrowed to the
 * permitted ones, while the activities are all drawn. The agreement sits at the end of the
 * template and covers the page until it has been accepted.
 */
import { Component, computed, inject } from '@angular/core';
import { IonContent, NavController } from '@ionic/angular';
import { NorvubuttonComponent } from '@ui/buttons/norvubutton.component';
import { FixMultipleSubjectComponent } from '@ui/choosers/fix-multiple-subject.component';
import { CheckPermissionDirective } from '@ui/directives/check-permission.directive';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { IconComponent } from '@ui/icons/icon.component';
import { IconfontPipe } from '@ui/icons/iconfont.pipe';
import type { MenuEntry } from '@ui/menu/menu-entry';
import { MenuService } from '@ui/menu/menu.service';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { Name2pathPipe } from '@ui/pipes/text.pipes';
import { TicketAgreementComponent } from './ticket-agreement.component';

/**
 * A menu entry that is drawn with a picture and a line of text in place of an icon.
 */
interface Activity extends MenuEntry {
  /**
   * A bare name; the template sends it through name2path to get the address of the image.
   */
  picture: string;
  desc: string;
}

/**
 * The four activities share one route and differ in the type they pass along. The first row opens
 * marketing-home/list with type rechargeGift and carries the permission
 * marketingInfo|billGiftAbove. The columns are read by position, so a new row has to keep their
 * order; as const makes each row a tuple, which lets the compiler notice a missing column. The
 * icon is empty because the picture takes its place. Names have to differ, as the template tracks
 * the buttons by them, and they also end up in the reported text.
 */
const activities = (
  [
    ['多充多送', '限时多充多送，刺激用户储值', 'ticket_chu', 'rechargeGift', 'billGiftAbove'],
    ['赠送小票', '指定手机号，精准赠送票额', 'ticket_song', 'freeTicket', 'billGift'],
    ['新用户补贴', '精准营销，助力初期项目运营', 'ticket_xin', 'newUser', 'billSubsidy'],
    ['周期补贴', '按周期，针对不同群体精准补贴', 'ticket_month', 'periodAllowance', 'billPeriodicSubsidy'],
  ] as const
).map(([name, desc, picture, type, permission]): Activity => ({
  name,
  desc,
  picture,
  iconfont: '',
  route: ['marketing-home', 'list'],
  queryParams: { type },
  permission: `marketingInfo|${permission}`,
}));

/**
 * Here a route is written as one string with slashes and wrapped in an array, so the first row
 * gives a route with the single part ticket-home/list. Names must differ here too, because they
 * are the track keys. Permissions may repeat: billRefund stands for both handling refunds and the
 * refund switch, so those two come and go together if it is what decides.
 */
const functions = (
  [
    ['顾客小票', 'icon-gukechaxun', 'ticket-home/list', 'billMember'],
    ['购票记录', 'icon-goupiaojilu', 'ticket-home/buy-recoder', 'billRecharge'],
    ['消费记录', 'icon-xiaofeijilu', 'ticket-home/cash-log', 'billConsume'],
    ['退票处理', 'icon-tuipiaochuli', 'ticket-home/refund-list', 'billRefund'],
    ['收入转出', 'icon-shouruzhuanchu', 'my/income', 'capitalIncome'],
    ['购票档位', 'icon-goupiaodangwei', 'ticket-home/gear-list', 'billRechargeItem'],
    ['退票开关', 'icon-tuipiaokaiguan', 'ticket-home/refund-switch', 'billRefund'],
  ] as const
).map(([name, iconfont, route, permission]): MenuEntry => ({ name, iconfont, route: [route], permission }));

/** Everything about shop tickets begins here. */
@Component({
  selector: 'app-ticket-home',
  imports: [
    CheckPermissionDirective,
    DataBuriedPointDirective,
    FixMultipleSubjectComponent,
    IconComponent,
    IconfontPipe,
    IonContent,
    Name2pathPipe,
    NavHeaderComponent,
    NorvubuttonComponent,
    TicketAgreementComponent,
  ],
  template: `
    <app-nav-header title="店铺小票">
      <div class="band">
        <app-fix-multiple-subject appDataBuriedPoint="店铺小票-主体筛选" />
      </div>
    </app-nav-header>
    <ion-content>
      <main class="page">
        <section class="card report" appCheckPermission="billReport">
          <img alt="" [src]="'ticket_statistics_bg' | name2path" />
          <app-norvubutton
            buttonText="查看报表"
            appDataBuriedPoint="店铺小票-查看报表"
            (clickFn)="openStatistics()"
          />
        </section>

        <section class="card">
          <header class="section-title"><h2>营销活动</h2></header>
          <div class="activities">
            @for (activity of activities; track activity.name) {
              <button
                type="button"
                [appDataBuriedPoint]="'店铺小票-营销活动-' + activity.name"
                (click)="menu.open(activity)"
              >
                <img alt="" [src]="activity.picture | name2path" />
                <b>{{ activity.name }}</b>
                <small>{{ activity.desc }}</small>
              </button>
            }
          </div>
        </section>

        @if (functions().length) {
          <section class="card">
            <header class="section-title"><h2>功能区</h2></header>
            <nav class="icons">
              @for (entry of functions(); track entry.name) {
                <button
                  type="button"
                  [appDataBuriedPoint]="'店铺小票-功能区-' + entry.name"
                  (click)="menu.open(entry)"
                >
                  <app-icon class="icon" [src]="entry.iconfont | iconfont" />
                  {{ entry.name }}
                </button>
              }
            </nav>
          </section>
        }
      </main>
    </ion-content>
    <app-ticket-agreement />
  `,
  styles: `
    .report {
      padding: 0 0 var(--s16);
      & > img {
        display: block;
        inline-size: 100%;
        margin-block-end: var(--s16);
      }
    }
    .activities {
      display: grid;
      grid-template-columns: repeat(2, minmax(0, 1fr));
      gap: var(--s8);
      padding-block-end: var(--s12);
      & > button {
        display: grid;
        grid-template-columns: auto 1fr;
        gap: 0 var(--s8);
        align-items: center;
        align-content: start;
        padding: var(--s8);
        border-radius: var(--round-s);
        background: var(--sunken);
      }
      & img {
        inline-size: var(--icon-l);
        block-size: var(--icon-l);
      }
      & small {
        grid-column: 1 / -1;
        margin-block-start: var(--s4);
        color: var(--ink-3);
        font-size: var(--note);
      }
    }
  `,
})
export class TicketHomePage {
  /**
   * Not private, because the template calls open on it directly.
   */
  protected readonly menu = inject(MenuService);
  private readonly nav = inject(NavController);

  protected readonly activities = activities;
  /**
   * The argument is the table above, not this field of the same name. Being computed, the result
   * follows any signal that permitted reads. When nothing is left, the template drops the whole
   * section with its heading.
   */
  protected readonly functions = computed(() => this.menu.permitted(functions));

  /**
   * Only navigates: the permission billReport is asked for in the template, on the card that holds
   * the button.
   */
  protected openStatistics() {
    this.nav.navigateForward('/ticket-home/statistics');
  }
}
