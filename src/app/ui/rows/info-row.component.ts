import { booleanAttribute, Component, computed, input, output } from '@angular/core';
import { CopyDirective } from '../directives/copy.directive';
import { DataBuriedPointDirective } from '../directives/data-buried-point.directive';
import { IconComponent } from '../icons/icon.component';

/**
 * A label and its value, which may also be put inside. At the end stand "复制", a link, what is put inside with
 * `slot="end"`, or the arrow of a row that opens.
 */
@Component({
  selector: 'app-info-row',
  imports: [CopyDirective, DataBuriedPointDirective, IconComponent],
  host: {
    class: 'row',
    '[attr.role]': "leads() ? 'button' : null",
    '[attr.tabindex]': 'leads() ? 0 : null',
  },
  template: `
    <span>{{ label() }}</span>
    <span>{{ value() }}<ng-content /></span>
    @if (copy() && hasValue()) {
      <button type="button" class="link" [appCopy]="value()" [appDataBuriedPoint]="reported()">复制</button>
    }
    @if (link()) {
      <button type="button" class="link" [appDataBuriedPoint]="reported()" (click)="linkClick.emit()">
        {{ link() }}
        @if (opens()) {
          <app-icon class="icon is-minor" name="chevronForward" />
        }
      </button>
    }
    <ng-content select="[slot=end]" />
    @if (leads()) {
      <app-icon class="icon is-minor" name="chevronForward" />
    }
  `,
})
export class InfoRowComponent {
  readonly label = input('');
  readonly value = input<string | number | null>();
  readonly copy = input(false, { transform: booleanAttribute });
  readonly link = input<string>();
  readonly linkClick = output<void>();
  /** Reports a tap on "复制" or the link under this name. */
  readonly reported = input('');
  /** The row leads somewhere, or its link does where it has one. Its screen listens to the tap. */
  readonly opens = input(false, { transform: booleanAttribute });
  protected readonly leads = computed(() => this.opens() && !this.link());

  protected hasValue() {
    return this.value() !== undefined && this.value() !== null && this.value() !== '';
  }
}
