import { booleanAttribute, Component, inject, input, model } from '@angular/core';
import { InAppBrowserService } from '@core/in-app-browser.service';
import { settings } from '@settings';
import { SquareCheckboxComponent } from '@ui/buttons/square-checkbox.component';

/** The partner notice, and the tick with which a new owner accepts it. */
@Component({
  selector: 'app-agreement-row',
  imports: [SquareCheckboxComponent],
  host: { class: 'line' },
  template: `
    <app-square-checkbox [checked]="agreed()" (change)="agreed.set(!$event)" />
    <span (click)="textTicks() && agreed.set(!agreed())">我已阅读</span>
    <button type="button" class="link" (click)="showNotice()">《Norvu合作方须知》</button>
  `,
})
export class AgreementRowComponent {
  private readonly browser = inject(InAppBrowserService);

  readonly agreed = model(false);
  /** A tap on the words counts as a tap on the box. */
  readonly textTicks = input(false, { transform: booleanAttribute });

  protected showNotice() {
    this.browser.createBrowser(`${settings.serviceHost}static/serviceCenter/index.html#/PartnersNotics`);
  }
}
