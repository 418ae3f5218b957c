import { Component, input, Signal } from '@angular/core';
import { LoadFailedComponent } from '@ui/empty/load-failed.component';
import { NextPageComponent, type NextPages } from '@ui/paged-list/next-page.component';

interface Pages extends NextPages {
  readonly loading: Signal<boolean>;
  readonly empty: Signal<boolean>;
  retry(): void;
}

/** The end of a list that is only a part of its page: it asks for the next rows when the operator comes near. */
@Component({
  selector: 'app-more-rows',
  imports: [LoadFailedComponent, NextPageComponent],
  template: `
    @if (list().failed()) {
      <app-load-failed (retry)="list().retry()" />
    } @else if (list().loading()) {
      <p class="hint" role="status">正在获取数据</p>
    } @else if (list().noMore()) {
      <p class="hint">{{ list().empty() ? emptyText() : '～我是有底线的～' }}</p>
    }
    <app-next-page [list]="list()" />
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
}
