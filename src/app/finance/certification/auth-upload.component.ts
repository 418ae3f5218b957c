import { Component, inject, model } from '@angular/core';
import type { CertificatePhoto, CertificationRecord } from '@api/certification.records';
import { CertificationService } from '@api/certification.service';
import { createUuid } from '@core/common-utils';
import { ToastService } from '@core/toast.service';
import { QUIETLY } from '@ui/flow/certainly';
import { command } from '@ui/flow/command';
import { latest } from '@ui/flow/latest';
import { photoStore } from '@ui/media/photo-store';

export interface PhotoFrame {
  type: CertificatePhoto;
  /** The stored photo, or what it should look like. */
  imgSrc: string;
}

const NAMES: Record<CertificatePhoto, string> = {
  idNumberPicFront: '身份证人像面',
  idNumberPicBack: '身份证国徽面',
  licencePic: '营业执照',
};

/** The frame of one photo. A tap takes it, stores it and reports it; the frame shows what the review will see. */
@Component({
  selector: 'app-auth-upload',
  template: `
    <button type="button" [attr.aria-label]="'拍摄' + name()" (click)="take()">
      <img alt="" [src]="authUpload().imgSrc" />
      <span>{{ name() }}</span>
    </button>
  `,
  styles: `
    :host,
    button {
      display: block;
      inline-size: 100%;
    }
    img {
      display: block;
      inline-size: 100%;
      aspect-ratio: 1.585;
      border-radius: var(--round-s);
      background: var(--sunken);
    }
    span {
      display: block;
      padding-block: var(--s8);
      color: var(--ink-2);
      font-size: var(--note);
      text-align: center;
    }
  `,
})
export class AuthUploadComponent {
  private readonly client = inject(CertificationService);
  private readonly toast = inject(ToastService);
  private readonly store = photoStore();

  private readonly record = latest<void, CertificationRecord>((_, how) => this.client.fetchRegisterInfo(how));

  readonly authUpload = model.required<PhotoFrame>();

  protected readonly take = command(async () => {
    const before = this.authUpload();
    const { type } = before;
    const show = (imgSrc: string) => this.authUpload.set({ type, imgSrc });
    const photo = await this.store(({ userIconDir }) => `${userIconDir}/${type}${createUuid()}`, show);
    if (!photo) {
      show(before.imgSrc);
      return undefined;
    }
    return {
      busy: '图片上传中...',
      send: () => this.client.uploadPicture({ uploadKey: type, imgUrl: photo.url }),
      done: () => this.toast.showToast('图片上传成功'),
      // A lost reply does not say which photo the review will see.
      failed: async () => show((await this.record.load(undefined, QUIETLY))?.[type] || before.imgSrc),
    };
  });

  protected name() {
    return NAMES[this.authUpload().type];
  }
}
