import { Component, computed, inject, input, output } from '@angular/core';
import { ModalController } from '@ionic/angular';
import { IconComponent } from '../icons/icon.component';
import { PopuppagePage } from '../popups/popuppage.page';
import { showOnce } from '../popups/show-once';

const LOOKS: Record<string, string> = {
  扫一扫: '',
  扫码成功: 'good is-strong',
  已录入: 'good is-strong',
  重新扫码: 'alarm is-strong',
};

/** A code to scan: what it is, where it stands on the device, and how far the operator is with it. */
@Component({
  selector: 'app-scan-row',
  imports: [IconComponent],
  host: { class: 'row', '(click)': 'tapped($event)' },
  template: `
    <span>
      {{ name() }}
      @if (modalImg()) {
        <button type="button" class="link hint" [attr.aria-label]="name() + '在哪里？'" (click)="showPlace()">
          <app-icon class="icon is-minor" name="helpCircleOutline" />
        </button>
      }
      <ng-content />
      <small>{{ desc() }}</small>
    </span>
    <button type="button" class="link {{ look() }}">
      {{ hint() }}
      @if (checking()) {
        <i class="icon" role="status" aria-label="请稍候"></i>
      } @else {
        <app-icon class="icon" name="scanOutline" />
      }
    </button>
  `,
  styles: `
    .is-strong {
      font-weight: var(--strong);
    }
    i {
      border: 2px solid var(--line);
      border-block-start-color: var(--accent);
      border-radius: 50%;
      animation: turn 0.8s linear infinite;
    }
  `,
})
export class ScanRowComponent {
  private readonly modals = inject(ModalController);

  readonly name = input('');
  readonly desc = input('');
  /** "扫一扫", "扫码成功", "已录入" and "重新扫码" have looks of their own; any other text reads as a hint. */
  readonly hint = input('扫一扫');
  /** A wheel turns while the platform looks at the code. */
  readonly checking = input(false);
  /** Title and picture of the help page behind the question mark. */
  readonly modalTitle = input('');
  readonly modalImg = input('');
  readonly scan = output<void>();

  protected readonly look = computed(() => LOOKS[this.hint()] ?? 'hint');

  /** The whole row scans, but for the question beside its name. */
  protected tapped({ target }: Event) {
    if (!(target as Element).closest('span button')) this.scan.emit();
  }

  protected showPlace() {
    const componentProps = { title: this.modalTitle(), modalImg: this.modalImg() };
    const cssClass = 'popover-custom-class';
    void showOnce(this.modals, { component: PopuppagePage, cssClass, componentProps });
  }
}
