/*
 * Offers the listed categories as radio buttons and hands the tapped one to the parent as a whole
 * object through a two-way value. The tip below follows from the same value, so button and
 * explanation cannot disagree.
 */
import { Component, model } from '@angular/core';
import { type CouponCategory, CouponCategoryList } from '@api/marketing.constants';

/** What a coupon can pay for, one of a few; under them the chosen one is explained. */
@Component({
  selector: 'app-coupon-types',
  template: `
    <p>优惠券类型</p>
    <div class="choice" role="radiogroup" aria-label="优惠券类型">
      @for (type of types; track type.id) {
        <button type="button" role="radio" [attr.aria-checked]="type === chosen()" (click)="chosen.set(type)">
          {{ type.name }}
        </button>
      }
    </div>
    @if (chosen()?.tip) {
      <p class="hint">{{ chosen()?.tip }}</p>
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--s8);
      padding-block: var(--s12);
      border-block: 1px solid var(--line);
    }
    :host(:first-child),
    .section-title + :host {
      border-block-start: 0;
    }
    :host(:last-child) {
      border-block-end: 0;
    }
    p:first-child {
      color: var(--ink-2);
    }
    .hint {
      font-size: var(--note);
    }
    /* The longest of them needs more than a third of a narrow phone. */
    @media (max-width: 24rem) {
      .choice {
        --columns: 2;
      }
    }
  `,
})
export class CouponTypesComponent {
  /**
   * Compared by identity with the list's entries: an equal copy would show its tip but leave each
   * button unchecked. Undefined means no choice yet, with no button checked and no tip.
   */
  readonly chosen = model<CouponCategory | undefined>();

  protected readonly types = CouponCategoryList;
}
