/*
 * Shows a launcher's detergent and disinfectant bottles in two columns, from the launcher input
 * alone. The bottles signal turns the two records into one list with state, terms and warning, and
 * every row of the template loops over that list, which keeps the columns in the same order.
 * Whether the details are open follows from the bottles' states and from the operator's tap.
 * Nothing is changed on the platform from here: activating a bottle is only emitted, with its
 * category, for the parent to carry out.
 */
import { Component, computed, inject, input, linkedSignal, output } from '@angular/core';
import { bottleStatusName } from '@api/launcher.constants';
import type { ActivateBottleRequest, Launcher } from '@api/launcher.records';
import { LogService } from '@core/log.service';
import { CopyDirective } from '@ui/directives/copy.directive';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { IconComponent } from '@ui/icons/icon.component';
import { TimeFormatPipe } from '@ui/pipes/time.pipes';
import { AlertService } from '@ui/popups/alert.service';
import { bottleTerms } from './bottle-terms';

/** Millilitres that may be taken from a bottle when the platform doesn't say. */
const USUAL_LIMIT = 3300;

/**
 * The two bottles of a launcher side by side: their states, codes and, when opened, everything else about them. As long
 * as one of them can't simply be used, all of it stays open.
 */
@Component({
  selector: 'app-launcher-bottles',
  imports: [CopyDirective, DataBuriedPointDirective, IconComponent, TimeFormatPipe],
  host: { class: 'card' },
  template: `
    <div class="pair">
      @for (bottle of bottles(); track bottle.name) {
        <section [attr.aria-label]="bottle.name">
          <h2>{{ bottle.name }}</h2>
          <p [class]="bottle.isActive ? 'accent' : 'alarm'">（{{ bottle.state }}）</p>
          <p class="tip">{{ bottle.terms.tip }}</p>
        </section>
      }
    </div>

    @if (hasWarning()) {
      <div class="pair">
        @for (bottle of bottles(); track bottle.name) {
          <div>
            @if (bottle.warning; as warning) {
              <button type="button" class="warning" (click)="explain(warning)">
                <app-icon class="icon is-minor" name="volumeHighOutline" />
                <span>{{ warning.text }}</span>
                <app-icon class="icon is-minor" name="chevronForward" />
              </button>
            }
          </div>
        }
      </div>
    }

    <div class="pair">
      @for (bottle of bottles(); track bottle.name) {
        <div>
          <p class="code">
            <span>液体二维码： </span>
            @if (bottle.record?.qrcode) {
              <button
                type="button"
                class="link"
                [appCopy]="bottle.record?.qrcode"
                [appDataBuriedPoint]="bottle.copyReported"
              >
                复制
              </button>
            }
          </p>
          <p>{{ bottle.record?.qrcode }}</p>
        </div>
      }
    </div>

    @if (isOpen()) {
      <div class="pair">
        @for (bottle of bottles(); track bottle.name) {
          <dl>
            <dt>当前状态：</dt>
            <dd>{{ bottle.state }}</dd>
            <dt>激活时间：</dt>
            <dd>{{ (bottle.record?.activatedTime | timeFormat: 'ms') || '-' }}</dd>
            <dt>激活人：</dt>
            <dd>{{ bottle.record?.activatedUserName || '-' }}</dd>
            <dt>失效时间：</dt>
            <dd>{{ bottle.terms.lapses }}</dd>
            <dt>宽限期：</dt>
            <dd>{{ bottle.terms.grace }}</dd>
          </dl>
        }
      </div>
      <div class="line is-even">
        @for (bottle of bottles(); track bottle.name) {
          <button
            type="button"
            class="btn is-quiet"
            [appDataBuriedPoint]="'投放器设备详情-激活' + bottle.name"
            (click)="activate.emit(bottle.category)"
          >
            激活{{ bottle.name }}
          </button>
        }
      </div>
    }

    @if (areUsable()) {
      <button
        type="button"
        class="link is-wide"
        appDataBuriedPoint="投放器设备详情-点击收起/展开"
        [attr.aria-expanded]="isOpen()"
        (click)="opened.set(!opened())"
      >
        点击{{ isOpen() ? '收起' : '展开' }}
        <app-icon class="icon is-minor" [name]="isOpen() ? 'chevronUp' : 'chevronDown'" />
      </button>
    }
  `,
  styles: `
    :host {
      padding-block: var(--s12);
    }
    .pair {
      display: grid;
      grid-template-columns: repeat(2, minmax(0, 1fr));
      gap: var(--s16);
      padding-block-end: var(--s12);
      overflow-wrap: anywhere;
    }
    h2 {
      font-size: var(--title);
    }
    section > p {
      margin-inline-start: -0.5em;
    }
    section > .tip {
      margin-inline-start: 0;
      color: var(--ink-2);
      font-size: var(--note);
    }
    .warning {
      display: flex;
      align-items: center;
      gap: var(--s4);
      inline-size: 100%;
      min-block-size: var(--touch);
      padding: var(--s8);
      border-radius: var(--round-s);
      background: var(--danger-tint);
      color: var(--danger);
      font-size: var(--note);
      & > span {
        flex: 1;
      }
      & > .icon {
        flex: none;
      }
    }
    .code {
      display: flex;
      justify-content: space-between;
      color: var(--ink-2);
    }
    dl {
      margin: 0;
      padding-block-start: var(--s12);
      border-block-start: 1px solid var(--line);
    }
    dt {
      color: var(--ink-2);
      font-size: var(--note);
    }
    dd {
      margin: 0 0 var(--s8);
    }
  `,
})
export class LauncherBottlesComponent {
  private readonly alert = inject(AlertService);
  private readonly log = inject(LogService);

  /**
   * Required, so reading it before the parent has bound it throws. The signals below are lazy and
   * first read it when the template is drawn.
   */
  readonly launcher = input.required<Launcher>();
  /** The operator has a new bottle of this liquid. */
  readonly activate = output<ActivateBottleRequest['category']>();

  /**
   * Both entries are there even if a record is missing; such a bottle isn't active, has no warning
   * and gets "-" for its terms. The name doubles as the track key of the loops, so it has to be
   * unique. Date.now() is read only when the launcher changes, because a computed signal keeps its
   * value until then: the days left don't count down on a page that merely stays open.
   */
  protected readonly bottles = computed(() => {
    const { laundryDetergentLiquid, disinfectantLiquid } = this.launcher();
    return [
      {
        name: '洗衣液',
        category: 'laundryDetergent' as const,
        record: laundryDetergentLiquid,
        copyReported: '投放器设备详情-复制洗衣液二维码',
      },
      {
        name: '除菌液',
        category: 'disinfectant' as const,
        record: disinfectantLiquid,
        copyReported: '投放器设备详情-复制除菌液液二维码',
      },
    ].map(bottle => ({
      ...bottle,
      isActive: bottle.record?.status === 'active',
      state: bottleStatusName(bottle.record?.status),
      terms: bottleTerms(bottle.record, Date.now()),
      warning: warningOf(bottle.record),
    }));
  });
  /**
   * One warning is enough to draw the row, and the other bottle then gets an empty cell, so the
   * warning stays under its own bottle.
   */
  protected readonly hasWarning = computed(() => this.bottles().some(({ warning }) => warning));
  /**
   * Demands the active status of both; a missing bottle counts as not usable.
   */
  protected readonly areUsable = computed(() => this.bottles().every(({ isActive }) => isActive));
  /** Closes again whenever the launcher has been loaded. */
  protected readonly opened = linkedSignal({ source: this.launcher, computation: () => false });
  /**
   * With one bottle active and the other disabled this is true whatever opened says, and the
   * template drops the toggle, which would have no effect. With both active, opened alone decides,
   * and it starts as false.
   */
  protected readonly isOpen = computed(() => this.opened() || !this.areUsable());

  /**
   * The title becomes part of the logged name, so taps on a used-up bottle and on an overused one
   * can be told apart.
   */
  protected explain({ title, message }: BottleWarning) {
    this.log.franchiseeEvent('点击按钮', { name: `投放器设备详情-液体失效说明-${title}` });
    // The outcome is dropped, as nothing here depends on how the dialog is closed.
    void this.alert.commonAlert(title, message, true, '我知道了');
  }
}

/**
 * The text stands on the button in the card; title and message fill the dialog that explain()
 * opens.
 */
interface BottleWarning {
  text: string;
  title: string;
  message: string;
}

/**
 * Serves both liquids, although its parameter borrows the type of the disinfectant record. The
 * result decides whether a bottle gets a warning button at all.
 */
function warningOf(bottle: Launcher['disinfectantLiquid']): BottleWarning | undefined {
  // The optional chaining sends a missing bottle to the default branch instead of throwing.
  switch (bottle?.status) {
    case 'disabled':
      return {
        text: '失效原因：液体用完之后，这一瓶就会失效',
        title: '失效原因',
        message: '液体用完之后，这一瓶就会失效。当你更换了新的液体后，扫码激活一下，用户才能下单',
      };
    // Both states give the same warning, though a bottle in the first may still have days left;
    // the difference shows in its terms, which bottleTerms works out.
    case 'expected_overuse':
    case 'overuse': {
      // Besides an absent capacity, 0 falls back to the usual limit too: 5000 reads as 5000ml in
      // the message, while 0 or undefined reads as 3300ml.
      const limit = bottle.overLimitCapacity || USUAL_LIMIT;
      return {
        text: '【超量失效】此瓶液体已超过使用上限',
        title: '超量失效',
        message: `此瓶液体已超过使用上限${limit}ml。请更换新的瓶子，重新扫码瓶子二维码后，自动激活。`,
      };
    }
    // Reached by active bottles as well, which need no explanation.
    default:
      return undefined;
  }
}
