/*
 * Edits a program in a sheet that is open exactly as long as a program is set. Each input merges
 * its field into a new copy, which goes to the parent through the two-way `program`. The save
 * button only signals, and closing the sheet clears the program, so keeping the edited copy is up
 * to the parent.
 */
import { Component, input, model, output } from '@angular/core';
import type { PromotionProgram } from '@api/marketing.records';
import { NorvubuttonComponent } from '@ui/buttons/norvubutton.component';
import { ToggleComponent } from '@ui/buttons/toggle.component';
import { AmountDirective } from '@ui/directives/amount.directive';
import { SheetComponent } from '@ui/popups/sheet.component';

/** One program of an appliance, and what it costs while it is promoted. What is typed counts once "保存" was heard. */
@Component({
  selector: 'app-promotion-program-sheet',
  imports: [AmountDirective, NorvubuttonComponent, SheetComponent, ToggleComponent],
  template: `
    <app-sheet [open]="!!program()" [heading]="heading()" (closed)="program.set(undefined)">
      @if (program(); as shown) {
        <label class="row">
          <span>程序名称</span>
          <input
            #name
            maxlength="6"
            placeholder="请输入6字以内"
            [value]="shown.workModel"
            (input)="change({ workModel: name.value })"
          />
        </label>
        <label class="row">
          <span>时间(分钟)</span>
          <input
            #time
            type="tel"
            placeholder="请输入"
            [value]="shown.time ?? ''"
            (input)="change({ time: time.value })"
          />
        </label>
        <label class="row">
          <span>价格</span>
          <input
            maxlength="5"
            placeholder="请输入"
            [appAmount]="'' + (shown.price ?? '')"
            (appAmountChange)="change({ price: $event })"
          />
        </label>
        <label class="row">
          <span>促销价</span>
          <input
            maxlength="5"
            [placeholder]="shown.isPromotionOpen ? '输入促销价' : '无促销价'"
            [readOnly]="!shown.isPromotionOpen"
            [appAmount]="'' + (shown.promotionPrice ?? '')"
            (appAmountChange)="change({ promotionPrice: $event })"
          />
        </label>
        <div class="row">
          <span>启用促销价</span>
          <app-toggle
            aria-label="启用促销价"
            [value]="shown.isPromotionOpen === 1"
            (handleChange)="
              change($event ? { isPromotionOpen: 0, promotionPrice: '' } : { isPromotionOpen: 1 })
            "
          />
        </div>
        <app-norvubutton buttonText="保存" (clickFn)="saved.emit()" />
      }
    </app-sheet>
  `,
})
export class PromotionProgramSheetComponent {
  /**
   * Both the data and the open state: setting a program opens the sheet, undefined closes it.
   */
  readonly program = model<PromotionProgram | undefined>();
  readonly heading = input('');
  /**
   * Carries no value, because the parent already has the latest copy through `program`.
   */
  readonly saved = output<void>();

  /**
   * Takes only the fields that differ. The inputs pass what was typed, so `time` becomes a text
   * such as '45' once it is edited.
   */
  protected change(change: Partial<PromotionProgram>) {
    // The spread leaves the object that was handed in unchanged: { time: 30, price: 2 } with {
    // time: '45' } gives a new { time: '45', price: 2 }. The check for undefined keeps a late
    // input from reopening a closed sheet with a fragment of a program.
    this.program.update(program => program && { ...program, ...change });
  }
}
