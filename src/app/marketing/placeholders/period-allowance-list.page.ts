/*
 * Draws seven fixed rows inside a pull-to-refresh and endless-scroll frame; both gestures end in
 * the same handler, which finishes them at once without fetching.
 */
import { Component } from '@angular/core';
import {
  IonContent,
  IonInfiniteScroll,
  IonInfiniteScrollContent,
  IonRefresher,
  IonRefresherContent,
} from '@ionic/angular';
import { ActivityHeaderComponent } from '../activity/activity-header.component';

/** A list of sample rows; no screen leads here, and nothing is loaded. */
@Component({
  selector: 'app-period-allowance-list',
  imports: [
    ActivityHeaderComponent,
    IonContent,
    IonInfiniteScroll,
    IonInfiniteScrollContent,
    IonRefresher,
    IonRefresherContent,
  ],
  template: `
    <app-activity-header kind="periodAllowance" title="补贴名单" />
    <ion-content>
      <ion-refresher
        slot="fixed"
        [pullFactor]="0.5"
        [pullMin]="100"
        [pullMax]="200"
        (ionRefresh)="end($event)"
      >
        <ion-refresher-content />
      </ion-refresher>
      <main class="page">
        <section class="card">
          @for (row of rows; track row) {
            <div class="entry">
              <b>13800000000</b>
              <p>最后一次补贴时间 2020.12.31 12:37:00</p>
            </div>
          }
        </section>
      </main>
      <ion-infinite-scroll threshold="1%" (ionInfinite)="end($event)">
        <ion-infinite-scroll-content loadingText="上拉加载更多..." />
      </ion-infinite-scroll>
    </ion-content>
  `,
})
export class PeriodAllowanceListPage {
  /**
   * The numbers only set how many rows are drawn and, being distinct, serve as track keys; the
   * template prints none of them.
   */
  protected readonly rows = [1, 2, 3, 4, 5, 6, 7];

  /**
   * Serves the refresher and the infinite scroll alike. Ionic leaves either one in its loading
   * state until complete() is called on it, so the event's target has to be the element that
   * fired.
   */
  protected end(event: Event) {
    (event.target as HTMLIonRefresherElement | HTMLIonInfiniteScrollElement).complete();
  }
}
