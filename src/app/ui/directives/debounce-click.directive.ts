import { Directive, inject, input, output } from '@angular/core';
import { PermissionService } from '@core/permission.service';

const DEBOUNCE_MS = 300;

/** Reports the first tap of a quick series, and only when the operator passes the permission spec. */
@Directive({ selector: '[appDebounceClick]', host: { '(click)': 'tap($event)' } })
export class DebounceClickDirective {
  private readonly permissions = inject(PermissionService);
  private last = -Infinity;

  readonly appDebounceClick = input<string | undefined>('');
  readonly debounceClick = output<void>();

  protected tap({ timeStamp }: Event) {
    const isFirst = timeStamp - this.last > DEBOUNCE_MS;
    this.last = timeStamp;
    if (isFirst && this.permissions.checkPermission(this.appDebounceClick())) this.debounceClick.emit();
  }
}
