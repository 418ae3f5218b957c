/*
 * Drives one PagedList through three kinds of content, chosen with the buttons above the rows. A
 * tap runs `show`, which resets the failure count and loads the list anew; the list then comes
 * back to `page` with the kind and the number of rows to skip. The replies are made up here and
 * arrive after a delay.
 */
import { Component, signal } from '@angular/core';
import type { ReplyEnvelope } from '@core/request.service';
import { PagedList } from '@ui/flow/paged-list';
import { PagedListComponent } from '@ui/paged-list/paged-list.component';
import { delay, Observable, of } from 'rxjs';

type Kind = 'long' | 'empty' | 'failing';

/** A list whose third page fails once, an empty one, and one that fails at once. */
@Component({
  selector: 'app-list-gallery',
  imports: [PagedListComponent],
  host: { style: 'display: contents' },
  template: `
    <app-paged-list [list]="orders" emptyText="暂无订单～">
      <div class="segment">
        @for (entry of kinds; track entry.code) {
          <button type="button" [attr.aria-pressed]="entry.code === kind()" (click)="show(entry.code)">
            {{ entry.name }}
          </button>
        }
      </div>
      @for (order of orders.drawn(); track order) {
        <section class="card">
          <div class="row">
            <span>订单</span><b>{{ order }}</b>
          </div>
        </section>
      }
    </app-paged-list>
  `,
  styles: `
    .segment {
      align-self: center;
    }
  `,
})
export class ListGalleryComponent {
  /**
   * How many failures are still to be served; `show` refills it and `page` uses it up.
   */
  private failures = 0;
  protected readonly kind = signal<Kind>('long');
  protected readonly kinds: { code: Kind; name: string }[] = [
    { code: 'long', name: '很长' },
    { code: 'empty', name: '空' },
    { code: 'failing', name: '失败' },
  ];
  protected readonly orders = new PagedList(
    (kind: Kind, { skip }) => this.page(kind, skip),
    rows => rows,
  );

  constructor() {
    // Field initializers run before this body, so the list already exists here and the first rows
    // load without a tap.
    this.show('long');
  }

  protected show(kind: Kind) {
    this.kind.set(kind);
    // Has to come before the load, because `page` reads the counter as soon as the list asks for
    // rows.
    this.failures = 1;
    this.orders.load(kind);
  }

  private page(kind: Kind, skip: number): Observable<ReplyEnvelope<number[]>> {
    // The count goes down only for a request that may fail, since && skips the right side
    // otherwise. For 'long' the request with skip 20 finds 1 and fails; the repeat finds 0 and
    // succeeds.
    const fails = (kind === 'failing' || skip === 20) && this.failures-- > 0;
    // Skip 0 gives 1 to 10, skip 20 gives 21 to 30, and skip 40 gives the short last page, 41 to
    // 44.
    const rows = Array.from({ length: skip < 40 ? 10 : 4 }, (_, index) => skip + index + 1);
    // A failure is an ordinary reply with code 1, not an error of the observable.
    return of(fails ? { code: 1 } : { code: 0, data: kind === 'empty' ? [] : rows }).pipe(delay(600));
  }
}
