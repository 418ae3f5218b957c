import type { CreateStaffRequest, Role, StaffDetail } from '@api/role.records';
import type { Id } from '@api/values';
import { PHONE_REG } from '@core/common-utils';
import type { ChosenStore } from '@ui/holders/stores-selector.service';
import { passwordCharsPattern } from '../account-form/account-checks';

/** What the owner fills in for a staff account. */
export interface StaffForm {
  name: string;
  mobile: string;
  /** Empty on an existing account while its password stays. */
  password: string;
  password2: string;
  /** The stores that the account manages. */
  storeIds: Id[];
  /** The service subjects whose new stores it gains by itself. */
  serviceSubjectId: Id[];
  roleId: Id;
  roleName: string;
  /** The permissions of the role, and those that the account really has. */
  shouldHavePermissionIds: number[];
  permissionIds: number[];
  enable: boolean;
}

export const NEW_STAFF: StaffForm = {
  name: '',
  mobile: '',
  password: '',
  password2: '',
  storeIds: [],
  serviceSubjectId: [],
  roleId: '',
  roleName: '',
  shouldHavePermissionIds: [],
  permissionIds: [],
  enable: true,
};

export function formOf(staff: StaffDetail): StaffForm {
  const shouldHave = staff.shouldHavePermission ?? [];
  const kept = shouldHave.filter(id => !staff.excludePermissions?.includes(id));
  return {
    ...NEW_STAFF,
    name: staff.name,
    mobile: staff.mobile,
    storeIds: staff.scope ?? [],
    serviceSubjectId: staff.serviceSubjectScope ?? [],
    roleId: staff.roleInfo?.roleId ?? '',
    roleName: staff.roleInfo?.roleName ?? '',
    shouldHavePermissionIds: shouldHave,
    permissionIds: unique([...kept, ...(staff.includePermissions ?? [])]),
    enable: !!Number(staff.enable),
  };
}

/** The account takes the role as it is: earlier additions and withdrawals go. */
export function withRole(form: StaffForm, { roleId, roleName, permissionIds }: Partial<Role>): StaffForm {
  // A role without any comes with null for its list.
  const ids = permissionIds ?? [];
  return {
    ...form,
    roleId: roleId ?? '',
    roleName: roleName ?? '',
    shouldHavePermissionIds: ids,
    permissionIds: ids,
  };
}

export function withStores(form: StaffForm, stores: ChosenStore[]): StaffForm {
  const growing = stores.filter(store => store.enable && store.serviceSubjectId);
  return {
    ...form,
    storeIds: stores.map(store => store.storeId),
    serviceSubjectId: unique(growing.map(store => store.serviceSubjectId)),
  };
}

/** What the account has beyond its role, and what of the role it lacks. */
export function changesOf({ permissionIds, shouldHavePermissionIds }: StaffForm) {
  return {
    includePermissionIds: permissionIds.filter(id => !shouldHavePermissionIds.includes(id)),
    excludePermissionIds: shouldHavePermissionIds.filter(id => !permissionIds.includes(id)),
  };
}

/** The permissions in one line, as "12项权限，自定义修改了2项". */
export function permissionNameOf(form: StaffForm) {
  const { includePermissionIds, excludePermissionIds } = changesOf(form);
  const changed = includePermissionIds.length + excludePermissionIds.length;
  return `${form.permissionIds.length}项权限${changed ? `，自定义修改了${changed}项` : ''}`;
}

/** The first thing to be corrected before the form can be saved. */
export function wrongStaff(form: StaffForm, isNew: boolean): string | undefined {
  const { name, mobile, password, password2 } = form;
  if (!name) return '请输入姓名';
  if (!mobile) return '手机号不得为空';
  if (!PHONE_REG.test(mobile)) return '请输入正确手机号';
  if (isNew || password || password2) {
    if (!password) return '密码不能为空';
    if (!hasRightLength(password)) return '请输入6-10位密码';
    // Sign-in takes no other password: the account could never be used.
    if (!passwordCharsPattern.test(password)) return '密码需有连续6位字母、数字或符号 !@#$%^&*()_-+=.?';
    if (!password2) return '请输入确认密码';
    if (!hasRightLength(password2)) return '请输入6-10位密码';
    if (password !== password2) return '两次密码输入不一致';
  }
  if (!form.storeIds.length) return '请选择管辖范围';
  if (!form.roleId) return '请选择人员角色';
  if (!form.permissionIds.length) return '请至少选择一个权限';
  return undefined;
}

export function requestOf(form: StaffForm): CreateStaffRequest {
  const { name, mobile, password, storeIds, roleId, serviceSubjectId, enable } = form;
  return {
    name,
    mobile,
    password,
    storeIds,
    roleId,
    ...changesOf(form),
    enable: enable ? 1 : 0,
    serviceSubjectIds: serviceSubjectId,
  };
}

function hasRightLength(password: string) {
  return password.length >= 6 && password.length <= 10;
}

function unique<T>(list: T[]) {
  return [...new Set(list)];
}
