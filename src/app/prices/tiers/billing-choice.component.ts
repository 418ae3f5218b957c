/*
 * Draws the two choices that shape a price: one price or tiers, and below that the basis to count
 * by. The component keeps no choice of its own beyond its bindings. The basis is a two-way model,
 * while the scheme is an input with a separate output, because a model does not emit when it is
 * set to the value it already has.
 */
import { Component, input, model, output } from '@angular/core';
import type { Flag } from '@api/values';

/**
 * One row of the second choice. The texts are shown as they are given.
 */
export interface BillingBasis {
  /**
   * Has to be unique within the list: rows are tracked by it, and the one equal to basis is marked
   * as chosen.
   */
  id: number;
  name: string;
  desc: string;
  /**
   * Adds the "(推荐)" mark after the name and has no effect on what is chosen.
   */
  isRecommended?: boolean;
}

/** How customers are billed: one price or tiers, and what is counted. */
@Component({
  selector: 'app-billing-choice',
  template: `
    <section class="card">
      <header class="section-title"><h2>选择计费方式</h2></header>
      <div class="choice">
        @for (name of schemes; track name) {
          <button
            type="button"
            [attr.aria-pressed]="scheme() === $index"
            (click)="schemeChange.emit($index ? 1 : 0)"
          >
            {{ name }}
          </button>
        }
      </div>
    </section>
    <section class="card">
      <header class="section-title"><h2>选择计费模式</h2></header>
      @for (row of bases(); track row.id) {
        <button
          type="button"
          role="radio"
          class="row"
          [attr.aria-checked]="row.id === basis()"
          (click)="basis.set(row.id)"
        >
          <span class="what">
            <b [class.is-on]="row.id === basis()">{{ row.name }}</b>
            @if (row.isRecommended) {
              <span class="good">(推荐)</span>
            }
            <small>{{ row.desc }}</small>
          </span>
          @if (row.id === basis()) {
            <img src="./assets/images/icon_chosen.png" alt="" />
          } @else {
            <i></i>
          }
        </button>
      }
    </section>
  `,
  styles: `
    :host {
      display: contents;
    }
    .choice {
      --columns: 2;
      padding-block-end: var(--s12);
    }
    .row > .what {
      flex: 1;
    }
    b {
      color: var(--ink);
      font-weight: 400;
      &.is-on {
        color: var(--accent);
      }
    }
    .row > img,
    i {
      flex: none;
      inline-size: var(--icon);
      block-size: var(--icon);
    }
    i {
      border: 1px solid var(--off);
      border-radius: 50%;
      transform: scale(0.85);
    }
  `,
})
export class BillingChoiceComponent {
  /** 0 one price, 1 tiers. */
  readonly scheme = input<Flag>();
  /** Also after a tap on the one that is chosen. */
  readonly schemeChange = output<Flag>();
  readonly bases = input.required<BillingBasis[]>();
  /**
   * Undefined leaves all rows unmarked.
   */
  readonly basis = model<number>();

  /**
   * The position is the value: the first name stands for scheme 0 and the second for 1, so
   * swapping them would swap what a tap emits.
   */
  protected readonly schemes = ['标准计费', '阶梯计费'];
}
