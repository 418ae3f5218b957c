/*
 * Shows a label with the chosen value, and reports taps without changing anything itself. A tap on
 * the row emits `choose`. While `remembered` holds a name, a bubble offers it: a tap there emits
 * `takeRemembered`, one on its cross emits `dismiss`, and both stop the event so that the handlers
 * further out don't fire as well. The bubble goes when the parent empties `remembered`.
 */
import { Component, input, output } from '@angular/core';
import { IconComponent } from '../icons/icon.component';

/** The chosen store of a form. A store that the operator chose last time floats over the card as an offer. */
@Component({
  selector: 'app-store-row',
  imports: [IconComponent],
  host: {
    class: 'row',
    role: 'link',
    tabindex: '0',
    '(click)': 'choose.emit()',
  },
  template: `
    <span>{{ label() }}</span>
    <span [class]="value() ? 'chosen' : 'hint'">{{ value() || placeholder() }}</span>
    <app-icon class="icon is-minor" name="chevronForward" />
    @if (remembered()) {
      <p
        class="bubble"
        [class.is-long]="remembered()!.length > 7"
        (click)="$event.stopPropagation(); takeRemembered.emit()"
      >
        您是否想找：<button type="button">{{ remembered() }}</button>
        <button type="button" aria-label="关闭" (click)="$event.stopPropagation(); dismiss.emit()">
          <app-icon class="icon is-minor" name="closeOutline" />
        </button>
      </p>
    }
  `,
  styles: `
    :host > .chosen {
      color: var(--accent);
    }
    /* The end of a long name may be what tells it from another. */
    .is-long {
      block-size: auto;
      & > :first-child {
        white-space: normal;
        text-align: start;
      }
    }
    /* Among other rows the offer has no title to float beside: it stands under its own row, where it covers nothing. */
    :host(.is-among-rows) {
      flex-wrap: wrap;
      & > :nth-child(2) {
        flex: 1;
      }
      & > .bubble {
        position: static;
        flex-basis: 100%;
        min-inline-size: 0;
        max-inline-size: none;
        & > :first-child {
          flex: 1;
          text-align: start;
        }
      }
    }
  `,
})
export class StoreRowComponent {
  readonly label = input('营业点');
  /**
   * An empty string counts like undefined: the placeholder stands there instead, in the `hint`
   * look.
   */
  readonly value = input<string>();
  readonly placeholder = input('请选择');
  readonly choose = output<void>();

  /** Name of the store on offer; no offer when empty. */
  readonly remembered = input<string>();
  /**
   * Comes from a tap anywhere in the bubble but on its cross, as the handler sits on the whole
   * paragraph. `value` stays as it is until the parent sets it to the accepted store.
   */
  readonly takeRemembered = output<void>();
  readonly dismiss = output<void>();
}
