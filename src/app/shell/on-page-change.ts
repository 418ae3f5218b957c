import { inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { NavigationEnd, Router } from '@angular/router';
import { filter, map } from 'rxjs';

/** Runs each time that another page has opened, with its path. What speaks of a page leaves with it. */
export function onPageChange(run: (path: string) => void) {
  inject(Router)
    .events.pipe(
      filter(event => event instanceof NavigationEnd),
      map(({ urlAfterRedirects }) => pathOf(urlAfterRedirects)),
      takeUntilDestroyed(),
    )
    .subscribe(run);
}

export function pathOf(url: string) {
  return url.split(/[?#]/)[0];
}
