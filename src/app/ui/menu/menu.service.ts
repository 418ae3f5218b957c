import { inject, Injectable } from '@angular/core';
import { PermissionService } from '@core/permission.service';
import { ToastService } from '@core/toast.service';
import { NavController } from '@ionic/angular';
import type { MenuEntry } from './menu-entry';

/** What an operator sees of a menu, and what a tap there does. */
@Injectable({ providedIn: 'root' })
export class MenuService {
  private readonly permissions = inject(PermissionService);
  private readonly toast = inject(ToastService);
  private readonly nav = inject(NavController);

  /** The entries that the operator may use. One for several kinds of device keeps the permitted kinds. */
  permitted<Entry extends MenuEntry>(entries: Entry[]): Entry[] {
    return entries.flatMap(entry => {
      if (!this.permissions.checkPermission(entry.permission)) return [];
      if (!entry.config) return [entry];
      const config = this.permitted(entry.config);
      return config.length ? [{ ...entry, config }] : [];
    });
  }

  /** Opens the page of an entry. False when there is none for this operator, who has been told why. */
  open({ route, queryParams, permission }: MenuEntry): boolean {
    if (!route?.[0]) this.toast.showToast('敬请期待');
    else if (!this.permissions.checkPermission(permission)) this.toast.showToast('暂无权限');
    else {
      this.nav.navigateForward(`/${route.join('/')}`, { queryParams });
      return true;
    }
    return false;
  }
}
