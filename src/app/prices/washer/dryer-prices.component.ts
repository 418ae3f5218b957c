/*
 * Edits the price rows of a dryer, each with a program, a time and a price. The two popups exist
 * once for all rows: choose() notes which row and which popup, take() writes the choice into that
 * row and closes the popup. Rows are replaced by copies so that the parent, which owns the list,
 * sees each change. Program names come from ProgramNames, so the texts follow when other names are
 * loaded there.
 */
import { Component, inject, input, model, signal } from '@angular/core';
import type { WasherPriceItem } from '@api/price.records';
import { ToastService } from '@core/toast.service';
import { ChoiceRowComponent } from '@ui/choosers/choice-row.component';
import { AmountDirective } from '@ui/directives/amount.directive';
import { IconComponent } from '@ui/icons/icon.component';
import { PopupCustomComponent } from '@ui/popups/popup-custom.component';
import { ProgramNames } from '../program-names.service';

/** Down must not be dried for longer than an hour. */
const GENTLE = ['19', '44'];
/**
 * Steps of ten minutes, starting at 10: minutes(6) gives 10, 20, 30, 40, 50, 60.
 */
const minutes = (count: number) => Array.from({ length: count }, (_, index) => 10 * (index + 1));

/** Prices of a dryer by program and minutes. */
@Component({
  selector: 'app-dryer-prices',
  imports: [AmountDirective, ChoiceRowComponent, IconComponent, PopupCustomComponent],
  template: `
    @for (row of rows(); track $index) {
      <div class="row">
        <div class="what">
          <button type="button" class="chip" (click)="choose('mode', $index)">
            {{ programs.nameOf()(row.workModel) }}<app-icon class="icon is-minor" name="caretDown" />
          </button>
          <button type="button" class="chip" (click)="choose('time', $index)">
            {{ row.workTime }}分钟<app-icon class="icon is-minor" name="caretDown" />
          </button>
        </div>
        <input
          aria-label="价格"
          placeholder="请输入定价"
          [appAmount]="'' + row.price"
          (appAmountChange)="change($index, { price: $event })"
        />
        <button type="button" class="link alarm" (click)="remove($index)">删除</button>
      </div>
    }
    <button type="button" class="link is-wide" (click)="add()">+新增一个模式</button>

    <app-popup-custom
      tipText="选择模式"
      [isShowPopup]="choosing() === 'mode'"
      (closePopupClick)="choosing.set(undefined)"
    >
      @for (mode of modes(); track $index) {
        <app-choice-row
          [name]="programs.nameOf()(mode.workModel)"
          [chosen]="rows()[index()]?.workModel === mode.workModel"
          (click)="take({ workModel: mode.workModel })"
        />
      }
    </app-popup-custom>
    <app-popup-custom
      tipText="选择时间"
      [isShowPopup]="choosing() === 'time'"
      (closePopupClick)="choosing.set(undefined)"
    >
      @for (time of times(); track time) {
        <app-choice-row
          [name]="time + '分钟'"
          [chosen]="rows()[index()]?.workTime === time"
          (click)="take({ workTime: time })"
        />
      }
    </app-popup-custom>
  `,
  styles: `
    .what {
      display: flex;
      flex-wrap: wrap;
      gap: var(--s8);
    }
    .row > .what {
      flex: 0 1 auto;
    }
    .row > input {
      min-inline-size: 5.5em;
      text-align: end;
    }
  `,
})
export class DryerPricesComponent {
  private readonly toast = inject(ToastService);
  protected readonly programs = inject(ProgramNames);

  /**
   * Rows carry no id and two may be equal, so they are addressed by position throughout.
   */
  readonly rows = model.required<WasherPriceItem[]>();
  /** The programs that a row can have. */
  readonly modes = input.required<WasherPriceItem[]>();

  /**
   * Which popup is open; undefined closes both, and as there is one value they cannot be open
   * together.
   */
  protected readonly choosing = signal<'mode' | 'time' | undefined>(undefined);
  /**
   * The row that the popups work on. remove() does not adjust it, so it can point past the last
   * row until the next choose(); the optional chaining in times() and the template covers that.
   */
  protected readonly index = signal(0);

  protected times() {
    // The times on offer depend on the program of the current row: up to 60 minutes for those in
    // GENTLE, up to 100 for the others and when there is no such row.
    return minutes(GENTLE.includes(this.rows()[this.index()]?.workModel) ? 6 : 10);
  }

  protected choose(what: 'mode' | 'time', index: number) {
    this.index.set(index);
    this.choosing.set(what);
  }

  protected take(choice: Partial<WasherPriceItem>) {
    // Uses the index that choose() has set, so it relies on a popup having been opened for a row
    // first.
    this.change(this.index(), choice);
    this.choosing.set(undefined);
  }

  protected change(index: number, change: Partial<WasherPriceItem>) {
    // Merges, so fields that the change does not name keep their values: a new time leaves program
    // and price alone.
    this.rows.update(rows => rows.with(index, { ...rows[index], ...change }));
  }

  protected add() {
    // Starts with a blank price and 10 minutes, the first time on offer.
    const row = { isOpen: '1', price: '', workModel: '-1', waterModel: null, workTime: 10 };
    this.rows.update(rows => [...rows, row]);
  }

  protected remove(index: number) {
    // The last remaining row is kept, and the toast says why nothing happened.
    if (this.rows().length < 2) return this.toast.showToast('至少保留一个烘干程序！');
    return this.rows.update(rows => rows.toSpliced(index, 1));
  }
}
