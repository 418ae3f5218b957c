import { Component, inject } from '@angular/core';
import { IonContent, NavController } from '@ionic/angular';
import { IconComponent } from '@ui/icons/icon.component';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';

const BLUETOOTH_CONTROLLER = 3;

/** Which controller is to be bound: each kind has a way of its own. */
@Component({
  selector: 'app-shower-select-kind',
  imports: [IconComponent, IonContent, NavHeaderComponent],
  template: `
    <app-nav-header title="快速绑定" />
    <ion-content>
      <main class="page">
        <section class="card">
          @for (kind of kinds; track kind.id) {
            <button type="button" class="row" (click)="select(kind.id)">
              <span>
                <b>{{ kind.name }}</b> {{ kind.type }}
                <small>{{ kind.desc }}</small>
              </span>
              <img [src]="'assets/images/' + kind.picture" alt="" />
              <app-icon class="icon is-minor" name="chevronForward" />
            </button>
          }
        </section>
        <p class="notice">
          <app-icon class="icon" name="megaphoneOutline" />
          过程中如有任何疑问，请联系工作人员
        </p>
      </main>
    </ion-content>
  `,
  styles: `
    .row > span {
      color: var(--ink);
    }
    .row > img {
      flex: none;
      inline-size: 5rem;
      block-size: 5rem;
    }
  `,
})
export class ShowerSelectKindPage {
  private readonly nav = inject(NavController);

  protected readonly kinds = [
    {
      id: 1,
      name: '密码版水控',
      type: '',
      desc: '更适用于集中浴室，WiFi Mesh通讯',
      picture: 'shower_password_v1.png',
    },
    {
      id: 2,
      name: '密码版水控2.0',
      type: '(WiFi Mesh版)',
      desc: '更适用于集中浴室，WiFi Mesh通讯',
      picture: 'shower_password_v2.png',
    },
    {
      id: 4,
      name: '密码版水控2.0',
      type: '(4G版)',
      desc: '更适用于集中浴室，4G通讯',
      picture: 'shower_password_v2.png',
    },
    {
      id: BLUETOOTH_CONTROLLER,
      name: '蓝牙版水控',
      type: '',
      desc: '更适用于入户安装，蓝牙通讯',
      picture: 'shower_ble.png',
    },
  ];

  protected select(devicesType: number) {
    const page = devicesType === BLUETOOTH_CONTROLLER ? 'ble-bind' : 'bind-wifimesh';
    this.nav.navigateForward(`/shower-home/${page}`, { queryParams: { devicesType } });
  }
}
