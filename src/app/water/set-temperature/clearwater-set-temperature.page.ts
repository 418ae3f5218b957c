/*
 * Sets the temperature to which a device heats its water and, for one module, the one at which it
 * keeps it. Both signals start from the held device and take numbers from the stepper's buttons or
 * whatever is typed. Typed values are not checked on the way in; `save` tests them against the
 * limits, turns them into numbers and sends them in one request. After that it announces the
 * change on the event bus and leaves the page.
 */
import { Component, inject, signal } from '@angular/core';
import { WaterService } from '@api/water.service';
import { EventsBusService } from '@core/events-bus.service';
import { ToastService } from '@core/toast.service';
import { heldDevice } from '@devices/water-devices/held-device';
import { IonContent } from '@ionic/angular';
import { NorvubuttonComponent } from '@ui/buttons/norvubutton.component';
import { StepperComponent } from '@ui/buttons/stepper.component';
import { command } from '@ui/flow/command';
import { leavePage } from '@ui/flow/leave-page';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { wrongNumber, HEATING, HOLDING, type Limits, step } from '../limits';

/** The one module that keeps water warm at a temperature of its own. */
const MODULE_WITH_HOLDING = '88800028';

/** How hot a device makes its water, and at what it keeps it. */
@Component({
  selector: 'app-clearwater-set-temperature',
  imports: [IonContent, NavHeaderComponent, NorvubuttonComponent, StepperComponent],
  template: `
    <app-nav-header title="设置加热温度" />
    <ion-content>
      <main class="page">
        <section class="card">
          <div class="row">
            <span>加热温度设置</span>
            <app-stepper
              typing
              label="加热温度"
              [value]="heating()"
              (step)="heating.set(stepped(heating(), $event, HEATING))"
              (typed)="heating.set($event)"
            />
          </div>
          @if (hasHolding) {
            <div class="row">
              <span>保温设置</span>
              <app-stepper
                typing
                label="保温温度"
                [value]="holding()"
                (step)="holding.set(stepped(holding(), $event, HOLDING))"
                (typed)="holding.set($event)"
              />
            </div>
          }
        </section>
        <app-norvubutton buttonText="保存" (clickFn)="save()" />
      </main>
    </ion-content>
  `,
  styles: `
    .row {
      padding-block: var(--s8);
    }
  `,
})
export class ClearwaterSetTemperaturePage {
  private readonly client = inject(WaterService);
  private readonly events = inject(EventsBusService);
  private readonly toast = inject(ToastService);
  private readonly leave = leavePage();

  /**
   * A template reaches only members of its class, so the imported limits are repeated here.
   */
  protected readonly HEATING = HEATING;
  protected readonly HOLDING = HOLDING;
  private readonly device = heldDevice();
  /**
   * Decides both whether the second row shows and whether its number is checked on saving.
   */
  protected readonly hasHolding = this.device.snModule === MODULE_WITH_HOLDING;
  /**
   * Can hold a text while the operator types, even an empty one. A device that gives no
   * temperature starts at 0, which is below the minimum of 20, so it cannot be saved until a
   * higher one is set.
   */
  protected readonly heating = signal<string | number>(this.device.temperature ?? 0);
  protected readonly holding = signal<string | number>(this.device.holdingTemperature ?? 0);

  /**
   * A step past a limit is answered with a toast: one down from a heating of 20 stays at 20 and
   * says '加热温度不能小于20摄氏度！'.
   */
  protected stepped(value: string | number, by: 1 | -1, limits: Limits) {
    return step(value, by, limits, text => this.toast.showToast(text));
  }

  protected readonly save = command(() => {
    // The holding temperature counts only where its row shows, as the operator could not correct
    // it otherwise. `wrongNumber` gives an empty text for a good number, so the check moves on to
    // the heating; if both are wrong, the text about holding is the one returned.
    const wrong =
      (this.hasHolding && wrongNumber(this.holding(), HOLDING)) || wrongNumber(this.heating(), HEATING);
    if (wrong) return wrong;
    const holding = Number(this.holding());
    // Looks at the device and not at the signal, where a missing value has already become 0. A
    // device that told of none sends nothing for 0 but does send 45, while one that told of a
    // number sends 0 as well.
    const hasTold = typeof this.device.holdingTemperature === 'number';
    const request = {
      virtualId: this.device.virtualId!,
      temperature: Number(this.heating()),
      // A device that never told of one would be switched off by the 0 in its place.
      holdingTemperature: hasTold || holding ? holding : undefined,
    };
    return {
      send: () => this.client.temperature(request),
      changed: () => this.events.$emit('clearWaterDeviceListRefresh'),
      said: () => '指令执行成功，设备参数已调整！',
      done: () => this.leave(),
    };
  });
}
