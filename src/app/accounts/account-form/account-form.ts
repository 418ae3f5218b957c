import { inject, signal } from '@angular/core';
import { AccountFormValue, LoginregisterService } from '@api/loginregister.service';
import type { Reply, RequestOptions } from '@core/request.service';
import { ToastService } from '@core/toast.service';
import type { Certainty } from '@ui/flow/certainly';
import { command } from '@ui/flow/command';
import type { AccountField } from './account-fields';

export interface AccountFormSteps<Data> {
  /** Sends the whole form, the repeated password included. */
  send(form: AccountFormValue): Reply<Data>;
  /** Whoever can sign in with it afterwards has succeeded, also when the answer got lost. */
  signsIn?: true;
  /** Asks again for what this may have changed, also after a lost reply. */
  reload?(): void;
  /** After a success, whether or not the operator is still there. */
  changed?(form: AccountFormValue): void;
  /** What he hears of a success. */
  said?(): string;
  /** After a success, while the operator is still there. */
  done(data: Data | undefined): void | Promise<unknown>;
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

  /** Sends the form when everything is right; else shows the first problem. */
  readonly submit = command<void, Data>(() => {
    if (!this.passes(this.problem())) return undefined;
    const form = { ...this.texts() };
    return {
      busy: 'loading...',
      ...this.steps,
      send: () => {
        const reply = this.steps.send(form, certainly);
        const look = () => this.accounts.login(form);
        return this.steps.signsIn ? reply : reply;
      },
      changed: () => this.steps.changed?.(form),
    };
  });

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
    return this.left().has(field.formControlName) ? this.problemOf(field) : undefined;
  }

  /** Has a code sent, whatever the other fields hold; a wrong mobile is shown instead. */
  readonly sendCode = () => {
    const to = this.fields.find(field => field.formControlName === (this.steps.smsTo ?? 'mobile'))!;
    return this.passes(this.problemOf(to))
      ? this.accounts.getSms(this.texts()[to.formControlName])
      : undefined;
  };

  /** The one problem that is reported, however many there are. */
  private problem() {
    const texts = this.texts();
    const wrong = this.fields.map(field => this.problemOf(field)).find(Boolean);
    if (wrong) return wrong;
    if (PAIRS.some(([first, again]) => again in texts && texts[first] !== texts[again]))
      return '两次密码输入不一致';
    return this.agreed() ? undefined : '请先仔细阅读《合作方须知》！';
  }

  private problemOf({ formControlName, check }: AccountField) {
    return check(this.texts()[formControlName]);
  }

  private passes(problem?: string) {
    if (problem) this.toast.showToast(problem);
    return !problem;
  }
}
