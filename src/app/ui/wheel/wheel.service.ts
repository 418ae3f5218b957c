import { inject, Injectable } from '@angular/core';
import { NavigationStart, Router } from '@angular/router';
import { ModalController } from '@ionic/angular';
import { filter } from 'rxjs';
import { Wheel, WheelComponent } from './wheel.component';

/** How a wheel was left: with a choice, by "取消", by its extra button, or by a tap beside it. */
export type WheelEnd =
  { role: 'confirm'; values: string[] } | { role: 'cancel' } | { role: 'extra' } | { role: 'left' };

/** Opens the wheel, one at a time. It never outlives the page that asked. */
@Injectable({ providedIn: 'root' })
export class WheelService {
  private readonly modals = inject(ModalController);
  private readonly router = inject(Router);
  private isOpen = false;

  async open(wheel: Wheel): Promise<WheelEnd> {
    if (this.isOpen) return { role: 'left' };
    this.isOpen = true;
    return this.show(wheel).finally(() => (this.isOpen = false));
  }

  private async show(wheel: Wheel): Promise<WheelEnd> {
    const modal = await this.modals.create({
      component: WheelComponent,
      componentProps: { wheel },
      cssClass: 'wheel',
    });
    const leaving = this.router.events.pipe(filter(event => event instanceof NavigationStart));
    const left = leaving.subscribe(() => modal.dismiss());
    await modal.present();
    const { role, data } = await modal.onDidDismiss<string[]>();
    left.unsubscribe();
    if (role === 'confirm' && data) return { role, values: data };
    return { role: role === 'cancel' || role === 'extra' ? role : 'left' };
  }
}
