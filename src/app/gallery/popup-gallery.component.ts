/*
 * Offers one button for each kind of popup and opens the one tapped. Most kinds are elements of
 * this template: `show` writes the code into `shown`, the popup with that code opens, and its
 * closing events set `shown` back to empty. The remaining three, 'common', 'agreement' and 'help',
 * leave `shown` alone and go through the alert service, the event bus and the modal controller.
 */
import { Component, inject, signal } from '@angular/core';
import { EventsBusService } from '@core/events-bus.service';
import { ModalController } from '@ionic/angular';
import { LauncherPolicyComponent } from '@ui/launcher-policy/launcher-policy.component';
import { AlertCustomedComponent } from '@ui/popups/alert-customed.component';
import { AlertService } from '@ui/popups/alert.service';
import { ManagePopupComponent } from '@ui/popups/manage-popup.component';
import { PopupCustomComponent } from '@ui/popups/popup-custom.component';
import { PopuppagePage } from '@ui/popups/popuppage.page';
import { TipSheetComponent } from '@ui/popups/tip-sheet.component';

@Component({
  selector: 'app-popup-gallery',
  imports: [
    AlertCustomedComponent,
    LauncherPolicyComponent,
    ManagePopupComponent,
    PopupCustomComponent,
    TipSheetComponent,
  ],
  host: { style: 'display: contents' },
  template: `
    @for (kind of kinds; track kind.code) {
      <button type="button" class="btn is-quiet" (click)="show(kind.code)">{{ kind.name }}</button>
    }

    <app-popup-custom
      tipText="超时原因"
      bold="true"
      [isShowPopup]="shown() === 'sheet'"
      (closePopupClick)="shown.set('')"
    >
      <p>这台设备最近一次在线是昨天晚上，请检查电源和网络。</p>
    </app-popup-custom>

    <app-popup-custom
      tipText="很长的内容"
      [isShowPopup]="shown() === 'long'"
      (closePopupClick)="shown.set('')"
    >
      @for (line of lines; track line) {
        <p class="row">第{{ line }}行</p>
      }
    </app-popup-custom>

    <app-manage-popup tipText="管理" [isShowPopup]="shown() === 'manage'" (closePopupClick)="shown.set('')">
      <div class="chips">
        @for (action of actions; track action) {
          <button type="button" class="chip">{{ action }}</button>
        }
      </div>
    </app-manage-popup>

    <app-alert-customed
      needCancel
      title="修改别名"
      [isShow]="shown() === 'alert'"
      (closeAlertFn)="shown.set('')"
      (handleCancelFn)="shown.set('')"
      (handleConfirmFn)="shown.set('')"
    >
      <label class="field"><span>别名</span><input placeholder="请输入" /></label>
    </app-alert-customed>

    <app-alert-customed
      [isShow]="shown() === 'notice'"
      (closeAlertFn)="shown.set('')"
      (handleConfirmFn)="shown.set('')"
    >
      <p>关机后设备不再接单，正在进行的订单不受影响。</p>
    </app-alert-customed>

    <app-tip-sheet label="指标说明" [tips]="tips" [open]="shown() === 'tips'" (openChange)="shown.set('')" />

    <app-launcher-policy />
  `,
})
export class PopupGalleryComponent {
  private readonly alert = inject(AlertService);
  private readonly events = inject(EventsBusService);
  private readonly modals = inject(ModalController);

  /**
   * Holds one code at a time, so opening one popup of the template closes another. The empty text
   * matches none of them.
   */
  protected readonly shown = signal('');
  /**
   * The numbers 1 to 40, enough rows to see how the sheet copes with long content.
   */
  protected readonly lines = Array.from({ length: 40 }, (_, index) => index + 1);
  /**
   * The template tracks the chips by their text, so the texts have to differ from one another.
   */
  protected readonly actions = [
    '批量启动',
    '启动记录',
    '运营设置',
    '故障排行榜',
    '绑定设备',
    '扫一扫',
    '帮助中心',
  ];
  protected readonly tips = [
    { name: '营业额', desc: '所选时间内用户支付的金额，不含退款。' },
    { name: '订单数', desc: '所选时间内完成的订单。' },
  ];
  /**
   * A code is either compared with `shown` in the template or handled by name in `show`. One known
   * to neither would be stored in `shown` and open nothing, so a new entry needs its counterpart
   * in one of the two places.
   */
  protected readonly kinds = [
    { code: 'sheet', name: '底部弹窗' },
    { code: 'long', name: '底部弹窗（长内容）' },
    { code: 'manage', name: '管理弹窗' },
    { code: 'alert', name: '页面内提示' },
    { code: 'notice', name: '页面内提示（单按钮）' },
    { code: 'tips', name: '说明' },
    { code: 'common', name: '标准提示' },
    { code: 'agreement', name: '投放器协议' },
    { code: 'help', name: '图片帮助页' },
  ];

  /**
   * Sorts out the kinds that do not live in the template first, then hands the rest to `shown`. If
   * the plain assignment came first, 'common' and 'agreement' would end up in `shown`, where no
   * popup answers to them.
   */
  protected async show(kind: string) {
    if (kind === 'common')
      return this.alert.commonAlert('谨慎操作', '删除后无法恢复，确定删除该角色？', false, '删除');
    // Just sends the event. The launcher policy element in the template has no binding to `shown`,
    // so this kind cannot be opened through that signal.
    if (kind === 'agreement') return this.events.$emit('checkLauncherPolicy');
    // The test is turned round: every kind but 'help' ends here, and what follows builds the help
    // page alone.
    if (kind !== 'help') return this.shown.set(kind);
    // Ionic hands these to the created page as its properties, so the names have to match those
    // PopuppagePage declares.
    const componentProps = { title: '如何找到设备二维码', modalImg: 'assets/images/subjectRelation.png' };
    // Creating the modal does not display it yet; that takes the call of present below. The class
    // lands on the modal element itself, where global styles can reach it.
    const modal = await this.modals.create({
      component: PopuppagePage,
      cssClass: 'popover-custom-class',
      componentProps,
    });
    return modal.present();
  }
}
