/*
 * Collects one service subject, one amount and a growing list of cards, then sends them in a
 * single request. Control runs in two steps held by one flag: the subject and amount have to pass
 * a check before scanning is turned on, and each scan then has the service check a card before it
 * joins the list. Saving goes through the same check once more, asks for confirmation and leaves
 * the page after success. The signals for subject, amount and cards are what every step reads, so
 * a later step sees whatever an earlier one left there.
 */
import { Component, CUSTOM_ELEMENTS_SCHEMA, inject, signal } from '@angular/core';
import type { CheckedCard } from '@api/cloud-card.records';
import { CloudCardService } from '@api/cloud-card.service';
import { inYuan, spaceEveryTwoChars, toFen } from '@core/common-utils';
import { ScanService } from '@core/scan.service';
import { ToastService } from '@core/toast.service';
import { IonContent, IonFooter } from '@ionic/angular';
import { defineCustomElement as defineOption } from '@ionic/core/components/ion-item-option.js';
import { defineCustomElement as defineOptions } from '@ionic/core/components/ion-item-options.js';
import { defineCustomElement as defineSliding } from '@ionic/core/components/ion-item-sliding.js';
import { defineCustomElement as defineItem } from '@ionic/core/components/ion-item.js';
import { AmountDirective } from '@ui/directives/amount.directive';
import { command } from '@ui/flow/command';
import { leavePage } from '@ui/flow/leave-page';
import type { ChosenServiceSubject } from '@ui/holders/stores-selector.service';
import { IconComponent } from '@ui/icons/icon.component';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { NorvunoticeComponent } from '@ui/notices/norvunotice.component';
import { YuanPipe } from '@ui/pipes/yuan.pipe';
import { backCloses } from '@ui/popups/back-closes';
import { SubjectRowComponent } from '@ui/rows/subject-row.component';
import { CardNoPipe } from '../card-number';
import { wrongBatch } from '../recharge-rules';

// As components of Ionic they would come with the first file that the app loads.
for (const define of [defineItem, defineSliding, defineOptions, defineOption]) define();

/** Puts the same amount on many cards: first for which service subject and how much, then the cards one by one. */
@Component({
  selector: 'app-cloud-card-recharge',
  imports: [
    AmountDirective,
    CardNoPipe,
    IconComponent,
    IonContent,
    IonFooter,
    NavHeaderComponent,
    NorvunoticeComponent,
    SubjectRowComponent,
    YuanPipe,
  ],
  schemas: [CUSTOM_ELEMENTS_SCHEMA],
  templateUrl: './cloud-card-recharge.page.html',
  styles: `
    label > input {
      text-align: end;
    }
    .bar {
      display: flex;
      & > .btn:not(:only-child, .scan) {
        flex: 1;
        min-inline-size: 0;
      }

      & > .scan {
        flex: none;
        display: flex;
        justify-content: center;
        align-items: center;
        gap: var(--s4);
        inline-size: auto;
        padding-inline: var(--s16);
        letter-spacing: 0;
        white-space: nowrap;
      }
    }
    ion-item-sliding {
      border-block-start: 1px solid var(--line);
    }
    ion-item {
      --padding-start: 0;
      --inner-padding-end: 0;
    }
    .row {
      flex: 1;
    }
    .row small {
      display: block;
      text-align: end;
    }
    p.row > :first-child {
      flex: initial;
    }
    p.row > :last-child {
      flex: none;
    }
  `,
})
export class CloudCardRechargePage {
  private readonly client = inject(CloudCardService);
  private readonly scanner = inject(ScanService);
  private readonly toast = inject(ToastService);
  private readonly leave = leavePage();

  protected readonly subject = signal<ChosenServiceSubject | undefined>(undefined);
  protected readonly amount = signal('');
  /**
   * Tells the two steps apart: next() turns it on, going back turns it off.
   */
  protected readonly scanning = signal(false);
  /**
   * Holds no uid twice: scan() drops a repeated card, and remove() relies on that to take out just
   * one.
   */
  protected readonly cards = signal<CheckedCard[]>([]);
  /**
   * The typed text stays the source and is converted at each call, so both can't drift apart.
   * Typed 12.5 gives 1250.
   */
  protected readonly fen = () => toFen(this.amount());

  protected readonly scan = command(async (_, given) => {
    // The assertion holds only once a subject has been chosen, which next() demands before it
    // turns scanning on.
    const { serviceSubjectId } = this.subject()!;
    const url = await given(this.scanner.scanQRCode());
    const card = await given(this.client.rechargeMultipleCheck({ serviceSubjectId, url }));
    // A card scanned twice ends here without a word, before the question about its balance could
    // come up again.
    if (this.cards().some(({ uid }) => uid === card.uid)) return undefined;
    if (card.balance > 0) {
      const message = [
        `卡号：${spaceEveryTwoChars(card.uid)}`,
        `该卡片目前已有面额${inYuan(card.balance)}元`,
        '需要继续为卡片充值吗？',
      ].join('\n');
      // The card joins the list only after this question has been answered, so the update has to
      // stay below the await.
      await given({ header: '温馨提示', message, confirm: '需要', cancel: '不需要' });
    }
    // Makes a new array, since a signal doesn't notice a push into the one it already holds.
    this.cards.update(cards => [...cards, card]);
    return undefined;
  });

  protected readonly save = command(() => {
    const { serviceSubjectId, serviceSubjectName } = this.subject() ?? {};
    const uids = this.cards().map(({ uid }) => uid);
    const wrong = wrongBatch(this.amount(), serviceSubjectId);
    // An empty text from wrongBatch already means that there is a subject. The second half is for
    // the compiler, which otherwise keeps undefined in the type used by send.
    if (wrong || !serviceSubjectId) return wrong;
    if (!uids.length) return '充值卡片不能为空';
    const message = [
      `适用范围：${serviceSubjectName}`,
      `充值面额：${inYuan(this.fen())}元`,
      `云卡数量：${uids.length}张`,
      '',
      '保存成功后，每张卡片已有初始面额，可直接使用，同时支持消费者自助绑定卡片，自助充值',
    ].join('\n');
    return {
      ask: { header: '信息核对', message, confirm: '核对无误，保存' },
      busy: '正在充值',
      // The amount goes to each card and is not shared out: three cards at 10 yuan send 1000 with
      // three uids.
      send: () => this.client.rechargeMultiple({ uids, serviceSubjectId, amount: this.fen() }),
      said: () => '充值成功',
      done: () => this.leave(),
      // After a lost answer the cards may hold the money: scanned again, they say so.
      reload: () => this.cards.set([]),
    };
  });

  constructor() {
    // While scanning, going back returns to the first step. Only the flag changes, so the cards
    // scanned so far stay in the list.
    backCloses(this.scanning, () => this.scanning.set(false));
  }

  protected next() {
    // The cards are left out of this check, because they are gathered only in the next step;
    // save() refuses an empty list.
    const wrong = wrongBatch(this.amount(), this.subject()?.serviceSubjectId);
    if (wrong) this.toast.showToast(wrong);
    else this.scanning.set(true);
  }

  protected remove({ uid }: CheckedCard) {
    this.cards.update(cards => cards.filter(card => card.uid !== uid));
  }
}
