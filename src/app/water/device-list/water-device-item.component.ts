/*
 * Draws one water device in the list, with its faults and the state of its filters. What a tap
 * does depends on the selection shared with the list: it either ticks the device or opens its
 * detail page. Filters come from one of two sources, a plain map of percentages or a list of
 * cartridges with a status, and filtersOf() brings both into the same shape for the template.
 */
import { Component, computed, inject, input, output } from '@angular/core';
import { filterCartridgeCode, filterStatusShortName } from '@api/water-filter.constants';
import type { FilterCartridge, ListedWaterDevice, WaterFault } from '@api/water.records';
import type { DeviceSelection } from '@devices/device-list/device-selection';
import type { InStore } from '@devices/device-list/device-list';
import { OnlineStatusComponent } from '@devices/device-list/online-status.component';
import { DeviceOpenerService, isWaterMachine } from '@devices/device-opener.service';
import { UNKNOWN } from '@devices/figures';
import { CARTRIDGE_COLORS, lifeLeft } from '@devices/water-devices/cartridges';
import { faultsOf } from '@devices/water-devices/machine-faults.component';
import { machineTraits } from '@devices/water-devices/machine-traits';
import { CheckPermissionDirective } from '@ui/directives/check-permission.directive';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { IconComponent } from '@ui/icons/icon.component';
import { ModuleTypePipe, Status2NamePipe } from '@ui/pipes/device.pipes';
import { MsFormatPipe } from '@ui/pipes/time.pipes';
import { hasFeature } from '../water-controls';

/** The filters that older devices tell of, in the order in which the water runs through them. */
const FILTERS = ['PP', 'C1', 'C2', 'RO', 'C3'];

/**
 * What the template shows of a filter, whichever source it comes from. The state is finished text,
 * such as '45%' or the name of a status; the color is set for cartridges alone.
 */
interface ShownFilter {
  name: string;
  state: string;
  color?: string;
}

/** A drinking-water device among the others of its store: a tap opens it, or ticks it while the operator is choosing. */
@Component({
  selector: 'app-device-item',
  imports: [
    CheckPermissionDirective,
    DataBuriedPointDirective,
    IconComponent,
    ModuleTypePipe,
    MsFormatPipe,
    OnlineStatusComponent,
    Status2NamePipe,
  ],
  host: {
    class: 'entry device',
    role: 'link',
    tabindex: '0',
    '(click)': 'tap()',
  },
  templateUrl: './water-device-item.component.html',
  styles: `
    /* With all its marks the first line is too long for a narrow phone. */
    p:first-of-type {
      flex-wrap: wrap;
      row-gap: 0;
    }
    .module {
      display: flex;
      align-items: center;
      gap: var(--s8);
    }
    .filters {
      flex-wrap: wrap;
      gap: 0 var(--s8);
      color: var(--ink-2);
      font-size: var(--note);
    }
  `,
})
export class WaterDeviceItemComponent {
  private readonly opener = inject(DeviceOpenerService);

  readonly info = input.required<InStore<ListedWaterDevice>>();
  readonly selection = input.required<DeviceSelection<InStore<ListedWaterDevice>>>();
  /** The faults of water machines by code. */
  readonly faultTable = input<Record<string, WaterFault>>({});
  /** Asks why no water comes. */
  readonly askFlow = output<void>();
  readonly askFaults = output<WaterFault[]>();

  protected readonly isWaterMachine = isWaterMachine;
  /**
   * Computed from both inputs, so the faults are worked out again when the table arrives after the
   * card was first drawn.
   */
  protected readonly faults = computed(() => faultsOf(this.info().errCode, this.faultTable()));
  /**
   * A brand without the filterLife feature gets an empty list, whatever filter data the device
   * carries.
   */
  protected readonly filters = computed(() =>
    hasFeature(this.info().brandId, 'filterLife') ? filtersOf(this.info()) : [],
  );

  protected tap() {
    // active is read at the time of the tap, so cards already on the screen change their behaviour
    // as soon as choosing starts or ends.
    if (this.selection().active()) this.selection().toggle(this.info());
    else this.opener.waterDetail(this.info());
  }
}

function filtersOf(device: ListedWaterDevice): ShownFilter[] {
  // Devices without the is112Device flag tell of their filters as a map of names to percentages;
  // the others go on to the cartridge list below.
  if (!device.is112Device) {
    const lives = device.filterElement ?? {};
    // Going through FILTERS and not through the map sets the order and leaves out names it doesn't
    // know. For example { RO: 45, PP: 80 } gives PP with '80%' and then RO with '45%'; the missing
    // C1, C2 and C3 are skipped.
    return FILTERS.filter(name => lives[name]).map(name => ({ name, state: `${lives[name]}%` }));
  }
  // The machine's configuration decides before the data does: without filters in its traits,
  // nothing is shown even if cartridges are listed.
  if (!machineTraits(device.machineConfiguration).hasFilters) return [];
  return (device.filterCartridgeInfo ?? []).map(cartridge => ({
    name: filterCartridgeCode(cartridge.filterCartridgeShortName),
    state: stateOf(cartridge),
    color: CARTRIDGE_COLORS[cartridge.status],
  }));
}

function stateOf(cartridge: FilterCartridge) {
  // A percentage is shown just for a cartridge at work, that is 'inuse' or 'expiring'; for any
  // other status its short name says more.
  if (cartridge.status !== 'inuse' && cartridge.status !== 'expiring') {
    return filterStatusShortName(cartridge.status);
  }
  const percent = lifeLeft(cartridge);
  // Compared with undefined and not tested for truth, since 0 is a real result and must show as
  // '0%', not as unknown.
  return percent === undefined ? UNKNOWN : `${percent}%`;
}
