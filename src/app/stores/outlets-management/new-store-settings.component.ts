import { Component, inject, input, model, signal } from '@angular/core';
import { StorageService } from '@core/storage.service';
import { IconComponent } from '@ui/icons/icon.component';
import { NOT_CHOSEN } from '../parts/hour-ranges';
import { HourRangesComponent } from '../parts/hour-ranges.component';
import { RouterRowComponent } from './router-row.component';
import type { BusinessSettings } from './store-form';

/** The number that the last new stores were given: one for the phone, whoever is signed in. */
export const LAST_MOBILE = 'lastStoreAddMobile';

/** The settings that all businesses of new stores begin with. */
@Component({
  selector: 'app-new-store-settings',
  imports: [HourRangesComponent, IconComponent, RouterRowComponent],
  template: `
    <section class="card">
      <header class="section-title"><h2>运营功能</h2></header>
      <p>营业时间(非营业时间无法下单)</p>
      <app-hour-ranges
        [limit]="3"
        [added]="notChosen"
        [ranges]="settings().ranges"
        (rangesChange)="change({ ranges: $event })"
      />
      @if (lastMobile(); as mobile) {
        <p class="bubble">
          <button type="button" (click)="change({ mobile }); lastMobile.set(null)">{{ mobile }}</button>
          <button type="button" aria-label="关闭" (click)="lastMobile.set(null)">
            <app-icon class="icon is-minor" name="closeOutline" />
          </button>
        </p>
      }
      <label class="row">
        <span><span class="alarm">*</span>客服电话</span>
        <input
          #phone
          type="text"
          placeholder="请输入"
          [value]="settings().mobile ?? ''"
          (input)="change({ mobile: phone.value })"
        />
      </label>
    </section>
    @if (needsRouter()) {
      <section class="card">
        <app-router-row
          [routerId]="settings().routerId"
          [routerName]="settings().routerName"
          (chosen)="change($event)"
        />
      </section>
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--s12);
    }
    input {
      text-align: end;
    }
    /* Above the field that it fills, where it covers nothing. */
    .bubble {
      position: static;
      inline-size: max-content;
      margin-inline-start: auto;
    }
  `,
})
export class NewStoreSettingsComponent {
  readonly settings = model.required<BusinessSettings>();
  readonly needsRouter = input(false);

  protected readonly notChosen = NOT_CHOSEN;
  protected readonly lastMobile = signal(inject(StorageService).getItem(LAST_MOBILE));

  protected change(change: Partial<BusinessSettings>) {
    this.settings.update(settings => ({ ...settings, ...change }));
  }
}
