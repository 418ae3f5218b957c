/*
 * Prints name and explanation pairs below each other, in the order given, with a line between
 * neighbours but none after the last.
 */
import { Component, input } from '@angular/core';

export interface Tip {
  name: string;
  /**
   * Line breaks in this text show on the screen, because the paragraph is styled `pre-line`.
   */
  desc: string;
}

/** Terms, each with its explanation. */
@Component({
  selector: 'app-tip-list',
  template: `
    @for (tip of textList(); track $index) {
      <section>
        <h3>{{ tip.name }}</h3>
        <p>{{ tip.desc }}</p>
      </section>
    }
  `,
  styles: `
    :host {
      display: block;
    }
    section {
      display: grid;
      gap: var(--s4);
      padding-block: var(--s12);
    }
    section:not(:last-child) {
      border-block-end: 1px solid var(--line);
    }
    h3 {
      font-weight: var(--strong);
    }
    p {
      color: var(--ink-3);
      font-size: var(--note);
      white-space: pre-line;
    }
  `,
})
export class TipListComponent {
  /**
   * The empty default lets the loop run without a check for undefined.
   */
  readonly textList = input<Tip[]>([]);
}
