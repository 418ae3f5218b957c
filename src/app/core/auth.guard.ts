import { inject, Injectable } from '@angular/core';
import { CanActivateFn, Router } from '@angular/router';
import { StorageService } from './storage.service';

/** First path segments that an operator without a token may open. */
const LOGIN_PASS = ['login', 'register', 'entrust', 'forgetpassword', 'registerstatus', 'memberin'];

@Injectable({ providedIn: 'root' })
export class BypassGuardService {
  isLoginPassGuard(url: string) {
    return LOGIN_PASS.includes(url.split(/[?#]/)[0].split('/')[1]);
  }
}

@Injectable({ providedIn: 'root' })
export class CheckLoginService {
  private readonly storage = inject(StorageService);

  /** Whether a token is stored; an expired one counts, the first request finds it out. */
  isLogin() {
    return !['', 'undefined'].includes(this.storage.getItem('token') ?? '');
  }
}

/** Keeps every page but sign-in, registration and password recovery from a phone without a token. */
export const authGuard: CanActivateFn = (_route, state) =>
  inject(BypassGuardService).isLoginPassGuard(state.url) ||
  inject(CheckLoginService).isLogin() ||
  inject(Router).parseUrl('/login');
