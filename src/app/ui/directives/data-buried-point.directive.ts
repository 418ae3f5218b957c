import { Directive, inject, input } from '@angular/core';
import { LogService } from '@core/log.service';

/** Records each tap on its element as an operator event under this name; none while the name is empty. */
@Directive({ selector: '[appDataBuriedPoint]', host: { '(click)': 'record()' } })
export class DataBuriedPointDirective {
  private readonly log = inject(LogService);

  readonly appDataBuriedPoint = input<string | undefined>('');

  protected record() {
    const name = this.appDataBuriedPoint();
    if (name) this.log.franchiseeEvent('点击按钮', { name });
  }
}
