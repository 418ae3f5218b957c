import { Component, input, linkedSignal, model, output } from '@angular/core';
import { NorvubuttonComponent } from '../buttons/norvubutton.component';
import { EmptyDataComponent } from '../empty/empty-data.component';
import { PopupCustomComponent } from '../popups/popup-custom.component';
import { ChoiceRowComponent } from './choice-row.component';

/**
 * A bottom sheet with one of a few rows to choose. "确定" reports the choice, or nothing, and the
 * screen closes the sheet or lets it stand. What is put inside stands over the rows, `footer` under them, and what has
 * `empty` in the place of rows that are missing.
 */
@Component({
  selector: 'app-choice-sheet',
  imports: [ChoiceRowComponent, EmptyDataComponent, NorvubuttonComponent, PopupCustomComponent],
  template: `
    <app-popup-custom [isShowPopup]="open()" [tipText]="title()" (closePopupClick)="open.set(false)">
      <ng-content />
      @for (option of options(); track option.name) {
        <app-choice-row
          [name]="option.name"
          [chosen]="option === marked()"
          (click)="mark(clears() && option === marked() ? undefined : option)"
        />
      } @empty {
        <ng-content select="[empty]"><app-empty-data /></ng-content>
      }
      <ng-content select="footer" />
      <app-norvubutton buttonText="确定" (clickFn)="confirmed.emit(marked())" />
    </app-popup-custom>
  `,
  styles: `
    /* In sight under a long list, too. */
    app-norvubutton {
      position: sticky;
      inset-block-end: 0;
      padding-block-start: var(--s16);
      background: var(--surface);
    }
  `,
})
export class ChoiceSheetComponent<Option extends { name: string }> {
  readonly title = input('');
  readonly options = input.required<readonly Option[]>();
  /** What is marked whenever the sheet comes up. */
  readonly chosen = input<Option>();
  /** Whether a second tap on a row takes its mark away. */
  readonly clears = input(true);
  readonly open = model(false);
  /** For a screen that keeps the mark though the sheet closes without "确定". */
  readonly marking = output<Option | undefined>();
  readonly confirmed = output<Option | undefined>();

  protected readonly marked = linkedSignal<unknown, Option | undefined>({
    source: () => [this.open(), this.chosen()],
    computation: () => this.chosen(),
  });

  protected mark(option?: Option) {
    this.marked.set(option);
    this.marking.emit(option);
  }
}
