import { Directive, inject, input } from '@angular/core';
import { ToastService } from '@core/toast.service';
import { dial } from '@native/dialer';

/** A tap calls this number. */
@Directive({ selector: '[appCall]', host: { '(click)': 'call()' } })
export class CallDirective {
  private readonly toast = inject(ToastService);

  readonly appCall = input.required<string | null | undefined>();

  protected async call() {
    const number = this.appCall();
    if (!number) return this.toast.showToast('未查询到信息');
    return (await dial(number)) || this.toast.showToast('无法拨打电话');
  }
}
