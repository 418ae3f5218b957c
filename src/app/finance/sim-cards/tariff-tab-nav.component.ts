import { Component, inject, input } from '@angular/core';
import { EventsBusService } from '@core/events-bus.service';
import { IonFooter, NavController } from '@ionic/angular';
import { CheckPermissionDirective } from '@ui/directives/check-permission.directive';

const SETTLEMENT = 'settlement-center';

/** The bar under the three SIM screens. */
@Component({
  selector: 'app-tariff-tab-nav',
  imports: [CheckPermissionDirective, IonFooter],
  template: `
    <ion-footer class="ion-no-border">
      <nav>
        @for (tab of tabs; track tab.url) {
          <button
            type="button"
            [appCheckPermission]="tab.permission"
            [attr.aria-current]="tab.url === url() ? 'page' : null"
            (click)="open(tab)"
          >
            {{ tab.name }}
          </button>
        }
      </nav>
    </ion-footer>
  `,
  styles: `
    :host {
      display: contents;
    }
    nav {
      display: flex;
      padding-block-end: var(--ion-safe-area-bottom, 0);
      border-block-start: 1px solid var(--line);
      background: var(--surface);
    }
    button {
      flex: 1;
      min-block-size: calc(var(--touch) + var(--s4));
      border-block-end: 2px solid transparent;
      color: var(--ink-2);
      text-align: center;
    }
    [aria-current] {
      border-color: var(--accent);
      background: var(--accent-tint);
      color: var(--accent);
      font-weight: var(--strong);
    }
  `,
})
export class TariffTabNavComponent {
  private readonly events = inject(EventsBusService);
  private readonly nav = inject(NavController);

  /** The address of the page that shows the bar. */
  readonly url = input.required<string>();

  protected readonly tabs = [
    { url: 'tariff-card-list', name: '通信卡', permission: '', refresh: 'TariffCardListRefresh' },
    { url: SETTLEMENT, name: '结算中心', permission: '', refresh: undefined },
    { url: 'payment-record', name: '缴费记录', permission: 'simcardPayList', refresh: 'PayRecordRefresh' },
  ] as const;

  /** A page that was opened before comes up again as it was: it must hear that it is old. */
  protected open({ url, refresh }: (typeof this.tabs)[number]) {
    if (url === this.url()) return;
    if (refresh) this.events.$emit(refresh);
    // The settlement center leads back to the page that has opened it: there is never an older one below that.
    this.nav.navigateForward(`/${url}`, { replaceUrl: this.url() === SETTLEMENT });
  }
}
