import { inject, signal } from '@angular/core';
import { AccountFormValue, LoginregisterService } from '@api/loginregister.service';
import { ToastService } from '@core/toast.service';
import type { AccountField } from './account-fields';

/** Each password, and the field in which it is typed again. */
const PAIRS = [
  ['password', 'pwdConfirm'],
  ['newPassword', 'newPasswordConfirm'],
];

/** What an operator has typed into an account form, and what is wrong with it. */
export class AccountForm {
  private readonly toast = inject(ToastService);
  private readonly accounts = inject(LoginregisterService);
  private readonly texts = signal<AccountFormValue>({});
  private readonly left = signal<ReadonlySet<string>>(new Set());

  readonly values = this.texts.asReadonly();
  /** The password can be read, where the form offers that. */
  readonly revealed = signal(false);

  /** @param smsTo the field whose mobile gets the SMS code */
  constructor(
    readonly fields: AccountField[],
    private readonly smsTo = 'mobile',
  ) {
    this.texts.set(Object.fromEntries(fields.map(field => [field.formControlName, ''])));
  }

  set(name: string, text: string) {
    this.texts.update(texts => ({ ...texts, [name]: text }));
  }

  /** The operator has been in this field: from now on it shows what is wrong with it. */
  leave(name: string) {
    this.left.update(names => new Set(names).add(name));
  }

  /** The line under a field. */
  errorOf({ formControlName, check }: AccountField) {
    return this.left().has(formControlName) ? check(this.texts()[formControlName]) : undefined;
  }

  /** Has a code sent, whatever the other fields hold; a wrong mobile is shown instead. */
  readonly sendCode = () => {
    const to = this.fields.find(field => field.formControlName === this.smsTo)!;
    const mobile = this.texts()[this.smsTo];
    return this.passes(to.check(mobile)) ? this.accounts.getSms(mobile) : undefined;
  };

  /** The whole form when everything is right; else the first problem is shown, and there is nothing. */
  checked(agreed = true): AccountFormValue | undefined {
    const form = this.texts();
    const wrong = this.fields.map(field => field.check(form[field.formControlName])).find(Boolean);
    const differ = PAIRS.some(([first, again]) => again in form && form[first] !== form[again]);
    const right = this.passes(
      wrong ?? (differ ? '两次密码输入不一致' : agreed ? undefined : '请先仔细阅读《合作方须知》！'),
    );
    return right ? { ...form } : undefined;
  }

  private passes(problem?: string) {
    if (problem) this.toast.showToast(problem);
    return !problem;
  }
}
