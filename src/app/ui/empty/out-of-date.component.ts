import { Component, output } from '@angular/core';

/** Stands above content that is still the old one, because the new one could not be loaded. */
@Component({
  selector: 'app-out-of-date',
  host: { class: 'notice', role: 'status' },
  template: `
    <span>刷新失败，显示的可能不是最新数据</span>
    <button type="button" class="link end" (click)="retry.emit()">重新加载</button>
  `,
  styles: `
    /* Stays in sight: whoever comes back to the middle of a long list has not seen how it failed. */
    :host {
      position: sticky;
      inset-block-start: var(--s8);
      z-index: 1;
      align-items: center;
      min-block-size: var(--touch);
      padding-block: 0;
    }
  `,
})
export class OutOfDateComponent {
  readonly retry = output<void>();
}
