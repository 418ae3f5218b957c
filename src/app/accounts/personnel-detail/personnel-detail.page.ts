/*
 * Edits one staff account through a single StaffForm signal, `info`. A loaded record fills it, and
 * every field, store, role or permission choice then replaces it with a changed copy. Saving
 * checks that form, turns it into a request, and creates or updates the account depending on
 * `staffId`. A role is chosen on another page and comes back as a 'selectRole' event, so this page
 * listens for it until it is destroyed.
 */
import { Component, computed, DestroyRef, inject, input, linkedSignal, OnInit } from '@angular/core';
import { RoleApiService } from '@api/role-api.service';
import { EventsBusService } from '@core/events-bus.service';
import { tellsList } from '@ui/flow/tells-list';
import { LogService } from '@core/log.service';
import { ToastService } from '@core/toast.service';
import { IonContent, NavController } from '@ionic/angular';
import { NorvubuttonComponent } from '@ui/buttons/norvubutton.component';
import { ToggleComponent } from '@ui/buttons/toggle.component';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { LoadStateComponent } from '@ui/empty/load-state.component';
import { command } from '@ui/flow/command';
import { latest } from '@ui/flow/latest';
import { leavePage } from '@ui/flow/leave-page';
import { IconComponent } from '@ui/icons/icon.component';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { PickerService } from '@ui/pickers/picker.service';
import { AlertService } from '@ui/popups/alert.service';
import { PermissionPickerService } from '../permission-setting/permission-picker.service';
import {
  formOf,
  NEW_STAFF,
  permissionNameOf,
  requestOf,
  StaffForm,
  withRole,
  withStores,
  wrongStaff,
} from './staff-form';

/** One staff account: who it is, which stores it manages, and what it may do there. */
@Component({
  selector: 'app-personnel-detail',
  imports: [
    DataBuriedPointDirective,
    IonContent,
    IconComponent,
    LoadStateComponent,
    NavHeaderComponent,
    NorvubuttonComponent,
    ToggleComponent,
  ],
  templateUrl: './personnel-detail.page.html',
  styles: `
    [type='password']:focus::placeholder {
      color: transparent;
    }
  `,
})
export class PersonnelDetailPage implements OnInit {
  private readonly roleApi = inject(RoleApiService);
  private readonly events = inject(EventsBusService);
  private readonly news = tellsList('refreshStaffList');
  private readonly log = inject(LogService);
  private readonly toast = inject(ToastService);
  private readonly alert = inject(AlertService);
  private readonly nav = inject(NavController);
  private readonly pickers = inject(PickerService);
  private readonly permissionPicker = inject(PermissionPickerService);
  private readonly leave = leavePage();

  /** The account's user id, or "default" for a new account. */
  readonly staffId = input.required<string>();

  protected readonly isNew = computed(() => this.staffId() === 'default');
  protected readonly staff = latest((userId: string) => this.roleApi.userManagerDetail({ userId }));
  /**
   * Starts again from the record whenever `staff` yields another one, which replaces edits made so
   * far. Without a record it holds NEW_STAFF, and that is also where a new account begins, as
   * nothing is loaded for it.
   */
  protected readonly info = linkedSignal((): StaffForm => {
    const staff = this.staff.value();
    return staff ? formOf(staff) : NEW_STAFF;
  });
  protected readonly permissionName = computed(() => permissionNameOf(this.info()));
  protected readonly fields = computed(() => {
    const hint = this.isNew() ? '请输入6-10位密码' : '******';
    return [
      { key: 'name', label: '姓名', type: 'text', placeholder: '请输入' },
      { key: 'mobile', label: '手机号码', type: 'tel', placeholder: '请输入11位手机号码' },
      { key: 'password', label: '登录密码', type: 'password', placeholder: hint },
      { key: 'password2', label: '确认密码', type: 'password', placeholder: hint },
    ] as const;
  });

  /**
   * The command yields either the first complaint of wrongStaff, as a text, or the steps to carry
   * out. The request is built from the same snapshot of the form that was checked.
   */
  protected readonly save = command(() => {
    const form = this.info();
    const request = requestOf(form);
    return (
      wrongStaff(form, this.isNew()) ?? {
        // The form knows no user id, so an update takes it from the route.
        send: () =>
          this.isNew()
            ? this.roleApi.userManagerCreate(request)
            : this.roleApi.userManagerUpdate({ ...request, userId: this.staffId() }),
        ...this.news,
        said: () => '保存成功',
        done: () => this.leave(),
      }
    );
  });

  protected readonly delete = command(() => {
    this.log.franchiseeEvent('点击按钮', { name: '人员详情-删除' });
    return {
      ask: { header: '温馨提示', message: '确定删除该人员吗？', confirm: '确定' },
      // The same id that an update sends as `userId` goes by `managerId` here.
      send: () => this.roleApi.deleteManager({ managerId: this.staffId() }),
      ...this.news,
      done: () => this.leave(),
    };
  });

  constructor() {
    // withRole replaces the permissions along with the role. `$on` returns the function that ends
    // the listening; without calling it, a destroyed page would go on receiving roles.
    const stop = this.events.$on('selectRole', role => this.info.update(form => withRole(form, role)));
    inject(DestroyRef).onDestroy(stop);
  }

  /**
   * Not in the constructor: a required input has no value there yet, and reading it would throw.
   */
  ngOnInit() {
    if (!this.isNew()) this.staff.load(this.staffId());
  }

  /**
   * Writes a copy, because a signal compares by identity: a form changed in place would not count
   * as a new value. `Key` ties the value to the type of its field.
   */
  protected set<Key extends keyof StaffForm>(key: Key, value: StaffForm[Key]) {
    this.info.update(form => ({ ...form, [key]: value }));
  }

  /**
   * Without a result the form stays as it is. An empty list does count as a result; wrongStaff
   * then refuses the save.
   */
  protected async chooseStores() {
    const stores = await this.pickers.pickStaffScope(this.info());
    if (stores) this.info.update(form => withStores(form, stores));
  }

  /**
   * An account without a role opens the list with "select", so that the path keeps its last
   * segment.
   */
  protected chooseRole() {
    this.nav.navigateForward(['/role-manage', this.info().roleId || 'select']);
  }

  /**
   * The role has to come first: its permissions are what changesOf measures the chosen ones
   * against.
   */
  protected async choosePermissions() {
    if (!this.info().roleId) return this.toast.showToast('请先选择角色');
    const permissionIds = await this.permissionPicker.pick(this.info().permissionIds);
    if (permissionIds) this.set('permissionIds', permissionIds);
  }

  /** An existing account is never left without the question, changed or not. */
  protected goBack() {
    const leave = () => this.nav.pop();
    // A new account, or one whose record has not come, is left without the question.
    if (this.isNew() || !this.staff.value()) return leave();
    const save = () => this.save();
    return this.alert.commonAlert('温馨提示', '需要保存员工信息吗？', false, '保存', '取消', save, leave);
  }
}
