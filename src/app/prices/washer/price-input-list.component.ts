/*
 * Turns the programs of a washer type into rows and reports what the user changes in them, without
 * altering the list itself. A computed gives each row its name, its offered state and its original
 * place, and the template draws from that. Price, switch and rest time leave through three
 * outputs, each carrying that place, so the page can write the change into its own list and hand
 * it back. The rest time takes a detour through the time range picker and is emitted only after
 * the wheel closes.
 */
import { Component, computed, inject, input, output } from '@angular/core';
import type { WasherPriceItem } from '@api/price.records';
import { ToggleComponent } from '@ui/buttons/toggle.component';
import { AmountDirective } from '@ui/directives/amount.directive';
import { ProgramNames } from '../program-names.service';
import { TimeRangePickerService } from './time-range-picker.service';

/** These wash small things, and can be switched off for a part of the day. */
const CAN_REST = ['2', '6', '22', '32'];

/** The programs of a washer type, each with its price and a switch that offers it. Changes go to the page by their place. */
@Component({
  selector: 'app-price-input-list',
  imports: [AmountDirective, ToggleComponent],
  template: `
    @for (row of rows(); track row.item.workModel) {
      <div class="row">
        <span>
          {{ row.name }}
          @if (row.item.desc) {
            <small>{{ row.item.desc }}</small>
          }
          @if (row.canRest) {
            <button type="button" class="link rest" (click)="pickRest(row)">
              {{ row.item.disableTime ? '定时已设置' : '定时关闭' }}
            </button>
          }
        </span>
        <input
          [attr.aria-label]="row.name + '价格'"
          [placeholder]="row.isOffered ? '输入定价' : '不使用此程序'"
          [disabled]="!row.isOffered"
          [appAmount]="'' + row.item.price"
          (appAmountChange)="changeMoney.emit({ value: $event, index: row.index })"
        />
        @if (isSingle()) {
          <span class="hint">默认不收费</span>
        } @else {
          <span class="hint">{{ row.isOffered ? '展示' : '不展示' }}</span>
          <app-toggle
            [attr.aria-label]="row.name"
            [value]="row.isOffered"
            (handleChange)="changeToggle.emit({ checked: $event, index: row.index })"
          />
        }
      </div>
    }
  `,
  styles: `
    .row > span:first-child {
      flex: 0 1 auto;
      max-inline-size: 9em;
    }
    .rest {
      display: flex;
      padding-block: var(--s4);
      font-size: var(--note);
    }
    /* With large letters a long name takes two lines: the price is never cut off. */
    .row > input {
      min-inline-size: 6ch;
      text-align: end;
    }
    .row > .hint {
      flex: none;
    }
  `,
})
export class PriceInputListComponent {
  private readonly programs = inject(ProgramNames);
  private readonly picker = inject(TimeRangePickerService);

  /**
   * Places in this list are what the outputs report, so the page has to apply a change to the same
   * list in the same order.
   */
  readonly programList = input.required<WasherPriceItem[]>();
  readonly deviceTypeId = input('');
  /** The state before the tap. */
  readonly changeToggle = output<{ checked: boolean; index: number }>();
  readonly changeMoney = output<{ value: string; index: number }>();
  /**
   * Without `disableTime` the rest is cancelled: the page then writes undefined over the old
   * range.
   */
  readonly changeDisableTime = output<{ disableTime?: string; index: number }>();

  /** Self-cleaning has one price for all its programs. */
  protected readonly isSingle = computed(() => this.deviceTypeId() === 'selfClean');
  /**
   * The index is taken before rows are dropped below, so it still fits `programList`. For
   * 'washtemp' the first program is hidden, and the first visible row, 30 ℃, reports index 1.
   */
  protected readonly rows = computed(() => {
    const programName = this.programs.nameOf();
    const rows = this.programList().map((item, index) => ({
      item,
      index,
      // Only programs beside washing have names of their own.
      name: this.isSingle() ? '筒自洁' : item.show ? item.name : programName(item.workModel),
      isOffered: this.isSingle() || item.isOpen === '1',
      canRest: item.show === undefined && CAN_REST.includes(item.workModel),
    }));
    // Only an explicit false hides a program; ordinary washing programs have no `show` at all and
    // stay.
    return this.isSingle() ? rows.slice(0, 1) : rows.filter(({ item }) => item.show !== false);
  });

  protected async pickRest({ item, index }: { item: WasherPriceItem; index: number }) {
    const picked = await this.picker.timeRangeSelect('请选择', item.disableTime, '取消定时');
    // The extra way out is the cancel button named '取消定时'; it emits here and then leaves at the
    // next check.
    if (picked.role === 'extra') this.changeDisableTime.emit({ index });
    // The role has to be tested first, as only 'confirm' carries a range. Two times of 00:00 mean
    // that the wheels were confirmed untouched with no range given, so nothing is set; a turned
    // wheel would have made it 00:00 to 00:01.
    if (picked.role !== 'confirm' || picked.range.every(time => time === '00:00')) return;
    // Joined as "22:00,06:00", the form that the picker splits again when it is next opened.
    this.changeDisableTime.emit({ disableTime: picked.range.join(), index });
  }
}
