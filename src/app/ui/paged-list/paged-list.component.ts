import {
  afterRenderEffect,
  Component,
  effect,
  ElementRef,
  input,
  output,
  Signal,
  signal,
  viewChild,
} from '@angular/core';
import {
  IonContent,
  IonInfiniteScroll,
  IonInfiniteScrollContent,
  IonRefresher,
  IonRefresherContent,
} from '@ionic/angular';
import { EmptyDataComponent } from '../empty/empty-data.component';
import { LoadFailedComponent } from '../empty/load-failed.component';
import { OutOfDateComponent } from '../empty/out-of-date.component';
import { SkeletonDeviceItemComponent } from '../skeleton/skeleton-device-item.component';

/** What this component needs of a `PagedList`, whatever its rows are. */
interface Pages {
  readonly drawn: Signal<readonly unknown[]>;
  readonly begun: Signal<number>;
  readonly loading: Signal<boolean>;
  readonly busy: Signal<boolean>;
  readonly failed: Signal<boolean>;
  readonly outOfDate: Signal<boolean>;
  readonly noMore: Signal<boolean>;
  readonly empty: Signal<boolean>;
  reload(): void;
  more(): void;
  retry(): void;
}

/**
 * The scrolling content of a list page. The page's template draws the rows inside it; pulling, scrolling, placeholders,
 * the empty list and a failed page are done here. An element with `slot="fixed"` stays where it is while rows scroll;
 * one with `empty` takes the place of the words for an empty list.
 */
@Component({
  selector: 'app-paged-list',
  imports: [
    EmptyDataComponent,
    IonContent,
    IonInfiniteScroll,
    IonInfiniteScrollContent,
    IonRefresher,
    IonRefresherContent,
    LoadFailedComponent,
    OutOfDateComponent,
    SkeletonDeviceItemComponent,
  ],
  templateUrl: './paged-list.component.html',
  styles: `
    :host {
      display: contents;
    }
    .hint {
      text-align: center;
    }
  `,
})
export class PagedListComponent {
  readonly list = input.required<Pages>();
  /** Stands under a picture, unless it is the end line. */
  readonly emptyText = input('暂无数据~');
  /** The operator pulled: what stands around the rows may have to follow. They are asked for again unless this does it. */
  readonly pulled = output<void>();

  private readonly content = viewChild.required(IonContent);
  private readonly page = viewChild.required<ElementRef<HTMLElement>>('page');
  protected readonly endLine = '～我是有底线的～';
  protected readonly placeholders = [1, 2, 3, 4, 5];
  /** The pull or scroll indicator that waits for the running page. */
  private readonly waiting = signal<{ complete(): void } | undefined>(undefined);

  constructor() {
    effect(() => {
      if (this.list().begun()) this.content().scrollToTop();
    });
    effect(() => {
      if (!this.list().busy()) this.waiting()?.complete();
    });
    afterRenderEffect(() => {
      const list = this.list();
      if (list.drawn().length && !list.busy() && !list.failed() && !list.noMore()) this.fill();
    });
  }

  protected refresh(event: Event) {
    this.pulled.emit();
    if (!this.list().loading()) this.list().reload();
    this.waiting.set(event.target as HTMLIonRefresherElement);
  }

  protected next(event: Event) {
    this.list().more();
    this.waiting.set(event.target as HTMLIonInfiniteScrollElement);
  }

  /** Rows that don't fill the screen can't be scrolled, so nobody could ask for the next page. */
  private async fill() {
    const area = await this.content().getScrollElement();
    // Rows have their true heights only once they have been painted.
    await new Promise(painted => requestAnimationFrame(() => requestAnimationFrame(painted)));
    const lastRow = this.page().nativeElement.lastElementChild?.getBoundingClientRect();
    if (lastRow?.height && lastRow.bottom < area.getBoundingClientRect().bottom) this.list().more();
  }
}
