import { Component } from '@angular/core';

/** What a photo of an identity card must be like, with one good and three bad examples. */
@Component({
  selector: 'app-auth-notice',
  host: { class: 'card' },
  template: `
    <header class="section-title"><h2>拍摄身份证要求</h2></header>
    <p>大陆公民持有的本人有效二代身份证;</p>
    <p>摆设时确保身份证<span class="alarm">边框完整，字体清晰，亮度均匀。</span></p>
    <div class="samples">
      @for (caption of samples; track caption) {
        <figure>
          <img [src]="'assets/images/notice-photo' + ($index + 1) + '.png'" [alt]="caption" />
          <figcaption>{{ caption }}</figcaption>
        </figure>
      }
    </div>
  `,
  styles: `
    :host {
      display: block;
    }
    p {
      color: var(--ink-2);
    }
    .samples {
      display: grid;
      grid-template-columns: repeat(auto-fill, minmax(5rem, 1fr));
      gap: var(--s12);
      padding-block: var(--s12);
    }
    figure {
      margin: 0;
      color: var(--ink-2);
      font-size: var(--note);
      text-align: center;
    }
    img {
      display: block;
      inline-size: 100%;
      margin-block-end: var(--s4);
    }
  `,
})
export class AuthNoticeComponent {
  protected readonly samples = ['标准', '边框缺失', '对焦模糊', '闪光强烈'];
}
