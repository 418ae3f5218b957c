import { Component, input } from '@angular/core';
import type { Latest } from '../flow/latest';
import { EmptyDataComponent } from './empty-data.component';
import { LoadFailedComponent } from './load-failed.component';
import { OutOfDateComponent } from './out-of-date.component';

/**
 * Stands where a `latest` has no answer to show yet: says that one is coming, or offers to ask again. A page that was
 * opened without the id of its record never asks, and says that there is nothing. An answer that brought no data leaves
 * nothing to show either. Above the answer of before, when asking again has failed, it says that this one may be old.
 */
@Component({
  selector: 'app-load-state',
  imports: [EmptyDataComponent, LoadFailedComponent, OutOfDateComponent],
  template: `
    @if (of().state() === 'loading') {
      <p class="hint" role="status">{{ waiting() }}</p>
    } @else if (of().state() === 'new') {
      <app-empty-data />
    } @else if (of().value?.()) {
      <app-out-of-date (retry)="of().reload()" />
    } @else {
      <app-load-failed [text]="failed()" (retry)="of().reload()" />
    }
  `,
  styles: `
    /* A quick answer comes before anybody could read the words. */
    p,
    app-empty-data {
      animation: appear 0.4s step-end;
    }
    p {
      padding-block: var(--s24);
      text-align: center;
    }
    @keyframes appear {
      from {
        opacity: 0;
      }
    }
  `,
})
export class LoadStateComponent {
  readonly of = input.required<
    Pick<Latest<never, unknown>, 'state' | 'reload'> & { value?: () => unknown }
  >();
  /** The words while an answer is coming. */
  readonly waiting = input('正在获取数据');
  /** And those when none has come. */
  readonly failed = input('加载失败');
}
