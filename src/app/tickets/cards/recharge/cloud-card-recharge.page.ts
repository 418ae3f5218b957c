import { Component, DestroyRef, inject, signal } from '@angular/core';
import type { CheckedCard } from '@api/cloud-card.records';
import { CloudCardService } from '@api/cloud-card.service';
import type { Fen, Id } from '@api/values';
import { spaceEveryTwoChars, toFen } from '@core/common-utils';
import { EventsBusService } from '@core/events-bus.service';
import { ScanService } from '@core/scan.service';
import { ToastService } from '@core/toast.service';
import {
  AlertController,
  IonContent,
  IonFooter,
  IonItem,
  IonItemOption,
  IonItemOptions,
  IonItemSliding,
} from '@ionic/angular';
import { AmountDirective } from '@ui/directives/amount.directive';
import { certainly, found, QUIETLY } from '@ui/flow/certainly';
import { command, confirmed } from '@ui/flow/command';
import { leavePage } from '@ui/flow/leave-page';
import { ownLoading } from '@ui/flow/own-loading';
import type { ChosenServiceSubject } from '@ui/holders/stores-selector.service';
import { addIcons, IconComponent } from '@ui/icons/icon.component';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { NorvunoticeComponent } from '@ui/notices/norvunotice.component';
import { YuanPipe } from '@ui/pipes/yuan.pipe';
import { SubjectRowComponent } from '@ui/rows/subject-row.component';
import { scanOutline } from 'ionicons/icons';
import { CardNoPipe } from '../card-number';
import { wrongBatch } from '../recharge-rules';

addIcons({ scanOutline });

/** A scanned card, with the code that says which one it is. */
interface Scanned extends CheckedCard {
  url: string;
}

interface Recharge {
  /** As they were before it. */
  cards: Scanned[];
  serviceSubjectId: Id;
  amount: Fen;
}

/** Puts the same amount on many cards: first for which service subject and how much, then the cards one by one. */
@Component({
  selector: 'app-cloud-card-recharge',
  imports: [
    AmountDirective,
    CardNoPipe,
    IconComponent,
    IonContent,
    IonFooter,
    IonItem,
    IonItemOption,
    IonItemOptions,
    IonItemSliding,
    NavHeaderComponent,
    NorvunoticeComponent,
    SubjectRowComponent,
    YuanPipe,
  ],
  templateUrl: './cloud-card-recharge.page.html',
  styles: `
    label > input {
      text-align: end;
    }
    .bar {
      display: flex;
      & > .btn:not(:only-child) {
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
  private readonly alerts = inject(AlertController);
  private readonly leave = leavePage();
  private readonly events = inject(EventsBusService);
  private readonly screen = inject(DestroyRef);
  private readonly loading = ownLoading();

  protected readonly subject = signal<ChosenServiceSubject | undefined>(undefined);
  protected readonly amount = signal('');
  protected readonly scanning = signal(false);
  protected readonly cards = signal<Scanned[]>([]);
  protected readonly fen = () => toFen(this.amount());

  protected readonly scan = command<void, CheckedCard>(async () => {
    const url = await this.scanner.scanQRCode();
    const serviceSubjectId = this.subject()?.serviceSubjectId;
    if (!url || !serviceSubjectId) return undefined;
    return {
      busy: '正在识别',
      send: () => this.client.rechargeMultipleCheck({ serviceSubjectId, url }),
      done: card => card && this.take({ ...card, url }),
    };
  });

  /** A recharge without an answer, whose cards could not be asked either: until they can, no other is sent. */
  protected readonly unsure = signal<Recharge | undefined>(undefined);

  protected readonly save = command(async () => {
    const { serviceSubjectId, serviceSubjectName } = this.subject() ?? {};
    const wrong = wrongBatch(this.amount(), serviceSubjectId);
    if (wrong) return wrong;
    if (!this.cards().length) return '充值卡片不能为空';
    const earlier = this.unsure();
    if (earlier) {
      const outcome = await this.loading.during(this.lookAgain(earlier));
      if (outcome === 'all') return this.cards().length ? '充值成功' : void this.leave('充值成功');
      if (outcome !== 'none') return '网络异常，请确认结果后再试';
    }

    const cards = this.cards();
    const recharge = { cards, serviceSubjectId: serviceSubjectId!, amount: this.fen() };
    const message = [
      `适用范围：${serviceSubjectName}`,
      `充值面额：${(recharge.amount / 100).toFixed(2)}元`,
      `云卡数量：${cards.length}张`,
      '',
      '保存成功后，每张卡片已有初始面额，可直接使用，同时支持消费者自助绑定卡片，自助充值',
    ].join('\n');
    return {
      ask: { header: '信息核对', message, confirm: '核对无误，保存' },
      busy: '正在充值',
      send: () =>
        certainly<unknown>(
          this.client.rechargeMultiple({
            uids: cards.map(({ uid }) => uid),
            serviceSubjectId: recharge.serviceSubjectId,
            amount: recharge.amount,
          }),
          async isLost => (isLost && (await this.lookAgain(recharge)) === 'all') || undefined,
        ),
      // The balances below are asked for when he comes back to them; before the answer that is too early.
      reload: () => this.screen.destroyed && this.events.$emit('cloudCardRefresh'),
      changed: () => this.cards.set([]),
      done: () => this.leave('充值成功'),
      away: () => void this.toast.showToast('充值成功'),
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

  /** Lists a card once. Whoever meant a fresh one hears that this one holds money already. */
  private async take(card: Scanned) {
    const isListed = () => this.cards().some(({ uid }) => uid === card.uid);
    if (isListed()) return;
    if (card.balance > 0) {
      const message = [
        `卡号：${spaceEveryTwoChars(card.uid)}`,
        `该卡片目前已有面额${(card.balance / 100).toFixed(2)}元`,
        '需要继续为卡片充值吗？',
      ].join('\n');
      const question = { header: '温馨提示', message, confirm: '需要', cancel: '不需要' };
      if (!(await confirmed(this.alerts, question)) || isListed()) return;
    }
    this.cards.update(cards => [...cards, card]);
  }

  /**
   * Onto how many of the cards the money of a recharge without an answer came: what they hold now tells. Those that have
   * it leave the list, so that none gets it twice. Of a card that he has taken off the list nothing need be known.
   */
  private async lookAgain(recharge: Recharge): Promise<'all' | 'some' | 'none' | 'unknown'> {
    const { serviceSubjectId, amount } = recharge;
    const cards = recharge.cards.filter(card => this.cards().includes(card));
    const balanceOf = ({ url }: Scanned) =>
      found(this.client.rechargeMultipleCheck({ serviceSubjectId, url }, QUIETLY)).then(
        ({ balance }) => balance,
        () => undefined,
      );
    const balances = await Promise.all(cards.map(balanceOf));
    const isKnown = balances.every(balance => balance !== undefined);
    this.unsure.set(isKnown ? undefined : recharge);
    if (!isKnown) return 'unknown';
    // Cards without any value show nothing, and take no harm from a second time.
    const recharged = cards.filter(
      ({ balance }, place) => amount > 0 && balances[place] === balance + amount,
    );
    this.cards.update(listed =>
      listed
        .filter(card => !recharged.includes(card))
        .map(card => ({ ...card, balance: balances[cards.indexOf(card)] ?? card.balance })),
    );
    if (!recharged.length) return 'none';
    return recharged.length === cards.length ? 'all' : 'some';
  }
}
