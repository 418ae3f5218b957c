/*
 * Pins down, state by state, what `confirmationFor` returns for a command. Each row of the table
 * gives the command, the washer's state, the circumstances, the expected message and the expected
 * `send`. The last test covers pairs that have no result at all.
 */
import type { DeviceStatus } from '@api/device-kind.records';
import type { WasherCommand } from '@api/washer.records';
import { confirmationFor } from './washer-confirmation';

describe('what is asked before a command goes to a washer', () => {
  const ask = (
    command: WasherCommand,
    deviceStatus: DeviceStatus,
    circumstances: { hasOrder?: boolean; near?: boolean; deviceTypeId?: number } = {},
  ) => {
    // With these defaults a row names only the circumstances that matter to it.
    const { hasOrder = false, near = false, deviceTypeId = 1 } = circumstances;
    return confirmationFor(command, { washer: { deviceStatus, deviceTypeId }, hasOrder, near });
  };

  // The first row expects a message but no `send`, so nothing would go out; the last expects
  // `send` without a message, so nothing is asked. `as const` keeps the literal types, which the
  // parameters of `ask` require.
  it.each([
    ['drain', 'work', {}, '此状态无法执行，设备空闲后方可执行!', undefined],
    ['drain', 'idle', { hasOrder: true }, '下发排水指令后，洗衣机将执行排水功能!', 'command'],
    ['drain', 'offline', {}, '', 'command'],
    ['switchOff', 'idle', { hasOrder: true }, '确定重启吗？', 'command'],
    ['switchOff', 'work', { near: true }, '已靠近设备1米以内，确定重启?', 'command'],
    ['switchOff', 'fault', { hasOrder: true }, '用户正在洗衣中，【重启】后，洗衣机将停止运行！', 'command'],
    [
      'switchOff',
      'disable',
      { hasOrder: true, near: true },
      '用户正在洗衣中，【重启】后，洗衣机将停止运行！已靠近设备1米以内，确定重启？',
      'command',
    ],
    ['setIdle', 'work', { hasOrder: true }, '完成该操作后，设备对应的订单将结束且不会自动退款~', 'reset'],
    ['setIdle', 'fault', {}, '操作后，设备自动变为空闲状态', 'reset'],
    ['highTempSelfClean', 'idle', { near: true }, '已靠近设备1米以内，确定启动？', 'command'],
    ['selfClean', 'idle', { deviceTypeId: 8 }, '确定给设备进行筒自洁吗？', 'command'],
    [
      'selfClean',
      'idle',
      { near: true },
      '已靠近设备1米以内，请先按洗衣机上的筒自洁按钮，确认给设备进行筒自洁吗？',
      'command',
    ],
    ['continueWash', 'fault', { hasOrder: true }, '请确保设备故障已解除，确认‘继续洗衣’？', 'command'],
    ['setIdle', 'offline', { hasOrder: true }, undefined, 'command'],
  ] as const)('%s while %s %o', (command, status, circumstances, message, send) =>
    expect(ask(command, status, circumstances)).toEqual({
      ...(message !== undefined && { message }),
      ...(send && { send }),
    }),
  );

  it('sends nothing where the command makes no sense any more', () => {
    // Undefined differs from a result without `send`: the caller then shows nothing, not even an
    // explanation.
    expect(ask('setIdle', 'idle')).toBeUndefined();
    expect(ask('continueWash', 'idle')).toBeUndefined();
    expect(ask('selfClean', 'work')).toBeUndefined();
  });
});
