import { inject, Injectable } from '@angular/core';
import { RequestService } from '@core/request.service';

/** What an account form sends: every field of the form, as typed. */
export type AccountFormValue = Record<string, string>;

export interface SignedIn {
  token: string;
}

/** Signing in, registering, and changing what an account signs in with. */
@Injectable({ providedIn: 'root' })
export class LoginregisterService {
  private readonly request = inject(RequestService);

  login(form: AccountFormValue) {
    return this.request.post<SignedIn>('user/login', form, { open: true });
  }

  /** Signs a staff account in; the form names its owner too. */
  managerLogin(form: AccountFormValue) {
    return this.request.post<SignedIn>('user/manager/login', form, { open: true });
  }

  register(form: AccountFormValue) {
    return this.request.post('user/register', form, { open: true, once: { mobile: form['mobile'] } });
  }

  /** Registers an owner through somebody else, whose mobile gets the code. */
  agentRegister(form: AccountFormValue) {
    return this.request.post('user/agentRegister', form, { open: true, once: { mobile: form['mobile'] } });
  }

  findPassword(form: AccountFormValue) {
    return this.request.post('user/findPassword', form, { open: true });
  }

  changePassword(form: AccountFormValue) {
    return this.request.post('user/changePassword', form);
  }

  changeMobile(form: AccountFormValue) {
    return this.request.post('user/changeMobile', form);
  }

  /** Sends an SMS code to a mobile. */
  getSms(mobile: string) {
    return this.request.post('user/captcha', { mobile }, { open: true });
  }
}
