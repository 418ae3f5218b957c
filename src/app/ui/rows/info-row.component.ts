import { booleanAttribute, Component, inject, input, output } from '@angular/core';
import { ToastService } from '@core/toast.service';
import { IonIcon } from '@ionic/angular';
import { copyText } from '@native/clipboard';
import { DataBuriedPointDirective } from '../directives/data-buried-point.directive';
import { addIcons } from 'ionicons';
import { chevronForward } from 'ionicons/icons';

addIcons({ chevronForward });

/**
 * A label and its value, which may also be put inside. At the end stand "复制", a link, what is put inside with
 * `slot="end"`, or the arrow of a row that opens.
 */
@Component({
  selector: 'app-info-row',
  imports: [DataBuriedPointDirective, IonIcon],
  host: { class: 'row' },
  template: `
    <span>{{ label() }}</span>
    <span>{{ value() }}<ng-content /></span>
    @if (copy() && hasValue()) {
      <button type="button" class="link" [appDataBuriedPoint]="reported()" (click)="copyValue($event)">
        复制
      </button>
    }
    @if (link()) {
      <button type="button" class="link" [appDataBuriedPoint]="reported()" (click)="linkClick.emit()">
        {{ link() }}
      </button>
    }
    <ng-content select="[slot=end]" />
    @if (opens()) {
      <ion-icon class="icon is-minor" name="chevron-forward" />
    }
  `,
})
export class InfoRowComponent {
  private readonly toast = inject(ToastService);

  readonly label = input('');
  readonly value = input<string | number | null>();
  readonly copy = input(false, { transform: booleanAttribute });
  readonly link = input<string>();
  readonly linkClick = output<void>();
  /** Reports a tap on "复制" or the link under this name. */
  readonly reported = input('');
  /** The whole row leads somewhere; its screen listens to the tap. */
  readonly opens = input(false, { transform: booleanAttribute });

  protected hasValue() {
    return this.value() !== undefined && this.value() !== null && this.value() !== '';
  }

  protected async copyValue(event: Event) {
    event.stopPropagation();
    const copied = await copyText(String(this.value()));
    this.toast.showToast(copied ? '复制成功！' : '复制失败，请重试');
  }
}
