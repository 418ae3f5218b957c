/*
 * Feeds the tab bars and the status tips with sample lists and logs what they report. All events
 * end in `say`, which appends to `heard`, so the line at the foot shows how many came and in what
 * order, including those sent without a tap.
 */
import { Component, signal } from '@angular/core';
import { EasyTabComponent } from '@ui/tabs/easy-tab.component';
import { StatusTabComponent } from '@ui/tabs/status-tab.component';
import { StatusTipsComponent } from '@ui/tabs/status-tips.component';

@Component({
  selector: 'app-tab-gallery',
  imports: [EasyTabComponent, StatusTabComponent, StatusTipsComponent],
  host: { style: 'display: contents' },
  template: `
    <div class="band">
      <app-easy-tab [list]="short" (tabChange)="say($event.name)" />
      <app-easy-tab skipInitChange [list]="long" [defaultIndex]="2" (tabChange)="say($event.name)" />
    </div>
    <div class="band">
      <app-status-tab [list]="states" [defaultIndex]="0" (tabChange)="say($event.name)" />
      <app-status-tips show [list]="tips" (tipClick)="say($event)" (handleMoreClick)="say($event)" />
    </div>
    <p class="card">{{ heard().join('、') }}</p>
  `,
})
export class TabGalleryComponent {
  protected readonly heard = signal<string[]>([]);
  protected readonly short = [{ name: '按日' }, { name: '按月' }];
  /**
   * Six names of uneven length, to see a bar with many tabs. The template starts it at index 2,
   * which is 处理中的投诉.
   */
  protected readonly long = ['全部', '待处理', '处理中的投诉', '已经处理的投诉', '已关闭', '已撤回'].map(
    name => ({ name }),
  );
  /**
   * 全部 and 停用 have no color, so the bar is also seen with entries that leave it out.
   */
  protected readonly states = [
    { code: 'all', name: '全部', number: 1128 },
    { code: 'work', name: '占用', number: 46, color: '#ffa450' },
    { code: 'idle', name: '空闲', number: 71, color: '#4ec31d' },
    { code: 'fault', name: '故障', number: 6, color: '#ec1e1e' },
    { code: 'disable', name: '停用', number: 5 },
  ];
  /**
   * Two of the five are highlighted, the first and the last, so both looks stand side by side.
   */
  protected readonly tips = [
    { tag: 'offline', tip: '长时离线4台', highlight: true },
    { tag: 'unused', tip: '7天无订单9台' },
    { tag: 'unpriced', tip: '未设价格2台' },
    { tag: 'parameters', tip: '主板参数异常12台' },
    { tag: 'expiring', tip: '即将到期3台', highlight: true },
  ];

  protected say(text: string | number) {
    // Repeats are kept: tapping 按月 twice logs it twice. The copy is needed for the signal to
    // notice the change.
    this.heard.update(heard => [...heard, String(text)]);
  }
}
