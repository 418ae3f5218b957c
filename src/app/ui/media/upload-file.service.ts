import { inject, Injectable } from '@angular/core';
import { ToastService } from '@core/toast.service';
import { settings } from '@settings';

/** A picture and where it goes, with the temporary credentials of `oss/sts/getToken`. */
export interface UploadRecord {
  region: string;
  accessKeyId: string;
  accessKeySecret: string;
  bucket: string;
  /** The reply's `securityToken`. */
  stsToken: string;
  /** The whole key to write. */
  userIconDir: string;
  base64Image: Blob;
}

/** Puts pictures into the object store. */
@Injectable({ providedIn: 'root' })
export class UploadFileService {
  private readonly toast = inject(ToastService);

  /** Gives the address of the stored picture; undefined, after a word to the operator, when it is not there. */
  async uploadFile(record: UploadRecord): Promise<{ url: string } | undefined> {
    const { region, bucket, userIconDir, base64Image } = record;
    const bucketUrl = settings.objectStoreUrl.replace('{bucket}', bucket).replace('{region}', region);
    const url = new URL(bucketUrl, document.baseURI).href;
    this.toast.showLoading('图片上传中...');
    try {
      const { putObject } = await import('./object-store');
      const address = await putObject({ ...record, url }, userIconDir, base64Image);
      this.toast.hideLoading();
      return { url: address };
    } catch {
      this.toast.hideLoading();
      this.toast.showToast('图片上传失败，请重试！');
      return undefined;
    }
  }
}

/** A photo as the phone gives it, as a file. */
export function photoFile(base64: string) {
  const letters = atob(base64);
  // Uint8Array.from() takes thirty times as long, and a photo has millions of bytes.
  const bytes = new Uint8Array(letters.length);
  for (let at = 0; at < letters.length; at++) bytes[at] = letters.charCodeAt(at);
  return new Blob([bytes], { type: 'image/jpeg' });
}
