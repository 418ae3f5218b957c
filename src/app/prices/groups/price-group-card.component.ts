/*
 * Shows one price group as a card and derives its wording from the group record it is given. An
 * activity on the group adds a date line and turns the button text from changing to viewing.
 * Tapping the title's button sets `listing`, which is bound both ways to the sheet of stores, so
 * the sheet can close itself again. A tap anywhere in the body emits `opened`; the parent decides
 * where that leads.
 */
import { Component, computed, input, output, signal } from '@angular/core';
import { PriceType } from '@api/price.constants';
import type { PriceGroup } from '@api/price.records';
import { ExplainedTitleComponent } from '@devices/statistics/explained-title.component';
import { DebounceClickDirective } from '@ui/directives/debounce-click.directive';
import { IconComponent } from '@ui/icons/icon.component';
import { StoresSheetComponent } from '../stores-sheet/stores-sheet.component';

const DEFAULT_TIP = {
  name: '什么是默认价格',
  desc: '适用于绝大多数营业点的价格体系。在具体主体下，设置一个最常用的默认价格，即便新增营业点或新增设备，价格都会按照您设定的默认价格进行计费。',
};
const SPECIAL_TIP = {
  name: '什么是特殊价格',
  desc: '适用于少数特殊营业点的价格体系。在具体主体下，可以根据实际情况配置特殊价格，例如教师宿舍价格比学生公寓低，那么可以针对这些特殊服务主体配置。',
};

/** A price group: its name, the number of its stores, and its prices, which are put inside. */
@Component({
  selector: 'app-price-group-card',
  imports: [DebounceClickDirective, ExplainedTitleComponent, IconComponent, StoresSheetComponent],
  host: { class: 'card' },
  template: `
    <app-explained-title [text]="name()" [tips]="tips()">
      <button type="button" class="link end" (click)="listing.set(true)">
        适用于{{ stores().length }}个营业点<app-icon class="icon is-minor" name="chevronForward" />
      </button>
    </app-explained-title>
    @if (activity(); as activity) {
      <p class="hint">
        {{ activity.promotionStartTime.slice(0, 10) }}至{{ activity.promotionEndTime.slice(0, 10) }}
      </p>
    }
    <div class="body" appDebounceClick="priceSet" (debounceClick)="opened.emit()">
      <ng-content />
      <button type="button" class="link">
        {{ activity() ? '点击查看' : '修改' }}<app-icon class="icon is-minor" name="chevronForward" />
      </button>
    </div>
    <app-stores-sheet [(open)]="listing" [subject]="subject()" [stores]="stores()" />
  `,
  styles: `
    .body {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      padding-block-end: var(--s4);
    }
    .body > .link {
      justify-self: end;
      min-block-size: var(--touch);
    }
  `,
})
export class PriceGroupCardComponent {
  readonly group = input.required<PriceGroup<unknown>>();
  readonly subject = input('');
  readonly opened = output<void>();

  protected readonly listing = signal(false);
  /**
   * A group without store information counts as one with no stores, so the title reads 0 and the
   * sheet gets an empty list.
   */
  protected readonly stores = computed(() => this.group().storeInfo ?? []);
  protected readonly activity = computed(() => this.group().activityInfo);
  private readonly isDefault = computed(() => this.group().priceType === PriceType.default);
  /**
   * The default type wins over any tag. Otherwise the activity's name comes first, then the tag;
   * `||` also passes over empty texts, so an activity with an empty name falls back to the tag.
   */
  protected readonly name = computed(() =>
    this.isDefault() ? '默认' : this.activity()?.name || this.group().tag || '',
  );
  /**
   * A named activity explains itself and gets no tip. An activity without a name is still
   * explained as a default or special price.
   */
  protected readonly tips = computed(() => {
    if (this.activity()?.name) return [];
    return [this.isDefault() ? DEFAULT_TIP : SPECIAL_TIP];
  });
}
