/*
 * Draws one row of the income list from the record it is given, joined with the icon and
 * description that IncomeCategory holds for its category. The exported test for a category still
 * to come is shared with the page, so the words in the row and the answer to a tap follow one
 * rule.
 */
import { Component, computed, input } from '@angular/core';
import { IncomeCategory } from '@api/capital.constants';
import type { IncomeRecord } from '@api/capital.records';
import { IconComponent } from '@ui/icons/icon.component';
import { IconfontPipe } from '@ui/icons/iconfont.pipe';
import { YuanPipe } from '@ui/pipes/yuan.pipe';

/** A category whose page does not exist yet. */
export const isComing = ({ id }: IncomeRecord) => id === 7;

/** One business with what it has earned; its screen listens to the tap. */
@Component({
  selector: 'app-person-income-item',
  imports: [IconComponent, IconfontPipe, YuanPipe],
  host: { class: 'row', role: 'button', tabindex: '0' },
  template: `
    <span>
      @if (kind(); as kind) {
        <app-icon class="icon" [src]="kind.iconfont | iconfont" />
      }
      <span>
        <b>{{ incomes().categoryName }}</b>
        <small>{{ kind()?.description }}</small>
      </span>
    </span>
    <span class="link">
      @if (isComing(incomes())) {
        查看
      } @else {
        <span
          >可转<b class="money">{{ incomes().income | yuan }}</b
          >元</span
        >
      }
      <app-icon class="icon is-minor" name="chevronForward" />
    </span>
  `,
  styles: `
    :host > span:first-child {
      flex: 1 1 auto;
      display: flex;
      align-items: center;
      gap: var(--s8);
      min-inline-size: 0;
    }
    .icon:first-child {
      color: var(--accent);
    }
    b {
      color: var(--ink);
    }
    .link > span {
      color: var(--ink-2);
    }
  `,
})
export class PersonIncomeItemComponent {
  readonly incomes = input.required<IncomeRecord>();

  /**
   * A category missing from IncomeCategory gives undefined. The row then has no icon and no
   * description, but still shows its name and income, which come from the record.
   */
  protected readonly kind = computed(() =>
    IncomeCategory.find(({ code }) => code === this.incomes().category),
  );
  /**
   * Makes the function of the module reachable from the template.
   */
  protected readonly isComing = isComing;
}
