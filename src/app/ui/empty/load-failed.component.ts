import { Component, input, output } from '@angular/core';

/** Stands where content should be that could not be loaded, and offers to try again. */
@Component({
  selector: 'app-load-failed',
  host: { class: 'empty', role: 'status' },
  template: `
    <p>{{ text() }}</p>
    <button type="button" class="btn is-quiet" (click)="retry.emit()">重新加载</button>
  `,
  styles: `
    .btn {
      inline-size: auto;
      padding-inline: var(--s24);
    }
  `,
})
export class LoadFailedComponent {
  readonly text = input('加载失败');
  readonly retry = output<void>();
}
