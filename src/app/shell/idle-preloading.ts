import { inject, Injectable } from '@angular/core';
import { PreloadingStrategy, Route } from '@angular/router';
import { CheckLoginService } from '@core/auth.guard';
import { idle } from '@core/idle';
import { EMPTY, Observable } from 'rxjs';

/** Leaves the line to the screen that has just opened. */
const PAUSE_MS = 3000;

/**
 * Fetches the pages ahead, one by one while the app is idle, so that a tap finds its page on the phone.
 * The router offers the pages that are still missing after every navigation.
 */
@Injectable({ providedIn: 'root' })
export class IdlePreloading implements PreloadingStrategy {
  private readonly login = inject(CheckLoginService);
  private readonly waiting = new Map<Route, () => Observable<unknown>>();
  private readonly known = new Set<Route>();
  private working = false;

  preload(route: Route, load: () => Observable<unknown>) {
    if (!this.known.has(route)) {
      this.known.add(route);
      this.waiting.set(route, load);
    }
    if (!this.working && this.login.isLogin()) {
      this.working = true;
      setTimeout(() => this.next(), PAUSE_MS);
    }
    return EMPTY;
  }

  private next() {
    const [entry] = this.waiting;
    if (!entry) {
      this.working = false;
      return;
    }
    const [route, load] = entry;
    this.waiting.delete(route);
    void idle().then(() => load().subscribe({ complete: () => this.next(), error: () => this.next() }));
  }
}
