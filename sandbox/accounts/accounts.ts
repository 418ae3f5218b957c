import permissions from '../../src/assets/data/permissionList.json' with { type: 'json' };
import type { Account, StaffRights, Role, Certification } from './account';
import type { Api } from '../api';
import { Places } from '../stores/places';
import { refuse } from '../refuse';
import { checkMobile, SmsCodes } from '../sms-codes';
import { readToken, signToken } from './tokens';
import { Dice, idsFrom, type World } from '../world';

const DAY_MS = 24 * 60 * 60_000;
const NEW_OWNER: Certification = { authStatus: 0, idAuthType: 0, registerType: 2, showCooperation: false };

/** Owners, their staff and the staff's roles. */
export class Accounts {
  readonly nextId = idsFrom(1);
  readonly nextRoleId = idsFrom(11);

  readonly all: Account[] = [];
  readonly roles: Role[] = [];

  constructor(private readonly world: World) {
    this.seed();
  }

  /** The account that a request's `Authorization` header names; nobody when its token is void. */
  signedIn(authorization = '') {
    const payload = readToken(authorization.replace(/^Bearer /, ''), this.world.now());
    return this.all.find(account => account.id === payload?.id && account.enable);
  }

  token(account: Account, validForMs = 30 * DAY_MS) {
    return signToken({ id: account.id, exp: Math.floor((this.world.now() + validForMs) / 1000) });
  }

  /** The first account with this mobile, of whatever kind. */
  withMobile(mobile: string) {
    return this.all.find(account => account.mobile === mobile)!;
  }

  owner(mobile: string) {
    return this.all.find(account => account.mobile === mobile && !account.staff);
  }

  /** A person can work for several owners, each time with another account. */
  staffOf(franchiseeMobile: string, mobile: string) {
    const franchiseeId = this.owner(franchiseeMobile)?.id;
    return this.all.find(row => row.mobile === mobile && row.staff && row.franchiseeId === franchiseeId);
  }

  /** What a staff account may do: its role's permissions less the excluded ones, and the included ones. */
  permissionIds({ roleId, excludePermissions, includePermissions }: StaffRights) {
    const role = this.roles.find(row => row.roleId === roleId);
    const kept = role?.permissionIds.filter(id => !excludePermissions.includes(id)) ?? [];
    return [...kept, ...includePermissions];
  }

  addOwner(mobile: string, password: string, username: string, certification = NEW_OWNER) {
    const id = this.nextId();
    const account = { id, franchiseeId: id, mobile, password, username, alias: '', enable: true };
    this.all.push({ ...account, certification: { ...certification } });
  }

  /** The operator record as the app reads it. */
  detailOf(account: Account) {
    const owner = this.all.find(row => row.id === account.franchiseeId)!;
    return {
      id: account.id,
      managerId: account.id,
      loginType: account.staff ? 'Manager' : 'franchisee',
      username: account.username,
      mobile: account.mobile,
      alias: account.alias,
      franchiseeId: owner.id,
      franchiseeMobile: owner.mobile,
      franchiseeName: owner.username,
      ...account.certification,
      ...(account.staff && {
        shouldHavePermission:
          this.roles.find(role => role.roleId === account.staff?.roleId)?.permissionIds ?? [],
        excludePermissions: account.staff.excludePermissions,
        includePermissions: account.staff.includePermissions,
      }),
    };
  }

  private seed() {
    const certified: Certification = { authStatus: 4, idAuthType: 1, registerType: 2, showCooperation: true };
    this.addOwner('13800000001', PASSWORD, '周明远', certified);

    const all = permissions.map(entry => entry.id);
    const [manager, service, repair] = [
      this.addRole('店长', '管理营业点的全部业务', all),
      this.addRole('客服', '处理订单、退款和用户反馈', permissionIdsOf(/Info$|Order|feedback|evaluation/)),
      this.addRole('维修员', '只看设备并处理故障', permissionIdsOf(/Device(?!Income)|^inspect/)),
    ];
    const stores = this.world.the(Places).stores.map(store => store.storeId);

    // Staff 13800000002 is a service clerk of the school's first two stores, who may not refund washer orders.
    this.addStaff('13800000002', '林小满', {
      roleId: service,
      scope: stores.slice(0, 2),
      excludePermissions: [1104],
    });
    this.addOwner('13800000003', PASSWORD, '郑可欣', certified);
    this.addStaff('13800000004', '何旧（已停用）', { roleId: repair, scope: stores.slice(0, 4) }).enable =
      false;

    const dice = new Dice('staff');
    for (let number = 0; number < 24; number++) {
      const name =
        dice.pick([...'王李张刘陈杨黄赵吴周']) +
        dice.pick(['建国', '晓雯', '磊', '思远', '桂芳', '子涵', '秀英', '浩']);
      const from = dice.number(0, 6);
      this.addStaff(`139000000${10 + number}`, name, {
        roleId: dice.pick([manager, service, repair]),
        scope: stores.slice(from, from + 3),
      }).enable = number % 9 !== 8;
    }
  }

  private addRole(roleName: string, description: string, permissionIds: number[]) {
    const roleId = this.nextRoleId();
    this.roles.push({ roleId, franchiseeId: 1, roleName, description, permissionIds, template: true });
    return roleId;
  }

  addStaff(
    mobile: string,
    username: string,
    rights: Partial<StaffRights> & { roleId: number },
    franchiseeId = 1,
  ) {
    const account: Account = {
      id: this.nextId(),
      franchiseeId,
      mobile,
      password: PASSWORD,
      username,
      alias: '',
      enable: true,
      certification: { ...NEW_OWNER },
      staff: {
        excludePermissions: [],
        includePermissions: [],
        scope: [],
        serviceSubjectScope: [],
        ...rights,
      },
    };
    this.all.push(account);
    return account;
  }
}

/** The password of every account that the world begins with. */
export const PASSWORD = 'abc123456';

function permissionIdsOf(codes: RegExp) {
  return permissions.filter(entry => codes.test(entry.permission)).map(entry => entry.id);
}

interface NewPassword {
  mobile: string;
  password: string;
  pwdConfirm: string;
  captcha: string;
}

export function accounts(api: Api, world: World) {
  const all = world.the(Accounts);
  const codes = world.the(SmsCodes);

  const signIn = (account: Account | undefined, password: string) => {
    if (account?.password !== password) refuse('手机号或密码错误', 1001);
    if (!account.enable) refuse('该账号已停用，请联系加盟商', 1002);
    return { token: all.token(account) };
  };

  const register = ({ mobile, password, pwdConfirm }: NewPassword) => {
    checkMobile(mobile);
    if (password !== pwdConfirm) refuse('两次密码输入不一致');
    if (all.owner(mobile)) refuse('该手机号已注册，请直接登录', 1003);
    all.addOwner(mobile, password, `商家${mobile.slice(-4)}`);
  };

  api.post<{ mobile: string; password: string }>(
    'user/login',
    { open: true, needs: ['mobile', 'password'] },
    ({ mobile, password }) => signIn(all.owner(mobile), password),
  );

  api.post<{ mobile: string; password: string; franchiseeMobile: string }>(
    'user/manager/login',
    { open: true, needs: ['mobile', 'password', 'franchiseeMobile'] },
    ({ mobile, password, franchiseeMobile }) => signIn(all.staffOf(franchiseeMobile, mobile), password),
  );

  api.post<NewPassword>(
    'user/register',
    { open: true, needs: ['mobile', 'password', 'pwdConfirm', 'captcha'] },
    form => {
      codes.check(form.mobile, form.captcha);
      register(form);
    },
  );

  api.post<NewPassword & { agentMobile: string }>(
    'user/agentRegister',
    { open: true, needs: ['mobile', 'agentMobile', 'password', 'pwdConfirm', 'captcha'] },
    form => {
      codes.check(form.agentMobile, form.captcha);
      register(form);
    },
  );

  api.post<NewPassword>(
    'user/findPassword',
    { open: true, needs: ['mobile', 'password', 'pwdConfirm', 'captcha'] },
    ({ mobile, password, pwdConfirm, captcha }) => {
      if (password !== pwdConfirm) refuse('两次密码输入不一致');
      codes.check(mobile, captcha);
      const found = all.all.filter(account => account.mobile === mobile);
      if (!found.length) refuse('该手机号未注册', 1004);
      for (const account of found) account.password = password;
    },
  );

  api.post<{ oldPassword: string; newPassword: string; newPasswordConfirm: string }>(
    'user/changePassword',
    { needs: ['oldPassword', 'newPassword', 'newPasswordConfirm'] },
    ({ oldPassword, newPassword, newPasswordConfirm }, { operator }) => {
      if (operator.password !== oldPassword) refuse('旧密码错误', 1005);
      if (newPassword !== newPasswordConfirm) refuse('两次密码输入不一致');
      operator.password = newPassword;
    },
  );

  api.post<{ mobile: string; captcha: string }>(
    'user/changeMobile',
    { rights: 'franchisee', needs: ['mobile', 'captcha'] },
    ({ mobile, captcha }, { operator }) => {
      codes.check(mobile, captcha);
      if (all.owner(mobile)) refuse('该手机号已被其他账号使用', 1003);
      operator.mobile = mobile;
    },
  );

  api.get('user/detail', {}, (_, { operator }) => all.detailOf(operator));

  api.post<{ alias: string }>('user/alias/update', {}, ({ alias }, { operator }) => {
    operator.alias = alias;
  });
}
