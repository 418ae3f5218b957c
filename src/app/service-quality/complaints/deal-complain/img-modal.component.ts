/*
 * Shows a single picture over the page behind a dark mask and reports when the operator wants to
 * leave it. The component keeps no open or closed state: the button and the callback given to
 * `backCloses` both end in the same `closeModalFn` event, and nothing here hides the picture. The
 * parent has to take the component away in answer to that event.
 */
import { Component, input, output } from '@angular/core';
import { backCloses } from '@ui/popups/back-closes';
import { DialogDirective } from '@ui/popups/dialog.directive';
import { OverPageDirective } from '@ui/popups/over-page.directive';
import { IconComponent } from '@ui/icons/icon.component';

/** One of the customer's photos, large. It closes by its cross alone. */
@Component({
  selector: 'app-img-modal',
  imports: [DialogDirective, IconComponent, OverPageDirective],
  template: `
    <div appOverPage>
      <div class="mask" role="dialog" aria-modal="true" aria-label="反馈图片">
        <img [src]="imgSrc()" alt="" />
        <button type="button" aria-label="关闭" (click)="closeModalFn.emit()">
          <app-icon class="icon" name="closeCircleOutline" />
        </button>
      </div>
    </div>
  `,
  styles: `
    .mask {
      display: grid;
      place-content: center;
      justify-items: center;
      gap: var(--s16);
      background: rgb(0 0 0 / 60%);
      color: var(--on-dark);
    }
    img {
      inline-size: min(84vw, 30rem);
      block-size: min(84vw, 30rem);
      border-radius: var(--round-m);
      object-fit: contain;
    }
    button {
      display: grid;
      place-items: center;
      inline-size: var(--touch);
      block-size: var(--touch);
    }
  `,
})
export class ImgModalComponent {
  readonly imgSrc = input.required<string>();
  readonly closeModalFn = output<void>();

  constructor() {
    // There is no inner state to ask, so the condition is constantly true: as long as the
    // component exists, it counts as open.
    backCloses(
      () => true,
      () => this.closeModalFn.emit(),
    );
  }
}
