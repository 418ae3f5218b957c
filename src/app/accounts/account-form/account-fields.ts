import { Check, filled, mobile, password } from './account-checks';

/** One input of an account form. */
export interface AccountField {
  /** Names the value in the form and in the request. */
  formControlName: string;
  labelName: string;
  placeholder: string;
  check: Check;
  /** Digits with their keyboard, or masked text. */
  type: 'number' | 'password';
  /** Longer input is cut while typing. */
  maxlength?: number;
  /** What stands at the end of the row: a way to empty it, or to read the password. */
  button?: 'clear' | 'reveal';
}

type FormName =
  | 'loginFields'
  | 'memberinFields'
  | 'registerFields'
  | 'entrustFields'
  | 'forgetpasswordFields'
  | 'setphoneFields'
  | 'changepasswordFields';

/** The fields of every account form, in the order in which they are shown and checked. */
export const AccountConstants: Record<FormName, AccountField[]> = {
  loginFields: [
    { ...digits('mobile', '手机号', '请输入手机号', mobile, 11), button: 'clear' },
    { ...secret('password', '密码', '请输入登录密码', password('请输入密码')), button: 'reveal' },
  ],
  memberinFields: [
    digits('mobile', '手机号', '请务必输入您的真实手机号', mobile, 11),
    secret('password', '登录密码', '请输入密码', password('请输入密码')),
    digits('franchiseeMobile', '加盟商手机号', '请输入加盟商手机号', mobile, 11),
  ],
  registerFields: [
    digits('mobile', '手机号', '请务必输入您的真实手机号', mobile, 11),
    secret('password', '登录密码', '至少6位字符', password('请输入密码')),
    secret('pwdConfirm', '确认密码', '请再次输入密码', password('请输入确认密码')),
    digits('captcha', '验证码', '请输入验证码', filled('请输入验证码'), 4),
  ],
  /** Nothing is cut here: a number that is too long is reported instead. */
  entrustFields: [
    digits('mobile', '手机号', '请务必输入您的真实手机号', mobile),
    digits('agentMobile', '委托人', '请务必输入委托人的手机号', mobile),
    secret('password', '登录密码', '至少6位字符', password('请输入密码')),
    secret('pwdConfirm', '确认密码', '请再次输入密码', filled('请输入确认密码')),
    digits('captcha', '验证码', '请输入验证码', filled('请输入验证码')),
  ],
  forgetpasswordFields: [
    digits('mobile', '手机号', '请务必输入您的真实手机号', mobile, 11),
    digits('captcha', '验证码', '请输入验证码', filled('请输入验证码'), 4),
    secret('password', '登录密码', '至少6位字符', password('请输入新密码')),
    secret('pwdConfirm', '确认密码', '请再次输入密码', password('请确认新密码')),
  ],
  setphoneFields: [
    digits('mobile', '新手机号', '请输入新手机号码', mobile, 11),
    digits('captcha', '验证码', '请输入验证码', filled('请输入验证码'), 4),
  ],
  changepasswordFields: [
    secret('oldPassword', '旧密码', '请输入至少6位字符', password('请输入原始密码')),
    secret('newPassword', '新密码', '请输入至少6位字符', password('请输入新密码')),
    secret('newPasswordConfirm', '确认密码', '请再次输入密码', filled('请再次输入新密码')),
  ],
};

function digits(
  formControlName: string,
  labelName: string,
  placeholder: string,
  check: Check,
  maxlength?: number,
): AccountField {
  return { formControlName, labelName, placeholder, check, type: 'number', maxlength };
}

function secret(formControlName: string, labelName: string, placeholder: string, check: Check): AccountField {
  return { formControlName, labelName, placeholder, check, type: 'password' };
}
