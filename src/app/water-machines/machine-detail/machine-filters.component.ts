/*
 * Draws a machine's cartridges side by side and leads from each to a page of its own. The device
 * comes in as an input; a computed list adds to its cartridge records what the template shows, so
 * a new device redraws the row without further calls. The status decides which button stands below
 * a cartridge, and with it which of the two handlers can run. Both handlers change nothing here:
 * they pack the cartridge and the device's virtualId into query parameters and navigate.
 */
import { Component, computed, inject, input } from '@angular/core';
import { filterCartridgeName } from '@api/water-filter.constants';
import type { FilterCartridge, WaterDevice } from '@api/water.records';
import { CARTRIDGE_COLORS, daysLeft, lifeLeft } from '@devices/water-devices/cartridges';
import { NavController } from '@ionic/angular';
import { CheckPermissionDirective } from '@ui/directives/check-permission.directive';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import {
  FilterCategory2NamePipe,
  FilterCategory2ShortNamePipe,
  FilterStatus2NamePipe,
} from '@ui/pipes/water.pipes';

/** The filter cartridges of a water machine: how long each still lasts, and the way to activate or look at it. */
@Component({
  selector: 'app-machine-filters',
  imports: [
    CheckPermissionDirective,
    DataBuriedPointDirective,
    FilterCategory2NamePipe,
    FilterCategory2ShortNamePipe,
    FilterStatus2NamePipe,
  ],
  template: `
    @for (filter of filters(); track filter.filterCartridgeId) {
      <section [style.--state]="filter.color">
        <b>{{ filter.filterCartridgeShortName | filterCategory2ShortName }}</b>
        <small>{{ filter.filterCartridgeShortName | filterCategory2Name }}</small>
        <div class="bottle">
          <i>{{ filter.filterCartridgeId }}</i>
          @if (filter.status !== 'inactive') {
            <div class="fill" [style.block-size.%]="filter.life ?? 0"></div>
            <span>剩{{ filter.life ?? '--' }}%</span>
          }
        </div>
        <small>{{ (filter.remainTime ?? 0) < 0 ? '过期' : '剩' }}{{ filter.days }}天</small>
        <small class="state">{{ filter.status | filterStatus2Name }}</small>
        @if (filter.status === 'inactive') {
          <button
            type="button"
            class="chip is-on"
            appCheckPermission="waterFilterActivate"
            appDataBuriedPoint="饮水设备详情-激活"
            (click)="activate(filter)"
          >
            激活
          </button>
        } @else {
          <button
            type="button"
            class="chip"
            appCheckPermission="waterFilterInfo"
            appDataBuriedPoint="饮水设备详情-激活"
            (click)="show(filter)"
          >
            详情 ›
          </button>
        }
      </section>
    }
  `,
  styles: `
    :host {
      display: grid;
      grid-auto-columns: minmax(4.5rem, 1fr);
      grid-auto-flow: column;
      gap: var(--s4);
      padding-block-end: var(--s12);
      overflow-x: auto;
      scrollbar-width: none;
    }
    section {
      display: grid;
      justify-items: center;
      align-content: start;
      text-align: center;
    }
    small {
      color: var(--ink-2);
      font-size: var(--note);
    }
    /* The longest name takes two lines. */
    b + small {
      min-block-size: 3em;
    }
    .state {
      color: var(--state);
      font-weight: var(--strong);
    }
    .bottle {
      position: relative;
      display: grid;
      align-items: end;
      inline-size: 4.3rem;
      block-size: 7rem;
      margin-block: var(--s8);
      padding-block-end: var(--s8);
      border: 1px solid var(--line);
      border-radius: var(--round-m) var(--round-m) var(--round-s) var(--round-s);
      background: var(--sunken);
      font-size: var(--note);
      overflow: hidden;
    }
    .bottle > * {
      position: relative;
    }
    .bottle > i {
      position: absolute;
      inset: var(--s4) 0 auto;
      font-style: normal;
      font-weight: var(--strong);
    }
    /* Each level is first seen full, then drops to what is left. */
    .bottle > .fill {
      position: absolute;
      inset: auto 0 0;
      background: var(--state);
      opacity: 0.22;
      animation: drop 0.8s ease-out;
    }
    @keyframes drop {
      from {
        block-size: 100%;
      }
    }
    .chip {
      margin-block: var(--s8);
      padding-inline: 0.4em;
    }
  `,
})
export class MachineFiltersComponent {
  private readonly nav = inject(NavController);

  readonly device = input.required<WaterDevice>();

  /**
   * Copies each record before adding to it, so the device from the input stays untouched. A device
   * without a cartridge list gives an empty row. The colour becomes the style variable --state of
   * the section, which tints both the fill of the bottle and the status text; a status that has no
   * colour of its own takes the accent. Where life is null or undefined, the template shows '--'
   * and an empty bottle.
   */
  protected readonly filters = computed(() =>
    (this.device().filterCartridgeInfo ?? []).map(filter => ({
      ...filter,
      life: lifeLeft(filter),
      days: daysLeft(filter),
      color: CARTRIDGE_COLORS[filter.status] ?? 'var(--accent)',
    })),
  );

  /**
   * Takes the record apart by name, because the page to activate expects other names: the
   * cartridge id travels as filterNo, the short name as category.
   */
  protected activate({ filterCartridgeId, filterCartridgeShortName, remainTime }: FilterCartridge) {
    // One JSON string carries the whole cartridge in a single query parameter. The status can be
    // written as a constant, since the template offers this handler for inactive cartridges alone.
    // JSON.stringify keeps qrCode and filterId as null but drops a key whose value is undefined,
    // so a cartridge without a known name, or with an empty one, is sent without filterName.
    const filterInfo = JSON.stringify({
      category: filterCartridgeShortName,
      status: 'inactive',
      qrCode: null,
      filterId: null,
      filterNo: filterCartridgeId,
      filterName: filterCartridgeName(filterCartridgeShortName) || undefined,
      remainTime,
    });
    const queryParams = { deviceId: this.device().virtualId, filterInfo };
    this.nav.navigateForward('/clearwater-home/norvu-filter/active', { queryParams });
  }

  /**
   * Unlike activation, this sends plain parameters instead of a JSON string: the code, the device
   * and the cartridge id, again under the name filterNo.
   */
  protected show({ qrCode, filterCartridgeId: filterNo }: FilterCartridge) {
    const queryParams = { qrCode, deviceId: this.device().virtualId, filterNo };
    this.nav.navigateForward('/clearwater-home/norvu-filter/detail', { queryParams });
  }
}
