/*
 * Draws a bottom sheet around projected content and leaves the open state to its parent. A tap on
 * the mask or the cross, or the callback given to `backCloses`, merely emits `closed`; the sheet
 * goes down once the parent sets `open` to false. While down, the section is inert and hidden, and
 * its visibility changes 0.2 s late so that the slide can still be seen.
 */
import { Component, input, output } from '@angular/core';
import { closeOutline } from 'ionicons/icons';
import { addIcons, IconComponent } from '../icons/icon.component';
import { backCloses } from './back-closes';
import { DialogDirective } from './dialog.directive';
import { OverPageDirective } from './over-page.directive';

// Runs once when the module loads, before a template can ask for the icon.
addIcons({ closeOutline });

/** What every bottom sheet is made of. It stays on the page while it is down, so its content keeps its state. */
@Component({
  selector: 'app-sheet',
  imports: [DialogDirective, IconComponent, OverPageDirective],
  template: `
    <div appOverPage>
      @if (open() && mask()) {
        <div class="mask"><div (click)="closed.emit()"></div></div>
      }
      <section
        class="sheet"
        role="dialog"
        [class.is-open]="open()"
        [class.is-manage]="manage()"
        [inert]="!open()"
        [attr.aria-modal]="(open() && mask()) || null"
        [attr.aria-label]="label() || heading() || null"
      >
        <header [class.is-bold]="bold()">
          <span>{{ heading() }}</span>
          <button type="button" aria-label="关闭" (click)="closed.emit()">
            <app-icon class="icon" name="close-outline" />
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
        translate var(--fast),
        visibility 0s 0.2s;
    }
    .mask > div {
      block-size: 100%;
    }
    /*
     * Both take the taps that come too early: below them may lie "保存" of the page. The head takes its own, or the next tap
     * on its cross, which is meant, would count as the second of a hasty finger.
     */
    .mask > div,
    .is-open > header > *,
    .is-open > div {
      animation: settle 0.5s step-end;
    }
  `,
})
export class SheetComponent {
  readonly open = input(false);
  readonly heading = input<string>();
  /** What screen readers call a sheet without a heading. */
  readonly label = input<string>();
  readonly bold = input(false);
  /**
   * Governs the tap area beside the sheet and `aria-modal` together, so a sheet without a mask is
   * not announced as modal.
   */
  readonly mask = input(true);
  readonly manage = input(false);
  readonly closed = output<void>();

  constructor() {
    // The signal itself goes over, not its present value: in the constructor `open` still has its
    // default, as inputs are bound later.
    backCloses(this.open, () => this.closed.emit());
  }
}
