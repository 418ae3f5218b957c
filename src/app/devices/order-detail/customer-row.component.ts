import { Component, input } from '@angular/core';
import { CallDirective } from '@ui/directives/call.directive';
import { CopyDirective } from '@ui/directives/copy.directive';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { MobilePipe } from '@ui/pipes/text.pipes';
import { InfoRowComponent } from '@ui/rows/info-row.component';
import type { TapName } from '../tap-names';

/** The customer of an order: the mobile shows in part, and can be called and copied as a whole. */
@Component({
  selector: 'app-customer-row',
  imports: [CallDirective, CopyDirective, DataBuriedPointDirective, InfoRowComponent, MobilePipe],
  host: { class: 'rows' },
  template: `
    <app-info-row [label]="label()" [value]="mobile() ? (mobile() | mobile) : ''">
      @if (mobile()) {
        <button
          slot="end"
          type="button"
          class="link"
          [appCall]="mobile()"
          [appDataBuriedPoint]="reported()('拨打电话')"
        >
          拨打电话
        </button>
      }
      @if (mobile()) {
        <button
          slot="end"
          type="button"
          class="link"
          [appCopy]="mobile()"
          [appDataBuriedPoint]="reported()('复制手机号')"
        >
          复制
        </button>
      }
    </app-info-row>
  `,
})
export class CustomerRowComponent {
  readonly label = input('手机号');
  /** Empty until the order has come. */
  readonly mobile = input<string | null>();
  /** Names the taps "拨打电话" and "复制手机号". */
  readonly reported = input.required<TapName>();
}
