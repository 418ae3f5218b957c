/*
 * Shows the settings of one open business at a time and writes edits back into the two-way
 * settings model. The parent's businessType decides which tabs exist, and tab follows them while
 * holding on to the operator's choice where it can.
 */
import { Component, computed, inject, input, linkedSignal, model, output } from '@angular/core';
import type { StoreBusiness } from '@api/sales-points.records';
import type { Flag } from '@api/values';
import { PermissionService } from '@core/permission.service';
import { ToggleComponent } from '@ui/buttons/toggle.component';
import { IconComponent } from '@ui/icons/icon.component';
import { type Business, BUSINESSES } from '../parts/businesses';
import { NOT_CHOSEN } from '../parts/hour-ranges';
import { HourRangesComponent } from '../parts/hour-ranges.component';
import { RouterRowComponent } from './router-row.component';
import type { AllSettings, BusinessSettings } from './store-form';

/** The settings of an existing store, one open business at a time. */
@Component({
  selector: 'app-store-settings',
  imports: [HourRangesComponent, IconComponent, RouterRowComponent, ToggleComponent],
  templateUrl: './store-settings.component.html',
  host: { class: 'card' },
  styles: `
    :host {
      display: block;
    }
    input {
      text-align: end;
    }
  `,
})
export class StoreSettingsComponent {
  private readonly permissions = inject(PermissionService);

  readonly businessType = input.required<Partial<Record<StoreBusiness, Flag>>>();
  /**
   * Holds closed businesses too, so what was entered for one is still there when it opens again.
   */
  readonly settings = model.required<AllSettings>();
  readonly viewRooms = output();

  protected readonly notChosen = NOT_CHOSEN;
  protected readonly maySetPhone = computed(() => this.permissions.checkPermission('serviceHotlineSet'));
  protected readonly maySetHours = computed(() => this.permissions.checkPermission('businessHoursSet'));

  /**
   * The filter keeps the order of BUSINESSES and its very objects, which lets tab compare them by
   * identity.
   */
  protected readonly tabs = computed(() => BUSINESSES.filter(({ code }) => this.businessType()[code] === 1));
  /** Stays when other businesses open and close; leaves its own when that closes, unless it is the last. */
  protected readonly tab = linkedSignal<readonly Business[], Business | undefined>({
    source: this.tabs,
    // With washer and water open and water chosen, closing washer keeps water, and closing water
    // instead falls back to washer. If none is left, the previous tab remains.
    computation: (tabs, before) => tabs.find(tab => tab === before?.value) ?? tabs[0] ?? before?.value,
  });

  /**
   * Copies both levels, so that the other businesses and the untouched settings of this one carry
   * over.
   */
  protected change(code: Business['code'], change: Partial<BusinessSettings>) {
    this.settings.update(all => ({ ...all, [code]: { ...all[code], ...change } }));
  }
}
