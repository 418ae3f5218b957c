/*
 * Offers a tile for each entry of BUSINESSES and writes the choice into the two-way businessType
 * model, so the parent holds the result. A click goes to toggle, which asks isOn for the present
 * state, refuses to close a business that has devices, and otherwise flips its flag.
 */
import { Component, inject, input, model } from '@angular/core';
import type { StoreBusiness } from '@api/sales-points.records';
import type { Flag } from '@api/values';
import { ToastService } from '@core/toast.service';
import { IconComponent } from '@ui/icons/icon.component';
import { IconfontPipe } from '@ui/icons/iconfont.pipe';
import { type Business, BUSINESSES } from '../parts/businesses';

/** Opens and closes the businesses of a store. One with devices stays open. */
@Component({
  selector: 'app-outlets-category-select',
  imports: [IconfontPipe, IconComponent],
  host: { class: 'card' },
  template: `
    <header class="section-title">
      <h2><span class="alarm">*</span>请选营业点开通业务类型</h2>
    </header>
    <div class="choice">
      @for (business of businesses; track business.code) {
        <button type="button" [attr.aria-pressed]="isOn(business)" (click)="toggle(business)">
          <app-icon class="icon" [src]="business.icon | iconfont" />
          {{ business.name }}
          @if (isOn(business)) {
            <app-icon class="icon is-minor mark" name="checkmarkCircle" />
          }
        </button>
      }
    </div>
  `,
  styles: `
    :host {
      display: block;
      padding-block-end: var(--s16);
    }
    button {
      position: relative;
      display: grid;
      justify-items: center;
      gap: var(--s4);
      padding-block: var(--s12);
    }
    .mark {
      position: absolute;
      inset: var(--s4) var(--s4) auto auto;
    }
  `,
})
export class OutletsCategorySelectComponent {
  private readonly toast = inject(ToastService);

  /**
   * A code that is missing from the map counts as closed, just as a 0 does.
   */
  readonly businessType = model.required<Partial<Record<StoreBusiness, Flag>>>();
  /** The devices of each business; a new store has none. */
  readonly deviceCount = input<Partial<Record<StoreBusiness, number>>>();

  protected readonly businesses = BUSINESSES;

  protected isOn({ code }: Business) {
    return (this.businessType()[code] ?? 0) > 0;
  }

  protected toggle(business: Business) {
    const isOn = this.isOn(business);
    // A count of 0 or a missing count lets the business close. With washer open and a count of 3,
    // the click ends in the toast and the flag stays 1.
    if (isOn && this.deviceCount()?.[business.code]) {
      this.toast.showToast('已绑定设备的品类不允许取消');
      return;
    }
    // A new object is set, because the signal would not report a change made inside the old one.
    // Closing writes 0 and keeps the key.
    this.businessType.update(types => ({ ...types, [business.code]: isOn ? 0 : 1 }));
  }
}
