/*
 * Holds one notice about liquid and shows it as a card while it is set. An event from the bus
 * fills it, if at least one of its counts is above zero; putting it off, opening the launchers or
 * leaving home empties it again. The template reads the same notice to choose between the part on
 * missing liquid and the part on overuse, and shows both when both apply.
 */
import { Component, computed, inject, signal } from '@angular/core';
import type { LiquidNotice } from '@api/home.records';
import { EventsBusService } from '@core/events-bus.service';
import { NavController } from '@ionic/angular';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { NoticeCardComponent } from '@ui/popups/notice-card.component';
import { endsWithHome } from '../ends-with-home';

/** Tells of launchers without liquid, and of bottles that lapse because too much was taken from them. */
@Component({
  selector: 'app-lack-fluid',
  imports: [DataBuriedPointDirective, NoticeCardComponent],
  template: `
    @if (notice(); as notice) {
      <app-notice-card title="换液提醒" [raised]="!!notice.total && lapses()">
        @if (notice.total) {
          <h3>缺液</h3>
          <p>{{ lacking(notice) }}</p>
        }
        @if (lapses()) {
          <h3>超量失效</h3>
          <ol>
            @if (notice.expectedOveruse) {
              <li>
                <span class="alarm">您有{{ notice.expectedOveruse }}瓶液体，因使用超量，即将失效</span
                >（每瓶液体有7天过渡期，到期后自动失效）
              </li>
            }
            @if (notice.overuse) {
              <li>
                <span class="alarm">您有{{ notice.overuse }}瓶液体，因使用超量，已经失效</span
                >（用户无法下单）
              </li>
            }
          </ol>
        }
        <button
          type="button"
          class="btn is-quiet later"
          appDataBuriedPoint="首页-投放器缺液提醒-取消"
          (click)="this.notice.set(undefined)"
        >
          暂时不管
        </button>
        <button
          type="button"
          class="btn"
          appDataBuriedPoint="首页-投放器缺液提醒-立即换液"
          (click)="openLaunchers()"
        >
          查看详情
        </button>
      </app-notice-card>
    }
  `,
  styles: `
    h3 {
      color: var(--ink);
      font-weight: var(--strong);
    }
    ol {
      display: grid;
      gap: var(--s4);
      margin: 0;
      padding-inline-start: 1.5em;
    }
    .later {
      --tone: var(--ink-3);
    }
  `,
})
export class LackFluidComponent {
  private readonly nav = inject(NavController);

  protected readonly notice = signal<LiquidNotice | undefined>(undefined);
  /**
   * With expectedOveruse 0 and overuse 2 this is true, and the list has only its second item.
   */
  protected readonly lapses = computed(() => !!this.notice()?.expectedOveruse || !!this.notice()?.overuse);

  constructor() {
    // It must listen from construction on: the loader passes on the waiting calls right after the
    // overlays have rendered.
    inject(EventsBusService).$on('showFullLiquidNotification', notice => {
      // A missing count becomes NaN, which is not above zero. When no count is, a notice that
      // already stands stays as it is.
      const counts = [notice.total, notice.expectedOveruse, notice.overuse];
      if (counts.some(count => Number(count) > 0)) this.notice.set(notice);
    });
    endsWithHome(() => this.notice.set(undefined));
  }

  protected lacking({ total, lauLowCount, disLowCount }: LiquidNotice) {
    const kinds = `(洗衣液:${lauLowCount ?? 0}台,除菌液:${disLowCount ?? 0}台)`;
    return `您名下有${total}台投放器设备已经缺液,${kinds},目前无法使用投放器，请立即更换液体`;
  }

  protected openLaunchers() {
    // The overlay outlives the change of page, so without this the card would still cover the list
    // of launchers.
    this.notice.set(undefined);
    this.nav.navigateForward('/launcher-home/devices-list/0');
  }
}
