/*
 * Edits a role's name and permissions, and deletes it. For an existing role the record is loaded
 * first and fills both fields, which the user then overrides; a new one starts with them empty.
 * Saving and deleting each check first, ask where accounts may be concerned, and share the same
 * ending: the list is told, a message is shown, and the page is left.
 */
import { Component, computed, inject, input, linkedSignal, OnInit } from '@angular/core';
import { RoleApiService } from '@api/role-api.service';
import { tellsList } from '@ui/flow/tells-list';
import { IonContent } from '@ionic/angular';
import { NorvubuttonComponent } from '@ui/buttons/norvubutton.component';
import { LoadStateComponent } from '@ui/empty/load-state.component';
import { command } from '@ui/flow/command';
import { latest } from '@ui/flow/latest';
import { leavePage } from '@ui/flow/leave-page';
import { IconComponent } from '@ui/icons/icon.component';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { PermissionPickerService } from '../permission-setting/permission-picker.service';

/** Creates, changes and deletes a role. */
@Component({
  selector: 'app-update-role',
  imports: [IonContent, IconComponent, LoadStateComponent, NavHeaderComponent, NorvubuttonComponent],
  templateUrl: './update-role.page.html',
})
export class UpdateRolePage implements OnInit {
  private readonly roleApi = inject(RoleApiService);
  private readonly news = tellsList('refreshRoleList');
  private readonly permissionPicker = inject(PermissionPickerService);
  private readonly leave = leavePage();

  readonly roleId = input.required<string>();
  /** "update" or "create". */
  readonly type = input.required<string>();

  /**
   * Any `type` but "create" has the role loaded.
   */
  protected readonly isNew = computed(() => this.type() === 'create');
  protected readonly role = latest((roleId: string) => this.roleApi.getRoleDetailReq({ roleId }));
  /**
   * Both fields follow the record: they are empty until it comes, and another record replaces what
   * was entered.
   */
  protected readonly roleNameInput = linkedSignal(() => this.role.value()?.roleName ?? '');
  protected readonly selectPermission = linkedSignal(() => this.role.value()?.permissionIds ?? []);

  /** A changed role is saved after a warning: it changes what its holders may do. */
  protected readonly save = command(() => {
    // A text returned from the command is a complaint, an object the steps to carry out.
    const form = { roleName: this.roleNameInput(), permissionIds: this.selectPermission() };
    const role = this.role.value();
    if (!form.roleName) return '请填写角色名称！';
    if (!role) return { send: () => this.roleApi.createRoleReq(form), ...this.finish('新建') };
    return {
      ask: {
        header: '谨慎操作',
        message: `保存后，将会有${role.scopeCount}个账号权限发生变动，是否继续保存？`,
        confirm: '继续',
        mustAnswer: true,
        cancelLast: true,
      },
      // The id comes from the loaded record, where it is called `id`, while the request calls it
      // `roleId`.
      send: () => this.roleApi.updateRoleReq({ ...form, roleId: role.id }),
      ...this.finish('修改'),
    };
  });

  protected readonly delete = command(() => {
    // Needs the loaded record: there is no count of accounts, and no id to delete by, without it.
    const { id: roleId, scopeCount } = this.role.value()!;
    // Comes before the question: a role held by 3 accounts is refused at once, and only one held
    // by none goes on to be confirmed.
    if (scopeCount > 0) return '角色下已有对应账号，无法删除。请先对角色下账号进行处理';
    return {
      ask: { header: '温馨提示', message: '确认删除该角色吗？', confirm: '确认' },
      send: () => this.roleApi.deleteRoleReq({ roleId }),
      ...this.finish('角色删除'),
    };
  });

  /**
   * The inputs are set by now; in the constructor they could not be read yet.
   */
  ngOnInit() {
    if (!this.isNew()) this.role.load(this.roleId());
  }

  /**
   * Without a result the earlier choice stays. An empty list is a result too and takes all
   * permissions away.
   */
  protected async choosePermissions() {
    const ids = await this.permissionPicker.pick(this.selectPermission());
    if (ids) this.selectPermission.set(ids);
  }

  /**
   * The ending shared by creating, changing and deleting; "新建" becomes the message "新建成功！".
   */
  private finish(what: string) {
    return { ...this.news, said: () => `${what}成功！`, done: () => this.leave() };
  }
}
