import { booleanAttribute, Component, input } from '@angular/core';

/**
 * One entry of a chooser: its name, what is put inside, and its mark at the end. Its list listens to the tap; a key taps
 * it too.
 */
@Component({
  selector: 'app-choice-row',
  host: {
    class: 'row',
    role: 'checkbox',
    tabindex: '0',
    '[attr.aria-checked]': '!!chosen()',
  },
  template: `
    <span [class.is-on]="chosen()">{{ name() }}</span>
    <ng-content />
    <span>
      @if (chosen()) {
        <img src="./assets/images/icon_chosen.png" alt="" />
      } @else if (circle()) {
        <i></i>
      }
    </span>
  `,
  styles: `
    /* There may be a thousand stores to choose from. */
    :host {
      content-visibility: auto;
      contain-intrinsic-block-size: auto var(--touch);
    }
    :host > span:first-child {
      flex: 1;
      color: var(--ink);
    }
    :host > .is-on:first-child {
      color: var(--accent);
    }
    img,
    i {
      display: block;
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
export class ChoiceRowComponent {
  readonly name = input('');
  readonly chosen = input<boolean>();
  /** Shows an empty circle while not chosen. */
  readonly circle = input(true, { transform: booleanAttribute });
}
