/*
 * Takes an alert's flag, texts and colours from the screen and tells it through outputs what the
 * operator wants. Nothing here changes `isShow`: after an output the screen itself must lower the
 * flag.
 */
import { booleanAttribute, Component, input, output } from '@angular/core';
import { IconComponent } from '../icons/icon.component';
import { backCloses } from './back-closes';
import { DialogDirective } from './dialog.directive';
import { OverPageDirective } from './over-page.directive';

/** An alert with the screen's own content. It stays until the screen's flag takes it away. */
@Component({
  selector: 'app-alert-customed',
  imports: [DialogDirective, IconComponent, OverPageDirective],
  templateUrl: './alert-customed.component.html',
  styleUrl: './alert-customed.component.css',
})
export class AlertCustomedComponent {
  readonly isShow = input(false, { transform: booleanAttribute });
  readonly needCancel = input(false, { transform: booleanAttribute });
  readonly title = input<string>();
  readonly confirmText = input<string>();
  readonly cancelText = input<string>();
  readonly confirmColor = input<string>();
  readonly cancelColor = input<string>();

  readonly closeAlertFn = output<void>();
  readonly handleConfirmFn = output<void>();
  readonly handleCancelFn = output<void>();

  constructor() {
    // Has to run in the constructor, because `backCloses` injects the element and creates an
    // effect. The back button only emits `closeAlertFn`, neither confirm nor cancel.
    backCloses(this.isShow, () => this.closeAlertFn.emit());
  }
}
