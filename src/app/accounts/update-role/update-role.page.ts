import { Component, computed, DestroyRef, inject, input, OnInit } from '@angular/core';
import { RoleApiService } from '@api/role-api.service';
import type { Role } from '@api/role.records';
import { EventsBusService } from '@core/events-bus.service';
import type { RequestOptions } from '@core/request.service';
import { IonContent } from '@ionic/angular';
import { NorvubuttonComponent } from '@ui/buttons/norvubutton.component';
import { LoadStateComponent } from '@ui/empty/load-state.component';
import { command } from '@ui/flow/command';
import { draft } from '@ui/flow/draft';
import { latest } from '@ui/flow/latest';
import { leavePage } from '@ui/flow/leave-page';
import { uponNewest } from '@ui/flow/upon-newest';
import { addIcons, IconComponent } from '@ui/icons/icon.component';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { chevronForward } from 'ionicons/icons';
import { PermissionPickerService } from '../permission-setting/permission-picker.service';
import { rightsUpon } from '../permission-setting/rights-upon';

addIcons({ chevronForward });

/** Creates, changes and deletes a role. */
@Component({
  selector: 'app-update-role',
  imports: [IonContent, IconComponent, LoadStateComponent, NavHeaderComponent, NorvubuttonComponent],
  templateUrl: './update-role.page.html',
})
export class UpdateRolePage implements OnInit {
  private readonly roleApi = inject(RoleApiService);
  private readonly events = inject(EventsBusService);
  private readonly permissionPicker = inject(PermissionPickerService);
  private readonly leave = leavePage();
  private readonly uponNewest = uponNewest();
  private readonly roles = () => this.roleApi.getRoleListReq();

  readonly roleId = input.required<string>();
  /** "update" or "create". */
  readonly type = input.required<string>();

  protected readonly isNew = computed(() => this.type() === 'create');
  protected readonly role = latest((roleId: string) => this.roleApi.getRoleDetailReq({ roleId }));
  protected readonly roleNameInput = draft(() => this.role.value()?.roleName ?? '');
  protected readonly selectPermission = draft(() => this.role.value()?.permissionIds ?? []);

  /** How many accounts hold the role; some when the platform doesn't say. */
  protected readonly holders = computed(() => this.role.value()?.scopeCount ?? '若干');

  /** Saves a new role at once, a changed one after a warning: it changes what its holders may do. */
  protected readonly save = command(() => {
    const form = this.form();
    const role = this.role.value();
    if (!form.roleName) return '请填写角色名称！';
    if (!role) {
      const named = (roles: Role[]) => roles.filter(({ roleName }) => roleName === form.roleName);
      return {
        send: () => this.roleApi.createRoleReq(form),
        ...this.finish('新建'),
      };
    }
    return {
      ask: {
        header: '谨慎操作',
        message: `保存后，将会有${this.holders()}个账号权限发生变动，是否继续保存？`,
        confirm: '继续',
        mustAnswer: true,
        cancelLast: true,
      },
      send: () =>
        this.uponNewest(this.role, ({ permissionIds }) => {
          this.selectPermission.set(
            rightsUpon(permissionIds ?? [], form.permissionIds, role.permissionIds ?? []),
          );
          const changed = this.form();
          return this.roleApi.updateRoleReq({ ...changed, roleId: role.id });
        }),
      ...this.finish('修改'),
    };
  });

  protected readonly delete = command(() => {
    const role = this.role.value();
    if (!role) return undefined;
    if (role.scopeCount > 0) return '角色下已有对应账号，无法删除。请先对角色下账号进行处理';
    const isListed = (roles: Role[]) => roles.some(({ roleId }) => String(roleId) === String(role.id));
    return {
      ask: { header: '温馨提示', message: '确认删除该角色吗？', confirm: '确认' },
      send: () => this.roleApi.deleteRoleReq({ roleId: role.id }),
      ...this.finish('角色删除'),
    };
  });

  /** He may have left while he was saving, and be back here before it has gone through. */
  private readonly stopFollowing = this.events.$on('refreshRoleList', () => void this.role.reload());

  constructor() {
    inject(DestroyRef).onDestroy(this.stopFollowing);
  }

  ngOnInit() {
    if (!this.isNew()) this.role.load(this.roleId());
  }

  protected async choosePermissions() {
    // What he changes counts from the rights shown here: against a newer record, one that it has lost would read as given.
    this.stopFollowing();
    this.role.update(role => role);
    const ids = await this.permissionPicker.pick(this.selectPermission());
    if (ids) this.selectPermission.set(ids);
  }

  private form() {
    return { roleName: this.roleNameInput(), permissionIds: this.selectPermission() };
  }

  private finish(what: string) {
    return {
      busy: 'loading...',
      reload: () => this.events.$emit('refreshRoleList'),
      said: () => `${what}成功！`,
      done: () => this.leave(),
    };
  }
}
