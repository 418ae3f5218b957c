import { booleanAttribute, Component, input, output } from '@angular/core';
import { IconComponent } from '../icons/icon.component';
import { backCloses } from './back-closes';
import { DialogDirective } from './dialog.directive';
import { OverPageDirective } from './over-page.directive';

/**
 * A bottom sheet with the screen's own content. The screen's flag alone puts it up and down. It stays on the page while it is
 * down, so its content keeps its state.
 */
@Component({
  selector: 'app-popup-custom',
  imports: [DialogDirective, IconComponent, OverPageDirective],
  template: `
    <div appOverPage>
      @if (isShowPopup() && !noMask()) {
        <div class="mask" (click)="closePopupClick.emit(false)"></div>
      }
      <section
        class="sheet"
        role="dialog"
        [class.is-open]="isShowPopup()"
        [class.is-manage]="manage()"
        [inert]="!isShowPopup()"
        [attr.aria-modal]="(isShowPopup() && !noMask()) || null"
        [attr.aria-label]="label() || tipText() || null"
      >
        <header [class.is-bold]="bold()">
          <span>{{ tipText() }}</span>
          <button type="button" aria-label="关闭" (click)="closePopupClick.emit(false)">
            <app-icon class="icon" name="closeOutline" />
          </button>
        </header>
        <div><ng-content /></div>
      </section>
    </div>
  `,
  styles: `
    .is-bold {
      font-weight: var(--strong);
    }
    .sheet:not(.is-open) {
      visibility: hidden;
      box-shadow: none;
      transition:
        transform var(--fast),
        visibility 0s 0.2s;
    }
  `,
})
export class PopupCustomComponent {
  readonly isShowPopup = input(false, { transform: booleanAttribute });
  readonly tipText = input<string>();
  /** What screen readers call a sheet without a heading. */
  readonly label = input<string>();
  readonly bold = input(false, { transform: booleanAttribute });
  /** Dims nothing, and the page beside it can be touched. */
  readonly noMask = input(false, { transform: booleanAttribute });
  /** The violet look of a list's management actions. */
  readonly manage = input(false, { transform: booleanAttribute });
  readonly closePopupClick = output<false>();

  constructor() {
    backCloses(this.isShowPopup, () => this.closePopupClick.emit(false));
  }
}
