import { booleanAttribute, Component, computed, input, signal } from '@angular/core';
import { NorvubuttonComponent } from '@ui/buttons/norvubutton.component';
import { IconComponent } from '@ui/icons/icon.component';
import { SmsCodeComponent } from '@ui/sms-code/sms-code.component';
import type { AccountForm } from './account-form';

/**
 * The rows of an account form, and its button. What is put inside it stands between the two.
 * The rows lie on the page itself with their error lines, or in a white card without them.
 */
@Component({
  selector: 'app-account-form',
  imports: [IconComponent, NorvubuttonComponent, SmsCodeComponent],
  templateUrl: './account-form.component.html',
  styles: `
    :host {
      display: contents;
    }
    .card > .field:last-child {
      border: 0;
    }
  `,
})
export class AccountFormComponent {
  readonly form = input.required<AccountForm>();
  readonly buttonText = input.required<string>();
  readonly inCard = input(false, { transform: booleanAttribute });

  /** In letters: the inputs stand in line, whatever the labels say. */
  protected readonly labelWidth = computed(() =>
    Math.max(4, ...this.form().fields.map(field => field.labelName.length)),
  );
  /** The row that had the focus last. */
  protected readonly focused = signal('');
}
