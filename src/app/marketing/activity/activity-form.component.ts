import { Component, input, output } from '@angular/core';
import { IonContent } from '@ionic/angular';
import { FixConfirmFooterComponent } from '@ui/buttons/fix-confirm-footer.component';
import type { ActivityKey } from '../activity-kinds';
import { ActivityHeaderComponent } from './activity-header.component';

/** The form of a new activity. Its rows go inside, in cards; the button that creates it stays at the foot. */
@Component({
  selector: 'app-activity-form',
  imports: [ActivityHeaderComponent, FixConfirmFooterComponent, IonContent],
  template: `
    <app-activity-header [kind]="kind()" />
    <ion-content>
      <main class="page"><ng-content /></main>
    </ion-content>
    <app-fix-confirm-footer [title]="action()" (confirmFun)="create.emit()" />
  `,
  styles: `
    :host {
      display: contents;
    }
  `,
})
export class ActivityFormComponent {
  readonly kind = input.required<ActivityKey>();
  readonly action = input('创建活动');
  readonly create = output<void>();
}
