import { Component, model } from '@angular/core';
import { settings } from '@settings';
import { AgreementTickComponent } from '@ui/buttons/agreement-tick.component';

/** The partner notice, and the tick with which a new owner accepts it. */
@Component({
  selector: 'app-agreement-row',
  imports: [AgreementTickComponent],
  host: { style: 'display: contents' },
  template: ` <app-agreement-tick name="《Norvu合作方须知》" [url]="notice" [(agreed)]="agreed" /> `,
})
export class AgreementRowComponent {
  readonly agreed = model(false);
  protected readonly notice = `${settings.serviceHost}static/serviceCenter/index.html#/PartnersNotics`;
}
