/*
 * Loads one card by its id and shows it in sections that are drawn before the answer is there:
 * until then card is undefined and the rows stand without values. The load state is added above
 * them while detail.missed() holds. Wording and limits come from sim-time, the same helpers that
 * the list uses.
 */
import { Component, inject, input, OnInit } from '@angular/core';
import { TariffCardService } from '@api/tariff-card.service';
import { IonContent } from '@ionic/angular';
import { LoadStateComponent } from '@ui/empty/load-state.component';
import { latest } from '@ui/flow/latest';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { InfoRowComponent } from '@ui/rows/info-row.component';
import { computeDay, computeStatus, hasRunOut, written } from './sim-time';

/** One SIM card, and the device that it sits in. */
@Component({
  selector: 'app-tariff-card-detail',
  imports: [InfoRowComponent, IonContent, LoadStateComponent, NavHeaderComponent],
  template: `
    <app-nav-header title="通信详情" />
    <ion-content>
      <main class="page">
        @if (detail.missed()) {
          <app-load-state [of]="detail" />
        }
        @let card = detail.value();
        <section class="card">
          <app-info-row label="缴费状态">
            @if (card) {
              <b [class]="hasRunOut(card) ? 'alarm' : 'accent'">{{ statusOf(card.untilDeadline) }}</b>
            }
          </app-info-row>
          <app-info-row class="is-one-line" label="设备ID" copy [value]="card?.deviceId" />
          <app-info-row class="is-one-line" label="SIM卡号" [value]="card?.simCardNum" />
        </section>
        <section class="card">
          <app-info-row class="is-one-line" label="通信卡类型" [value]="card?.moduleTypeName" />
          <app-info-row class="is-one-line" label="设备类型" [value]="card?.deviceTypeName" />
        </section>
        <section class="card">
          <app-info-row label="激活时间" [value]="dateOf(card?.firstBindTime, 'YYYY.MM')" />
          <app-info-row label="有效期截止" [value]="dateOf(card?.deadline, 'YYYY.MM.DD')" />
          <app-info-row label="剩余时长" [value]="card && daysLeft(card.untilDeadline)" />
        </section>
      </main>
    </ion-content>
  `,
})
export class TariffCardDetailPage implements OnInit {
  private readonly client = inject(TariffCardService);

  readonly id = input.required<string>();

  protected readonly detail = latest((id: string) => this.client.getCardDetail({ id }));
  /**
   * Templates reach only members of the class, so each imported function they call needs a field.
   * This one picks the colour: 0 days are already drawn as alarm.
   */
  protected readonly hasRunOut = hasRunOut;
  protected readonly statusOf = computeStatus;
  /**
   * Called only with a card at hand. An undefined count would fail both comparisons in computeDay
   * and read 剩NaN月NaN天.
   */
  protected readonly daysLeft = computeDay;
  /**
   * Needs no such guard: it takes the undefined that the template passes before the card is there
   * and gives an empty string.
   */
  protected readonly dateOf = written;

  /**
   * The required id has its value from here on, not yet in the constructor. It is read once, so a
   * later change of the input on the same instance loads nothing new.
   */
  ngOnInit() {
    void this.detail.load(this.id());
  }
}
