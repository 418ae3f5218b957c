/*
 * Builds a web address that carries the service subject's id, has it turned into a picture once
 * when the page opens, and shows that picture as a base64 JPEG. Saving works on the same picture
 * text that is shown, so nothing is generated again.
 */
import { Component, inject, input, OnInit, signal } from '@angular/core';
import { ScanService } from '@core/scan.service';
import { ToastService } from '@core/toast.service';
import { IonContent } from '@ionic/angular';
import { NorvubuttonComponent } from '@ui/buttons/norvubutton.component';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { settings } from '@settings';

/** The code by which devices are bound to a service subject, to be saved and printed. */
@Component({
  selector: 'app-qrcode',
  imports: [IonContent, NavHeaderComponent, NorvubuttonComponent],
  template: `
    <app-nav-header title="二维码生成" />
    <ion-content>
      <main class="page">
        <section class="card">
          @if (picture(); as picture) {
            <img alt="二维码" [src]="'data:image/jpeg;base64,' + picture" />
          }
        </section>
        <app-norvubutton buttonText="保存图片至手机相册" (clickFn)="save()" />
      </main>
    </ion-content>
  `,
  styles: `
    .card {
      display: grid;
      place-items: center;
      padding-block: var(--s24);
    }
    img {
      inline-size: 100%;
      max-inline-size: var(--button-width);
      aspect-ratio: 1;
    }
  `,
})
export class QrcodePage implements OnInit {
  private readonly scanner = inject(ScanService);
  private readonly toast = inject(ToastService);

  readonly serviceSubjectId = input.required<string>();
  protected readonly picture = signal<string | undefined>(undefined);

  async ngOnInit() {
    // The inner URL lets `qrHost` be relative to the document; an absolute one ignores the base. A
    // host path ending in a slash is kept, so "/a/" gives "/a/cd/index.html", whereas "/a" loses
    // its last part and gives "/cd/index.html".
    const landingPage = new URL(
      `cd/index.html?ss=${this.serviceSubjectId()}`,
      new URL(settings.qrHost, document.baseURI),
    );
    this.picture.set(await this.scanner.createQRCode(landingPage.href));
  }

  protected async save() {
    const picture = this.picture();
    // A tap before the picture has come does nothing, and the success message waits for a truthy
    // result of the saving.
    if (picture && (await this.scanner.saveToPhotosAlbum(picture))) this.toast.showToast('保存成功');
  }
}
