/*
 * Puts headers, buttons, switches, steppers and a choice sheet on one page, where they can be
 * tried by hand. Controls of a kind share one signal: both buttons, the footer and the steppers
 * work on the same number, and the toggles, the checkbox and the agreement tick on the same
 * boolean. Using one of them therefore shows at once whether the others follow. The choice sheet
 * is opened by a row and hands its result back to that row.
 */
import { Component, signal } from '@angular/core';
import { AgreementTickComponent } from '@ui/buttons/agreement-tick.component';
import { FixConfirmFooterComponent } from '@ui/buttons/fix-confirm-footer.component';
import { NorvubuttonComponent } from '@ui/buttons/norvubutton.component';
import { SquareCheckboxComponent } from '@ui/buttons/square-checkbox.component';
import { StepperComponent } from '@ui/buttons/stepper.component';
import { ToggleComponent } from '@ui/buttons/toggle.component';
import { ChoiceSheetComponent } from '@ui/choosers/choice-sheet.component';
import { AmountDirective } from '@ui/directives/amount.directive';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { InfoRowComponent } from '@ui/rows/info-row.component';

/**
 * With display: contents the host element makes no box of its own, so the headers and cards are
 * laid out as if they stood directly in the parent.
 */
@Component({
  selector: 'app-button-gallery',
  imports: [
    AgreementTickComponent,
    AmountDirective,
    ChoiceSheetComponent,
    InfoRowComponent,
    StepperComponent,
    FixConfirmFooterComponent,
    NavHeaderComponent,
    NorvubuttonComponent,
    SquareCheckboxComponent,
    ToggleComponent,
  ],
  host: { style: 'display: contents' },
  template: `
    <app-nav-header title="洗烘设备详情" [showRightBtn]="true" rightBtnText="帮助说明" />
    <app-nav-header
      title="洗烘"
      [showSearchBar]="true"
      searchBarPlaceholder="搜索营业点和设备编号"
      searchFilterKeyList="deviceNo,store"
      defaultSearchFilterKey="store"
    />
    <app-nav-header title="一个特别长的标题：江淮理工学院龙山校区研究生公寓南区" />

    <app-norvubutton buttonText="确认绑定" (clickFn)="count()" />
    <app-norvubutton
      buttonText="作废活动"
      [buttonStyle]="{ backgroundColor: '#fff', color: 'var(--danger)', borderColor: 'var(--danger)' }"
      (clickFn)="count()"
    />
    <section class="card">
      <div class="row">
        <span>点击次数</span><span>{{ taps() }}</span>
      </div>
      <div class="row"><span>停用</span><app-toggle [value]="on()" (handleChange)="on.set(!$event)" /></div>
      <div class="row">
        <span>自动更新营业点</span
        ><app-toggle [showLabel]="true" [value]="on()" (handleChange)="on.set(!$event)" />
      </div>
      <div class="row">
        <span>我已阅读</span><app-square-checkbox [checked]="on()" (change)="on.set(!$event)" />
      </div>
      <div class="row">
        <span>温度</span><app-stepper [value]="taps()" (step)="taps.set(taps() + $event)" />
      </div>
      <div class="row">
        <span>倒计时</span
        ><app-stepper
          typing
          [value]="taps()"
          (step)="taps.set(taps() + $event)"
          (typed)="taps.set(+$event)"
        />
      </div>
      <div class="row"><span>价格</span><input placeholder="请输入" [(appAmount)]="price" />元</div>
      <app-info-row label="计费方式" opens [value]="way()?.name" (click)="choosing.set(true)" />
      <app-agreement-tick name="《充值服务协议》" url="help/" [(agreed)]="on" />
    </section>
    <app-choice-sheet
      title="请选择计费方式"
      [options]="ways"
      [chosen]="way()"
      [(open)]="choosing"
      (confirmed)="way.set($event); choosing.set(false)"
    />
    <app-fix-confirm-footer title="保存" (confirmFun)="count()" />
  `,
})
export class ButtonGalleryComponent {
  /**
   * A stepper's step is added to the number, while typed text replaces it after the plus sign has
   * turned it into a number: from 3, a step of -1 gives 2 and typing 12 gives 12.
   */
  protected readonly taps = signal(0);
  /**
   * The toggles and the checkbox store the opposite of what their event carries, so an event of
   * true leaves this false. The agreement tick is bound both ways and stores its value as it is.
   */
  protected readonly on = signal(true);
  protected readonly price = signal('');
  protected readonly ways = [{ name: '按流量计费' }, { name: '按时间计费' }];
  /**
   * Stays undefined until a choice is confirmed, hence the optional access to its name in the row.
   */
  protected readonly way = signal<{ name: string } | undefined>(undefined);
  /**
   * The row sets it and the confirmation clears it explicitly; the two-way binding lets the sheet
   * change it as well.
   */
  protected readonly choosing = signal(false);

  protected count() {
    this.taps.update(taps => taps + 1);
  }
}
