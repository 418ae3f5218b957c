/*
 * Shows the given lines as a modal question and emits true or false as the answer. It keeps no
 * state: the dialog stays until its parent clears the lines. The styles set the pace, with the
 * title and first line starting after 0.5 s, the second line after 1 s, the third after 2 s and
 * the buttons after 3 s, each hidden until its turn. These delays are cut for the three lines of
 * subsidySummary; a fourth would match none of them and appear together with the first.
 */
import { Component, computed, input, output } from '@angular/core';
import { backCloses } from '@ui/popups/back-closes';
import { DialogDirective } from '@ui/popups/dialog.directive';
import { OverPageDirective } from '@ui/popups/over-page.directive';

/**
 * The last question before a subsidy is created. Its lines come one after the other, and only then the buttons: the
 * operator is to read what it will cost.
 */
@Component({
  selector: 'app-subsidy-summary',
  imports: [DialogDirective, OverPageDirective],
  template: `
    @if (lines(); as lines) {
      <div appOverPage>
        <div class="mask">
          <section role="alertdialog" aria-modal="true" aria-label="温馨提示">
            <h2>温馨提示</h2>
            @for (line of lines; track $index) {
              <p>{{ line }}</p>
            }
            <footer>
              <button type="button" (click)="answered.emit(false)">我再想想</button>
              <button type="button" class="sure" (click)="answered.emit(true)">确认</button>
            </footer>
          </section>
        </div>
      </div>
    }
  `,
  styles: `
    .mask {
      display: grid;
      place-items: center;
    }
    section {
      inline-size: 22.5rem;
      padding: var(--s24) var(--s16) 0;
      border-radius: var(--round-m);
      background: var(--surface);
    }
    h2 {
      font-size: var(--title);
      text-align: center;
    }
    p {
      padding-block-start: var(--s12);
    }
    footer {
      display: flex;
      margin: var(--s16) calc(-1 * var(--s16)) 0;
      border-block-start: 1px solid var(--line);
    }
    button {
      flex: 1;
      min-block-size: var(--touch);
      font-size: var(--title);
      text-align: center;
    }
    .sure {
      border-inline-start: 1px solid var(--line);
      color: var(--accent);
    }
    h2,
    p,
    footer {
      animation: come 1s 0.5s backwards;
    }
    h2 + p + p {
      animation-delay: 1s;
    }
    h2 + p + p + p {
      animation-delay: 2s;
    }
    footer {
      animation-delay: 3s;
    }
    @keyframes come {
      from {
        opacity: 0;
        visibility: hidden;
      }
    }
  `,
})
export class SubsidySummaryComponent {
  /** Nothing while there is no question. */
  readonly lines = input<string[]>();
  /**
   * True only from the confirming button. The parent has to clear the lines on either answer, or
   * the dialog remains open.
   */
  readonly answered = output<boolean>();

  constructor() {
    // Going back counts as a no, just like the first button. It applies while there are lines; an
    // empty array also counts as open, as it does in the template.
    backCloses(
      computed(() => !!this.lines()),
      () => this.answered.emit(false),
    );
  }
}
