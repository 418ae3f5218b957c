/*
 * Marks one entry of a list and tells the parent which, by two ways: a change of inputs reports
 * with a delay, a tap at once. Both set the mark before they report.
 */
import { booleanAttribute, Component, input, OnChanges, output, signal, SimpleChanges } from '@angular/core';
import { reportLater } from '../flow/report-later';

/** A strip of names. A new list chooses and reports its entry at `defaultIndex`, unless told to skip the report. */
@Component({
  selector: 'app-easy-tab',
  template: `
    <div class="tabs" role="tablist">
      @for (entry of list(); track $index) {
        <button type="button" role="tab" [attr.aria-selected]="entry === chosen()" (click)="choose(entry)">
          {{ entry.name }}
        </button>
      }
    </div>
  `,
  styles: `
    :host {
      display: block;
      min-inline-size: 0;
    }
  `,
})
export class EasyTabComponent<Entry extends { name: string }> implements OnChanges {
  private readonly later = reportLater();

  readonly list = input<Entry[]>();
  readonly defaultIndex = input(0);
  readonly skipInitChange = input(false, { transform: booleanAttribute });
  readonly tabChange = output<Entry>();
  protected readonly chosen = signal<Entry | undefined>(undefined);

  /**
   * A change of `skipInitChange` alone chooses nothing. An empty list, or an index past its end,
   * leaves the former choice and reports nothing.
   */
  ngOnChanges({ list, defaultIndex }: SimpleChanges) {
    const entry = (list || defaultIndex) && this.list()?.[this.defaultIndex() ?? 0];
    if (!entry) return;
    this.chosen.set(entry);
    // The parent is still being checked at this moment; a report straight away could change what
    // it has already drawn.
    if (!this.skipInitChange()) this.later(() => this.tabChange.emit(entry));
  }

  protected choose(entry: Entry) {
    this.chosen.set(entry);
    this.tabChange.emit(entry);
  }
}
