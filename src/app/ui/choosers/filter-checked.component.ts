import { booleanAttribute, Component, input, OnChanges, output, SimpleChanges } from '@angular/core';
import { ChecklistEntry, confirmLabel, flip, marked, markOnly, withLeadingEntry } from './checklist';
import { ChoiceFooterComponent } from './choice-footer.component';
import { ChoiceRowComponent } from './choice-row.component';
import { DropPanelComponent } from './drop-panel.component';

/**
 * A checklist under the page's header. The marks live in the screen's own entries, so they are there again the next time.
 * With `isSingle` a tap applies at once and hides the list; else the screen hides it when it hears the choice.
 */
@Component({
  selector: 'app-filter-checked',
  imports: [ChoiceFooterComponent, ChoiceRowComponent, DropPanelComponent],
  template: `
    @if (shown) {
      <app-drop-panel from="header" (beside)="cancel()">
        @for (entry of checkedList(); track entry.id) {
          <app-choice-row [name]="entry.name" [chosen]="entry.choose" (click)="choose(entry)" />
        }
        @if (!isSingle()) {
          <footer>
            <app-choice-footer [label]="label()" (cancelled)="cancel()" (confirmed)="confirm()" />
          </footer>
        }
      </app-drop-panel>
    }
  `,
})
export class FilterCheckedComponent<Entry extends ChecklistEntry> implements OnChanges {
  readonly checkedList = input<Entry[]>();
  readonly isShowCheckout = input(false, { transform: booleanAttribute });
  readonly isSingle = input(false, { transform: booleanAttribute });
  /** The chosen entries; none means no restriction. */
  readonly optionsCheckedChange = output<Entry[]>();
  readonly optionsCancleFilter = output<void>();

  protected shown = false;

  /** A new list alone doesn't open a panel that a choice has closed. */
  ngOnChanges({ isShowCheckout }: SimpleChanges) {
    if (isShowCheckout) this.shown = this.isShowCheckout();
    const list = this.checkedList();
    if (list) list.splice(0, list.length, ...(withLeadingEntry(list) as Entry[]));
  }

  protected label() {
    return confirmLabel(this.chosen().length);
  }

  protected choose(entry: Entry) {
    const list = this.checkedList() ?? [];
    if (!this.isSingle()) return flip(list, entry);
    markOnly(list, entry);
    this.confirm();
    this.shown = false;
  }

  protected confirm() {
    this.optionsCheckedChange.emit(this.chosen());
  }

  /** Takes every restriction away, and says so. */
  protected cancel() {
    markOnly(this.checkedList() ?? []);
    this.optionsCancleFilter.emit();
    this.confirm();
  }

  private chosen() {
    return marked(this.checkedList() ?? []);
  }
}
