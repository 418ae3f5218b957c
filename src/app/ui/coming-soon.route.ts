import { Route } from '@angular/router';

/** A route, with all that lies below it, whose screen is still to come. */
export function comingSoon(path: string, title: string): Route {
  const loadComponent = () => import('./coming-soon.page').then(m => m.ComingSoonPage);
  return { path, children: [{ path: '**', data: { title }, loadComponent }] };
}
