import { Component, inject, viewChild } from '@angular/core';
import { createTraceInfo } from '@core/common-utils';
import { EventsBusService } from '@core/events-bus.service';
import { LogConfigService } from '@core/log-config.service';
import { StorageService } from '@core/storage.service';
import { TraceLogService, TraceRecord } from '@core/trace-log.service';
import { IonApp, IonRouterOutlet, mdTransitionAnimation, NavController } from '@ionic/angular';
import { StartUpService } from './start-up.service';

/** The frame of the app: its pages, and the overlays that may come over any of them. */
@Component({
  selector: 'app-root',
  imports: [IonApp, IonRouterOutlet],
  template: `
    <ion-app>
      <ion-router-outlet [animation]="md" [swipeGesture]="false" />
    </ion-app>
  `,
})
export class AppComponent {
  private readonly nav = inject(NavController);
  private readonly trace = inject(TraceLogService);
  private readonly outlet = viewChild.required(IonRouterOutlet);
  protected readonly md = mdTransitionAnimation;

  constructor() {
    this.trace.setTraceInfo({ traceId: createTraceInfo().traceId, spanId: createTraceInfo().spanId });
    void inject(LogConfigService).getConfigV2();
    const kept = inject(StorageService).readJson<TraceRecord[]>('traceArray');
    if (Array.isArray(kept))
      this.trace.setTraceArray(kept.filter(record => record && typeof record === 'object'));
    inject(EventsBusService).$on('clickNavBack', () => this.homeWithoutPageBehind());

    const startUp = inject(StartUpService);
    void startUp.run(() => this.outlet().canGoBack());
    startUp.monitor();
  }

  /** The page header goes back by itself; where nothing lies behind, home does. */
  private homeWithoutPageBehind() {
    const outlet = this.outlet();
    if (outlet.canGoBack()) return;
    this.trace.warn({ name: 'Nav返回失败', content: { canGoBack: false, lastUrl: outlet.getLastUrl() } });
    setTimeout(() => this.nav.navigateRoot('/index/home'), 100);
  }
}
