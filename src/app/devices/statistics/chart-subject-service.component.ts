/*
 * Draws one store of the statistics as a button that folds out its devices. The head shows two
 * names and the sum from the store input; the devices come through the shared statistics object,
 * asked for by the store's id. While no answer is there, the opened part shows the load state
 * instead.
 */
import { Component, computed, input, signal } from '@angular/core';
import type { RankedStore } from '@api/device-kind.records';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { LoadStateComponent } from '@ui/empty/load-state.component';
import { latest } from '@ui/flow/latest';
import { IconComponent } from '@ui/icons/icon.component';
import { inUnit } from '../figures';
import { ChartDeviceIncomeItemComponent } from './chart-device-income-item.component';
import type { DeviceStatistics } from './device-statistics';

/** What a store earned. Each opening asks for its devices anew. */
@Component({
  selector: 'app-chart-subject-service',
  imports: [ChartDeviceIncomeItemComponent, DataBuriedPointDirective, IconComponent, LoadStateComponent],
  host: { class: 'store', '[class.is-open]': 'open()' },
  template: `
    <button
      type="button"
      [attr.aria-expanded]="open()"
      [appDataBuriedPoint]="statistics().reported('按设备-服务主体列表')"
      (click)="toggle()"
    >
      <app-icon class="icon" name="caretForward" />
      <span>
        <b>{{ names()[0] }}</b>
        <small>{{ names()[1] }}</small>
      </span>
      <span class="end">
        共<b class="money">{{ inUnit(store().incomeSum ?? store().payment, '元') }}</b
        >元
      </span>
    </button>
    @if (open()) {
      @if (reply.value(); as answer) {
        @for (device of answer.devices; track $index) {
          <app-chart-device-item [devicesItem]="device" />
        }
        @if (!answer.devices) {
          <div class="empty">
            <img src="assets/images/noDates.png" alt="" />
            <p>无任何设备～</p>
          </div>
        }
      } @else {
        <app-load-state [of]="reply" />
      }
    }
  `,
  styles: `
    /* One of many in a card: it takes the card's width and needs no frame of its own. */
    :host {
      display: block;
      margin-inline: calc(-1 * var(--s16));
      border-width: 1px 0 0;
      border-color: var(--line);
      border-radius: 0;
    }
    button > span:not(.end) > b {
      display: block;
      font-size: var(--title);
      line-height: 1.35;
    }
    /* Stores of one house often differ in their last sign only. */
    button > span:not(.end) > * {
      overflow-wrap: anywhere;
      white-space: normal;
    }
  `,
})
export class ChartSubjectServiceComponent {
  /**
   * The head shows incomeSum and falls back to payment only when that is null or undefined; an
   * incomeSum of 0 is shown as 0.
   */
  readonly store = input.required<RankedStore>();
  readonly statistics = input.required<DeviceStatistics>();

  /**
   * Templates reach only members of the class, so the imported function is made one.
   */
  protected readonly inUnit = inUnit;
  /**
   * The first name is drawn large, the second small below it. With subjectFirst the service
   * subject leads and the store's name follows; otherwise it is the other way round.
   */
  protected readonly names = computed(() => {
    const { name, serviceSubjectName } = this.store();
    return this.statistics().subjectFirst ? [serviceSubjectName, name] : [name, serviceSubjectName];
  });
  protected readonly open = signal(false);
  /**
   * Reading the statistics inside the callback delays it until a load, when the required input is
   * set.
   */
  protected readonly reply = latest((id: RankedStore['id']) => this.statistics().devicesOf(id));

  /**
   * The flag is flipped first and then read, so a request goes out on opening and none on closing.
   * Asking before the flip would reverse that.
   */
  protected toggle() {
    this.open.update(open => !open);
    if (this.open()) this.reply.load(this.store().id);
  }
}
