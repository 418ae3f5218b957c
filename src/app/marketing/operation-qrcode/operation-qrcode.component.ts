/*
 * Turns an activity into a picture of its link, which can be saved to the album or, for kinds
 * other than '1', shared to WeChat. The two inputs give the address, and an effect draws a new
 * picture whenever that address changes. Saving works on the picture already drawn, while sharing
 * builds its record afresh from the inputs.
 */
import { Component, computed, effect, inject, input, signal } from '@angular/core';
import { ScanService } from '@core/scan.service';
import { ToastService } from '@core/toast.service';
import { QUIET_BUTTON } from '@ui/buttons/button-styles';
import { NorvubuttonComponent } from '@ui/buttons/norvubutton.component';
import { type SharedActivity, type ShareKind, shareRecord, shareUrl } from './share-content';
import { WechatShareService } from './wechat-share.service';

/** The code by which customers reach an activity, to be saved, and for most kinds to be shared. */
@Component({
  selector: 'app-operation-qrcode',
  imports: [NorvubuttonComponent],
  template: `
    <div class="code">
      @if (picture(); as picture) {
        <img alt="活动二维码" [src]="'data:image/jpeg;base64,' + picture" />
      }
    </div>
    <div class="actions">
      <app-norvubutton buttonText="保存至相册" (clickFn)="saveQrcode()" />
      @if (type() !== '1') {
        <app-norvubutton buttonText="分享到微信" [buttonStyle]="quiet" (clickFn)="shareWechat()" />
      }
    </div>
  `,
  styles: `
    :host {
      display: flex;
      align-items: center;
      gap: var(--s16);
      padding-block: var(--s12);
    }
    .code {
      flex: none;
      inline-size: 11rem;
      aspect-ratio: 1;
      border: 1px solid var(--line);
      border-radius: var(--round-s);
      background: #fff;
      overflow: clip;
    }
    img {
      display: block;
      inline-size: 100%;
    }
    .actions {
      flex: 1;
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: var(--s16);
    }
  `,
})
export class OperationQrcodeComponent {
  private readonly scanner = inject(ScanService);
  private readonly toast = inject(ToastService);
  private readonly wechat = inject(WechatShareService);

  readonly type = input.required<ShareKind>();
  readonly details = input.required<SharedActivity>();

  protected readonly quiet = QUIET_BUTTON;
  protected readonly picture = signal<string | undefined>(undefined);
  /**
   * Being a computed string, it shields the effect: new details that lead to the same address do
   * not cause another drawing.
   */
  private readonly url = computed(() => shareUrl(this.type(), this.details()));

  constructor() {
    effect(() => void this.draw(this.url()));
  }

  async saveQrcode() {
    const picture = this.picture();
    // Before a picture is there a tap does nothing, and success is only announced when the album
    // call gives a truthy answer.
    if (picture && (await this.scanner.saveToPhotosAlbum(picture))) this.toast.showToast('保存成功');
  }

  async shareWechat() {
    await this.wechat.openSharePlatform(shareRecord(this.type(), this.details()));
  }

  private async draw(url: string) {
    // The old picture goes first, so that the code of the previous activity cannot be saved while
    // the new one is being made.
    this.picture.set(undefined);
    const picture = url ? await this.scanner.createQRCode(url) : undefined;
    // Drawing takes time, and the inputs may change meanwhile. If A is still being drawn when the
    // address becomes B, A's late picture is dropped here; otherwise it could replace B's.
    if (url === this.url()) this.picture.set(picture);
  }
}
