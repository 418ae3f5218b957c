import { Component } from '@angular/core';
import type { ReplyEnvelope } from '@core/request.service';
import { PagedList } from '@ui/flow/paged-list';
import { PagedListComponent } from '@ui/paged-list/paged-list.component';
import { delay, Observable, of } from 'rxjs';

/** A list whose third page fails once. */
@Component({
  selector: 'app-list-gallery',
  imports: [PagedListComponent],
  host: { style: 'display: contents' },
  template: `
    <app-paged-list [list]="orders" emptyText="暂无订单～">
      @for (order of orders.rows(); track order) {
        <section class="card">
          <div class="row">
            <span>订单</span><b>{{ order }}</b>
          </div>
        </section>
      }
    </app-paged-list>
  `,
})
export class ListGalleryComponent {
  private failures = 1;
  protected readonly orders = new PagedList(
    (_: string, skip) => this.page(skip),
    rows => rows,
  );

  constructor() {
    this.orders.load('all');
  }

  private page(skip: number): Observable<ReplyEnvelope<number[]>> {
    const reply = skip === 20 && this.failures-- > 0 ? { code: 1 } : { code: 0, data: this.rows(skip) };
    return of(reply).pipe(delay(600));
  }

  private rows(skip: number) {
    return Array.from({ length: skip < 40 ? 10 : 4 }, (_, index) => skip + index + 1);
  }
}
