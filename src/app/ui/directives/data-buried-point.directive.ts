import { Directive, inject, input } from '@angular/core';
import { LogService } from '@core/log.service';

/**
 * Reports each tap on its element, and on what that draws over the page, under this name: the page, "-" and the button, as a
 * rule. No name, no report.
 */
@Directive({ selector: '[appDataBuriedPoint]', host: { '(click)': 'report()' } })
export class DataBuriedPointDirective {
  private readonly log = inject(LogService);

  readonly appDataBuriedPoint = input('');

  report() {
    const name = this.appDataBuriedPoint();
    if (name) this.log.franchiseeEvent('点击按钮', { name });
  }
}
