/*
 * Edits one program in a sheet that is open as long as there is a program. Each input goes through
 * `change`, which writes a new copy into the two-way `program`, so the parent has the draft at
 * once. "保存" merely emits `saved`: checking the draft, storing it and closing the sheet by
 * clearing `program` are up to the parent. Closing the sheet clears the draft as well.
 */
import { Component, input, model, output } from '@angular/core';
import type { ControlBoxPriceItem } from '@api/price.records';
import { NorvubuttonComponent } from '@ui/buttons/norvubutton.component';
import { ToggleComponent } from '@ui/buttons/toggle.component';
import { AmountDirective } from '@ui/directives/amount.directive';
import { SheetComponent } from '@ui/popups/sheet.component';

/**
 * The index of a name is the `applicableIndex` of a program: choosing '左机' stores 1. Another order
 * would change the meaning of stored programs.
 */
const PORTS = ['左右机', '左机', '右机'];

/** One program of an appliance. What is typed counts only once "保存" was heard. */
@Component({
  selector: 'app-program-sheet',
  imports: [AmountDirective, NorvubuttonComponent, SheetComponent, ToggleComponent],
  template: `
    <app-sheet [open]="!!program()" [heading]="heading()" (closed)="program.set(undefined)">
      @if (program(); as shown) {
        <label class="row">
          <span>程序名称</span>
          <input
            maxlength="6"
            placeholder="请输入6字以内"
            [value]="shown.workModel"
            (input)="change({ workModel: textOf($event) })"
          />
        </label>
        <label class="row">
          <span>时间(分钟)</span>
          <input
            inputmode="numeric"
            placeholder="请输入"
            [value]="shown.time"
            (input)="change({ time: textOf($event) })"
          />
        </label>
        <label class="row">
          <span>价格</span>
          <input
            maxlength="5"
            placeholder="请输入"
            [appAmount]="'' + shown.price"
            (appAmountChange)="change({ price: $event })"
          />
        </label>
        <div class="row">
          <span>展示程序</span>
          <app-toggle
            aria-label="展示程序"
            [value]="!!shown.isOpen"
            (handleChange)="change({ isOpen: $event ? 0 : 1 })"
          />
        </div>
        <div class="row">
          <span>适用端口</span>
          <div class="choice">
            @for (name of ports; track name) {
              <button
                type="button"
                [class.is-on]="shown.applicableIndex === $index"
                (click)="change({ applicableIndex: $index })"
              >
                {{ name }}
              </button>
            }
          </div>
        </div>
        <app-norvubutton buttonText="保存" (clickFn)="saved.emit()" />
      }
    </app-sheet>
  `,
  styles: `
    input {
      text-align: end;
    }
    app-norvubutton {
      padding-block: var(--s12);
    }
  `,
})
export class ProgramSheetComponent {
  /** None closes the sheet. */
  readonly program = model<ControlBoxPriceItem>();
  readonly heading = input('');
  /**
   * Carries no value, as the parent already holds the draft through `program`.
   */
  readonly saved = output<void>();

  protected readonly ports = PORTS;

  /**
   * The DOM types a target as any event target, so the cast is right just for events of an
   * `<input>`.
   */
  protected textOf({ target }: Event) {
    return (target as HTMLInputElement).value;
  }

  /**
   * Copies the program and does not alter it, because the object may still be the one in the
   * parent's list, and a signal would not notice a change inside it. `change({ price: '3' })`
   * keeps all other values. With no program it stays undefined, so a late event cannot open the
   * sheet again.
   */
  protected change(change: Partial<ControlBoxPriceItem>) {
    this.program.update(program => program && { ...program, ...change });
  }
}
