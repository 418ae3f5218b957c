/*
 * Lists the stores of a price in a popup, for reading or for ticking. Whether chosen holds a list
 * decides which: undefined gives plain names, while a list, even an empty one, gives rows to tick
 * and a button for all of them. Ticks go back to the parent through the chosen model, and each
 * change sets a new array.
 */
import { Component, computed, input, model } from '@angular/core';
import type { PriceStore } from '@api/price.records';
import type { Id } from '@api/values';
import { UNKNOWN } from '@devices/figures';
import { ChoiceRowComponent } from '@ui/choosers/choice-row.component';
import { PopupCustomComponent } from '@ui/popups/popup-custom.component';

/** The stores that a price holds for. With `chosen` they can be ticked, and each says which special price it has now. */
@Component({
  selector: 'app-stores-sheet',
  imports: [ChoiceRowComponent, PopupCustomComponent],
  template: `
    <app-popup-custom [isShowPopup]="open()" [tipText]="subject()" (closePopupClick)="open.set(false)">
      <header class="line">
        <span>共{{ stores()?.length ?? unknown }}个营业点</span>
        @if (chosen()) {
          <button type="button" class="link end" (click)="toggleAll()">
            {{ hasAll() ? '取消全选' : '全选' }}
          </button>
        }
      </header>
      <ng-content />
      @for (store of stores(); track store.id) {
        @if (chosen(); as chosen) {
          <app-choice-row [name]="store.name" [chosen]="chosen.includes(store.id)" (click)="toggle(store.id)">
            @if (store.specialPriceTagName) {
              <span class="tag">{{ store.specialPriceTagName }}</span>
            }
          </app-choice-row>
        } @else {
          <p class="row">{{ store.name }}</p>
        }
      }
    </app-popup-custom>
  `,
  styles: `
    .line {
      color: var(--ink-2);
    }
  `,
})
export class StoresSheetComponent {
  /**
   * Two-way, since the popup's close event sets it to false and the parent has to learn of it.
   */
  readonly open = model(false);
  readonly subject = input('');
  /** Nothing before they have come. */
  readonly stores = input.required<PriceStore[] | undefined>();
  /**
   * An empty list is truthy, so ticking is possible before anything is chosen.
   */
  readonly chosen = model<Id[]>();

  protected readonly unknown = UNKNOWN;

  private readonly ids = computed(() => (this.stores() ?? []).map(({ id }) => id));
  /**
   * every() is true for an empty list, so this also holds while there are no stores.
   */
  protected readonly hasAll = computed(() => this.ids().every(id => this.chosen()?.includes(id)));

  protected toggle(tapped: Id) {
    const isOn = (id: Id) => !!this.chosen()?.includes(id);
    // Filtering the ids keeps the order of the stores and drops chosen ids that are not among
    // them: with stores 1, 2, 3 and 3 chosen, a tap on 1 gives 1, 3.
    this.chosen.set(this.ids().filter(id => (id === tapped ? !isOn(id) : isOn(id))));
  }

  protected toggleAll() {
    // A partial choice is completed first; just a full one is cleared.
    this.chosen.set(this.hasAll() ? [] : this.ids());
  }
}
