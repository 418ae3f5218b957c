import { Component, input } from '@angular/core';

@Component({
  selector: 'app-ble-connecting',
  host: { role: 'status' },
  template: `
    <img src="./assets/images/ble-loading.gif" alt="" />
    <p>正在连接设备，请不要关闭此页面</p>
    <b aria-hidden="true">{{ second() }}s</b>
  `,
  styles: `
    :host {
      display: grid;
      justify-items: center;
      gap: var(--s8);
      margin-block: auto;
      padding-block-end: 20%;
    }
    img {
      inline-size: 17.67rem;
    }
    p {
      color: var(--ink-2);
    }
    b {
      font-size: var(--hero);
      line-height: 1.2;
    }
  `,
})
export class BleConnectingComponent {
  readonly second = input(1);
}
