import { effect, inject, signal, untracked } from '@angular/core';
import type { DeviceDetail, DeviceStatus } from '@api/device-kind.records';
import { ModuleType } from '@api/device.constants';
import { hasBluetooth, hasBluetoothOnly } from '@api/washer.constants';
import type { Washer, WasherCommand, WasherProgram } from '@api/washer.records';
import { WasherService } from '@api/washer.service';
import type { Reply, ReplyEnvelope } from '@core/request.service';
import { ToastService } from '@core/toast.service';
import { OBEYS_WITHIN_MS } from '@devices/device-changes.service';
import type { WasherRecord } from '@devices/detail/washer-record';
import { type SignalRow, signalRows } from '@devices/detail/signal-sheet.component';
import { command, type CommandSteps } from '@ui/flow/command';
import { latest } from '@ui/flow/latest';
import { pollUntil } from '@ui/flow/poll-until';
import { catchError, defer, map, of, switchMap, timer } from 'rxjs';
import { programStart } from '../program-start';
import { startOnce } from '../start-once';
import { isDrum } from '../washer-types';
import { WasherLinkService } from '../washer-link.service';
import { confirmationFor } from './washer-confirmation';

/** These go the usual way of the washer's module; for any other command the operator may have to choose one. */
const WITHOUT_CHOICE: WasherCommand[] = ['drain', 'setIdle'];

/** How a washer is once it has obeyed. */
const BECOMES: Partial<Record<WasherCommand, DeviceStatus>> = {
  switchOff: 'idle',
  setIdle: 'idle',
  selfClean: 'work',
  highTempSelfClean: 'work',
  continueWash: 'work',
};

/** What the control bar of a washer's detail does. Each command looks first at how the washer is now. */
export function washerCommands(record: WasherRecord) {
  const client = inject(WasherService);
  const link = inject(WasherLinkService);

  const control = command(async (cmd: WasherCommand, given): Promise<CommandSteps<unknown> | undefined> => {
    const { virtualId, moduleType } = record.device()!;
    const way = WITHOUT_CHOICE.includes(cmd) ? moduleType : await given(link.chooseWay(moduleType));
    const { washer, order } = await given(record.look(virtualId));

    const near = hasBluetooth(way);
    const confirmation = confirmationFor(cmd, { washer, hasOrder: order > 0, near });
    if (!confirmation) return undefined;
    const { message, send } = confirmation;
    const question = { header: '温馨提醒', message, confirm: '确认' };
    if (!send) {
      await given(question);
      return undefined;
    }
    const overBluetooth = send === 'command' && hasBluetoothOnly(way);
    const onlyIfUnchanged = (act: () => Reply) =>
      order ? record.whileServing(washer, act) : record.whileFree(virtualId, act, washer);
    const status = BECOMES[cmd];
    /** What the washer tells by itself. An order that has begun since is no work of this command. */
    const hasObeyed = ({ device }: DeviceDetail<Washer>) =>
      status !== washer.deviceStatus &&
      device.deviceStatus === status &&
      (status === 'idle' || device.orderId === washer.orderId);
    const isDone = async (reached: boolean) => reached && hasObeyed(await found(record.detail.again()));
    const obey = (): Reply => {
      if (send === 'reset') return client.resetDeviceReq({ virtualId });
      return client.controlDeviceSingle(cmd, { deviceId: virtualId });
    };
    return {
      ask: message === undefined ? undefined : question,
      busy: overBluetooth ? undefined : '指令下发中...',
      send: () => {
        if (overBluetooth) return link.control(cmd, way, washer, { isDone, onlyIf: onlyIfUnchanged });
        return onlyIfUnchanged(() => {
          if (!status || status === washer.deviceStatus) return obey();
          return obey();
        })();
      },
      reload: () => record.follow(),
      said: () => '操作成功！',
    };
  });

  return { control, ...remoteStart(record), ...signalQuery(record) };
}

/** A program for this one washer, chosen from a sheet. */
function remoteStart(record: WasherRecord) {
  const client = inject(WasherService);
  const toast = inject(ToastService);
  const completeRequest = programStart();
  const start = startOnce({ restarted: true });
  const choosingProgram = signal(false);
  /** The program that was tapped last. */
  const chosenProgram = signal<WasherProgram | undefined>(undefined);
  const programs = latest(({ deviceTypeId, serviceSubjectId, sn }: Washer) =>
    client.getProgramsById({ deviceTypeId, serviceSubjectId, sn }),
  );
  // They are there when the sheet opens.
  effect(() => {
    const washer = record.device();
    if (washer && !untracked(programs.value)) void programs.load(washer);
  });

  /** The washer as it is now when a program can start on it; else the operator hears why not. */
  const readyWasher = async () => {
    const washer = await record.reload();
    if (!washer) return undefined;
    const isNear = hasBluetoothOnly(washer.moduleType);
    if (!isNear && washer.deviceStatus === 'idle') return washer;
    toast.showToast(isNear ? '蓝牙设备不支持远程启动!' : '此状态无法执行，设备空闲后方可执行!');
    return undefined;
  };

  /** The washer as it was when its programs came up: the page below them goes on renewing itself. */
  let offered: Washer | undefined;
  const chooseProgram = command(async (_: void, given) => {
    offered = await given(readyWasher());
    choosingProgram.set(true);
    return undefined;
  });

  /** The sheet may have been open for long. */
  const startProgram = command(async (program: WasherProgram, given) => {
    chosenProgram.set(program);
    const washer = await given(readyWasher());
    // He has closed the sheet meanwhile.
    if (!choosingProgram()) return undefined;
    const choice = {
      cmd: program.command,
      virtualIds: [washer.virtualId],
      hasDrum: isDrum(washer),
      cold: ['spin'],
    };
    const request = await given(completeRequest(choice, given));
    choosingProgram.set(false);
    return {
      busy: '指令下发中...',
      send: () =>
        start(certainly, request, execute => record.whileFree(washer.virtualId, execute, offered)()),
      reload: () => record.follow(),
      said: data => (data?.recordId ? '远程启动指令下发成功！' : ''),
    };
  });

  return { choosingProgram, chosenProgram, programs, chooseProgram, startProgram };
}

const SIGNAL_FIELDS = [
  'signalStrength',
  'signalECL',
  'signalCellID_high',
  'signalPCI',
  'signalSNR',
  'linkQuality',
  'signalStrengthParent',
  'layer',
  'signalStrengthRouter',
  'totalNodeNum',
  'wifiChannel',
];

const SIGNAL_QUESTION_MS = 3000;

/**
 * The module answers with an empty record until it has measured; a mesh module knows at once. The question goes on when
 * the operator leaves: he hears when the module could not be read.
 */
function signalQuery(record: WasherRecord) {
  const client = inject(WasherService);
  const toast = inject(ToastService);
  const signalRowsShown = signal<SignalRow[]>([]);
  const showingSignal = signal(false);

  const poll = pollUntil(
    ({ virtualId, moduleType }: Washer) => {
      const isMesh = moduleType === ModuleType.TYPE_WIFI_MESH;
      return {
        every: SIGNAL_QUESTION_MS,
        after: isMesh ? 0 : SIGNAL_QUESTION_MS,
        tries: isMesh ? 1 : 5,
        // A failed question, which he has read of, ends it too.
        ask: () =>
          client.getSignal({ virtualId }).pipe(
            map(({ code, data = {} }) => ({ code: 0, data: { code, reading: data } })),
            catchError(() => of({ code: 0, data: { code: -1, reading: {} } })),
          ),
        reached: ({ code, reading }: { code: number; reading: unknown }) =>
          code !== 0 || typeof reading === 'string',
      };
    },
    { outliving: true },
  );

  const read = async (washer: Washer, isMesh: boolean): Promise<ReplyEnvelope<object>> => {
    const answer = await poll(washer);
    if (answer?.code) return { code: answer.code };
    const data = readingOf(answer?.reading);
    if (data) return { code: 0, data };
    if (!isMesh) await new Promise(resolve => setTimeout(resolve, SIGNAL_QUESTION_MS));
    toast.showToast('查询信号失败');
    return { code: -1 };
  };

  const querySignal = command<void, object>(() => {
    const washer = record.device()!;
    const isMesh = washer.moduleType === ModuleType.TYPE_WIFI_MESH;
    return {
      busy: 'loading...',
      send: () => defer(() => read(washer, isMesh)),
      done: (reading = {}) => {
        const fields = Object.keys(reading).filter(field => SIGNAL_FIELDS.includes(field));
        signalRowsShown.set(
          signalRows(reading, fields, isMesh ? ['signalStrengthParent', 'signalStrengthRouter'] : []),
        );
        showingSignal.set(true);
      },
    };
  });

  return { querySignal, showingSignal, signalRows: signalRowsShown };
}

/** The record in a JSON text; undefined when it holds none. */
function readingOf(text: unknown): object | undefined {
  try {
    const reading: unknown = typeof text === 'string' ? JSON.parse(text) : undefined;
    return reading && typeof reading === 'object' ? reading : undefined;
  } catch {
    return undefined;
  }
}
