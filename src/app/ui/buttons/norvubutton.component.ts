import {
  booleanAttribute,
  Component,
  computed,
  DestroyRef,
  inject,
  input,
  output,
  signal,
} from '@angular/core';

/** How an action button differs from the standard one; every field is a CSS value. */
export interface ButtonStyle {
  width?: string;
  height?: string;
  fontSize?: string;
  borderRadius?: string;
  backgroundColor?: string;
  color?: string;
  borderColor?: string;
  opacity?: string | number;
}

const DEBOUNCE_MS = 300;

/** Takes back the tap that is still to be reported, whichever button it was on. */
let forgetLast = (): void => undefined;

/**
 * The action button of forms and footers: reports once, 300 ms after the last tap of a quick series, and looks pressed until
 * then. Whoever leaves the page meanwhile has thought better of it.
 */
@Component({
  selector: 'app-norvubutton',
  template: `
    <button type="button" class="btn" [class.is-pressed]="pressed()" [style]="look()" (click)="tap()">
      {{ buttonText() }}
    </button>
  `,
  styles: `
    :host {
      display: block;
    }
  `,
})
export class NorvubuttonComponent {
  readonly buttonText = input('');
  readonly buttonStyle = input<ButtonStyle>();
  /** For "返回" beside another button: takes back a tap on that one which is still to be reported. */
  readonly takesBack = input(false, { transform: booleanAttribute });
  readonly clickFn = output<void>();

  /** A button with a style of its own has a white border, unless it names another colour. */
  protected readonly look = computed(() => {
    const style = this.buttonStyle();
    return style && { inlineSize: style.width, blockSize: style.height, borderColor: '#fff', ...style };
  });
  protected readonly pressed = signal(false);
  private timer?: ReturnType<typeof setTimeout>;
  private readonly forget = () => {
    clearTimeout(this.timer);
    this.pressed.set(false);
  };

  constructor() {
    inject(DestroyRef).onDestroy(this.forget);
  }

  protected tap() {
    if (this.takesBack()) forgetLast();
    forgetLast = this.forget;
    clearTimeout(this.timer);
    this.pressed.set(true);
    const { href } = location;
    this.timer = setTimeout(() => {
      this.forget();
      // A page that he is leaving stays until the next one has come in.
      if (location.href === href) this.clickFn.emit();
    }, DEBOUNCE_MS);
  }
}
