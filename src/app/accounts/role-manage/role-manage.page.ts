/*
 * Lists the roles and serves two callers. Opened to manage, its rows lead to the editing page;
 * opened from a staff account, a tap sends the role as a 'selectRole' event and leaves the page.
 * The list is loaded at once and again with each 'refreshRoleList'.
 */
import { Component, DestroyRef, inject, input, linkedSignal } from '@angular/core';
import { RoleApiService } from '@api/role-api.service';
import type { Role } from '@api/role.records';
import { EventsBusService } from '@core/events-bus.service';
import { IonContent, NavController } from '@ionic/angular';
import { FixConfirmFooterComponent } from '@ui/buttons/fix-confirm-footer.component';
import { LoadStateComponent } from '@ui/empty/load-state.component';
import { latest } from '@ui/flow/latest';
import { leavePage } from '@ui/flow/leave-page';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { RoleItemComponent } from './role-item.component';

/** The owner's roles: opened with "default" to manage them, else to choose one for a staff member. */
@Component({
  selector: 'app-role-manage',
  imports: [FixConfirmFooterComponent, IonContent, LoadStateComponent, NavHeaderComponent, RoleItemComponent],
  template: `
    <app-nav-header title="角色管理" />
    <ion-content>
      <main class="page">
        <app-load-state [of]="roles" />
        @for (role of roles.value(); track role.roleId) {
          <app-role-item
            [item]="role"
            [selectRoleItem]="selectRole()"
            [roleId]="roleId()"
            (selectRoleFn)="choose($event)"
          />
        }
      </main>
    </ion-content>
    <app-fix-confirm-footer
      title="新增角色"
      (confirmFun)="nav.navigateForward('/update-role/default/create')"
    />
  `,
})
export class RoleManagePage {
  private readonly roleApi = inject(RoleApiService);
  private readonly events = inject(EventsBusService);
  private readonly leave = leavePage();
  protected readonly nav = inject(NavController);

  /** "default", "select", or the id of the role that the staff member holds. */
  readonly roleId = input.required<string>();

  /**
   * The request needs no argument; the `void` parameter is why load() is called with undefined.
   */
  protected readonly roles = latest((_: void) => this.roleApi.getRoleListReq());
  /**
   * Marks the role named in the route as soon as the list is there. A tap overrides it until the
   * list or the route changes. "default" and "select" stand for no role, so nothing is marked.
   */
  protected readonly selectRole = linkedSignal(() =>
    this.roles.value()?.find(role => String(role.roleId) === this.roleId()),
  );

  constructor() {
    // Can run in the constructor because it does not read `roleId`, which is not set yet.
    this.roles.load(undefined);
    inject(DestroyRef).onDestroy(this.events.$on('refreshRoleList', () => this.roles.reload()));
  }

  /**
   * Sends the whole role, so that the staff form can take over its name and permissions without
   * another request.
   */
  protected choose(role: Role) {
    this.selectRole.set(role);
    this.events.$emit('selectRole', role);
    this.leave();
  }
}
