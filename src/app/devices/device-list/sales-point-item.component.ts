import { NgTemplateOutlet } from '@angular/common';
import {
  Component,
  computed,
  DestroyRef,
  effect,
  inject,
  input,
  linkedSignal,
  signal,
  TemplateRef,
} from '@angular/core';
import type { DeviceKey, StoreGroup } from '@api/device-kind.records';
import type { Id } from '@api/values';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { LoadFailedComponent } from '@ui/empty/load-failed.component';
import { byFrames } from '@ui/flow/by-frames';
import { latest } from '@ui/flow/latest';
import { IconComponent } from '@ui/icons/icon.component';
import { SkeletonDeviceItemComponent } from '@ui/skeleton/skeleton-device-item.component';
import type { DeviceList, InStore } from './device-list';

/**
 * A store in a device list. Each opening asks for its devices anew, and so does a list that has come anew around an open
 * store. A group that closes takes its ticks along.
 */
@Component({
  selector: 'app-sales-point-item',
  imports: [
    DataBuriedPointDirective,
    IconComponent,
    LoadFailedComponent,
    NgTemplateOutlet,
    SkeletonDeviceItemComponent,
  ],
  host: {
    class: 'store',
    '[class.is-open]': 'open()',
    '[class.has-pick]': 'open() && list().selection.active()',
  },
  templateUrl: './sales-point-item.component.html',
})
export class SalesPointItemComponent<Device extends DeviceKey> {
  readonly info = input.required<StoreGroup>();
  readonly list = input.required<DeviceList<Device>>();
  /** Reports taps on the store's head under this name. */
  readonly reported = input('');
  /** Draws one device. */
  readonly row = input.required<TemplateRef<{ $implicit: InStore<Device> }>>();

  protected readonly reply = latest((storeId: Id) => this.list().devicesOf({ storeId }));
  protected readonly open = signal(false);
  /** Where the devices will stand, while they are on their way. */
  protected readonly places = byFrames(
    computed(() => {
      const waits = this.reply.state() === 'loading' && !this.reply.value();
      return Array.from({ length: waits ? (this.info().deviceCount ?? 0) : 0 });
    }),
  );
  protected readonly devices = computed(() => {
    const { serviceSubject, store: storeName, storeId } = this.info();
    return (this.reply.value() ?? []).map(device => ({ ...device, serviceSubject, storeName, storeId }));
  });
  protected readonly drawn = byFrames(this.devices);
  /** The group's own mark: ticking or unticking one device leaves it as it is. */
  protected readonly all = linkedSignal({
    source: () => this.list().selection.cleared(),
    computation: () => false,
  });

  constructor() {
    effect(() => {
      const { storeId } = this.info();
      if (this.open()) void this.reply.load(storeId);
    });
    // A new list takes its place: what was ticked here can't be seen any more.
    inject(DestroyRef).onDestroy(() => this.untick());
  }

  protected toggle() {
    this.open.update(open => !open);
    if (this.open()) return;
    this.untick();
    this.all.set(false);
  }

  protected toggleAll() {
    this.all.update(all => !all);
    if (this.all()) this.list().selection.add(this.devices());
    else this.untick();
  }

  private untick() {
    this.list().selection.drop(this.devices());
  }
}
