import { computed, inject } from '@angular/core';
import { PermissionService } from '@core/permission.service';
import { ToastService } from '@core/toast.service';

/** Whether the operator may bind bank cards: staff could withdraw the owner's income to cards of their own. */
export function ownerOnly() {
  const permissions = inject(PermissionService);
  const isOwner = computed(() => permissions.checkPermission('franchisee'));
  if (!isOwner()) inject(ToastService).showToast('暂无权限');
  return isOwner;
}
