/*
 * Shows the router that the parent passes in and lets the operator pick another from a sheet.
 * Opening the sheet loads the list, and a pick is emitted through chosen; the row itself keeps no
 * copy, so its text changes once the parent hands back the new id and name. The refreshRouterList
 * event also reloads the list, for as long as the component lives.
 */
import { Component, DestroyRef, inject, input, output, signal } from '@angular/core';
import type { Id } from '@api/values';
import { ShowerService } from '@api/shower.service';
import { EventsBusService } from '@core/events-bus.service';
import { NavController } from '@ionic/angular';
import { CheckPermissionDirective } from '@ui/directives/check-permission.directive';
import { LoadStateComponent } from '@ui/empty/load-state.component';
import { latest } from '@ui/flow/latest';
import { IconComponent } from '@ui/icons/icon.component';
import { PopupCustomComponent } from '@ui/popups/popup-custom.component';
import { map } from 'rxjs';

/**
 * Carries the name along with the id, so that a parent can show the choice without the list.
 */
export interface ChosenRouter {
  routerId: Id;
  routerName: string;
}

/** The router through which a store's devices join the network, and the sheet to choose it from. */
@Component({
  selector: 'app-router-row',
  imports: [CheckPermissionDirective, IconComponent, LoadStateComponent, PopupCustomComponent],
  template: `
    <button type="button" class="row" (click)="open()">
      <span>路由器配网</span>
      <span [class.hint]="!routerName()">{{ routerName() || '请慎重选择' }}</span>
      <app-icon class="icon is-minor" name="chevronForward" />
    </button>
    <p class="note">(建议实地通过手机查找信号最优WiFi进行配网)</p>
    @if (!routerName()) {
      <div class="row is-text" appCheckPermission="routerManage">
        <span class="note">{{ routers.value()?.length ? '' : '无可选路由器，快去录入我的路由器吧' }}</span>
        <span></span>
        <button type="button" class="link" (click)="addRouter()">+路由器</button>
      </div>
    }

    <app-popup-custom
      tipText="请慎重选择路由器 "
      [isShowPopup]="choosing()"
      (closePopupClick)="choosing.set(false)"
    >
      @for (router of routers.value(); track router.id) {
        <button type="button" class="row" (click)="choose({ routerId: router.id, routerName: router.name })">
          <span>{{ router.name }}</span>
          <app-icon class="icon" [name]="isChosen(router.id) ? 'checkmarkCircle' : 'ellipseOutline'" />
        </button>
      } @empty {
        <app-load-state [of]="routers" />
      }
    </app-popup-custom>
  `,
  styles: `
    :host {
      display: block;
    }
    .note {
      padding-block-end: var(--s8);
      color: var(--ink-3);
      font-size: var(--note);
    }
  `,
})
export class RouterRowComponent {
  private readonly showers = inject(ShowerService);
  private readonly nav = inject(NavController);

  readonly routerId = input<Id>();
  readonly routerName = input<string>();
  readonly chosen = output<ChosenRouter>();

  protected readonly choosing = signal(false);
  /**
   * Asks for the list in one request of up to 9999 routers. An answer without data becomes an
   * empty list, while its code is passed on unchanged for latest to judge.
   */
  protected readonly routers = latest(() =>
    this.showers
      .getRouterListReq({ skip: 0, limit: 9999 })
      .pipe(map(({ code, data }) => ({ code, data: data?.routers ?? [] }))),
  );

  constructor() {
    // The bus returns a function that ends the subscription. It is handed to DestroyRef below, as
    // otherwise the handler would outlive the component and go on loading.
    const stopListening = inject(EventsBusService).$on('refreshRouterList', () =>
      this.routers.load(undefined),
    );
    inject(DestroyRef).onDestroy(stopListening);
  }

  protected open() {
    // The sheet opens at once, without waiting for the list, which is requested anew at each
    // opening.
    this.choosing.set(true);
    this.routers.load(undefined);
  }

  protected isChosen(id: Id) {
    // Ids are compared as text, so a stored 7 matches a listed "7". With no router chosen, the
    // text is "undefined", which no ordinary id equals.
    return String(id) === String(this.routerId());
  }

  protected choose(router: ChosenRouter) {
    // The sheet closes without waiting to see what the parent does with the choice.
    this.chosen.emit(router);
    this.choosing.set(false);
  }

  protected addRouter() {
    this.nav.navigateForward('/shower-home/router-list');
  }
}
