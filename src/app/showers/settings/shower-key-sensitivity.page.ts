/*
 * Reads the sensitivity of each key from the controller and lets the operator step one key at a
 * time in a sheet. `load` fills `values`, `choose` opens the sheet for a key that has a value, and
 * `step` changes that value on the page alone. `save` sends the values of all known keys together,
 * then closes the sheet and loads again. `values` is shared by all four, so it holds steps that
 * have not been sent yet.
 */
import { Component, inject, input, OnInit, signal } from '@angular/core';
import { showerKeys } from '@api/shower.constants';
import type { KeySensitivity } from '@api/shower.records';
import { ShowerService } from '@api/shower.service';
import { ToastService } from '@core/toast.service';
import { IonContent } from '@ionic/angular';
import { NorvubuttonComponent } from '@ui/buttons/norvubutton.component';
import { StepperComponent } from '@ui/buttons/stepper.component';
import { LoadFailedComponent } from '@ui/empty/load-failed.component';
import { command } from '@ui/flow/command';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { PopupCustomComponent } from '@ui/popups/popup-custom.component';

const MOST = 48;

/**
 * The type follows the entries of `showerKeys`, so a key added there is accepted here without a
 * change.
 */
type Key = (typeof showerKeys)[number];

/** The controller leaves out the keys that it does not know, or says null. */
const isTold = (value?: number | null) => (value ?? -1) >= 0;

/** How lightly each key of a shower can be touched. */
@Component({
  selector: 'app-shower-key-sensitivity',
  imports: [
    IonContent,
    LoadFailedComponent,
    NavHeaderComponent,
    NorvubuttonComponent,
    PopupCustomComponent,
    StepperComponent,
  ],
  template: `
    <app-nav-header title="按键灵敏度" />
    <ion-content>
      <main class="page">
        @if (failed()) {
          <app-load-failed (retry)="load()" />
        }
        <section class="card">
          <p>请选择具体的按键（圈出部分）</p>
          <p>再调节该按键灵敏度</p>
          <div class="keypad">
            <img src="assets/images/showerKey.png" alt="" />
            <div>
              @for (key of keys; track key.code) {
                <button type="button" [attr.aria-label]="key.name" (click)="choose(key)"></button>
              }
            </div>
          </div>
        </section>
      </main>
    </ion-content>

    <app-popup-custom
      bold
      tipText="灵敏度调节"
      [isShowPopup]="adjusting()"
      (closePopupClick)="adjusting.set(false)"
    >
      <p class="hint">灵敏度值越小，按键越灵敏</p>
      <p class="hint">灵敏度值越大，按键越迟钝</p>
      @if (chosen(); as key) {
        <div class="row">
          <span>
            按键【{{ key.name }}】
            <small>默认值{{ key.usual }}</small>
          </span>
          <app-stepper label="灵敏度" [value]="values()[key.code]" (step)="step(key, $event)" />
        </div>
      }
      <app-norvubutton buttonText="开始执行" (clickFn)="save()" />
    </app-popup-custom>
  `,
  styles: `
    .keypad {
      position: relative;
      inline-size: min(100%, 24rem);
      margin: var(--s12) auto;
      & > img {
        display: block;
        inline-size: 100%;
      }
      /* The keys fill the picture but for its frame. */
      & > div {
        position: absolute;
        inset: 6%;
        display: grid;
        grid-template: repeat(4, 1fr) / repeat(4, 1fr);
      }
      & button {
        border-radius: var(--round-m);
        &:active {
          background: var(--mask);
        }
      }
    }
    app-norvubutton {
      margin-block-start: var(--s16);
    }
  `,
})
export class ShowerKeySensitivityPage implements OnInit {
  private readonly client = inject(ShowerService);
  private readonly toast = inject(ToastService);

  readonly virtualId = input('');

  protected readonly keys = showerKeys;
  /** As the controller has told, with what the operator has stepped since; a sheet that closes keeps it for the next save. */
  protected readonly values = signal<KeySensitivity>({});
  protected readonly failed = signal(false);
  protected readonly chosen = signal<Key | undefined>(undefined);
  protected readonly adjusting = signal(false);

  ngOnInit() {
    if (this.virtualId()) void this.load();
  }

  /**
   * Serves the first load, the retry button and the reading after a save, so all three treat an
   * answer and a failure alike.
   */
  protected readonly load = command(() => ({
    busy: '加载中...',
    send: () => this.client.keySensitivityQuery({ deviceId: this.virtualId() }),
    changed: told => {
      // An empty answer becomes an empty object. The keys then have no value, and `choose` refuses
      // them with its message in place of opening an empty sheet.
      this.values.set(told ?? {});
      this.failed.set(false);
    },
    // The values are left alone, so what was read before a failed reload can still be used.
    failed: () => this.failed.set(true),
  }));

  protected choose(key: Key) {
    // Zero is a value that can be adjusted, so the test is not for truth: 0 passes, while null or
    // a missing key counts as -1 and does not.
    if (isTold(this.values()[key.code])) {
      // The sheet draws its row from `chosen`, so the key is set before the sheet opens.
      this.chosen.set(key);
      this.adjusting.set(true);
    } else this.toast.showToast('操作失败，请检查设备是否离线，稍后再重试');
  }

  protected step({ code }: Key, by: 1 | -1) {
    // The value is a number here because `choose` opens the sheet just for keys that have one. For
    // a missing key the sum would be NaN, which passes both comparisons below.
    const value = this.values()[code] + by;
    // A step outside the range is dropped and not stored: 48 up gives 49, the message appears and
    // 48 stays. A step inside it is written into a copy, so that the signal tells its readers.
    if (value < 0 || value > MOST) this.toast.showToast('灵敏度范围0-48');
    else this.values.update(values => ({ ...values, [code]: value }));
  }

  protected readonly save = command(() => {
    const deviceId = this.virtualId();
    const values = this.values();
    // Keys without a value are left out of the request. If one key has 10 and another null, the 10
    // goes out alone and nothing is made up for the other.
    const known = showerKeys.filter(({ code }) => isTold(values[code]));
    // Built from every known key and not from `chosen` alone, so steps made on several keys go out
    // in one request.
    const keySensitivity = Object.fromEntries(known.map(({ code }) => [code, values[code]]));
    return {
      send: () => this.client.keySensitivityUpdate({ deviceId, keySensitivity }),
      said: () => '同步成功，按键灵敏度已修改',
      done: () => {
        this.adjusting.set(false);
        // Reading again replaces the stepped values with what the controller now tells, so the
        // page does not go on showing its own assumption.
        return this.load();
      },
    };
  });
}
