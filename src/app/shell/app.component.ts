import { AfterViewInit, Component, inject, viewChild } from '@angular/core';
import { Router } from '@angular/router';
import { createTraceInfo } from '@core/common-utils';
import { EventsBusService } from '@core/events-bus.service';
import { StorageService } from '@core/storage.service';
import { TraceLogService, TraceRecord } from '@core/trace-log.service';
import {
  type AnimationBuilder,
  IonApp,
  IonRouterOutlet,
  mdTransitionAnimation,
  NavController,
} from '@ionic/angular';
import { OverlaysComponent } from './overlays.component';
import { pagePerAddress } from './page-per-address';
import { StartUpService } from './start-up.service';

/** The frame of the app: its pages, and the overlays that may come over any of them. */
@Component({
  selector: 'app-root',
  imports: [IonApp, IonRouterOutlet, OverlaysComponent],
  template: `
    <ion-app>
      <ion-router-outlet [animation]="md" [swipeGesture]="false" />
      <app-overlays />
    </ion-app>
  `,
})
export class AppComponent implements AfterViewInit {
  private readonly nav = inject(NavController);
  private readonly router = inject(Router);
  private readonly traceLog = inject(TraceLogService);
  private readonly outlet = viewChild.required(IonRouterOutlet);
  /** Quicker than Ionic's own: after a tap on a slow phone, the animation is most of the wait. */
  protected readonly md: AnimationBuilder = (outlet, options) =>
    mdTransitionAnimation(outlet, { ...options, duration: 100 });

  constructor() {
    this.traceLog.setTraceInfo(createTraceInfo());
    const kept = inject(StorageService).readJson<TraceRecord[]>('traceArray');
    if (Array.isArray(kept)) this.traceLog.setTraceArray(kept);
    inject(EventsBusService).$on('clickNavBack', () => this.homeWithoutPageBehind());

    const startUp = inject(StartUpService);
    void startUp.run(() => this.outlet().canGoBack());
    startUp.monitor();
  }

  ngAfterViewInit() {
    pagePerAddress(this.outlet(), this.router);
  }

  /** The page header goes back by itself; where nothing lies behind, home opens. */
  private homeWithoutPageBehind() {
    const outlet = this.outlet();
    if (outlet.canGoBack()) return;
    this.traceLog.warn({ name: 'Nav返回失败', content: { canGoBack: false, lastUrl: outlet.getLastUrl() } });
    setTimeout(() => this.nav.navigateRoot('/index/home'), 100);
  }
}
