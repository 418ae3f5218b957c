/*
 * Builds the actions behind a washer's control bar: direct commands, the remote start of a program
 * and the query of the module's signal. `washerCommands` joins them into one object, and its parts
 * share the given `WasherRecord`, which supplies the washer and its reloads. They call `inject`,
 * and one sets up an effect, so everything has to be called in an injection context.
 */
import { effect, inject, signal, untracked } from '@angular/core';
import type { DeviceKey } from '@api/device-kind.records';
import { ModuleType } from '@api/device.constants';
import type { Id } from '@api/values';
import { hasBluetooth, hasBluetoothOnly } from '@api/washer.constants';
import type { WasherCommand, WasherProgram } from '@api/washer.records';
import { WasherService } from '@api/washer.service';
import { isDrum } from '@api/washer-types';
import type { WasherRecord } from '@devices/detail/washer-record';
import { type SignalRow, signalRows } from '@devices/detail/signal-sheet.component';
import { command, type CommandSteps } from '@ui/flow/command';
import { latest } from '@ui/flow/latest';
import { firstValueFrom } from 'rxjs';
import { programStart } from '../program-start';
import { WasherLinkService } from '../washer-link.service';
import { confirmationFor } from './washer-confirmation';

/** These go the usual way of the washer's module; for any other command the operator may have to choose one. */
const WITHOUT_CHOICE: WasherCommand[] = ['drain', 'setIdle'];

/** What the control bar of a washer's detail does. Each command looks first at how the washer is now. */
export function washerCommands(record: WasherRecord, changed: () => void) {
  const client = inject(WasherService);
  const link = inject(WasherLinkService);

  const control = command(async (cmd: WasherCommand, given): Promise<CommandSteps<unknown> | undefined> => {
    const { virtualId, moduleType } = record.device()!;
    // Comes before the confirmation, whose wording depends on whether the chosen way is near the
    // washer.
    const way = WITHOUT_CHOICE.includes(cmd) ? moduleType : await given(link.chooseWay(moduleType));
    // Asked after the choice, so that the confirmation is judged by the present state and not by
    // one loaded earlier.
    const { washer, order } = await given(record.look(virtualId));

    const confirmation = confirmationFor(cmd, { washer, hasOrder: order > 0, near: hasBluetooth(way) });
    // The command makes no sense in this state, such as 'setIdle' on an idle washer, and ends
    // without a word.
    if (!confirmation) return undefined;
    const { message, send } = confirmation;
    const question = { header: '温馨提醒', message, confirm: '确认' };
    // A message without `send` only explains, as for 'drain' on a working washer: it is shown and
    // nothing goes out.
    if (!send) {
      await given(question);
      return undefined;
    }
    return {
      ask: message === undefined ? undefined : question,
      // A 'reset', as for 'setIdle' on a working washer, has its own request, whatever the way.
      // Other commands use the link if the way is Bluetooth only, and otherwise go through the
      // platform.
      send: () => {
        if (send === 'reset') return client.resetDeviceReq({ virtualId });
        if (hasBluetoothOnly(way)) return link.control(cmd, way, washer);
        return client.controlDeviceSingle(cmd, { deviceId: virtualId });
      },
      changed,
      said: () => '操作成功！',
      reload: () => record.reload(),
    };
  });

  // The signal query gets no `changed`, since it only reads.
  return { control, ...remoteStart(record, changed), ...signalQuery(record) };
}

/** A program for this one washer, chosen from a sheet. */
function remoteStart(record: WasherRecord, changed: () => void) {
  const client = inject(WasherService);
  const completeRequest = programStart();
  const choosingProgram = signal(false);
  const programs = latest((washer: Parameters<typeof client.getProgramsById>[0]) =>
    client.getProgramsById(washer),
  );
  // They come with each load of the washer, and are there when the sheet opens.
  effect(() => {
    // `untracked` makes the effect depend on the load state alone; a change of the device by
    // itself does not load the programs again.
    const washer = record.detail.state() === 'ready' && untracked(record.device);
    if (!washer) return;
    const { deviceTypeId, serviceSubjectId, sn } = washer;
    void programs.load({ deviceTypeId, serviceSubjectId, sn });
  });

  const chooseProgram = command(async (_: void, given) => {
    // Reloaded first, so that both checks below see the washer as it is now.
    const { moduleType, deviceStatus } = await given(record.reload());
    if (hasBluetoothOnly(moduleType)) return '蓝牙设备不支持远程启动!';
    if (deviceStatus !== 'idle') return '此状态无法执行，设备空闲后方可执行!';
    choosingProgram.set(true);
    return undefined;
  });

  const startProgram = command<WasherProgram, { recordId: Id }>(async ({ command: cmd }, given) => {
    const washer = record.device()!;
    // The start goes out as a batch, here with a list of one washer.
    const choice = { cmd, virtualIds: [washer.virtualId], hasDrum: isDrum(washer), cold: ['spin'] };
    const request = await given(completeRequest(choice, given));
    // After the await on purpose: the sheet stays open while the request is being completed, and
    // also if that ends early.
    choosingProgram.set(false);
    return {
      busy: '指令下发中...',
      send: () => client.batchStartReq(request),
      changed,
      // The success text needs a `recordId`; an answer without one does not get it.
      said: started => (started?.recordId ? '远程启动指令下发成功！' : ''),
      reload: () => record.reload(),
    };
  });

  return { choosingProgram, programs, chooseProgram, startProgram };
}

/**
 * Only these keys of a reading are passed on as rows; others are dropped.
 */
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

/**
 * With a pause before each question, the module is asked after about 3, 6, 9, 12 and 15 seconds. A
 * sixth pause follows before giving up at about 18 seconds, plus the time the replies take.
 */
const QUESTIONS = 5;
const PAUSE_MS = 3000;

/** The reading of the communication module, as a text; without one it could not be measured. */
function signalQuery(record: WasherRecord) {
  const client = inject(WasherService);
  const rows = signal<SignalRow[]>([]);
  const showingSignal = signal(false);

  /** The module answers with an empty record until it has measured. It is asked on, also when the operator has left. */
  const measured = async (device: DeviceKey) => {
    for (let question = 1; ; question++) {
      await new Promise(resolve => setTimeout(resolve, PAUSE_MS));
      // Code 0 without data is no refusal, yet `said` finds no text in it and reports the failed
      // query.
      if (question > QUESTIONS) return { code: 0 };
      const reply = await firstValueFrom(client.getSignal(device));
      // A refusal ends the loop at once, and so does a text, which is the measurement. Code 0 with
      // anything else means asking again.
      if (reply.code !== 0 || typeof reply.data === 'string') return reply;
    }
  };

  const querySignal = command<void, string | object>(() => {
    const { virtualId, moduleType } = record.device()!;
    const knowsAtOnce = moduleType === ModuleType.TYPE_WIFI_MESH;
    return {
      busy: 'loading...',
      send: () => (knowsAtOnce ? client.getSignal({ virtualId }) : measured({ virtualId })),
      said: reading => (typeof reading === 'string' ? '' : '查询信号失败'),
      done: reading => {
        // Only a text can be parsed; without one the sheet stays closed.
        if (typeof reading !== 'string') return;
        const figures = JSON.parse(reading) as object;
        const fields = Object.keys(figures).filter(field => SIGNAL_FIELDS.includes(field));
        const raised = knowsAtOnce ? ['signalStrengthParent', 'signalStrengthRouter'] : [];
        rows.set(signalRows(figures, fields, raised));
        showingSignal.set(true);
      },
    };
  });

  return { querySignal, showingSignal, signalRows: rows };
}
