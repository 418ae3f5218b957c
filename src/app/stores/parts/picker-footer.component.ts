/*
 * Shows two buttons side by side and passes each tap on as an event without data. It holds no
 * choices itself, so whoever places it must do the emptying on `cleared` and read its own state on
 * `confirmed`.
 */
import { Component, output } from '@angular/core';
import { IonFooter } from '@ionic/angular';
import { QUIET_BUTTON } from '@ui/buttons/button-styles';
import { NorvubuttonComponent } from '@ui/buttons/norvubutton.component';

/** Takes back all choices, or gives them to the asker. */
@Component({
  selector: 'app-picker-footer',
  imports: [IonFooter, NorvubuttonComponent],
  template: `
    <ion-footer class="ion-no-border">
      <div class="bar">
        <div class="line is-even">
          <app-norvubutton buttonText="清空" [buttonStyle]="quiet" (clickFn)="cleared.emit()" />
          <app-norvubutton buttonText="确认" (clickFn)="confirmed.emit()" />
        </div>
      </div>
    </ion-footer>
  `,
  styles: `
    :host {
      display: contents;
    }
  `,
})
export class PickerFooterComponent {
  protected readonly quiet = QUIET_BUTTON;

  /**
   * Emitted on every tap, also when nothing is chosen, since the footer can't know; the listener
   * has to cope with an empty choice.
   */
  readonly cleared = output();
  readonly confirmed = output();
}
