import { Component, computed, input } from '@angular/core';
import type { ApprovedStatus } from '@api/sales-points.records';

const WORDS: Partial<Record<ApprovedStatus, string>> = { '01': '待审核', '03': '未过审' };

/** How far the review of a store or service subject has come; nothing once it is approved. */
@Component({
  selector: 'app-review-badge',
  template: `
    @if (word()) {
      <span class="tag" [class.is-danger]="status() === '03'">{{ word() }}</span>
    }
  `,
  styles: `
    :host {
      display: contents;
    }
  `,
})
export class ReviewBadgeComponent {
  readonly status = input<ApprovedStatus>();
  protected readonly word = computed(() => WORDS[this.status() ?? '02']);
}
