import { inject, Injectable } from '@angular/core';
import { PreloadingStrategy, Route, Router } from '@angular/router';
import { CheckLoginService } from '@core/auth.guard';
import { idle } from '@core/idle';
import { savesData } from '@native/device';
import { EMPTY, lastValueFrom, Observable } from 'rxjs';

/** Leaves the line to the screen that has just opened. */
const PAUSE_MS = 3000;

type Load = () => Observable<unknown>;

/**
 * Fetches the pages ahead, one by one while the app is idle, so that a tap finds its page on the phone: first the homes
 * of the areas, to which most first taps lead. The router offers the pages that are still missing after every navigation.
 * A phone that saves data fetches only what is opened.
 */
@Injectable({ providedIn: 'root' })
export class IdlePreloading implements PreloadingStrategy {
  private readonly login = inject(CheckLoginService);
  private readonly router = inject(Router);
  private readonly homes: Load[] = [];
  private readonly others: Load[] = [];
  private readonly known = new Set<Route>();
  private working = false;

  preload(route: Route, load: Load) {
    if (savesData()) return EMPTY;
    if (!this.known.has(route)) {
      this.known.add(route);
      (isAreaHome(route) ? this.homes : this.others).push(load);
    }
    // Behind the splash page, home is still to come.
    if (!this.working && this.login.isLogin() && this.router.url !== '/splash') {
      this.working = true;
      void this.fetchAll();
    }
    return EMPTY;
  }

  private async fetchAll() {
    await fetchInTurn(this.homes);
    await new Promise(resolve => setTimeout(resolve, PAUSE_MS));
    await fetchInTurn(this.others);
    this.working = false;
  }
}

/** An area's home has the area's own address. */
function isAreaHome({ path }: Route) {
  return path === '' || path?.endsWith('-home');
}

async function fetchInTurn(pages: Load[]) {
  for (let load = pages.shift(); load; load = pages.shift()) {
    await idle();
    await lastValueFrom(load(), { defaultValue: undefined }).catch(() => undefined);
  }
}
