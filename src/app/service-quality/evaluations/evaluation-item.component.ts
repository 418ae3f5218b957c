/*
 * Draws one evaluation as a card and opens the order behind it. The category code of the item
 * leads to a category entry, which gives both the text of the tag and the route of the order page.
 * The click listener sits on the host, so a tap on the badge button bubbles up to it and needs no
 * handler of its own.
 */
import { Component, computed, inject, input } from '@angular/core';
import type { EvaluationRecord } from '@api/complaint.records';
import { NavController } from '@ionic/angular';
import { MobilePipe } from '@ui/pipes/text.pipes';
import { feedbackCategory } from '../categories';

/**
 * Keyed by score level, with the same numbers as the tabs of the evaluation list.
 */
const BADGES = {
  1: { name: '差评', picture: 'evaluation_bad' },
  2: { name: '中评', picture: 'evaluation_common' },
  3: { name: '好评', picture: 'evaluation_good' },
};

/** What a customer said about an order. The order opens wherever it is tapped. */
@Component({
  selector: 'app-evaluation-item',
  imports: [MobilePipe],
  host: { class: 'card', '(click)': 'goOrderDetail()' },
  template: `
    <p>
      <span class="tag is-on">{{ category()?.longName }}</span>
      {{ item().serviceSubjectName }} {{ item().storeName }}
    </p>
    <p>
      <b>{{ item().tagContent }}</b>
      @if (badge(); as badge) {
        <button type="button" class="link end" [attr.aria-label]="badge.name + '，查看订单'">
          <img [src]="'assets/images/' + badge.picture + '.png'" alt="" />
        </button>
      }
    </p>
    <p>
      {{ item().mobile | mobile }}
      <span class="end">{{ item().updatedTime }}</span>
    </p>
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--s4);
      padding-block: var(--s12);
      color: var(--ink-2);
      font-size: var(--note);
    }
    p {
      display: flex;
      align-items: center;
      gap: var(--s8);
    }
    b {
      color: var(--ink);
      font-size: var(--body);
    }
    img {
      inline-size: var(--icon);
      block-size: var(--icon);
    }
  `,
})
export class EvaluationItemComponent {
  private readonly nav = inject(NavController);

  readonly item = input.required<EvaluationRecord>();
  protected readonly category = computed(() => feedbackCategory(this.item().category));
  /**
   * Undefined for a level without an entry, in which case the template leaves the button out.
   */
  protected readonly badge = computed(() => BADGES[this.item().scoreLevel]);

  protected goOrderDetail() {
    const queryParams = { id: this.item().orderId };
    const category = this.category();
    // The route comes from the category, so without a known one the tap does nothing.
    if (category) this.nav.navigateForward(category.orderRoute, { queryParams });
  }
}
