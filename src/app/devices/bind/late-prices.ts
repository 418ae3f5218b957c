import { computed, inject, Injectable, signal } from '@angular/core';
import { onChange } from '@ui/flow/on-change';

/** Counts the prices whose saving ended only after the operator had left their page. */
@Injectable({ providedIn: 'root' })
export class LatePrices {
  private readonly ended = signal(0);
  readonly count = this.ended.asReadonly();
  private readonly left = signal(0);
  /** Some are still on their way: what is shown may be the price of before. */
  readonly underWay = computed(() => this.left() > this.ended());

  /** He has left while a price is being saved. Once that has ended, it is noted. */
  leave() {
    this.left.update(count => count + 1);
  }

  note() {
    this.ended.update(count => count + 1);
  }
}

/** For a page that shows prices: it was shown before such a price was saved, and asks again. */
export function onLatePrice(reload: () => void) {
  onChange(inject(LatePrices).count, reload);
}
