import { Directive, inject, input } from '@angular/core';
import { ToastService } from '@core/toast.service';
import { copyText } from '@native/clipboard';

/** A tap copies this text, and the operator hears whether it worked: else the next paste would bring what was there before. */
@Directive({ selector: '[appCopy]', host: { '(click)': 'copy($event)' } })
export class CopyDirective {
  private readonly toast = inject(ToastService);

  readonly appCopy = input.required<string | number | null | undefined>();
  /** What is said after a success, and when the phone refused. */
  readonly copySays = input(['复制成功！', '复制失败']);

  protected async copy(event: Event) {
    event.stopPropagation();
    const text = String(this.appCopy() ?? '');
    if (!text) return this.toast.showToast('未查询到信息');
    return this.toast.showToast(this.copySays()[(await copyText(text)) ? 0 : 1]);
  }
}
