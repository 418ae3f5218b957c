/*
 * Shows one certificate photo as a button and, on a tap, runs a command that has a photo stored
 * and then tells the platform its URL. The frame is a two-way model: the parent supplies type and
 * picture, and setting a new picture here notifies the parent too.
 */
import { Component, inject, model } from '@angular/core';
import type { CertificatePhoto, UploadCredentials } from '@api/certification.records';
import { CertificationService } from '@api/certification.service';
import { createUuid } from '@core/common-utils';
import { command } from '@ui/flow/command';
import { photoStore } from '@ui/media/photo-store';

export interface PhotoFrame {
  type: CertificatePhoto;
  /** The stored photo, or what it should look like; empty when the platform has none. */
  imgSrc: string;
}

const NAMES: Record<CertificatePhoto, string> = {
  idNumberPicFront: '身份证人像面',
  idNumberPicBack: '身份证国徽面',
  licencePic: '营业执照',
};

/** The frame of one photo. A tap takes it, stores it and reports it. */
@Component({
  selector: 'app-auth-upload',
  template: `
    <button type="button" [attr.aria-label]="'拍摄' + name()" (click)="take()">
      @if (authUpload().imgSrc; as photo) {
        <img class="frame" alt="" [src]="photo" />
      } @else {
        <i class="frame"></i>
      }
      <span>{{ name() }}</span>
    </button>
  `,
  styles: `
    :host,
    button {
      display: block;
      inline-size: 100%;
    }
    .frame {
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
  private readonly store = photoStore();

  readonly authUpload = model.required<PhotoFrame>();

  protected readonly take = command(async (_, given) => {
    // The type is read once at the start, so the storage key, the frame and the report agree even
    // if the input changes meanwhile.
    const { type } = this.authUpload();
    // The fresh id keeps a second photo of the same type from overwriting the first.
    const keyOf = ({ userIconDir }: UploadCredentials) => `${userIconDir}/${type}${createUuid()}`;
    const show = (imgSrc: string) => this.authUpload.set({ type, imgSrc });
    // The report needs the URL of the stored photo, so storing has to be finished first.
    const { url } = await given(this.store(keyOf, show));
    return {
      send: () => this.client.uploadPicture({ uploadKey: type, imgUrl: url }),
      said: () => '图片上传成功',
    };
  });

  protected name() {
    return NAMES[this.authUpload().type];
  }
}
