import { Component, input, Signal } from '@angular/core';
import { IonInfiniteScroll, IonInfiniteScrollContent } from '@ionic/angular';
import { LoadFailedComponent } from '@ui/empty/load-failed.component';

interface Pages {
  readonly loading: Signal<boolean>;
  readonly failed: Signal<boolean>;
  readonly noMore: Signal<boolean>;
  readonly empty: Signal<boolean>;
  more(): unknown;
  retry(): void;
}

/** The end of a list that is only a part of its page: it asks for the next rows when the operator comes near. */
@Component({
  selector: 'app-more-rows',
  imports: [IonInfiniteScroll, IonInfiniteScrollContent, LoadFailedComponent],
  template: `
    @if (list().failed()) {
      <app-load-failed (retry)="list().retry()" />
    } @else if (list().loading()) {
      <p class="hint" role="status">正在获取数据</p>
    } @else if (list().noMore()) {
      <p class="hint">{{ list().empty() ? emptyText() : '～我是有底线的～' }}</p>
    }
    <ion-infinite-scroll
      threshold="1%"
      [disabled]="list().noMore() || list().failed()"
      (ionInfinite)="next($event)"
    >
      <ion-infinite-scroll-content loadingText="上拉加载更多..." />
    </ion-infinite-scroll>
  `,
  styles: `
    p {
      text-align: center;
    }
  `,
})
export class MoreRowsComponent {
  readonly list = input.required<Pages>();
  readonly emptyText = input('～我是有底线的～');

  protected async next(event: Event) {
    await this.list().more();
    (event.target as HTMLIonInfiniteScrollElement).complete();
  }
}
