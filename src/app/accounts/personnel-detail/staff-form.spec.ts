/*
 * Checks the plain functions of the staff form without any page or server: which complaint comes
 * first, how permissions are worked out from a role and its exceptions, how `enable` is read, and
 * which service subjects a choice of stores brings along.
 */
import {
  changesOf,
  formOf,
  NEW_STAFF,
  permissionNameOf,
  StaffForm,
  withRole,
  withStores,
  wrongStaff,
} from './staff-form';

/**
 * A form without any fault. Each row of the table below spoils only the fields it names, so the
 * complaint can come from nothing else.
 */
const right: StaffForm = {
  ...NEW_STAFF,
  name: '林小满',
  mobile: '13900000001',
  password: 'abc123',
  password2: 'abc123',
  storeIds: [1],
  roleId: 7,
  permissionIds: [100],
};

describe('the form of a staff account', () => {
  // Rows that spoil two fields also fix the order: without name and mobile, the name is asked for
  // first. "abc12345678" has 11 characters and is refused for its length before it is compared
  // with `password2`.
  it.each<[string | undefined, Partial<StaffForm>, 'new' | 'existing']>([
    [undefined, {}, 'new'],
    ['请输入姓名', { name: '', mobile: '' }, 'new'],
    ['请输入正确手机号', { mobile: '23900000001' }, 'new'],
    ['请输入正确手机号', { mobile: '139000000012' }, 'new'],
    ['密码不能为空', { password: '', password2: '' }, 'new'],
    [undefined, { password: '', password2: '' }, 'existing'],
    ['密码不能为空', { password: '' }, 'existing'],
    ['请输入6-10位密码', { password: 'abc12345678' }, 'new'],
    [
      '密码需有连续6位字母、数字或符号 !@#$%^&*()_-+=.?',
      { password: 'abc 1234', password2: 'abc 1234' },
      'new',
    ],
    ['两次密码输入不一致', { password2: 'abc124' }, 'existing'],
    ['请选择管辖范围', { storeIds: [], roleId: '' }, 'new'],
    ['请至少选择一个权限', { permissionIds: [] }, 'new'],
  ])('is held back by "%s" when %o (%s account)', (problem, change, kind) => {
    expect(wrongStaff({ ...right, ...change }, kind === 'new')).toBe(problem);
  });

  it('keeps what an account has beyond its role and lacks of it, until another role is chosen', () => {
    const staff = { name: '', mobile: '', enable: 1, roleInfo: { roleId: 7, roleName: '客服' } };
    const form = formOf({
      ...staff,
      shouldHavePermission: [100, 200, 300],
      excludePermissions: [200],
      includePermissions: [900, 100],
    });
    // Of 100, 200 and 300 the exclusion leaves 100 and 300; adding 900 and 100 brings only 900, as
    // 100 is there already.
    expect(form.permissionIds).toEqual([100, 300, 900]);
    expect(changesOf(form)).toEqual({ includePermissionIds: [900], excludePermissionIds: [200] });
    expect(permissionNameOf(form)).toBe('3项权限，自定义修改了2项');

    // Both lists now come from the new role, so nothing counts as changed.
    const promoted = withRole(form, { roleId: 8, roleName: '店长', permissionIds: [100, 200] });
    expect(permissionNameOf(promoted)).toBe('2项权限');
  });

  it.each([
    [1, true],
    [true, true],
    [2, true],
    ['0', false],
    [undefined, false],
  ])('is not enabled by a save unless it was: %o', (enable, isEnabled) => {
    // The cast lets values through that the type forbids. Number() makes 1 of true, 0 of '0' and
    // NaN of undefined.
    expect(formOf({ name: '', mobile: '', enable: enable as number }).enable).toBe(isEnabled);
  });

  it('gains new stores only from service subjects that hand them on', () => {
    const store = (storeId: number, serviceSubjectId: number, enable: boolean) => ({
      storeId,
      serviceSubjectId,
      enable,
      storeName: '',
      serviceSubjectName: '',
    });
    // Store 2 is managed but not enabled, so its subject 11 stays out; stores 1 and 3 share
    // subject 10, which is listed once.
    const form = withStores(right, [store(1, 10, true), store(2, 11, false), store(3, 10, true)]);
    expect([form.storeIds, form.serviceSubjectId]).toEqual([[1, 2, 3], [10]]);
  });
});
