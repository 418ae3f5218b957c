import { Component, computed, input } from '@angular/core';
import type { Latest } from '../flow/latest';
import { EmptyDataComponent } from './empty-data.component';
import { LoadFailedComponent } from './load-failed.component';
import { OutOfDateComponent } from './out-of-date.component';

/**
 * What a `latest` has to say for itself: that its answer is coming, that there is nothing, or that it failed, with a way to ask
 * again. Above an answer that stands it is silent, until asking anew has failed: that answer may be old. A page that was
 * opened without the id of its record never asks, and says that there is nothing.
 */
@Component({
  selector: 'app-load-state',
  imports: [EmptyDataComponent, LoadFailedComponent, OutOfDateComponent],
  template: `
    @switch (face()) {
      @case ('coming') {
        <p class="hint" role="status">{{ waiting() }}</p>
      }
      @case ('empty') {
        <app-empty-data [emptyText]="emptyText()" />
      }
      @case ('old') {
        <app-out-of-date (retry)="of().reload()" />
      }
      @case ('failed') {
        <app-load-failed [text]="failed()" (retry)="of().reload()" />
      }
    }
  `,
  styles: `
    /* Its words stand among the cards themselves: silent, it takes no place, and what must stay in sight does. */
    :host {
      display: contents;
    }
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
  readonly of = input.required<Pick<Latest<never, unknown>, 'value' | 'state' | 'missed' | 'reload'>>();
  /** The words while an answer is coming. */
  readonly waiting = input('正在获取数据');
  /** And those when none has come. */
  readonly failed = input('加载失败');
  /** And those under the picture of an empty list. */
  readonly emptyText = input('暂无数据~');

  protected readonly face = computed(() => {
    const { value, state, missed } = this.of();
    const answer = value();
    const isNone = Array.isArray(answer) && !answer.length;
    if (answer && !isNone) return missed() && 'old';
    if (state() === 'new' || (isNone && state() !== 'failed')) return 'empty';
    return state() === 'loading' ? 'coming' : 'failed';
  });
}
