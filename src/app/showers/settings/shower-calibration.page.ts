import { Component, effect, inject, input, signal } from '@angular/core';
import { ShowerService } from '@api/shower.service';
import { ToastService } from '@core/toast.service';
import { IonContent } from '@ionic/angular';
import { NorvubuttonComponent } from '@ui/buttons/norvubutton.component';
import { StepperComponent } from '@ui/buttons/stepper.component';
import { LoadStateComponent } from '@ui/empty/load-state.component';
import { command } from '@ui/flow/command';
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
export class ShowerCalibrationPage {
  private readonly client = inject(ShowerService);
  private readonly toast = inject(ToastService);
  private readonly leave = leavePage();

  readonly virtualId = input('');

  protected readonly shower = latest((virtualId: string) => this.client.getDeviceDetail({ virtualId }));
  protected readonly pulse = signal('');
  protected readonly ratio = signal('');

  constructor() {
    effect(() => void this.load(this.virtualId()));
  }

  private async load(virtualId: string) {
    if (!virtualId) return;
    const shower = (await this.shower.load(virtualId))?.device;
    this.pulse.set(String(shower?.pulse ?? ''));
    this.ratio.set(String(shower?.flowRatio ?? ''));
  }

  protected step(by: 1 | -1) {
    const { ratio, wrong } = stepRatio(this.ratio(), by);
    this.ratio.set(ratio);
    if (wrong) this.toast.showToast(wrong);
  }

  /** What was never loaded is not saved: the fields would be empty. */
  protected readonly save = command(async () => {
    if (!this.shower.value()) {
      await this.load(this.virtualId());
      return undefined;
    }
    const wrong = wrongPulse(this.pulse()) || wrongRatio(this.ratio());
    if (wrong) return wrong;
    const ratio = Number(this.ratio());
    return {
      busy: '操作中...',
      send: () =>
        this.client.calibration({
          deviceId: this.virtualId(),
          pulses: [{ tapNo: 0, pulse: Number(this.pulse()) }],
          outRatios: [{ tapNo: 0, ratio, outRatio: ratio }],
        }),
      done: () => this.leave('校准水量设置成功'),
    };
  });
}
