import { booleanAttribute, Component, input, signal } from '@angular/core';
import { IonIcon } from '@ionic/angular';
import { SmsCodeComponent } from '@ui/sms-code/sms-code.component';
import { addIcons } from 'ionicons';
import { closeCircle, eyeOffOutline, eyeOutline } from 'ionicons/icons';
import type { AccountForm } from './account-form';

addIcons({ closeCircle, eyeOffOutline, eyeOutline });

/** The rows of an account form: on the page itself with their error lines, or in a white card without them. */
@Component({
  selector: 'app-account-form',
  imports: [IonIcon, SmsCodeComponent],
  templateUrl: './account-form.component.html',
  styles: `
    :host {
      display: block;
    }
    :host(.card) .field:last-child {
      border: 0;
    }
  `,
  host: { '[class.card]': 'inCard()' },
})
export class AccountFormComponent {
  readonly form = input.required<AccountForm>();
  readonly inCard = input(false, { transform: booleanAttribute });

  /** The row that had the focus last. */
  protected readonly focused = signal('');
}
