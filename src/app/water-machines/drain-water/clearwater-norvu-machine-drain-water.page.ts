import { Component, computed, inject, input, linkedSignal, OnInit } from '@angular/core';
import { WaterService } from '@api/water.service';
import { EventsBusService } from '@core/events-bus.service';
import { powerSwitch } from '@devices/water-devices/power';
import { IonContent } from '@ionic/angular';
import { RED_BUTTON } from '@ui/buttons/button-styles';
import { FixConfirmFooterComponent } from '@ui/buttons/fix-confirm-footer.component';
import { command } from '@ui/flow/command';
import { leavePage } from '@ui/flow/leave-page';
import { pollUntil } from '@ui/flow/poll-until';
import { IconComponent, type IconName } from '@ui/icons/icon.component';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { InfoRowComponent } from '@ui/rows/info-row.component';
import { firstValueFrom } from 'rxjs';
import { type DrainState, stateAtOpening } from './drain-state';

const THREE_MINUTES = 180_000;

const LOOKS: Record<DrainState, { icon: IconName; title: string; line: string; notes: string[] }> = {
  ready: {
    icon: 'waterOutline',
    title: '一键排水，清空热水箱',
    line: '',
    notes: [
      '此功能，可以排空热水箱中的所有水。执行操作后，机器将开始排水，排水期间无法执行其他操作',
      '排水完成后，为防止机器补水，机器将自动进入休眠状态',
    ],
  },
  draining: {
    icon: 'waterOutline',
    title: '正在排水中',
    line: '排水完成后，将会更新此状态',
    notes: [],
  },
  drained: { icon: 'checkmarkCircle', title: '排水已完成', line: '设备将进入休眠状态', notes: [] },
  hot: {
    icon: 'flameOutline',
    title: '水温过高，无法自动排水',
    line: '请先降低水温后，再执行排水',
    notes: [
      '为了确保管路和设备安全，在进行排水前，请确保水温低于65℃',
      '您可以通过“关机”功能给水箱降温(备注:100℃降低到65温度预计耗时15小时)',
    ],
  },
};

/** Empties the hot-water tank of a water machine, and follows it until it is empty. */
@Component({
  selector: 'app-clearwater-norvu-machine-drainwater',
  imports: [FixConfirmFooterComponent, IconComponent, InfoRowComponent, IonContent, NavHeaderComponent],
  template: `
    <app-nav-header title="排水" />

    <ion-content>
      <main class="page">
        <section class="card" [class]="'is-' + state()" role="status">
          <app-icon class="icon" [name]="look().icon" />
          <h2 [class.alarm]="state() === 'hot'">{{ look().title }}</h2>
          <p>{{ look().line }}</p>
        </section>
        @if (look().notes.length) {
          <section class="card">
            <ol>
              @for (note of look().notes; track note) {
                <li>{{ note }}</li>
              }
            </ol>
            @if (state() === 'hot') {
              <app-info-row label="关机" opens (click)="turnOff()" />
            }
          </section>
        }
      </main>
    </ion-content>

    @if (state() === 'ready') {
      <app-fix-confirm-footer title="确认排水" (confirmFun)="start()" />
    } @else if (state() === 'draining') {
      <app-fix-confirm-footer title="停止排水" [buttonStyle]="red" (confirmFun)="stop()" />
    }
  `,
  styles: `
    [role='status'] {
      display: grid;
      justify-items: center;
      gap: var(--s8);
      padding-block: var(--s24);
      text-align: center;
    }
    [role='status'] .icon {
      inline-size: 5rem;
      block-size: 5rem;
      padding: var(--s16);
      border-radius: 50%;
      background: var(--accent-tint);
      color: var(--accent);
    }
    .is-hot .icon {
      background: var(--danger-tint);
      color: var(--danger);
    }
    .is-drained .icon {
      background: none;
      color: var(--good);
    }
    h2 {
      font-size: var(--figure);
    }
    ol {
      display: grid;
      gap: var(--s8);
      margin: 0;
      padding: var(--s12) 0 var(--s12) 1.5em;
      color: var(--ink-2);
    }
  `,
})
export class ClearwaterNorvuMachineDrainWaterPage implements OnInit {
  private readonly client = inject(WaterService);
  private readonly events = inject(EventsBusService);
  private readonly leave = leavePage();
  private readonly switchPower = powerSwitch(async virtualId => {
    const reply = await firstValueFrom(this.client.getDeviceDetail({ virtualId }));
    return reply.data?.device;
  });

  /** The machine's virtual id; what its detail knew of it comes as text. */
  readonly deviceId = input('');
  readonly isDraining = input('');
  readonly temperature = input('');

  protected readonly state = linkedSignal(() => stateAtOpening(this.isDraining(), this.temperature()));
  protected readonly look = computed(() => LOOKS[this.state()]);
  protected readonly red = RED_BUTTON;

  private readonly untilEmpty = pollUntil((_: void) => ({
    every: THREE_MINUTES,
    ask: () => this.client.getDrainWaterStatus({ deviceId: this.deviceId() }),
    reached: ({ drainStatus }) => drainStatus === 0,
  }));

  ngOnInit() {
    if (this.state() === 'draining') void this.follow();
  }

  protected readonly start = command(() => ({
    busy: '指令下发中',
    send: () => this.client.drainWater({ deviceId: this.deviceId(), mode: 1 }),
    done: () => void this.follow(),
  }));

  protected readonly stop = command(() => ({
    ask: { header: '提醒', message: '确定要停止排水吗？', confirm: '确定', mustAnswer: true },
    busy: '指令下发中',
    send: () => this.client.drainWater({ deviceId: this.deviceId(), mode: 2 }),
    changed: () => this.events.$emit('drainingStopped'),
    said: () => '排水已停止',
    done: () => this.leave(),
  }));

  protected readonly turnOff = command((_: void, given) => ({
    ask: { header: '提醒', message: '确定要关机吗？', confirm: '确定', mustAnswer: true },
    busy: '正在下发关机指令,请耐心等待30秒',
    ...this.switchPower({ virtualId: this.deviceId(), mode: 0 }, given),
    changed: () => this.events.$emit('clearWaterDeviceListRefresh'),
    done: () => this.leave(),
  }));

  private async follow() {
    this.state.set('draining');
    if (await this.untilEmpty()) this.state.set('drained');
  }
}
