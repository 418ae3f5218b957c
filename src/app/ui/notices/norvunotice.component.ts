import { Component, input } from '@angular/core';
import { IonIcon } from '@ionic/angular';
import { addIcons } from 'ionicons';
import { warningOutline } from 'ionicons/icons';

addIcons({ warningOutline });

/** One line that must not be missed. */
@Component({
  selector: 'app-norvunotice',
  imports: [IonIcon],
  host: { class: 'notice' },
  template: `<ion-icon class="icon" name="warning-outline" /><span>{{ noticeText() }}</span>`,
})
export class NorvunoticeComponent {
  readonly noticeText = input('');
}
