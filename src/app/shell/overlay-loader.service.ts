import { afterNextRender, inject, Injectable, Injector, signal, type Type } from '@angular/core';
import { type AppEvent, EventsBusService } from '@core/events-bus.service';
import { idle } from '@core/idle';

/** The events that bring up an overlay, or take it away. */
const CALLS: AppEvent[] = [
  'getSplashAdInfo',
  'getHomeAdInfo',
  'getPluginAdInfo',
  'updateTip',
  'checkQualificationCert',
  'hideQualificationCertAlert',
  'showFullSimTip',
  'showFullLiquidNotification',
];
const NEXT_TRY_MS = 3000;

/**
 * Fetches the overlays once the first of them is called and the screen stands, so that nothing of them weighs on it, and hands
 * them the calls that came before them.
 */
@Injectable({ providedIn: 'root' })
export class OverlayLoaderService {
  private readonly events = inject(EventsBusService);
  private readonly injector = inject(Injector);

  readonly component = signal<Type<unknown> | null>(null);
  private waiting: { name: AppEvent; payload: unknown }[] = [];
  private readonly stopWaiting = CALLS.map(name =>
    this.events.$on(name, payload => {
      if (this.waiting.push({ name, payload }) === 1) void this.fetch();
    }),
  );

  private async fetch() {
    await idle();
    const fetched = await import('./overlays.component').catch(() => undefined);
    if (!fetched) {
      this.startWithoutAdvertisement();
      setTimeout(() => this.fetch(), NEXT_TRY_MS);
      return;
    }
    this.component.set(fetched.OverlaysComponent);
    afterNextRender(() => this.passOnCalls(), { injector: this.injector });
  }

  /** From now on the overlays hear their events themselves. */
  private passOnCalls() {
    for (const stop of this.stopWaiting) stop();
    for (const { name, payload } of this.waiting) this.events.$emit(name, payload as never);
  }

  /** On a bad line the start doesn't wait for the code, and no advertisement comes late over the work. */
  private startWithoutAdvertisement() {
    const others = this.waiting.filter(({ name }) => name !== 'getSplashAdInfo');
    if (others.length === this.waiting.length) return;
    this.waiting = others;
    this.events.$emit('splashAdFinish');
  }
}
