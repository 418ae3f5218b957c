import { Component, inject, input } from '@angular/core';
import type { DeviceCounts } from '@api/device-kind.records';
import { NavController } from '@ionic/angular';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { IconComponent } from '@ui/icons/icon.component';
import { UNKNOWN } from '../figures';
import type { AreaHome } from './area-home';
import { MeterTitleComponent } from './meter-title.component';

/** The devices in one status, and the tab of the device list that shows them. */
export interface StatusTile {
  /** One character on a round ground in this colour. */
  badge: string;
  color: string;
  name: string;
  status: keyof DeviceCounts['statusTab'];
  tab: number;
}

/** For devices that serve one customer at a time. */
export const USUAL_TILES: StatusTile[] = [
  { badge: '占', color: 'var(--fault)', name: '占用', status: 'work', tab: 1 },
  { badge: '空', color: 'var(--idle)', name: '空闲', status: 'idle', tab: 2 },
  { badge: '障', color: 'var(--work)', name: '故障', status: 'fault', tab: 3 },
  { badge: '停', color: 'var(--chart-5)', name: '停用', status: 'disable', tab: 4 },
];

/** The devices of an area by status. What the page puts inside, its buttons, stands below. */
@Component({
  selector: 'app-devices-meter',
  imports: [DataBuriedPointDirective, IconComponent, MeterTitleComponent],
  host: { class: 'card' },
  template: `
    <app-meter-title
      title="设备"
      [home]="home()"
      [shown]="home().deviceCounts"
      [link]="allText()"
      [route]="list() + '/0'"
      [reported]="home().reported(allReported() || allText())"
    />
    <nav>
      @for (tile of tiles(); track tile.status) {
        <button
          type="button"
          [appDataBuriedPoint]="home().reported(tile.name)"
          (click)="nav.navigateForward([list(), tile.tab])"
        >
          <b class="badge filled" [style.--fill]="tile.color">{{ tile.badge }}</b>
          <span>{{ tile.name }}{{ colon() }}{{ count(tile) }}</span>
          <app-icon class="icon is-minor end" name="chevronForward" />
        </button>
      }
    </nav>
    <div class="line is-even"><ng-content /></div>
  `,
  styles: `
    nav {
      display: grid;
      grid-template-columns: 1fr 1fr;
      gap: var(--s8);
    }
    button {
      display: flex;
      align-items: center;
      gap: min(var(--s8), 1.6vw);
      min-block-size: var(--touch);
      padding: var(--s4) min(var(--s12), 2.5vw);
      border-radius: var(--round-s);
      background: var(--sunken);
      font-size: min(var(--body), 3.8vw);
      white-space: nowrap;
    }
    .badge {
      flex: none;
      inline-size: var(--icon-l);
      block-size: var(--icon-l);
      padding: 0;
      border-radius: 50%;
    }
    .icon {
      color: var(--ink-3);
    }
    .line {
      margin-block: var(--s12) var(--s8);
    }
  `,
})
export class DevicesMeterComponent {
  /** Links would work out their addresses whenever pages change, and hold up the first figure. */
  protected readonly nav = inject(NavController);

  readonly home = input.required<AreaHome>();
  readonly tiles = input(USUAL_TILES);
  /** The route of the device list, without its tab. */
  readonly list = input.required<string>();
  readonly allText = input('全部设备');
  /** Between a status and its count. */
  readonly colon = input('：');
  /** What stands in place of a status that the platform has not counted. */
  readonly uncounted = input<'' | 0>('');
  /** What names a tap on that link among the home's, where its own words don't. */
  readonly allReported = input('');

  protected count({ status }: StatusTile) {
    const counts = this.home().devices();
    return counts ? (counts[status] ?? this.uncounted()) : UNKNOWN;
  }
}
