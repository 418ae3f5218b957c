import { Component, effect, input, type Signal, viewChild } from '@angular/core';
import { IonInfiniteScroll, IonInfiniteScrollContent } from '@ionic/angular';

/** What this component needs of a `PagedList`. */
export interface NextPages {
  readonly loading: Signal<boolean>;
  readonly busy: Signal<boolean>;
  readonly failed: Signal<boolean>;
  readonly noMore: Signal<boolean>;
  /** Settles when the page has come, or another one has taken its place. */
  more(): Promise<void> | undefined;
}

/** Asks for the next page when the operator comes near the end of the rows. */
@Component({
  selector: 'app-next-page',
  imports: [IonInfiniteScroll, IonInfiniteScrollContent],
  // Ionic's scroller never asks again once it was disabled while it waited: a new one takes its place.
  template: `
    @if (!list().noMore()) {
      <ion-infinite-scroll threshold="1%" [hidden]="list().failed()" (ionInfinite)="next($event)">
        <ion-infinite-scroll-content loadingText="上拉加载更多..." />
      </ion-infinite-scroll>
    }
  `,
})
export class NextPageComponent {
  readonly list = input.required<NextPages>();
  private readonly scroller = viewChild(IonInfiniteScroll);

  constructor() {
    // After a failure the scroller waits on for a button, unless the whole list begins anew, maybe behind another page.
    effect(() => {
      const { busy, failed, loading } = this.list();
      if (!failed() && (loading() || !busy())) this.scroller()?.complete();
    });
  }

  protected async next(event: Event) {
    await this.list().more();
    // After a failure the operator asks again, by a button.
    if (!this.list().failed()) (event.target as HTMLIonInfiniteScrollElement).complete();
  }
}
