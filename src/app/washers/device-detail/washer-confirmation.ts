import type { Washer, WasherCommand } from '@api/washer.records';
import { KZQ } from '@api/washer-types';

/** What a washer is told once the operator agrees: the command itself, or to reset, which also ends its order. */
interface Confirmation {
  /** Absent when nothing needs to be asked; empty when there is nothing to say. */
  message?: string;
  /** Absent when the washer cannot do it now: the message says so, and nothing is sent. */
  send?: 'command' | 'reset';
}

interface Circumstances {
  washer: Pick<Washer, 'deviceStatus' | 'deviceTypeId'>;
  /** Somebody's order is running on it. */
  hasOrder: boolean;
  /** It is reached over Bluetooth: the operator must stand beside it. */
  near: boolean;
}

/** What the operator is asked before a command goes to a washer; undefined when the command makes no sense now. */
export function confirmationFor(
  command: WasherCommand,
  { washer, hasOrder, near }: Circumstances,
): Confirmation | undefined {
  const status = washer.deviceStatus;
  const isBusy = status === 'work' || status === 'fault';
  const ask = (message: string): Confirmation => ({ message, send: 'command' });
  const restart = ask(near ? '已靠近设备1米以内，确定重启?' : '确定重启吗？');

  if (command === 'drain') {
    if (isBusy) return { message: '此状态无法执行，设备空闲后方可执行!' };
    return ask(status === 'idle' ? '下发排水指令后，洗衣机将执行排水功能!' : '');
  }
  if (status === 'offline') return { send: 'command' };

  if (command === 'setIdle' && isBusy) {
    const message = hasOrder
      ? '完成该操作后，设备对应的订单将结束且不会自动退款~'
      : '操作后，设备自动变为空闲状态';
    return { message, send: 'reset' };
  }
  if (status === 'idle') {
    if (command === 'switchOff') return restart;
    if (command === 'highTempSelfClean') {
      return ask(near ? '已靠近设备1米以内，确定启动？' : '确定启动吗？');
    }
    if (command === 'selfClean') {
      const question =
        washer.deviceTypeId === KZQ
          ? '确定给设备进行筒自洁吗？'
          : '请先按洗衣机上的筒自洁按钮，确认给设备进行筒自洁吗？';
      return ask(near ? `已靠近设备1米以内，${question}` : question);
    }
  }
  if (isBusy || status === 'disable') {
    if (command === 'switchOff' && !hasOrder) return restart;
    if (command === 'switchOff') {
      const warning = '用户正在洗衣中，【重启】后，洗衣机将停止运行！';
      return ask(near ? `${warning}已靠近设备1米以内，确定重启？` : warning);
    }
    if (command === 'continueWash') {
      return ask(
        near
          ? '请靠近设备1米以内，确保设备故障已解除，确定‘继续洗衣’？'
          : '请确保设备故障已解除，确认‘继续洗衣’？',
      );
    }
  }
  return undefined;
}
