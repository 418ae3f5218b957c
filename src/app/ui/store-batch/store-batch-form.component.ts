import { Component, computed, input } from '@angular/core';
import { IonContent } from '@ionic/angular';
import { FixConfirmFooterComponent } from '../buttons/fix-confirm-footer.component';
import { NavHeaderComponent } from '../nav-header/nav-header.component';
import { StoreRowComponent } from '../rows/store-row.component';
import type { StoreBatch } from './store-batch';

/** The screen of a `storeBatch`: its stores first, then the fields that the screen puts inside, then the button. */
@Component({
  selector: 'app-store-batch-form',
  imports: [FixConfirmFooterComponent, IonContent, NavHeaderComponent, StoreRowComponent],
  template: `
    <app-nav-header [title]="title()" />
    <ion-content>
      <main class="page">
        <section class="card">
          <app-store-row [label]="storesLabel()" [value]="chosen()" (choose)="batch().choose()" />
        </section>
        <ng-content />
      </main>
    </ion-content>
    <app-fix-confirm-footer [title]="submitText()" (confirmFun)="batch().submit()" />
  `,
  styles: `
    :host {
      display: contents;
    }
  `,
})
export class StoreBatchFormComponent {
  readonly batch = input.required<StoreBatch>();
  readonly title = input.required<string>();
  readonly submitText = input('保存');
  readonly storesLabel = input('营业点');
  /** How many stores are chosen, in the screen's own words. */
  readonly storesText = input<string>();

  protected readonly chosen = computed(() => {
    const count = this.batch().storeIds().length;
    return this.storesText() ?? (count ? `已选中${count}个营业点` : '');
  });
}
