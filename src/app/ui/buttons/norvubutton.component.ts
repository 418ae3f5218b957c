import { Component, computed, DestroyRef, inject, input, output, signal } from '@angular/core';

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

/** The action button of forms and footers: reports once, 300 ms after the last tap of a quick series, and looks pressed until then. */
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
  readonly clickFn = output<void>();

  /** A button with a style of its own has a white border, unless it names another colour. */
  protected readonly look = computed(() => {
    const style = this.buttonStyle();
    return style && { borderColor: '#fff', ...style };
  });
  protected readonly pressed = signal(false);
  private timer?: ReturnType<typeof setTimeout>;

  constructor() {
    inject(DestroyRef).onDestroy(() => clearTimeout(this.timer));
  }

  protected tap() {
    clearTimeout(this.timer);
    this.pressed.set(true);
    this.timer = setTimeout(() => {
      this.pressed.set(false);
      this.clickFn.emit();
    }, DEBOUNCE_MS);
  }
}
