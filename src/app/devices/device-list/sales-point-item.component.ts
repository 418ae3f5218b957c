import { NgTemplateOutlet } from '@angular/common';
import {
  Component,
  computed,
  DestroyRef,
  inject,
  input,
  linkedSignal,
  signal,
  TemplateRef,
} from '@angular/core';
import type { DeviceKey, StoreGroup } from '@api/device-kind.records';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { EmptyDataComponent } from '@ui/empty/empty-data.component';
import { LoadFailedComponent } from '@ui/empty/load-failed.component';
import { OutOfDateComponent } from '@ui/empty/out-of-date.component';
import { byFrames } from '@ui/flow/by-frames';
import { latest } from '@ui/flow/latest';
import { addIcons, IconComponent } from '@ui/icons/icon.component';
import { SkeletonDeviceItemComponent } from '@ui/skeleton/skeleton-device-item.component';
import { caretForward, checkmarkCircle, ellipseOutline } from 'ionicons/icons';
import type { DeviceList, InStore } from './device-list';

addIcons({ caretForward, checkmarkCircle, ellipseOutline });

/** A store in a device list. Each opening asks for its devices anew; a group that closes takes its ticks along. */
@Component({
  selector: 'app-sales-point-item',
  imports: [
    DataBuriedPointDirective,
    EmptyDataComponent,
    IconComponent,
    LoadFailedComponent,
    NgTemplateOutlet,
    OutOfDateComponent,
    SkeletonDeviceItemComponent,
  ],
  host: { class: 'store', '[class.is-open]': 'open()' },
  templateUrl: './sales-point-item.component.html',
})
export class SalesPointItemComponent<Device extends DeviceKey> {
  readonly info = input.required<StoreGroup>();
  readonly list = input.required<DeviceList<Device>>();
  /** Reports taps on the store under this name. */
  readonly reported = input('');
  /** Draws one device. */
  readonly row = input.required<TemplateRef<{ $implicit: InStore<Device> }>>();

  private readonly reply = latest((store: StoreGroup) => this.list().devicesOf(store));
  protected readonly open = signal(false);
  protected readonly loading = computed(() => this.reply.state() === 'loading');
  protected readonly failed = computed(() => this.reply.state() === 'failed');
  /** The devices shown are asked for anew, and stay until the answer comes. */
  protected readonly renewing = signal(false);
  /** As the list tells, or as its own devices, when they came later. */
  protected readonly count = linkedSignal(() => this.info().deviceCount ?? 0);
  /** Where the devices will stand, while they are on their way. */
  protected readonly places = byFrames(
    computed(() => Array.from({ length: this.loading() ? (this.info().deviceCount ?? 0) : 0 })),
  );
  /** Those on the screen: none of an earlier opening. */
  protected readonly devices = computed(() => {
    const { serviceSubject, store: storeName, storeId } = this.info();
    const isShown = this.reply.state() === 'ready' || this.renewing();
    return ((isShown && this.reply.value()) || []).map(device => ({
      ...device,
      serviceSubject,
      storeName,
      storeId,
    }));
  });
  protected readonly drawn = byFrames(this.devices);
  /** The group's own mark: ticking or unticking one device leaves it as it is. */
  protected readonly all = linkedSignal({
    source: () => this.list().selection.cleared(),
    computation: () => false,
  });

  constructor() {
    inject(DestroyRef).onDestroy(() => this.close());
  }

  protected toggle() {
    this.open.update(open => !open);
    if (this.open()) {
      this.list().openStores.set(this.info().storeId, this.renew);
      this.load();
    } else {
      this.close();
      this.all.set(false);
    }
  }

  private close() {
    this.list().openStores.delete(this.info().storeId);
    this.list().selection.drop(this.devices());
  }

  protected load() {
    this.renewing.set(false);
    void this.follow(this.reply.load(this.info()));
  }

  protected readonly renew = () => {
    this.renewing.set(!!this.reply.value());
    void this.follow(this.reply.reload());
  };

  /** What counts and ticks the devices goes with them. */
  private async follow(answer: Promise<unknown>) {
    const before = this.devices();
    await answer;
    if (this.reply.state() !== 'ready' || !this.open()) return;
    const { selection } = this.list();
    this.count.set(this.devices().length);
    selection.renew(before, this.devices());
    // He may have ticked the group before its devices were there.
    if (!this.renewing() && this.all()) selection.add(this.devices());
  }

  protected toggleAll() {
    this.all.update(all => !all);
    const { selection } = this.list();
    if (this.all()) selection.add(this.devices());
    else selection.drop(this.devices());
  }
}
