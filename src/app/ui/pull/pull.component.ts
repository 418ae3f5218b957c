import { Component, input } from '@angular/core';
import { IonRefresher, IonRefresherContent } from '@ionic/angular';

/** Lets the content that it stands in be pulled down, and asks for its record anew. */
@Component({
  selector: 'app-pull',
  imports: [IonRefresher, IonRefresherContent],
  host: { slot: 'fixed' },
  template: `
    <ion-refresher
      slot="fixed"
      [pullFactor]="0.5"
      [pullMin]="100"
      [pullMax]="200"
      (ionRefresh)="refresh($event)"
    >
      <ion-refresher-content />
    </ion-refresher>
  `,
})
export class PullComponent {
  readonly of = input.required<{ reload: () => Promise<unknown> }>();

  protected async refresh({ target }: Event) {
    await this.of().reload();
    void (target as HTMLIonRefresherElement).complete();
  }
}
