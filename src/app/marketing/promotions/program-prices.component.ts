/*
 * Edits the promoted prices in a list that is shared with the parent through a two-way model.
 * Washers are changed right in their rows, launchers too but filtered by the chosen liquid, while
 * an appliance program is edited as a draft in a sheet and written back only on saving. All paths
 * replace the array and address a program by its place in the full list. That place is the key
 * here: the rows, the sheet and the filter have to agree on it.
 */
import { Component, computed, inject, input, model, signal } from '@angular/core';
import type { PromotionProgram } from '@api/marketing.records';
import { ToastService } from '@core/toast.service';
import { ProgramSheetComponent } from '@devices/appliance-program/program-sheet.component';
import { ToggleComponent } from '@ui/buttons/toggle.component';
import { AmountDirective } from '@ui/directives/amount.directive';
import { IconComponent } from '@ui/icons/icon.component';
import { LIQUIDS } from './promoted-kinds';
import { wrongPromotedProgram } from './promotion-form';

/**
 * The limit is kept by the template: with 9 programs the add button is still there for a tenth,
 * with 10 it is gone. It concerns category 2 alone.
 */
const MOST_PROGRAMS = 10;

/** What each program costs while it is promoted. Washers, appliances and launchers have rows of their own. */
@Component({
  selector: 'app-program-prices',
  imports: [AmountDirective, IconComponent, ProgramSheetComponent, ToggleComponent],
  template: `
    @switch (category()) {
      @case ('1') {
        @for (program of programs(); track $index) {
          @let name = program.workModelName;
          <label class="row">
            <span>{{ name }}</span>
            <input
              [attr.aria-label]="name + '促销价'"
              [placeholder]="program.isPromotionOpen ? '输入促销价' : '无促销价'"
              [readOnly]="!program.isPromotionOpen"
              [appAmount]="'' + (program.promotionPrice ?? '')"
              (appAmountChange)="change($index, { promotionPrice: $event })"
            />
            <app-toggle
              [attr.aria-label]="name"
              [value]="program.isPromotionOpen === 1"
              (handleChange)="change($index, toggled($event))"
            />
          </label>
        }
      }
      @case ('2') {
        @for (program of programs(); track $index) {
          <div class="row is-text">
            <button
              type="button"
              class="link alarm"
              [attr.aria-label]="'删除程序' + ($index + 1)"
              (click)="remove($index)"
            >
              <app-icon class="icon" name="removeCircleOutline" />
            </button>
            <button type="button" class="program" (click)="show($index)">
              <span>
                <small>程序{{ $index + 1 }}</small>
                <b>{{ program.workModel }}</b> {{ program.time }}分钟
              </span>
              <span class="end">
                {{ priceOf(program) }}
              </span>
              <app-icon class="icon is-minor" name="chevronForward" />
            </button>
          </div>
        }
        @if (programs().length < most) {
          <button type="button" class="link is-wide" (click)="show(programs().length)">+程序</button>
        }
        <app-program-sheet [heading]="'程序' + (index() + 1)" [(program)]="shown" (saved)="keep()">
          @if (shown(); as program) {
            <label class="row">
              <span>促销价</span>
              <input
                maxlength="5"
                [placeholder]="program.isPromotionOpen ? '输入促销价' : '无促销价'"
                [readOnly]="!program.isPromotionOpen"
                [appAmount]="'' + (program.promotionPrice ?? '')"
                (appAmountChange)="shown.set({ ...program, promotionPrice: $event })"
              />
            </label>
            <label class="row">
              <span>启用促销价</span>
              <app-toggle
                [value]="program.isPromotionOpen === 1"
                (handleChange)="shown.set({ ...program, ...toggled($event) })"
              />
            </label>
          }
        </app-program-sheet>
      }
      @case ('7') {
        <div class="tabs">
          @for (liquid of liquids; track liquid.name) {
            <button type="button" [attr.aria-pressed]="liquid === tab()" (click)="tab.set(liquid)">
              {{ liquid.name }}
            </button>
          }
        </div>
        @for (row of doses(); track row.index) {
          <div class="row dose">
            <b>{{ row.program.workModelName }}</b>
            <label>
              <span>下单价格</span>
              <input
                placeholder="输入价格"
                [attr.aria-label]="row.program.workModelName + '下单价格'"
                [appAmount]="'' + (row.program.promotionPrice ?? '')"
                (appAmountChange)="change(row.index, { promotionPrice: $event })"
              />
              <span>元</span>
            </label>
            <label>
              <small>{{ row.program.isPromotionOpen ? '展示促销' : '不展示' }}</small>
              <app-toggle
                [attr.aria-label]="row.program.workModelName"
                [value]="row.program.isPromotionOpen === 1"
                (handleChange)="change(row.index, { isPromotionOpen: $event ? 0 : 1 })"
              />
            </label>
          </div>
        }
      }
    }
  `,
  styles: `
    .program {
      display: flex;
      align-items: center;
      gap: var(--s12);
      min-block-size: var(--touch);
    }
    .program small {
      display: block;
      color: var(--ink-3);
      font-size: var(--note);
    }
    input {
      flex: 1;
      min-inline-size: 0;
      text-align: end;
    }
    /* The name has a line of its own: beside it there is no room to read the price. */
    .dose {
      flex-wrap: wrap;
      padding-block-start: var(--s12);
    }
    .dose > b {
      flex: 1 0 100%;
    }
    .dose > label {
      display: contents;
    }
  `,
})
export class ProgramPricesComponent {
  private readonly toast = inject(ToastService);

  readonly category = input.required<string>();
  /**
   * Edits are written back through this model, so the parent holds the current list at any moment
   * and needs no event for saving.
   */
  readonly programs = model.required<PromotionProgram[]>();
  /** The liquid whose doses are shown. The page keeps it while other programs are on their way. */
  readonly tab = model(LIQUIDS[0]);

  protected readonly most = MOST_PROGRAMS;
  /** The program in the sheet, and its place in the list. */
  protected readonly shown = signal<PromotionProgram | undefined>(undefined);
  /**
   * Names the sheet's heading and tells keep where to write. A place equal to the length of the
   * list means a new program.
   */
  protected readonly index = signal(0);

  /**
   * The pressed tab is found by comparing objects, so the value of tab has to be an entry of this
   * very array; a copy with the same name would leave no tab pressed.
   */
  protected readonly liquids = LIQUIDS;
  /**
   * The place is noted before filtering, so that change hits the right program. With models 1, 2
   * and 3 in the list and a liquid holding 2, 6 and 7, the single row carries index 1, not 0. The
   * items are strings, hence String() around the model.
   */
  protected readonly doses = computed(() =>
    this.programs()
      .map((program, index) => ({ program, index }))
      .filter(({ program }) => this.tab().items.includes(String(program.workModel))),
  );

  /**
   * Tells three cases apart: no promotion, a promotion whose price is still to be typed, and a
   * price. Only an empty string counts as not typed, so a price of 0 reads 0元.
   */
  protected priceOf({ isPromotionOpen, promotionPrice }: PromotionProgram) {
    if (!isPromotionOpen) return '无促销价';
    return promotionPrice === '' ? '输入促销价' : `${promotionPrice}元`;
  }

  /** Without a promotion there is no price for it either. */
  protected toggled(isOpen: boolean): Partial<PromotionProgram> {
    // The argument is taken as the state before the tap: true switches the promotion off and
    // clears its price, false switches it on and leaves the price alone. The launcher rows don't
    // use this; they flip only the flag, so their price survives being hidden.
    return isOpen ? { isPromotionOpen: 0, promotionPrice: '' } : { isPromotionOpen: 1 };
  }

  /**
   * Copies both the array and the program, which makes the model notify and leaves the old objects
   * unchanged. The place has to exist, because with() throws a RangeError beyond the ends.
   */
  protected change(index: number, change: Partial<PromotionProgram>) {
    this.programs.update(programs => programs.with(index, { ...programs[index], ...change }));
  }

  /**
   * Later programs move up by one, and with them their numbers: after removing 程序2 of three, the
   * former third is called 程序2.
   */
  protected remove(index: number) {
    this.programs.update(programs => programs.toSpliced(index, 1));
  }

  /**
   * The add button passes the length of the list, where there is no program, so the sheet starts
   * with a blank one whose promotion is on. An existing program is shown as it is; the price
   * inputs replace it with copies, so the list doesn't change until keep.
   */
  protected show(index: number) {
    this.index.set(index);
    this.shown.set(
      this.programs()[index] ?? {
        workModel: '',
        time: '',
        price: '',
        promotionPrice: '',
        isPromotionOpen: 1,
      },
    );
  }

  protected keep() {
    const program = this.shown();
    // Nothing is in the sheet, so there is nothing to write.
    if (!program) return;
    const wrong = wrongPromotedProgram(program);
    // The draft stays in place after the message, so what was typed can be corrected.
    if (wrong) return void this.toast.showToast(wrong);
    // One call covers both cases. With three programs and index 1 the second is replaced; with
    // index 3 there is nothing to take out, and the program is added as the fourth.
    this.programs.update(programs => programs.toSpliced(this.index(), 1, program));
    // Clearing the draft comes after the list has it; a later keep without a new show then does
    // nothing.
    this.shown.set(undefined);
  }
}
