/*
 * Names a cartridge that was handed over as JSON text, lists what activation brings, and leads on
 * to it. The text is parsed for display alone; the footer button forwards it unparsed, so the next
 * page receives exactly what this one got. Nothing is requested from the server here.
 */
import { Component, computed, inject, input } from '@angular/core';
import { IonContent, NavController } from '@ionic/angular';
import { FixConfirmFooterComponent } from '@ui/buttons/fix-confirm-footer.component';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { IconComponent } from '@ui/icons/icon.component';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { readPosition } from './positions';

/** Greets a scanned cartridge that nobody has activated, and says what is gained by it. */
@Component({
  selector: 'app-clearwater-norvu-filter-inactive',
  imports: [
    DataBuriedPointDirective,
    FixConfirmFooterComponent,
    IconComponent,
    IonContent,
    NavHeaderComponent,
  ],
  template: `
    <app-nav-header title="滤芯激活" />

    <ion-content>
      <main class="page">
        <section class="card head">
          <app-icon class="icon" name="funnelOutline" />
          <h2>{{ filter()?.filterName }}</h2>
          <p>未激活</p>
        </section>
        <section class="card">
          <header class="section-title">
            <app-icon class="icon" name="ribbonOutline" />
            <h2>激活滤芯后，体验更多物联网功能</h2>
          </header>
          <div class="icons" style="--columns: 2">
            @for (benefit of benefits; track benefit.name) {
              <p><app-icon class="icon" [name]="benefit.icon" />{{ benefit.name }}</p>
            }
          </div>
        </section>
      </main>
    </ion-content>

    <app-fix-confirm-footer
      title="去激活"
      appDataBuriedPoint="饮水激活滤芯-去激活"
      (confirmFun)="activate()"
    />
  `,
  styles: `
    .head {
      display: grid;
      justify-items: center;
      gap: var(--s4);
      padding-block: var(--s24);
    }
    .head .icon {
      inline-size: 5rem;
      block-size: 5rem;
      color: var(--accent);
    }
    .head p {
      padding: 0;
      color: var(--accent);
    }
    .section-title {
      gap: var(--s8);
    }
    .section-title .icon {
      color: var(--warn);
    }
    .icons p {
      display: grid;
      justify-items: center;
      gap: var(--s8);
      padding-block: var(--s16);
    }
    .icons .icon {
      inline-size: var(--icon-l);
      block-size: var(--icon-l);
      color: var(--accent);
    }
  `,
})
export class ClearwaterNorvuFilterInactivePage {
  private readonly nav = inject(NavController);

  /** The cartridge, as the scan handed it over. */
  readonly filterInfo = input('');

  /**
   * Empty or unreadable text gives undefined, which leaves the heading blank while the rest of the
   * page still works. Any other JSON object is accepted, and a missing status is filled in as
   * 'inactive'.
   */
  protected readonly filter = computed(() => readPosition(this.filterInfo()));
  /**
   * The template tracks these by name, so the names have to differ from each other. The const
   * assertion keeps the icon names as literal types instead of plain strings.
   */
  protected readonly benefits = [
    { icon: 'phonePortraitOutline', name: '净水机远程控制' },
    { icon: 'barChartOutline', name: '数据展示' },
    { icon: 'notificationsOutline', name: '滤芯更换提醒' },
    { icon: 'constructOutline', name: '电子维保' },
  ] as const;

  /**
   * Sends filterInfo alone, whereas the detail page's replace() adds a deviceId: no machine is
   * known at this point. The activation page takes over the history entry of this one.
   */
  protected activate() {
    const queryParams = { filterInfo: this.filterInfo() };
    this.nav.navigateForward('/clearwater-home/norvu-filter/active', { queryParams, replaceUrl: true });
  }
}
