import { Component, inject } from '@angular/core';
import { IonContent, NavController } from '@ionic/angular';
import { NorvubuttonComponent } from '@ui/buttons/norvubutton.component';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { IconComponent } from '@ui/icons/icon.component';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';

/** Says that the cartridges are active, and leads back to where it all began. */
@Component({
  selector: 'app-clearwater-norvu-filter-active-result',
  imports: [DataBuriedPointDirective, IconComponent, IonContent, NavHeaderComponent, NorvubuttonComponent],
  template: `
    <app-nav-header title="快速激活滤芯" />

    <ion-content>
      <main class="page">
        <header class="success">
          <app-icon name="checkmarkCircle" />
          <h1>滤芯激活成功</h1>
        </header>
        <app-norvubutton buttonText="确认" appDataBuriedPoint="快速激活滤芯-确认" (clickFn)="nav.pop()" />
      </main>
    </ion-content>
  `,
})
export class ClearwaterNorvuFilterActiveResultPage {
  protected readonly nav = inject(NavController);
}
