import { Component, computed, inject, input, signal } from '@angular/core';
import { type FreeWaterHelp, ShowerConstants } from '@api/shower.constants';
import type { Shower } from '@api/shower.records';
import { ShowerService } from '@api/shower.service';
import { EventsBusService } from '@core/events-bus.service';
import { ToastService } from '@core/toast.service';
import type { DeviceRecord } from '@devices/detail/device-record';
import { ToggleComponent } from '@ui/buttons/toggle.component';
import { CheckPermissionDirective } from '@ui/directives/check-permission.directive';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { command } from '@ui/flow/command';
import { IconComponent } from '@ui/icons/icon.component';
import { AlertCustomedComponent } from '@ui/popups/alert-customed.component';
import { FreeWaterHelpComponent } from '../free-water-help.component';
import { DISABLED, FIRST_WITH_KEYS, is4G, isMesh, isOnNetwork } from './shower-controls';

interface FreeWaterRow {
  name: '联网' | '脱网';
  help: FreeWaterHelp;
  isFree: boolean;
}

/** A change that the operator is asked about. */
interface Change extends FreeWaterRow {
  shower: Shower;
}

/** Whether a shower gives water without an order: while it is in the network, and while it is cut off. */
@Component({
  selector: 'app-free-water',
  imports: [
    AlertCustomedComponent,
    CheckPermissionDirective,
    DataBuriedPointDirective,
    FreeWaterHelpComponent,
    IconComponent,
    ToggleComponent,
  ],
  host: { class: 'rows' },
  template: `
    @for (row of rows(); track row.name) {
      <div class="row">
        <span>
          {{ row.name }}免费模式
          <button
            type="button"
            class="link hint"
            [attr.aria-label]="row.help.title + '说明'"
            (click)="explain(row)"
          >
            <app-icon class="icon is-minor" name="helpCircleOutline" />
          </button>
        </span>
        <span [appDataBuriedPoint]="'淋浴设备详情-' + row.name + '免费模式'">{{
          row.isFree ? '免费取水' : '付费取水'
        }}</span>
        <app-toggle
          appCheckPermission="showerDeviceFreeWater"
          [appDataBuriedPoint]="'淋浴设备详情-' + row.name + '免费模式'"
          [value]="row.isFree"
          (handleChange)="ask(row)"
        />
      </div>
    }

    <app-alert-customed
      needCancel
      title="谨慎提醒"
      confirmText="确认"
      [isShow]="!!change()"
      (closeAlertFn)="change.set(undefined)"
      (handleCancelFn)="change.set(undefined)"
      (handleConfirmFn)="confirm(change()!)"
    >
      @for (line of words(); track line) {
        <p>{{ line }}</p>
      }
    </app-alert-customed>
    <app-free-water-help [help]="help()" [(open)]="helping" />
  `,
})
export class FreeWaterComponent {
  private readonly client = inject(ShowerService);
  private readonly toast = inject(ToastService);
  private readonly events = inject(EventsBusService);

  readonly record = input.required<DeviceRecord<Shower>>();

  protected readonly rows = computed((): FreeWaterRow[] => {
    const shower = this.record().device();
    if (!shower || !isOnNetwork(shower)) return [];
    const online: FreeWaterRow = {
      name: '联网',
      help: ShowerConstants.ONLINE_FREE_MODE_HELP,
      isFree: !!shower.isFree,
    };
    const offline: FreeWaterRow = {
      name: '脱网',
      help: ShowerConstants.OFFLINE_FREE_MODE_HELP,
      isFree: (shower.isFreeOffline ?? 0) > 0,
    };
    const hasBoth = is4G(shower) || (isMesh(shower) && shower.subDeviceType !== FIRST_WITH_KEYS);
    return hasBoth ? [online, offline] : [online];
  });

  protected readonly helping = signal(false);
  protected readonly help = signal<FreeWaterHelp>(ShowerConstants.ONLINE_FREE_MODE_HELP);
  protected readonly change = signal<Change | undefined>(undefined);
  protected readonly words = computed(() => (this.change() ? wordsFor(this.change()!) : []));

  protected explain({ help }: FreeWaterRow) {
    this.help.set(help);
    this.helping.set(true);
  }

  /** What is free now becomes paid, and the other way round. */
  protected ask(row: FreeWaterRow) {
    const shower = this.record().device()!;
    if (shower.status === DISABLED) this.toast.showToast('设备已停用，无法设置');
    else this.change.set({ ...row, isFree: !row.isFree, shower });
  }

  protected confirm(change: Change) {
    if (change.name === '联网') this.setOnline(change);
    else this.setOffline(change);
  }

  private readonly renewList = () => this.events.$emit('showerDeviceListRefresh');

  private readonly setOnline = command(({ isFree, shower: { virtualId } }: Change) => ({
    send: () => this.client.setPayModeReq({ virtualId, mode: isFree ? 1 : 2 }),
    changed: () => {
      this.change.set(undefined);
      this.renewList();
    },
    said: () => `联网模式设置${modeOf(isFree)}成功`,
    reload: () => this.record().reload(),
  }));

  private readonly setOffline = command(({ isFree, shower: { virtualId } }: Change) => {
    this.change.set(undefined);
    return {
      busy: '设置中,请稍后...',
      send: () =>
        this.client.freeWaterOfflineBatch({ storeIds: [], isFree: isFree ? 2 : 1, deviceIds: [virtualId] }),
      changed: this.renewList,
      said: result => `脱网模式设置${modeOf(isFree)}${(result?.failed ?? 0) > 0 ? '失败' : '成功'}`,
      reload: () => this.record().reload(),
    };
  });
}

const modeOf = (isFree: boolean) => (isFree ? '免费模式' : '付费模式');

/** What the change means for those who shower. */
function wordsFor({ name, isFree, shower: { subDeviceType = 0 } }: Change) {
  const back = '记得切换回来哦~';
  if (name === '脱网') {
    return isFree
      ? ['【脱网免费】设置成功后，设备屏幕点亮“免费”图标，点击“开始”按钮，可以直接用水', back]
      : ['【脱网付费】设置成功后，需要下单支付，才可以取水哦'];
  }
  if (!isFree) return ['【付费模式】设置成功后，需要下单支付，才可以取水哦'];
  if (subDeviceType < 2 || subDeviceType > 6) return [back];
  const code = subDeviceType === FIRST_WITH_KEYS ? '任意码' : '任意8位码';
  return [`【联网免费】设置成功后，输入${code}，可以直接用水`, back];
}
