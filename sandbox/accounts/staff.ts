import permissions from '../../src/assets/data/permissionList.json' with { type: 'json' };
import { Accounts } from './accounts';
import type { Account, Role, StaffRights } from './account';
import type { Api } from '../api';
import { Places } from '../stores/places';
import { refuse } from '../refuse';
import { oneOf, pageOf, removeRow, sameId } from '../rows';
import { checkMobile } from '../sms-codes';
import type { World } from '../world';

interface RoleForm {
  roleName: string;
  permissionIds: number[];
}

interface StaffForm {
  name: string;
  mobile: string;
  password: string;
  storeIds: number[];
  serviceSubjectIds: number[];
  roleId: number;
  includePermissionIds: number[];
  excludePermissionIds: number[];
  enable: 0 | 1;
}

/** The owner's roles and staff accounts. */
export function staff(api: Api, world: World) {
  const accounts = world.the(Accounts);
  const places = world.the(Places);
  const known = new Set(permissions.map(entry => entry.id));

  const rolesOf = ({ franchiseeId }: Account) =>
    accounts.roles.filter(role => role.franchiseeId === franchiseeId);
  const staffOf = ({ franchiseeId }: Account) =>
    accounts.all.filter((account): account is Account & { staff: StaffRights } =>
      Boolean(account.staff && account.franchiseeId === franchiseeId),
    );
  const roleOf = (operator: Account, roleId: unknown) => oneOf(rolesOf(operator), 'roleId', roleId, '角色');
  const memberOf = (operator: Account, id: unknown) => oneOf(staffOf(operator), 'id', id, '人员');
  const holders = (role: Role) =>
    accounts.all.filter(account => account.staff?.roleId === role.roleId).length;
  const checked = ({ roleName, permissionIds }: RoleForm) => {
    if (!permissionIds.every(id => known.has(id))) refuse('包含未知权限');
    return { roleName, permissionIds };
  };

  api.get('user/role/list', { rights: 'franchisee' }, (_, { operator }) =>
    rolesOf(operator).map(({ roleId, roleName, description, permissionIds }) => ({
      roleId,
      roleName,
      description,
      permissionIds,
    })),
  );

  api.get('user/role/detail', { rights: 'franchisee', needs: ['roleId'] }, ({ roleId }, { operator }) => {
    const role = roleOf(operator, roleId);
    const { roleName, permissionIds, template } = role;
    return { id: role.roleId, roleName, permissionIds, template, scopeCount: holders(role) };
  });

  api.post<RoleForm>(
    'user/role/create',
    { rights: 'franchisee', needs: ['roleName', 'permissionIds'] },
    (form, { operator }) => {
      const own = {
        roleId: accounts.nextRoleId(),
        franchiseeId: operator.id,
        description: '',
        template: false,
      };
      accounts.roles.push({ ...own, ...checked(form) });
    },
  );

  api.post<RoleForm & { roleId: number }>(
    'user/role/update',
    { rights: 'franchisee', needs: ['roleId', 'roleName', 'permissionIds'] },
    (form, { operator }) => {
      const role = roleOf(operator, form.roleId);
      if (role.template && role.roleName !== form.roleName) refuse('模板角色的名称不能修改');
      Object.assign(role, checked(form));
    },
  );

  api.post<{ roleId: number }>(
    'user/role/delete',
    { rights: 'franchisee', needs: ['roleId'] },
    ({ roleId }, { operator }) => {
      const role = roleOf(operator, roleId);
      if (holders(role)) refuse('角色下已有对应账号，无法删除');
      removeRow(accounts.roles, role);
    },
  );

  // The newest account comes first.
  api.get(
    'user/manager/list',
    { rights: 'franchisee', needs: ['page', 'size'] },
    ({ page, size, searchValue = '' }, { operator }) => {
      const found = staffOf(operator)
        .filter(({ username, mobile }) => username.includes(searchValue) || mobile.includes(searchValue))
        .reverse();
      return {
        managerList: pageOf(found, { page, size }).map(({ id, username, mobile, enable, staff }) => ({
          id,
          name: username,
          roleName: roleOf(operator, staff.roleId).roleName,
          mobile,
          status: enable ? 1 : 0,
        })),
      };
    },
  );

  api.get('user/manager/detail', { rights: 'franchisee', needs: ['userId'] }, ({ userId }, { operator }) => {
    const { username, mobile, enable, staff } = memberOf(operator, userId);
    const { roleId, roleName, permissionIds } = roleOf(operator, staff.roleId);
    const { scope, serviceSubjectScope, excludePermissions, includePermissions } = staff;
    return {
      name: username,
      mobile,
      enable,
      roleInfo: { roleId, roleName },
      scope,
      serviceSubjectScope,
      shouldHavePermission: permissionIds,
      excludePermissions,
      includePermissions,
    };
  });

  /** What a form says of an account; refuses one that could not work. */
  const read = (form: StaffForm, operator: Account, own?: Account) => {
    checkMobile(form.mobile);
    if (staffOf(operator).some(other => other !== own && other.mobile === form.mobile))
      refuse('该手机号已有子账户');
    if (!form.storeIds.length) refuse('请选择管辖范围');
    const subjects = places.subjects.filter(subject => subject.franchiseeId === operator.franchiseeId);
    return {
      mobile: form.mobile,
      username: form.name,
      enable: form.enable === 1,
      staff: {
        roleId: roleOf(operator, form.roleId).roleId,
        scope: form.storeIds.map(Number),
        serviceSubjectScope: form.serviceSubjectIds.map(
          id => oneOf(subjects, 'serviceSubjectId', id, '服务主体').serviceSubjectId,
        ),
        includePermissions: form.includePermissionIds,
        excludePermissions: form.excludePermissionIds,
      },
    };
  };

  api.post<StaffForm>(
    'user/manager/create',
    { rights: 'franchisee', needs: ['name', 'mobile', 'password', 'storeIds', 'roleId'] },
    (form, { operator }) => {
      const { mobile, username, enable, staff: rights } = read(form, operator);
      const account = accounts.addStaff(mobile, username, rights, operator.id);
      Object.assign(account, { password: form.password, enable });
    },
  );

  api.post<StaffForm & { userId: number }>(
    'user/manager/update',
    { rights: 'franchisee', needs: ['userId', 'name', 'mobile', 'storeIds', 'roleId'] },
    (form, { operator }) => {
      const account = memberOf(operator, form.userId);
      Object.assign(account, read(form, operator, account), form.password && { password: form.password });
    },
  );

  api.post<{ managerId: number }>(
    'manager/deleteManager',
    { rights: 'franchisee', needs: ['managerId'] },
    ({ managerId }, { operator }) => {
      removeRow(accounts.all, memberOf(operator, managerId));
    },
  );

  api.get('user/listIncludeSuspensionManager', {}, (_, { operator }) => ({
    managers: staffOf(operator).map(({ id, username }) => ({ id, name: username })),
  }));

  api.post<{ permissionId: number[]; storeId: number | number[] }>(
    'user/manager/managerListByPermissionId',
    { needs: ['permissionId', 'storeId'] },
    ({ permissionId, storeId }, { operator }) => ({
      managerList: staffOf(operator)
        .filter(
          ({ enable, staff }) =>
            enable && [storeId].flat().every(store => staff.scope.some(id => sameId(id, store))),
        )
        .filter(({ staff }) => permissionId.every(id => accounts.permissionIds(staff).includes(id)))
        .map(({ id, username, mobile }) => ({ id, name: username, mobile })),
    }),
  );
}
