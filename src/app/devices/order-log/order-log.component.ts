/*
 * Loads the log of one order and lists its entries with time and state. The route to the screen
 * is: id input, effect, load, the client's call for the device kind, then the computed entries.
 * The text for an empty log waits until the state is ready; before that, or after a failure, the
 * load state stands below the order number.
 */
import { Component, computed, effect, inject, input } from '@angular/core';
import type { DeviceKind, OrderKey } from '@api/device-kind.records';
import { AnyDeviceService } from '@api/device-kind.service';
import { IonContent } from '@ionic/angular';
import { LoadStateComponent } from '@ui/empty/load-state.component';
import { latest } from '@ui/flow/latest';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { TimeFormatPipe } from '@ui/pipes/time.pipes';

/** The page that tells what a device went through while it worked for an order. */
@Component({
  selector: 'app-order-log',
  imports: [IonContent, LoadStateComponent, NavHeaderComponent, TimeFormatPipe],
  template: `
    <app-nav-header title="订单执行过程" />
    <ion-content>
      <main class="page">
        <section class="card">
          <p class="row">
            <span>订单号</span><span>{{ orderNo() }}</span>
          </p>
          @for (entry of entries(); track $index) {
            <div class="entry">
              <p>{{ entry.time | timeFormat }}</p>
              <b>设备状态: {{ entry.desc }}</b>
            </div>
          } @empty {
            @if (log.state() === 'ready') {
              <p class="none">暂无执行过程</p>
            }
          }
        </section>
        @if (log.state() !== 'ready') {
          <app-load-state [of]="log" />
        }
      </main>
    </ion-content>
  `,
  styles: `
    :host {
      display: contents;
    }
    .none {
      padding-block: var(--s24);
      border-block-start: 1px solid var(--line);
      color: var(--ink-2);
      text-align: center;
    }
    .entry > b {
      font-weight: 400;
    }
  `,
})
export class OrderLogComponent {
  private readonly client = inject(AnyDeviceService);

  readonly kind = input.required<DeviceKind>();
  readonly id = input.required<string>();
  /** Shown as the page before gave it. */
  readonly orderNo = input('');

  /**
   * The kind is read when the call is made, not when this field is set up, since a required input
   * has no value yet at that time.
   */
  protected readonly log = latest((order: OrderKey) => this.client.orderLogList(this.kind(), order));
  /** An order without a log may bring something else than a list. */
  protected readonly entries = computed(() => {
    // Anything but an array, such as null or an object, becomes an empty list, so the loop in the
    // template can run and its empty branch applies.
    const entries = this.log.value();
    return Array.isArray(entries) ? entries : [];
  });

  constructor() {
    // Required inputs cannot be read in the constructor itself; the effect runs once they are set,
    // and again when the id changes. The id comes as text, so "42" is sent as 42.
    effect(() => void this.log.load({ id: Number(this.id()) }));
  }
}
