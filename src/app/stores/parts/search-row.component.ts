/*
 * Shows the current search text, or a placeholder, and reports a different one through `searched`.
 * The row never changes `text` itself: the parent has to bind the emitted text back, or the row
 * goes on showing the old one. Both the search screen and the cross report through the same
 * output.
 */
import { Component, inject, input, output } from '@angular/core';
import { IconComponent } from '@ui/icons/icon.component';
import { PickerService } from '@ui/pickers/picker.service';

/** A search field of a picker: a tap opens the search screen, the cross empties it. */
@Component({
  selector: 'app-search-row',
  imports: [IconComponent],
  template: `
    <button type="button" class="search" (click)="open()">
      <app-icon class="icon is-minor" name="search" />
      <span [class.is-filled]="text()">{{ text() || '搜索' }}</span>
    </button>
    @if (text()) {
      <button type="button" class="clear" aria-label="清空" (click)="searched.emit('')">
        <app-icon class="icon" name="closeCircle" />
      </button>
    }
  `,
  styles: `
    :host {
      position: relative;
      display: block;
    }
    .search {
      inline-size: 100%;
    }
    .is-filled {
      overflow: hidden;
      padding-inline-end: var(--touch);
      color: var(--ink);
      text-overflow: ellipsis;
      white-space: nowrap;
    }
    .clear {
      position: absolute;
      inset: calc((var(--pill) - var(--touch)) / 2) 0 auto auto;
      display: grid;
      place-items: center;
      inline-size: var(--touch);
      block-size: var(--touch);
      color: var(--ink-3);
    }
  `,
})
export class SearchRowComponent {
  private readonly pickers = inject(PickerService);

  readonly text = input('');
  /** A new text, or the empty one. */
  readonly searched = output<string>();

  protected async open() {
    // The present text goes along as the starting point of the search.
    const text = await this.pickers.searchText(this.text());
    // Undefined means no new text came back, so the parent keeps its search. The check is against
    // undefined and not for truth because an empty text is a real answer: it must go out to empty
    // the search.
    if (text !== undefined) this.searched.emit(text);
  }
}
