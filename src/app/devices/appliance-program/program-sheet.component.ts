import { Component, input, model, output } from '@angular/core';
import { NorvubuttonComponent } from '@ui/buttons/norvubutton.component';
import { AmountDirective } from '@ui/directives/amount.directive';
import { PopupCustomComponent } from '@ui/popups/popup-custom.component';
import type { ApplianceProgram } from './appliance-program';

/** One program of an appliance. What is typed counts only once "保存" was heard. Further rows stand inside. */
@Component({
  selector: 'app-program-sheet',
  imports: [AmountDirective, NorvubuttonComponent, PopupCustomComponent],
  template: `
    <app-popup-custom
      [isShowPopup]="!!program()"
      [tipText]="heading()"
      (closePopupClick)="program.set(undefined)"
    >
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
            inputmode="numeric"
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
        <ng-content />
        <app-norvubutton buttonText="保存" (clickFn)="saved.emit()" />
      }
    </app-popup-custom>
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
export class ProgramSheetComponent<Program extends ApplianceProgram> {
  /** None closes the sheet. */
  readonly program = model<Program>();
  readonly heading = input('');
  readonly saved = output<void>();

  protected change(change: Partial<ApplianceProgram>) {
    this.program.update(program => program && { ...program, ...change });
  }
}
