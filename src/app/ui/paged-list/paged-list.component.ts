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
import { IonContent, IonRefresher, IonRefresherContent } from '@ionic/angular';
import { EmptyDataComponent } from '../empty/empty-data.component';
import { LoadFailedComponent } from '../empty/load-failed.component';
import { OutOfDateComponent } from '../empty/out-of-date.component';
import { SkeletonDeviceItemComponent } from '../skeleton/skeleton-device-item.component';
import { NextPageComponent, type NextPages } from './next-page.component';

/** What this component needs of a `PagedList`, whatever its rows are. */
interface Pages extends NextPages {
  readonly drawn: Signal<readonly unknown[]>;
  readonly begun: Signal<number>;
  readonly loading: Signal<boolean>;
  readonly busy: Signal<boolean>;
  readonly outOfDate: Signal<boolean>;
  readonly empty: Signal<boolean>;
  reload(): void;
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
    IonRefresher,
    IonRefresherContent,
    LoadFailedComponent,
    NextPageComponent,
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
  /** The pull whose indicator waits for the running page. */
  private readonly pull = signal<HTMLIonRefresherElement | undefined>(undefined);

  constructor() {
    effect(() => {
      if (this.list().begun()) this.content().scrollToTop();
    });
    effect(() => {
      if (this.list().busy()) return;
      this.pull()?.complete();
      // Told again when a further page comes, it would keep the list from scrolling for a moment.
      this.pull.set(undefined);
    });
    afterRenderEffect(() => {
      const list = this.list();
      if (list.drawn().length && !list.busy() && !list.failed() && !list.noMore()) this.fill();
    });
  }

  protected refresh(event: Event) {
    this.pulled.emit();
    if (!this.list().loading()) this.list().reload();
    this.pull.set(event.target as HTMLIonRefresherElement);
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
