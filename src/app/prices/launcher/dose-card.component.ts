/*
 * Shows one dose of a liquid and lets its price, pump times, advice and visibility be altered. The
 * card never changes the dose it was given: each edit goes out through changed as a partial
 * record, and the new values appear once the parent passes a merged dose back in. Its own signals
 * hold just what the popups need, namely which one is open and which pump time is picked but not
 * yet confirmed.
 */
import { Component, computed, input, output, signal } from '@angular/core';
import type { LauncherPriceItem } from '@api/price.records';
import { NorvubuttonComponent } from '@ui/buttons/norvubutton.component';
import { ToggleComponent } from '@ui/buttons/toggle.component';
import { ChoiceRowComponent } from '@ui/choosers/choice-row.component';
import { AmountDirective } from '@ui/directives/amount.directive';
import { IconComponent } from '@ui/icons/icon.component';
import { PopupCustomComponent } from '@ui/popups/popup-custom.component';
import { InfoRowComponent } from '@ui/rows/info-row.component';
import { levelName, LEVELS, millilitres } from './doses';

/** The launcher pumps as long as it does beside these two kinds of washers. */
const PUMPS = [
  { name: '波轮投放档位', seconds: 'daTime', volume: 'waveWheelMl' },
  { name: '滚筒投放档位', seconds: 'dbTime', volume: 'rollerMl' },
] as const;

/** One size of a liquid: what it costs, how much it is, and what the customer reads beside it. */
@Component({
  selector: 'app-dose-card',
  imports: [
    AmountDirective,
    ChoiceRowComponent,
    IconComponent,
    InfoRowComponent,
    NorvubuttonComponent,
    PopupCustomComponent,
    ToggleComponent,
  ],
  host: { class: 'card' },
  template: `
    <header class="section-title">
      <h2>{{ dose().workModelName }}</h2>
      <span class="end hint">展示</span>
      <app-toggle
        [attr.aria-label]="dose().workModelName + '展示'"
        [value]="isOffered()"
        (handleChange)="changed.emit({ isOpen: $event ? 0 : 1 })"
      />
    </header>
    <label class="row">
      <span>下单价格</span>
      <input
        placeholder="请输入"
        [appAmount]="'' + dose().price"
        (appAmountChange)="changed.emit({ price: $event })"
      />
      <span>元</span>
    </label>
    @for (pump of pumps; track pump.name) {
      <app-info-row
        [label]="pump.name + '：'"
        [value]="levelName(dose()[pump.seconds]) + '，约' + dose()[pump.volume] + 'ml'"
        link="修改"
        (linkClick)="open($index)"
      />
    }
    <button type="button" class="row" (click)="advising.set(true)">
      <span>选择引导语</span>
      <span>{{ dose().tips || '选择' }}</span>
      <app-icon class="icon is-minor" name="chevronForward" />
    </button>

    <app-popup-custom
      tipText="请修改"
      [bold]="true"
      [isShowPopup]="!!pumping()"
      (closePopupClick)="pumping.set(undefined)"
    >
      @if (pumping(); as pump) {
        <p class="line">{{ pump.name }} {{ levelName(seconds()) }}，约{{ volumeOf(seconds()) }}ml</p>
        @for (level of levels; track level.seconds) {
          <app-choice-row
            [name]="level.name"
            [chosen]="level.seconds === seconds()"
            (click)="seconds.set(level.seconds)"
          />
        }
        <app-norvubutton buttonText="完成修改" (clickFn)="keep()" />
      }
    </app-popup-custom>
    <app-popup-custom
      tipText="请选择引导语"
      [bold]="true"
      [isShowPopup]="advising()"
      (closePopupClick)="advising.set(false)"
    >
      @for (tip of tips(); track tip) {
        <app-choice-row [name]="tip" [chosen]="tip === dose().tips" (click)="advise(tip)" />
      }
    </app-popup-custom>
  `,
  styles: `
    .section-title {
      gap: var(--s8);
    }
    input {
      text-align: end;
    }
    app-norvubutton {
      padding-block: var(--s12);
    }
  `,
})
export class DoseCardComponent {
  readonly dose = input.required<LauncherPriceItem>();
  /** What can stand beside it. */
  readonly tips = input.required<string[]>();
  /**
   * Carries only the fields that were altered. The receiver has to merge them into the dose, as
   * replacing it would lose the rest.
   */
  readonly changed = output<Partial<LauncherPriceItem>>();

  protected readonly pumps = PUMPS;
  protected readonly levels = LEVELS;
  protected readonly levelName = levelName;
  protected readonly volumeOf = millilitres;
  /**
   * Anything but the number 1 counts as not offered, a missing value included.
   */
  protected readonly isOffered = computed(() => this.dose().isOpen === 1);

  protected readonly advising = signal(false);
  /**
   * Does two jobs: it names the pump being edited and, by being undefined, keeps the popup closed.
   */
  protected readonly pumping = signal<(typeof PUMPS)[number] | undefined>(undefined);
  /**
   * A draft that lives while the popup is open. Closing the popup without the button leaves the
   * dose as it was, and the next open() overwrites the draft.
   */
  protected readonly seconds = signal(0);

  /**
   * The index comes from the loop over the same PUMPS, so it is in range. The draft starts at the
   * dose's present time, made a number because the template marks the chosen level with a strict
   * comparison. A time that LEVELS doesn't have leaves all rows unmarked and the name empty.
   */
  protected open(index: number) {
    this.pumping.set(PUMPS[index]);
    this.seconds.set(Number(this.dose()[PUMPS[index].seconds]));
  }

  protected keep() {
    const pump = this.pumping();
    if (!pump) return;
    // Time and volume go out together so that they can't drift apart. Picking 12 seconds for the
    // first pump emits daTime 12 and waveWheelMl 8, as 12 / 1.5 = 8.
    this.changed.emit({ [pump.seconds]: this.seconds(), [pump.volume]: millilitres(this.seconds()) });
    this.pumping.set(undefined);
  }

  /**
   * Unlike a pump time, advice needs no confirmation: the tap itself emits it and closes the
   * popup.
   */
  protected advise(tips: string) {
    this.changed.emit({ tips });
    this.advising.set(false);
  }
}
