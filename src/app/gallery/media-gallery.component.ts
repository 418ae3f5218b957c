/*
 * Tries out scanning, drawing a QR code and uploading a photo, one row for each. A scanned text
 * appears in its own row, while drawn and uploaded pictures both go through `show` to the list
 * below, newest first.
 */
import { Component, inject, signal } from '@angular/core';
import { createUuid } from '@core/common-utils';
import { ScanService } from '@core/scan.service';
import { photoStore } from '@ui/media/photo-store';
import { InfoRowComponent } from '@ui/rows/info-row.component';

@Component({
  selector: 'app-media-gallery',
  imports: [InfoRowComponent],
  host: { style: 'display: contents' },
  template: `
    <section class="card">
      <app-info-row label="扫码" link="扫一扫" [value]="code()" (linkClick)="scanCode()" />
      <app-info-row label="二维码" link="生成" (linkClick)="draw()" />
      <app-info-row label="照片" link="拍照并上传" (linkClick)="upload()" />
    </section>
    @for (picture of pictures(); track picture) {
      <img class="card" alt="" [src]="picture" />
    }
  `,
})
export class MediaGalleryComponent {
  private readonly scanner = inject(ScanService);
  /**
   * Called in a field initializer, where injection is still possible; `upload` later calls the
   * function it returned.
   */
  private readonly store = photoStore();

  protected readonly code = signal('');
  protected readonly pictures = signal<string[]>([]);

  protected async scanCode() {
    // Null or undefined becomes 没有结果, while an empty text would be shown as it is.
    this.code.set((await this.scanner.scanQRCode()) ?? '没有结果');
  }

  protected async draw() {
    const picture = await this.scanner.createQRCode('https://example.com/?u=1');
    // The picture arrives as bare base64, so the prefix turns it into an address an img element
    // can show. Without a picture the list stays as it was.
    if (picture) this.show(`data:image/jpeg;base64,${picture}`);
  }

  protected async upload() {
    // A fresh UUID gives each upload its own name in the folder, so one photo does not overwrite
    // another.
    const stored = await this.store(({ userIconDir }) => `${userIconDir}/${createUuid()}`);
    if (stored) this.show(stored.url);
  }

  private show(picture: string) {
    // Builds a new array, because a signal compares by reference and would not notice a change
    // made in place.
    this.pictures.update(pictures => [picture, ...pictures]);
  }
}
