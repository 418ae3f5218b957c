/*
 * Places one action button in an ion-footer. A tap goes through the button's 300 ms debounce, so
 * `confirmFun` fires once for a quick series. The host has no box of its own, which leaves the
 * layout to the footer.
 */
import { Component, input, output } from '@angular/core';
import { IonFooter } from '@ionic/angular';
import { type ButtonStyle, NorvubuttonComponent } from './norvubutton.component';

/** One action button that stays at the foot of the screen. */
@Component({
  selector: 'app-fix-confirm-footer',
  imports: [IonFooter, NorvubuttonComponent],
  template: `
    <ion-footer class="ion-no-border">
      <div class="bar">
        <app-norvubutton [buttonText]="title()" [buttonStyle]="buttonStyle()" (clickFn)="confirmFun.emit()" />
      </div>
    </ion-footer>
  `,
  styles: `
    :host {
      display: contents;
    }
    .bar {
      border: 0;
    }
  `,
})
export class FixConfirmFooterComponent {
  readonly title = input('');
  /**
   * Once a style is given, the button's border turns white unless the style names a borderColor.
   */
  readonly buttonStyle = input<ButtonStyle>();
  readonly confirmFun = output<void>();
}
