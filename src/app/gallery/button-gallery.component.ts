import { Component, signal } from '@angular/core';
import { FixConfirmFooterComponent } from '@ui/buttons/fix-confirm-footer.component';
import { NorvubuttonComponent } from '@ui/buttons/norvubutton.component';
import { SquareCheckboxComponent } from '@ui/buttons/square-checkbox.component';
import { ToggleComponent } from '@ui/buttons/toggle.component';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';

@Component({
  selector: 'app-button-gallery',
  imports: [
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
    </section>
    <app-fix-confirm-footer title="保存" (confirmFun)="count()" />
  `,
})
export class ButtonGalleryComponent {
  protected readonly taps = signal(0);
  protected readonly on = signal(true);

  protected count() {
    this.taps.update(taps => taps + 1);
  }
}
