import { Component, computed, inject, input, model } from '@angular/core';
import type { ListedShower } from '@api/shower.records';
import { ShowerService } from '@api/shower.service';
import type { DeviceList, InStore } from '@devices/device-list/device-list';
import { NorvubuttonComponent } from '@ui/buttons/norvubutton.component';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { command } from '@ui/flow/command';
import { PopupCustomComponent } from '@ui/popups/popup-custom.component';

/** What the platform concludes from the orders of a shower: no water comes, or its valve does not obey. */
export interface Suspicion {
  part: 'flow' | 'valve';
  shower: InStore<ListedShower>;
}

interface Explanation {
  title: string;
  reasons: string[];
  rule: string;
}

const EXPLANATIONS: Record<Suspicion['part'], (shower: ListedShower) => Explanation> = {
  flow: ({ flowWarnTime }) => ({
    title: '疑似出水故障解释',
    reasons: ['1、停水导致', '2、流量计接线异常/流量计损坏不计量', '3、电磁阀异常不开阀门'],
    rule: `每笔订单结账成功后，累计开阀时长（累计开启电磁阀的时长）>${flowWarnTime ?? ''}秒，但水量=0mL，则判断出水异常。`,
  }),
  valve: ({ valveWarnOrders, valveWarnTime }) => ({
    title: '疑似阀体异常解释',
    reasons: [
      '1、停水或连续多次忘记打开调温开关导致',
      '2、电磁阀因义务阻塞等原因，无法打开',
      '3、控制电路存在异常，无法正常下达开发指令',
    ],
    rule: `设备连续${valveWarnOrders ?? ''}笔订单满足，结账成功后，累计开阀时长（“开阀指令下达”至“关阀指令下达”时长）<${valveWarnTime ?? ''}秒，但水量=0mL，则判断为疑似阀体异常。`,
  }),
};

/** Explains a suspicion, and takes it back once the operator has looked at the shower. */
@Component({
  selector: 'app-suspicion-sheet',
  imports: [DataBuriedPointDirective, NorvubuttonComponent, PopupCustomComponent],
  template: `
    <app-popup-custom
      bold
      [isShowPopup]="!!suspicion()"
      [tipText]="shown()?.title"
      (closePopupClick)="suspicion.set(undefined)"
    >
      @if (shown(); as text) {
        <h3>可能导致该故障的原因如下</h3>
        @for (reason of text.reasons; track reason) {
          <p>{{ reason }}</p>
        }
        <h3>判断条件</h3>
        <p>{{ text.rule }}</p>
        <h3>其他说明</h3>
        <p>该故障不影响用户继续下单，仍然可以继续下单使用</p>
        <app-norvubutton
          buttonText="已线下排查，解除故障"
          [appDataBuriedPoint]="'淋浴列表-' + text.title + '-已线下排查，解除故障'"
          (clickFn)="relieve()"
        />
      }
    </app-popup-custom>
  `,
  styles: `
    h3 {
      padding-block: var(--s12) var(--s4);
      font-weight: var(--strong);
    }
    p {
      color: var(--ink-2);
    }
    app-norvubutton {
      margin-block-start: var(--s16);
    }
  `,
})
export class SuspicionSheetComponent {
  private readonly client = inject(ShowerService);

  readonly suspicion = model<Suspicion | undefined>();
  /** The list in which the shower stands. */
  readonly showers = input.required<DeviceList<ListedShower>>();

  protected readonly shown = computed(() => {
    const suspicion = this.suspicion();
    return suspicion && EXPLANATIONS[suspicion.part](suspicion.shower);
  });

  protected readonly relieve = command(() => {
    const suspicion = this.suspicion();
    if (!suspicion) return undefined;
    const { part, shower } = suspicion;
    const { virtualId } = shower;
    const close = () => this.suspicion.set(undefined);
    return {
      send: () =>
        part === 'flow'
          ? this.client.resetFlowErr({ virtualId })
          : this.client.resetValveError({ virtualId }),
      changed: close,
      failed: close,
      said: () => '操作成功',
      reload: () => this.showers().refresh(),
    };
  });
}
