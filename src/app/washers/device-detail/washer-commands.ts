import { effect, inject, signal, untracked } from '@angular/core';
import { ModuleType } from '@api/device.constants';
import { hasBluetooth, hasBluetoothOnly } from '@api/washer.constants';
import type { BatchStartRequest, Washer, WasherCommand, WasherProgram } from '@api/washer.records';
import { WasherService } from '@api/washer.service';
import type { Reply } from '@core/request.service';
import { ToastService } from '@core/toast.service';
import type { WasherRecord, WhileFree } from '@devices/detail/washer-record';
import { type SignalRow, signalRows } from '@devices/detail/signal-sheet.component';
import { AlertController } from '@ionic/angular';
import { command, type CommandSteps, confirmed } from '@ui/flow/command';
import { latest } from '@ui/flow/latest';
import { outliving } from '@ui/flow/outliving';
import { ownLoading } from '@ui/flow/own-loading';
import { pollUntil } from '@ui/flow/poll-until';
import { map } from 'rxjs';
import { programStart } from '../program-start';
import { StartOnceService } from '../start-once.service';
import { isDrum } from '../washer-types';
import { WasherLinkService } from '../washer-link.service';
import { confirmationFor } from './washer-confirmation';

/** These go the usual way of the washer's module; for any other command the operator may have to choose one. */
const WITHOUT_CHOICE: WasherCommand[] = ['drain', 'setIdle'];

/** What the control bar of a washer's detail does. Each command looks first at how the washer is now. */
export function washerCommands(record: WasherRecord) {
  const client = inject(WasherService);
  const link = inject(WasherLinkService);
  const alerts = inject(AlertController);
  const toast = inject(ToastService);

  const control = command(async (cmd: WasherCommand): Promise<CommandSteps<unknown> | undefined> => {
    const { virtualId, moduleType } = record.device()!;
    const way = WITHOUT_CHOICE.includes(cmd) ? moduleType : await link.chooseWay(moduleType);
    if (way === undefined) return undefined;
    const whileFree = record.whileFree(virtualId);
    const now = await record.look(virtualId);
    if (!now) return undefined;
    const { washer, order } = now;

    const near = hasBluetooth(way);
    const confirmation = confirmationFor(cmd, { washer, hasOrder: order > 0, near });
    if (!confirmation) return undefined;
    const { message, send } = confirmation;
    const question = { header: '温馨提醒', message, confirm: '确认' };
    if (!send) {
      await confirmed(alerts, question);
      return undefined;
    }
    const overBluetooth = send === 'command' && hasBluetoothOnly(way);
    const onlyIfUnchanged = (act: () => Reply) => (order ? record.whileServing(washer, act) : whileFree(act));
    const obey = (): Reply => {
      if (send === 'reset') return client.resetDeviceReq({ virtualId });
      return client.controlDeviceSingle(cmd, { deviceId: virtualId });
    };
    return {
      ask: message === undefined ? undefined : question,
      busy: overBluetooth ? undefined : '指令下发中...',
      send: overBluetooth ? () => link.control(cmd, way, washer, onlyIfUnchanged) : onlyIfUnchanged(obey),
      reload: () => record.follow(),
      done: () => toast.showToast('操作成功！'),
    };
  });

  return { control, ...remoteStart(record), ...signalQuery(record) };
}

/** A program for this one washer, chosen from a sheet. */
function remoteStart(record: WasherRecord) {
  const client = inject(WasherService);
  const toast = inject(ToastService);
  const completeRequest = programStart();
  const starts = inject(StartOnceService);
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

  const chooseProgram = command(async () => {
    if (await readyWasher()) choosingProgram.set(true);
    return undefined;
  });

  /** The sheet may have been open for long. */
  const startProgram = command(async (program: WasherProgram) => {
    chosenProgram.set(program);
    const whileFree = record.whileFree(record.device()!.virtualId);
    const washer = await readyWasher();
    if (!washer) return undefined;
    const request = await completeRequest({
      cmd: program.command,
      virtualIds: [washer.virtualId],
      hasDrum: isDrum(washer),
      cold: ['spin'],
    });
    return request && send(request, whileFree);
  });

  const send = (request: BatchStartRequest, whileFree: WhileFree) => {
    choosingProgram.set(false);
    return {
      busy: '指令下发中...',
      send: () => starts.start(request, execute => whileFree(execute)()),
      reload: () => record.follow(),
      done: (data?: { recordId: unknown }) =>
        data?.recordId ? toast.showToast('远程启动指令下发成功！') : undefined,
    };
  };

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
  const loading = ownLoading();
  const signalRowsShown = signal<SignalRow[]>([]);
  const showingSignal = signal(false);
  let asking = false;
  const end = () => {
    loading.hide();
    asking = false;
  };

  const poll = outliving(() =>
    pollUntil(({ virtualId, moduleType }: Washer) => {
      const isMesh = moduleType === ModuleType.TYPE_WIFI_MESH;
      return {
        every: SIGNAL_QUESTION_MS,
        after: isMesh ? 0 : SIGNAL_QUESTION_MS,
        tries: isMesh ? 1 : 5,
        // Without any data there is no reading either.
        ask: () => client.getSignal({ virtualId }).pipe(map(reply => ({ data: {}, ...reply }))),
        reached: reading => typeof reading === 'string',
        refused: end,
      };
    }),
  );

  const querySignal = async () => {
    if (asking) return;
    asking = true;
    loading.show();
    const washer = record.device()!;
    const isMesh = washer.moduleType === ModuleType.TYPE_WIFI_MESH;
    const reading = readingOf(await poll(washer));
    if (!reading && !isMesh) await new Promise(resolve => setTimeout(resolve, SIGNAL_QUESTION_MS));
    end();
    if (!reading) return toast.showToast('查询信号失败');
    const fields = Object.keys(reading).filter(field => SIGNAL_FIELDS.includes(field));
    signalRowsShown.set(
      signalRows(reading, fields, isMesh ? ['signalStrengthParent', 'signalStrengthRouter'] : []),
    );
    showingSignal.set(true);
  };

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
