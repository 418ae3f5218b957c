/*
 * Lets the operator set the pulses per litre and the correction ratio of one shower. The loaded
 * shower fills two text drafts, which typing and the stepper change without touching the loaded
 * record. `save` checks both drafts, turns them into numbers and sends them together, then leaves
 * the page.
 */
import { Component, inject, input, OnInit } from '@angular/core';
import { ShowerService } from '@api/shower.service';
import { ToastService } from '@core/toast.service';
import { IonContent } from '@ionic/angular';
import { NorvubuttonComponent } from '@ui/buttons/norvubutton.component';
import { StepperComponent } from '@ui/buttons/stepper.component';
import { LoadStateComponent } from '@ui/empty/load-state.component';
import { command } from '@ui/flow/command';
import { draft } from '@ui/flow/draft';
import { latest } from '@ui/flow/latest';
import { leavePage } from '@ui/flow/leave-page';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { stepRatio, wrongPulse, wrongRatio } from './calibration';

/** How the pulses of a shower's flow meter become the litres that are paid for. */
@Component({
  selector: 'app-shower-calibration',
  imports: [IonContent, LoadStateComponent, NavHeaderComponent, NorvubuttonComponent, StepperComponent],
  template: `
    <app-nav-header title="校准水量" />
    <ion-content>
      <main class="page">
        @if (shower.value()) {
          <section class="card">
            <header class="section-title"><h2>1.设置脉冲当量</h2></header>
            <p>根据实际电子流量计厂家提供的参数进行填写</p>
            <label class="row">
              <span>脉冲当量</span>
              <input
                #field
                type="text"
                inputmode="numeric"
                [value]="pulse()"
                (input)="pulse.set(field.value)"
              />
              <span>个脉冲/1L</span>
            </label>
          </section>
          <section class="card">
            <header class="section-title"><h2>2.微调出水比率</h2></header>
            <p>可以通过调整出水流量比率来提高结算准确度</p>
            <p>出水比率=量杯实测水量 / 流量计水量</p>
            <div class="row">
              <span>出水比率（%）</span>
              <app-stepper
                typing
                label="出水比率"
                [value]="ratio()"
                (typed)="ratio.set($event)"
                (step)="step($event)"
              />
            </div>
          </section>
        } @else {
          <app-load-state [of]="shower" />
        }
        <app-norvubutton buttonText="保存" (clickFn)="save()" />
      </main>
    </ion-content>
  `,
  styles: `
    .row > input {
      text-align: end;
    }
  `,
})
export class ShowerCalibrationPage implements OnInit {
  private readonly client = inject(ShowerService);
  private readonly toast = inject(ToastService);
  private readonly leave = leavePage();

  readonly virtualId = input('');

  protected readonly shower = latest((virtualId: string) => this.client.getDeviceDetail({ virtualId }));
  /**
   * The drafts hold text and not numbers, because half-typed or wrong input has to stay visible
   * and the checks look at its digits. Before the shower has come they are empty.
   */
  protected readonly pulse = draft(() => String(this.shower.value()?.device.pulse ?? ''));
  protected readonly ratio = draft(() => String(this.shower.value()?.device.flowRatio ?? ''));

  ngOnInit() {
    this.load();
  }

  private load() {
    // Without an id there is no shower to ask for, and the request is left out.
    if (this.virtualId()) void this.shower.load(this.virtualId());
  }

  protected step(by: 1 | -1) {
    // The ratio is set even when there is a complaint, since it has already been held within its
    // range. A step up from "255" writes "255" again and shows why; a step from an empty field
    // leaves it empty.
    const { ratio, wrong } = stepRatio(this.ratio(), by);
    this.ratio.set(ratio);
    if (wrong) this.toast.showToast(wrong);
  }

  /** What was never loaded is not saved: the fields would be empty. */
  protected readonly save = command(() => {
    // With nothing loaded, the button tries the load again and sends nothing.
    if (!this.shower.value()) return void this.load();
    // An empty message is falsy, so the ratio is checked once the pulses are right, and one
    // problem is told at a time.
    const wrong = wrongPulse(this.pulse()) || wrongRatio(this.ratio());
    if (wrong) return wrong;
    const deviceId = this.virtualId();
    // The checks have let through digits alone, so this cannot give NaN; "0450" becomes 450. It
    // has to stay below them, because an empty text would turn into 0.
    const [pulse, ratio] = [this.pulse(), this.ratio()].map(Number);
    // The request takes lists with an entry for each tap, and this page fills a single one, with
    // `tapNo` 0.
    const pulses = [{ tapNo: 0, pulse }];
    // The same number goes out under both names, so they cannot differ.
    const outRatios = [{ tapNo: 0, ratio, outRatio: ratio }];
    return {
      busy: '操作中...',
      send: () => this.client.calibration({ deviceId, pulses, outRatios }),
      said: () => '校准水量设置成功',
      done: () => this.leave(),
    };
  });
}
