import { computed, DestroyRef, inject } from '@angular/core';
import type { DeviceKey } from '@api/device-kind.records';
import { isWasherOrderOver } from '@api/order.constants';
import { WasherService } from '@api/washer.service';
import type { Reply } from '@core/request.service';
import { ToastService } from '@core/toast.service';
import { DeviceChangesService } from '@devices/device-changes.service';
import { latest } from '@ui/flow/latest';
import { onReturn } from '@ui/flow/on-return';
import { firstValueFrom, from, of, switchMap } from 'rxjs';

/** Nobody scans, pays and starts a washer sooner. */
const STAYS_FREE_MS = 10_000;
/** The platform takes a command at once; the washer obeys a little later. */
const OBEYS_WITHIN_MS = 5_000;

/** The washer that a detail page is about, as the platform last told of it. */
export class WasherRecord {
  private readonly client = inject(WasherService);
  private readonly toast = inject(ToastService);
  private readonly changes = inject(DeviceChangesService);
  readonly detail = latest((device: DeviceKey) => this.client.getDeviceDetail(device));

  readonly washer = computed(() => this.detail.value()?.device);
  readonly store = computed(() => this.detail.value()?.store);
  readonly simCard = computed(() => this.detail.value()?.simcard);

  private later?: ReturnType<typeof setTimeout>;

  constructor() {
    onReturn(() => this.renew());
    inject(DestroyRef).onDestroy(() => clearTimeout(this.later));
  }

  /** Gives the washer as it is now, or undefined when the platform did not tell. */
  async load(virtualId: string) {
    return (await this.detail.load({ virtualId }))?.device;
  }

  async reload() {
    return (await this.detail.reload())?.device;
  }

  /** The washer as it is now, with the status of its running order; undefined when the platform did not tell both. */
  async look(virtualId: string) {
    const [washer, order] = await Promise.all([this.reload(), this.runningOrder(virtualId)]);
    return washer && order !== undefined ? { washer, order } : undefined;
  }

  /** After something was done to the washer, however it ended. */
  renew() {
    this.changes.note();
    void this.reload();
  }

  /** After a command, shows the washer at once and when it has had the time to obey: he must not start it twice. */
  follow() {
    this.renew();
    clearTimeout(this.later);
    this.later = setTimeout(() => this.showOutcome(), OBEYS_WITHIN_MS);
  }

  /** On the side, for the next command may be waiting for an answer of its own, and without a word when it fails. */
  private showOutcome() {
    const shown = this.detail.value();
    if (!shown?.device) return;
    const { virtualId } = shown.device;
    this.client.getDeviceDetail({ virtualId }, { quiet: true }).subscribe({
      next: ({ code, data }) => {
        if (code !== 0 || !data || this.detail.value() !== shown) return;
        this.detail.update(() => data);
        this.changes.note();
      },
      error: () => undefined,
    });
  }

  /** Shows a change that the platform has just confirmed. */
  renumber(no: string) {
    this.changes.note();
    this.detail.update(detail => ({ ...detail, device: { ...detail.device, no } }));
  }

  /** The status of the order that runs on a washer: 0 when there is none, undefined when the platform did not tell. */
  async runningOrder(virtualId: string) {
    const call = firstValueFrom(this.client.getOrderStatusByDeviceId({ virtualId }));
    const reply = await call.catch(() => undefined);
    if (reply?.code !== 0) return undefined;
    const status = Number(reply.data?.status ?? 0);
    return isWasherOrderOver(status) ? 0 : status;
  }

  /**
   * For what may be done to a washer that nobody uses, as at this moment. The question to the operator can stand for
   * minutes: `send` first looks again then, and sends nothing when a customer has begun to wash.
   */
  whileFree(virtualId: string) {
    const since = Date.now();
    return <Data>(send: () => Reply<Data>) =>
      (): Reply<Data> => {
        if (Date.now() - since < STAYS_FREE_MS) return send();
        return from(this.runningOrder(virtualId)).pipe(
          switchMap(order => {
            if (order === 0) return send();
            if (order) this.toast.showToast('用户正在使用中，请重新操作');
            return of({ code: -1 });
          }),
        );
      };
  }
}
