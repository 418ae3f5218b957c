import { Component, effect, ElementRef, input, output, viewChild } from '@angular/core';
import { IonIcon } from '@ionic/angular';
import { onBackButton } from '@native/app';
import { addIcons } from 'ionicons';
import { closeOutline } from 'ionicons/icons';
import { OverPageDirective } from './over-page.directive';

addIcons({ closeOutline });

/** The phone's back button closes a dialog first, then the sheet below it, and only then the page. */
const BACK_PRIORITY = 50;

/** What every bottom sheet is made of. It stays on the page while it is down, so its content keeps its state. */
@Component({
  selector: 'app-sheet',
  imports: [IonIcon, OverPageDirective],
  template: `
    <div appOverPage>
      @if (open() && mask()) {
        <div class="mask" (click)="closed.emit()"></div>
      }
      <section
        #sheet
        class="sheet"
        role="dialog"
        [class.is-open]="open()"
        [class.is-manage]="manage()"
        [inert]="!open()"
        [attr.aria-label]="heading() || null"
      >
        <header [class.is-bold]="bold()">
          <span>{{ heading() }}</span>
          <button type="button" aria-label="关闭" (click)="closed.emit()">
            <ion-icon class="icon" name="close-outline" />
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
    /* The second tap of a hasty finger must not hit what has just risen under it. */
    .mask,
    .is-open {
      animation: rise 0.3s step-end;
    }
    @keyframes rise {
      from {
        pointer-events: none;
      }
    }
  `,
})
export class SheetComponent {
  readonly open = input(false);
  readonly heading = input<string>();
  readonly bold = input(false);
  readonly mask = input(true);
  readonly manage = input(false);
  readonly closed = output<void>();

  private readonly sheet = viewChild.required<ElementRef<HTMLElement>>('sheet');

  constructor() {
    effect(onCleanup => {
      if (!this.open()) return;
      onCleanup(onBackButton(BACK_PRIORITY, next => (this.isSeen() ? this.closed.emit() : next())));
    });
  }

  /** Another page may lie above the one with the sheet. */
  private isSeen() {
    return this.sheet().nativeElement.getClientRects().length > 0;
  }
}
