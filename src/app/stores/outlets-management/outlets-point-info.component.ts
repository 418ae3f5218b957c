/*
 * Edits a store's place through the two-way place model, which the parent owns. The map replaces
 * the whole place, while typing in a field merges one coordinate into it; neither checks whether
 * the numbers make sense.
 */
import { Component, inject, model } from '@angular/core';
import { PickerService } from '@ui/pickers/picker.service';
import type { StorePlace } from './store-form';

/** Where a store is: from the map, or typed. */
@Component({
  selector: 'app-outlets-point-info',
  host: { class: 'card' },
  template: `
    <header class="section-title"><h2>营业点基础信息</h2></header>
    <div class="row is-one-line">
      <span><span class="alarm">*</span>定位</span>
      <span class="address">{{ place().address }}</span>
      <button type="button" class="link" (click)="locate()">
        {{ place().lng && place().lat ? '重新获取' : '获取定位' }}
      </button>
    </div>
    <div class="row">
      <input
        #lng
        inputmode="decimal"
        placeholder="经度"
        aria-label="经度"
        [value]="place().lng"
        (input)="change({ lng: lng.value })"
      />
      <span>至</span>
      <input
        #lat
        inputmode="decimal"
        placeholder="纬度"
        aria-label="纬度"
        [value]="place().lat"
        (input)="change({ lat: lat.value })"
      />
    </div>
  `,
  styles: `
    :host {
      display: block;
    }
    .address {
      flex: 1;
      min-inline-size: 0;
    }
    .row > input {
      flex: 1;
      color: var(--ink);
      text-align: center;
    }
    .row > input + span {
      margin: 0;
      color: var(--ink-2);
    }
  `,
})
export class OutletsPointInfoComponent {
  private readonly pickers = inject(PickerService);

  readonly place = model.required<StorePlace>();

  /**
   * A picker that gives no place, or one lacking a coordinate, leaves the present place untouched.
   * Otherwise the address is replaced together with the coordinates, so that they belong to the
   * same spot.
   */
  protected async locate() {
    const found = await this.pickers.pickLocation();
    if (found?.lng && found.lat) this.place.set(found);
  }

  /**
   * Typed coordinates arrive as text and are kept so. Typing "117.05" as the longitude leaves the
   * latitude and the address as they were.
   */
  protected change(change: Partial<StorePlace>) {
    this.place.update(place => ({ ...place, ...change }));
  }
}
