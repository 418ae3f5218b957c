import { Component, inject } from '@angular/core';
import { IonContent, NavController } from '@ionic/angular';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { NorvunoticeComponent } from '@ui/notices/norvunotice.component';

/** The first step to a new service subject: what kind of place it is. */
@Component({
  selector: 'app-select-service-subject',
  imports: [IonContent, NavHeaderComponent, NorvunoticeComponent],
  template: `
    <app-nav-header title="选择学校/酒店/公寓类型" />
    <ion-content>
      <main class="page">
        @for (type of types; track type.name) {
          <button type="button" (click)="jump(type.name)">
            <img [src]="'assets/images/' + type.picture" [alt]="type.name" />
          </button>
        }
        <app-norvunotice noticeText="请按实际业务进行开通，否则无法通过审核" />
      </main>
    </ion-content>
  `,
  styles: `
    button {
      overflow: hidden;
      border-radius: var(--round-m);
    }
    img {
      display: block;
      inline-size: 100%;
      aspect-ratio: 366 / 132;
    }
  `,
})
export class SelectServiceSubjectPage {
  private readonly nav = inject(NavController);

  protected readonly types = [
    { name: '学校', picture: 'serviceSubject_school.png' },
    { name: '公寓', picture: 'serviceSubject_apartment.png' },
    { name: '酒店', picture: 'serviceSubject_hotel.png' },
  ];

  /** Takes this page's place, so that the way back from the editor leads past it. */
  protected jump(name: string) {
    this.nav.navigateForward('/edit-service-subject', { queryParams: { name }, replaceUrl: true });
  }
}
