/*
 * Shows a service subject as a row that unfolds into the prices of its stores. A tap on a closed
 * row sends a request, and the row opens only when an answer or a failure has come back; a tap on
 * an open row just folds it.
 */
import { Component, inject, input, signal } from '@angular/core';
import type { ControlBoxStorePrices, ControlBoxSubject } from '@api/control-box.records';
import { ControlBoxService } from '@api/control-box.service';
import { applianceName } from '@api/device.constants';
import type { Id } from '@api/values';
import { ToastService } from '@core/toast.service';
import { command } from '@ui/flow/command';
import { IconComponent } from '@ui/icons/icon.component';
import { PriceItemComponent } from './price-item.component';

/** A service subject with its power controllers. A tap opens the prices of its stores, asked for anew each time. */
@Component({
  selector: 'app-price-subject',
  imports: [IconComponent, PriceItemComponent],
  host: { class: 'card' },
  template: `
    <button type="button" class="row is-text" [attr.aria-expanded]="open()" (click)="toggle()">
      <span class="caret" [class.is-open]="open()">
        <app-icon class="icon is-minor" name="caretForward" />
      </span>
      <span>
        <b>{{ info().name }}</b>
        <small>
          营业点:{{ info().storeCnt }}个 控制盒:{{ info().deviceCnt }}台
          @for (kind of info().subDeviceCnt; track kind.hubDeviceTypeId) {
            {{ nameOf(kind.hubDeviceTypeId) }}:{{ kind.subDeviceCnt }}台
          }
        </small>
      </span>
    </button>
    @if (open()) {
      @for (store of stores(); track $index) {
        <app-price-item [hairPrice]="store" />
      }
    }
  `,
  styles: `
    .caret {
      display: grid;
      place-items: center;
      inline-size: var(--icon-l);
      block-size: var(--icon-l);
      border-radius: 50%;
      background: var(--accent-tint);
      color: var(--accent);
      transition: transform var(--fast);
      &.is-open {
        transform: rotate(90deg);
      }
    }
    small {
      display: block;
      color: var(--ink-3);
      font-size: var(--note);
    }
  `,
})
export class PriceSubjectComponent {
  private readonly client = inject(ControlBoxService);
  private readonly toast = inject(ToastService);

  readonly info = input.required<ControlBoxSubject>();
  /** The stores that the page is narrowed to. */
  readonly storeIds = input<Id[]>([]);

  protected readonly nameOf = applianceName;
  protected readonly open = signal(false);
  /**
   * Keeps the last answer while the row is closed, until the next successful load replaces it.
   */
  protected readonly stores = signal<ControlBoxStorePrices[]>([]);

  /**
   * Closing needs no request. Opening leaves the open signal to load(), so the caret doesn't turn
   * before there is something to show.
   */
  protected toggle() {
    if (this.open()) this.open.set(false);
    else this.load();
  }

  private readonly load = command(() => ({
    busy: '正在获取数据...',
    // Subject and store ids are read when the request is sent, so a filter changed while the row
    // was closed applies at the next opening. The large size asks for all stores in a single page,
    // as this list has no paging of its own.
    send: () => {
      const about = { serviceSubjectId: this.info().id, storeIds: this.storeIds() };
      return this.client.getPriceList({ ...about, page: 1, size: 99999 });
    },
    done: stores => {
      // A reply without a list counts as no stores. The stores are set before the row opens, so it
      // unfolds with the new ones.
      this.stores.set(stores ?? []);
      this.open.set(true);
    },
    // This call reports nothing by itself.
    failed: reply => {
      // An empty message also gets the general text, thanks to || instead of ??.
      void this.toast.showToast(reply?.message || '加载失败，请重试');
      // Opens after a failure too, with the stores of an earlier load or, the first time, with
      // none. Folding and tapping again repeats the request.
      this.open.set(true);
    },
  }));
}
