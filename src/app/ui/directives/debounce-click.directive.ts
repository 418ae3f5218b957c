import { Directive, inject, input, output } from '@angular/core';
import { PermissionService } from '@core/permission.service';
import { ToastService } from '@core/toast.service';

const DEBOUNCE_MS = 300;

/** Reports the first tap of a quick series. An operator who fails the permission spec reads why nothing happens. */
@Directive({ selector: '[appDebounceClick]', host: { '(click)': 'tap($event)' } })
export class DebounceClickDirective {
  private readonly permissions = inject(PermissionService);
  private readonly toast = inject(ToastService);
  private last = -Infinity;

  readonly appDebounceClick = input<string | undefined>('');
  readonly debounceClick = output<void>();

  protected tap({ timeStamp }: Event) {
    const isFirst = timeStamp - this.last > DEBOUNCE_MS;
    this.last = timeStamp;
    if (!isFirst) return;
    if (this.permissions.checkPermission(this.appDebounceClick())) this.debounceClick.emit();
    else this.toast.showToast('暂无权限');
  }
}
