import { Component, input, Signal } from '@angular/core';
import { EmptyDataComponent } from '@ui/empty/empty-data.component';
import { LoadFailedComponent } from '@ui/empty/load-failed.component';

interface Pages {
  readonly rows: Signal<readonly unknown[]>;
  readonly busy: Signal<boolean>;
  readonly failed: Signal<boolean>;
  readonly noMore: Signal<boolean>;
  readonly empty: Signal<boolean>;
  more(): void;
  retry(): void;
}

/** What stands under a list that is only a part of its page: loading, failed, empty, more, or the end. */
@Component({
  selector: 'app-more-rows',
  imports: [EmptyDataComponent, LoadFailedComponent],
  template: `
    @if (list().failed()) {
      <app-load-failed (retry)="list().retry()" />
    } @else if (list().busy()) {
      <p class="hint" role="status">正在获取数据</p>
    } @else if (list().empty()) {
      <app-empty-data [emptyText]="emptyText()" />
    } @else if (list().noMore()) {
      <p class="hint">～我是有底线的～</p>
    } @else if (list().rows().length) {
      <button type="button" class="link is-wide" (click)="list().more()">点击加载更多</button>
    }
  `,
  styles: `
    p {
      text-align: center;
    }
  `,
})
export class MoreRowsComponent {
  readonly list = input.required<Pages>();
  readonly emptyText = input('');
}
