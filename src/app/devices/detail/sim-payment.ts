import { inject } from '@angular/core';
import { PermissionService } from '@core/permission.service';
import { ToastService } from '@core/toast.service';
import { NavController } from '@ionic/angular';

/** Leads to where SIM cards are paid for, whoever may see them. */
export function simPayment() {
  const permissions = inject(PermissionService);
  const toast = inject(ToastService);
  const nav = inject(NavController);
  return () => {
    if (permissions.checkPermission('simcard')) nav.navigateForward('/tariff-card-list');
    else toast.showToast('暂无权限');
  };
}
