import { Component, CUSTOM_ELEMENTS_SCHEMA, inject, signal } from '@angular/core';
import type { CheckedCard } from '@api/cloud-card.records';
import { CloudCardService } from '@api/cloud-card.service';
import type { Fen, Id } from '@api/values';
import { spaceEveryTwoChars, toFen } from '@core/common-utils';
import type { Reply, RequestOptions } from '@core/request.service';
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
import { addIcons, IconComponent } from '@ui/icons/icon.component';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { NorvunoticeComponent } from '@ui/notices/norvunotice.component';
import { YuanPipe } from '@ui/pipes/yuan.pipe';
import { SubjectRowComponent } from '@ui/rows/subject-row.component';
import { scanOutline } from 'ionicons/icons';
import { forkJoin, map } from 'rxjs';
import { CardNoPipe } from '../card-number';
import { hasArrived, wrongBatch } from '../recharge-rules';
import { RechargesUnderWay, type UnderWay } from '../recharges-under-way';

addIcons({ scanOutline });
// As components of the toolkit they would come with the first file that the app loads.
for (const define of [defineItem, defineSliding, defineOptions, defineOption]) define();

/** A scanned card, with the code that says which one it is. */
interface Scanned extends CheckedCard {
  url: string;
  /** The recharge that brought no answer: since then nobody knows what it holds. */
  unanswered?: { recharge: string; at: number };
  /** What was under way for it when it was scanned, from a page that he had left. */
  earlier?: UnderWay;
}

/** So long the same recharge once more finds out by itself what became of the first. */
const SAME_TRY_MS = 5 * 60_000;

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
  private readonly underWay = inject(RechargesUnderWay);

  protected readonly subject = signal<ChosenServiceSubject | undefined>(undefined);
  protected readonly amount = signal('');
  protected readonly scanning = signal(false);
  protected readonly cards = signal<Scanned[]>([]);
  protected readonly fen = () => toFen(this.amount());

  protected readonly scan = command(async (_, given) => {
    const { serviceSubjectId } = this.subject()!;
    const url = await given(this.scanner.scanQRCode());
    const underWay = this.underWay.now();
    const card = await given(this.client.rechargeMultipleCheck({ serviceSubjectId, url }));
    if (!card.uid) return '操作失败，请重试';
    if (this.cards().some(({ uid }) => uid === card.uid)) return undefined;
    if (card.balance > 0) {
      // Whoever meant a fresh one hears that this one holds money already.
      const message = [
        `卡号：${spaceEveryTwoChars(card.uid)}`,
        `该卡片目前已有面额${(card.balance / 100).toFixed(2)}元`,
        '需要继续为卡片充值吗？',
      ].join('\n');
      await given({ header: '温馨提示', message, confirm: '需要', cancel: '不需要' });
    }
    this.cards.update(cards => [...cards, { ...card, url, earlier: underWay.get(card.uid) }]);
    return undefined;
  });

  protected readonly save = command(async (_, given) => {
    const { serviceSubjectId, serviceSubjectName } = this.subject() ?? {};
    const cards = this.cards();
    const wrong = wrongBatch(this.amount(), serviceSubjectId);
    if (wrong) return wrong;
    if (!cards.length) return '充值卡片不能为空';
    const recharge = {
      uids: cards.map(({ uid }) => uid),
      serviceSubjectId: serviceSubjectId!,
      amount: this.fen(),
    };
    const key = JSON.stringify(recharge);
    const isSameTry = ({ unanswered }: Scanned) =>
      unanswered?.recharge === key && Date.now() - unanswered.at < SAME_TRY_MS;
    // Another one, or the same much later, must not reach their cards unasked.
    const unsure = cards.filter(card => card.unanswered && !isSameTry(card));
    const scanAgain = (reached: Scanned[]) => {
      this.cards.set(cards.filter(card => !reached.includes(card)));
      return `${reached.length}张云卡可能已充值，如需继续充值，请重新扫描`;
    };
    if (unsure.length) {
      const balances = await given(this.balances(unsure, recharge.serviceSubjectId));
      const reached = unsure.filter(({ balance }, place) => balances[place] !== balance);
      if (reached.length) return scanAgain(reached);
    }
    const message = [
      `适用范围：${serviceSubjectName}`,
      `充值面额：${(recharge.amount / 100).toFixed(2)}元`,
      `云卡数量：${cards.length}张`,
      '',
      '保存成功后，每张卡片已有初始面额，可直接使用，同时支持消费者自助绑定卡片，自助充值',
    ].join('\n');
    await given({ header: '信息核对', message, confirm: '核对无误，保存' });
    const old = cards.filter(({ earlier }) => earlier?.isOver);
    if (old.length) return scanAgain(old);
    if (cards.some(({ earlier }) => earlier && earlier.recharge !== key)) return '有云卡正在充值，请稍后再试';
    return {
      busy: '正在充值',
      send: () => {
        const reply = this.client.rechargeMultiple(recharge);
        return this.underWay.send(recharge.uids, key, reply);
      },
      changed: () => this.cards.set([]),
      said: () => '充值成功',
      done: () => this.leave(),
      failed: reply => {
        const unanswered = { recharge: key, at: Date.now() };
        if (!reply) this.cards.set(cards.map(card => (isSameTry(card) ? card : { ...card, unanswered })));
      },
    };
  });

  protected next() {
    const wrong = wrongBatch(this.amount(), this.subject()?.serviceSubjectId);
    if (wrong) this.toast.showToast(wrong);
    else this.scanning.set(true);
  }

  protected remove({ uid }: Scanned) {
    this.cards.update(cards => cards.filter(card => card.uid !== uid));
  }

  /** What cards hold. */
  private balances(cards: Scanned[], serviceSubjectId: Id): Reply<Fen[]> {
    const checks = cards.map(({ url }) => this.client.rechargeMultipleCheck({ serviceSubjectId, url }));
    return forkJoin(checks).pipe(
      map(replies => ({
        code: 0,
        ...replies.find(({ code }) => code !== 0),
        data: replies.map(({ data }) => data?.balance ?? 0),
      })),
    );
  }
}
