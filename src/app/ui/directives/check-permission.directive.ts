import { computed, Directive, inject, input } from '@angular/core';
import { PermissionService } from '@core/permission.service';

/** Shows its element only to operators who pass the permission spec, and tests again when the rights change. */
@Directive({ selector: '[appCheckPermission]', host: { '[hidden]': '!allowed()' } })
export class CheckPermissionDirective {
  private readonly permissions = inject(PermissionService);

  readonly appCheckPermission = input<string | undefined>('');
  protected readonly allowed = computed(() => this.permissions.checkPermission(this.appCheckPermission()));
}
