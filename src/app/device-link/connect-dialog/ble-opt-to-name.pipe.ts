import { Pipe, PipeTransform } from '@angular/core';

const VERBS: Record<string, string | undefined> = {
  bind: '绑定',
  delete: '解绑',
  upgrade: '升级',
  control: '控制',
  sync: '同步',
};

/** What an operation does with a device, as one verb. */
@Pipe({ name: 'bleOpt2name' })
export class BleOptToNamePipe implements PipeTransform {
  transform(optionType = '') {
    return VERBS[optionType] ?? '连接';
  }
}
