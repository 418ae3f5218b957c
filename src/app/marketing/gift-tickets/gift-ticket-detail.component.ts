/*
 * Shows one gift of tickets, read-only, from the id it is given. The id feeds an activity object,
 * and its record, gifts and origin fill the cards. As long as the record has no value, the load
 * state takes the place of all the cards. Recipients are numbered from 1 in the order of the
 * gifts.
 */
import { Component, input } from '@angular/core';
import type { Id } from '@api/values';
import { IonContent } from '@ionic/angular';
import { LoadStateComponent } from '@ui/empty/load-state.component';
import { YuanPipe } from '@ui/pipes/yuan.pipe';
import { InfoRowComponent } from '@ui/rows/info-row.component';
import { ActivityHeaderComponent } from '../activity/activity-header.component';
import { ActivityOriginComponent } from '../activity/activity-origin.component';
import { ticketActivity } from '../activity/ticket-activity';
import { receiptTypeName } from './gift-ticket-form';

/** Tickets that were given: who got how much. Nothing about it can be changed. */
@Component({
  selector: 'app-gift-ticket-detail',
  imports: [
    ActivityHeaderComponent,
    ActivityOriginComponent,
    IonContent,
    InfoRowComponent,
    LoadStateComponent,
    YuanPipe,
  ],
  template: `
    <app-activity-header kind="freeTicket" />
    <ion-content>
      <main class="page">
        @if (activity.record.value(); as info) {
          <section class="card">
            <app-info-row label="活动范围" [value]="info.serviceSubjectName" />
            <app-info-row label="票类型" [value]="typeOf(info.receiptType)" />
          </section>
          <section class="card">
            <header class="section-title"><h2>发放信息</h2></header>
            @for (gift of activity.gifts(); track $index) {
              <app-info-row [label]="'手机号码 ' + ($index + 1) + ': '">
                {{ gift.mobile }}<br />赠票：{{ gift.giftAmount | yuan }}元
              </app-info-row>
            }
          </section>
          <section class="card">
            <app-info-row label="备注" [value]="info.remarks" />
            <app-activity-origin [of]="activity.origin()" />
          </section>
        } @else {
          <app-load-state [of]="activity.record" />
        }
      </main>
    </ion-content>
  `,
  styles: `
    :host {
      display: contents;
    }
  `,
})
export class GiftTicketDetailComponent {
  /**
   * Required, so it has no value yet while the fields of the class are being set up.
   */
  readonly id = input.required<Id>();

  /**
   * Gets the signal itself, not its value: calling this.id() at this point would throw, because
   * the input is bound only after construction.
   */
  protected readonly activity = ticketActivity(this.id);
  /**
   * A template reaches only members of its class, so the imported function is handed on here.
   */
  protected readonly typeOf = receiptTypeName;
}
