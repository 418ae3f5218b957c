import { Component, input } from '@angular/core';
import { IonContent } from '@ionic/angular';
import { FixMultipleSubjectComponent } from '@ui/choosers/fix-multiple-subject.component';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import type { AreaHome } from './area-home';

/** The home of a device area: the service subjects that it is about, then the panels that the page puts inside. */
@Component({
  selector: 'app-area-home',
  imports: [DataBuriedPointDirective, FixMultipleSubjectComponent, IonContent, NavHeaderComponent],
  template: `
    <app-nav-header [title]="title()" [backTo]="backTo()">
      <div class="band">
        <app-fix-multiple-subject
          [appDataBuriedPoint]="home().reported('主体筛选')"
          (optionsCheckedChange)="home().choose($event)"
        />
      </div>
    </app-nav-header>
    <ion-content>
      <main class="page"><ng-content /></main>
    </ion-content>
  `,
  styles: ':host { display: contents; }',
})
export class AreaHomeComponent {
  readonly home = input.required<AreaHome>();
  readonly title = input.required<string>();
  /** Where back leads when that is not the page before. */
  readonly backTo = input('');
}
