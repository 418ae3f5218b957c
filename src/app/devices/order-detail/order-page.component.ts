import { Component, input } from '@angular/core';
import { IonContent } from '@ionic/angular';
import { LoadStateComponent } from '@ui/empty/load-state.component';
import type { Latest } from '@ui/flow/latest';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { PullComponent } from '@ui/pull/pull.component';

/** The page of one order. Its cards stand inside, and are there with their labels while the order is on its way. */
@Component({
  selector: 'app-order-page',
  imports: [IonContent, LoadStateComponent, NavHeaderComponent, PullComponent],
  template: `
    <app-nav-header [title]="title()" />
    <ion-content>
      <app-pull [of]="details()" />
      <main class="page">
        @if (details().missed()) {
          <app-load-state [of]="details()" />
        }
        @if (details().value() || !details().missed()) {
          <ng-content />
        }
      </main>
    </ion-content>
  `,
  styles: ':host { display: contents; }',
})
export class OrderPageComponent {
  readonly title = input('订单详情');
  readonly details = input.required<Pick<Latest<never, unknown>, 'state' | 'missed' | 'value' | 'reload'>>();
}
