import { inject, signal } from '@angular/core';
import { AccountFormValue, LoginregisterService } from '@api/loginregister.service';
import type { Reply } from '@core/request.service';
import { ToastService } from '@core/toast.service';
import { command } from '@ui/flow/command';
import type { AccountField } from './account-fields';

export interface AccountFormSteps<Data> {
  /** Sends the whole form, the repeated password included. */
  send(form: AccountFormValue): Reply<Data>;
  changed?(): void;
  said?(): string;
  done(data: Data | undefined): unknown;
  /** The field whose mobile gets the SMS code; "mobile" when absent. */
  smsTo?: string;
  /** False where the operator has to accept the partner notice first. */
  agreed?: boolean;
}

/** Each password, and the field in which it is typed again. */
const PAIRS = [
  ['password', 'pwdConfirm'],
  ['newPassword', 'newPasswordConfirm'],
];

/** What an operator types into an account form, what is wrong with it, and where it goes. */
export class AccountForm<Data = unknown> {
  private readonly toast = inject(ToastService);
  private readonly accounts = inject(LoginregisterService);
  private readonly texts = signal<AccountFormValue>({});
  private readonly left = signal<ReadonlySet<string>>(new Set());

  readonly values = this.texts.asReadonly();
  readonly agreed = signal(true);
  /** The password can be read, where the form offers that. */
  readonly revealed = signal(false);

  readonly submit = command<void, Data>(
    () =>
      this.wrongForm() ?? { busy: 'loading...', ...this.steps, send: () => this.steps.send(this.texts()) },
  );

  constructor(
    readonly fields: AccountField[],
    private readonly steps: AccountFormSteps<Data>,
  ) {
    this.texts.set(Object.fromEntries(fields.map(field => [field.formControlName, ''])));
    this.agreed.set(steps.agreed ?? true);
  }

  set(name: string, text: string) {
    this.texts.update(texts => ({ ...texts, [name]: text }));
  }

  /** The operator has been in this field: from now on it shows what is wrong with it. */
  leave(name: string) {
    this.left.update(names => new Set(names).add(name));
  }

  /** The line under a field. */
  errorOf(field: AccountField) {
    return this.left().has(field.formControlName) ? this.wrongField(field) : undefined;
  }

  /** Has a code sent, whatever the other fields hold; a wrong mobile is shown instead. */
  readonly sendCode = () => {
    const to = this.fields.find(field => field.formControlName === (this.steps.smsTo ?? 'mobile'))!;
    const wrong = this.wrongField(to);
    if (!wrong) return this.accounts.getSms(this.texts()[to.formControlName]);
    void this.toast.showToast(wrong);
    return undefined;
  };

  /** The first thing to be corrected. */
  private wrongForm() {
    const texts = this.texts();
    const wrong = this.fields.map(field => this.wrongField(field)).find(Boolean);
    if (wrong) return wrong;
    if (PAIRS.some(([first, again]) => again in texts && texts[first] !== texts[again]))
      return '两次密码输入不一致';
    return this.agreed() ? undefined : '请先仔细阅读《合作方须知》！';
  }

  private wrongField({ formControlName, check }: AccountField) {
    return check(this.texts()[formControlName]);
  }
}
