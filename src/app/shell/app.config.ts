import { provideHttpClient, withFetch, withInterceptors, withNoXsrfProtection } from '@angular/common/http';
import { ApplicationConfig, inject, InjectionToken, provideZonelessChangeDetection } from '@angular/core';
import {
  provideRouter,
  RouteReuseStrategy,
  withComponentInputBinding,
  withHashLocation,
  withNavigationErrorHandler,
  withPreloading,
  withRouterConfig,
} from '@angular/router';
import { authInterceptor } from '@core/auth.interceptor';
import { ToastService } from '@core/toast.service';
import { IonicRouteStrategy, NavController, provideIonicAngular } from '@ionic/angular';
import { HomePage } from '../home/dashboard/home.page';
import { HomeTabsPage } from '../home/tabs/home-tabs.page';
import { routes } from './app.routes';
import { IdlePreloading } from './idle-preloading';
import { SplashPage } from './splash.page';
import { SteadyNavController } from './steady-nav.controller';

/** Every start of a signed-in operator leads over these pages. Named here, they come in the app's first file. */
const FIRST_PAGES = new InjectionToken<unknown>('first pages');

const unopened = new Set<string>();

/**
 * The code of a page can't be fetched, as after an update. The second time only a new start helps: older browsers remember
 * that a file did not come. On a dead line it would leave an empty screen, so the app's first file has to come before.
 */
function tellUnopened(url: string) {
  void inject(ToastService).showToast('页面打开失败，请重试');
  if (unopened.has(url))
    fetch('', { cache: 'no-store' }).then(
      ({ ok }) => ok && location.reload(),
      () => undefined,
    );
  unopened.add(url);
}

export const appConfig: ApplicationConfig = {
  providers: [
    provideZonelessChangeDetection(),
    { provide: FIRST_PAGES, useValue: [SplashPage, HomeTabsPage, HomePage] },
    // Ionic hears the hardware back button only on phones by itself; in a browser `window.phone` presses it.
    provideIonicAngular({ mode: 'ios', backButtonText: '', hardwareBackButton: true, useSetInputAPI: true }),
    { provide: RouteReuseStrategy, useClass: IonicRouteStrategy },
    { provide: NavController, useClass: SteadyNavController },
    provideRouter(
      routes,
      withHashLocation(),
      withComponentInputBinding(),
      withPreloading(IdlePreloading),
      withNavigationErrorHandler(({ url }) => tellUnopened(url)),
      withRouterConfig({ resolveNavigationPromiseOnError: true }),
    ),
    // The platform knows callers by their token alone: there is no cookie to look for before each call.
    provideHttpClient(withFetch(), withNoXsrfProtection(), withInterceptors([authInterceptor])),
  ],
};
