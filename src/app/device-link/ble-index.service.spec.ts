/*
 * Runs real Bluetooth operations through `BleIndexService` against a simulated phone and a
 * simulated platform, and checks the result together with what both sides have recorded. An
 * operation goes from `run` into the service; its requests end in `Platform.post`, which may
 * change the `World`, and its plugin calls end in `phone.calls`. The tests then read the state of
 * the world, the list of requests and the list of calls. Time is faked, so nothing moves until
 * `run` advances the clock. The `phone` object is shared by the whole file, so it is reset before
 * each test, while platform, world and service are made anew.
 */
import { TestBed } from '@angular/core/testing';
import type { FrameReport } from '@api/ble-api.service';
import { ModuleType } from '@api/device.constants';
import type { Flag } from '@api/values';
import { LogService } from '@core/log.service';
import { type ReplyEnvelope, RequestService } from '@core/request.service';
import { bluetooth } from '@native/bluetooth';
import { permission } from '@native/permission';
import { defer, delay, of } from 'rxjs';
import { Accounts } from '../../../sandbox/accounts/accounts';
import { Api, BASES } from '../../../sandbox/api';
import { checksOf } from '../../../sandbox/checks';
import { AREAS } from '../../../sandbox/areas';
import { Controllers } from '../../../sandbox/power-controllers/controllers';
import { Places } from '../../../sandbox/stores/places';
import { Refusal } from '../../../sandbox/refuse';
import { Showers } from '../../../sandbox/showers/showers';
import { Surroundings } from '../../../sandbox/surroundings';
import { BoxedWashers } from '../../../sandbox/washers/binding';
import { type BoundWasher, Washers } from '../../../sandbox/washers/washers';
import { World } from '../../../sandbox/world';
import { phone } from '../native/stand-ins/phone';
import { toPackages } from '../native/stand-ins/simulated-frames';
import { FRAME_SERVICE_UUIDS } from './ble-constants';
import { BleIndexService } from './ble-index.service';
import { type BleOperation, bleOptions } from './ble-operation';

/** The platform that the sandbox plays, without the way between: it answers at once, or when `slow` says so. */
class Platform {
  /**
   * Made after the fake timers are installed, so the world starts from the same clock that the
   * tests advance.
   */
  readonly world = new World(Date.now());
  readonly received: { path: string; fields: object }[] = [];
  /** Milliseconds until the reply, by path. */
  slow: Record<string, number> = {};
  /** What it says in place of its right answer, by path. */
  replies: Record<string, ReplyEnvelope> = {};
  private readonly api = new Api(checksOf(this.world));
  private readonly token: string;

  constructor() {
    for (const area of AREAS) area(this.api, this.world);
    const accounts = this.world.the(Accounts);
    this.token = `Bearer ${accounts.token(accounts.all[0])}`;
  }

  /**
   * Everything is read on subscription, not when the request is built, so a test can change `slow`
   * and `replies` in the middle of a run. The answer is worked out before the delay: a slow
   * request has already changed the world while its reply is still on the way. An entry in
   * `replies` skips the world altogether.
   */
  post(path: string, fields: object) {
    return defer(() => {
      this.received.push({ path, fields });
      return of(this.replies[path] ?? this.answer(path, fields)).pipe(delay(this.slow[path] ?? 0));
    });
  }

  requestsTo(path: string) {
    return this.received.filter(request => request.path === path);
  }

  private answer(path: string, fields: object): ReplyEnvelope {
    try {
      // The round trip through JSON hands over a copy and drops fields that are undefined, as
      // sending them would.
      const data = this.api.find('POST', BASES.management + path)!(
        JSON.parse(JSON.stringify(fields)),
        this.token,
      );
      return { code: 0, data };
    } catch (error) {
      // A refusal becomes an ordinary reply with its code instead of a failed stream, because
      // `BleRun.ask` tells a refusal by a code other than 0 and takes a failed stream for a lost
      // answer.
      const { code, message } = error as Refusal;
      return { code, message };
    }
  }
}

describe('a Bluetooth operation', () => {
  let platform: Platform;
  let ble: BleIndexService;

  beforeAll(async () => {
    phone.permissions = {};
    // The stand-ins load on their first call, which takes real time.
    await Promise.all([
      bluetooth.openBluetoothAdapter(),
      permission.checkSelfPermissions({ permissions: [] }),
    ]);
  });

  // The order matters: the clock is faked before the world reads it, and the platform stands in
  // for `RequestService` before the service is injected. `nearby` looks up the devices at each
  // fetch, so it sees what a test has changed since.
  beforeEach(() => {
    vi.useFakeTimers();
    platform = new Platform();
    const nearby = () => platform.world.the(Surroundings).allDevices();
    vi.stubGlobal('fetch', async () => ({ ok: true, json: async () => nearby() }));
    Object.assign(phone, { calls: [], answers: {}, permissions: {}, devices: undefined });
    TestBed.configureTestingModule({
      providers: [
        { provide: RequestService, useValue: platform },
        { provide: LogService, useValue: { log: vi.fn() } },
      ],
    });
    ble = TestBed.inject(BleIndexService);
  });

  afterEach(() => {
    vi.useRealTimers();
    vi.unstubAllGlobals();
  });

  /** Runs it for as long as a run may take, and gives its result or failure. */
  const run = async (operation: BleOperation) => {
    // The failure is turned into a value at once, so a rejection while the clock advances is
    // handled, and tests compare success and failure alike.
    const result = ble.bleConnect(bleOptions(operation)).catch(failure => failure);
    // The limit of 30 seconds counts only from the end of the permission check; the other 3
    // seconds leave room for that check and for disconnecting.
    await vi.advanceTimersByTimeAsync(33_000);
    return result;
  };
  /** What the connected device says unasked. */
  const hear = (packages: string[]) => {
    // Sends the packages one by one, in order, as notifications of the characteristic that carries
    // the device's frames.
    for (const value of packages) {
      const result = { characteristicId: FRAME_SERVICE_UUIDS.DEVICE_APP_DATA, value };
      phone.emit('ZelmorBluetoothlePlugin', 'onBLECharacteristicValueChange', { result });
    }
  };
  const callsOf = (name: string) =>
    phone.calls.filter(({ call }) => call === `ZelmorBluetoothlePlugin.${name}`);

  // A Cypress washer uses one type for everything. A Nordic one is bound and deleted as
  // `washerNodicBind`, but commanded as `washerNodicControl`.
  it.each([
    ['Cypress', 'washer', 'washer', '80219901', 5],
    ['Nordic', 'washerNodicBind', 'washerNodicControl', '80219902', 1],
  ] as const)(
    'binds, commands and deletes a washer with a %s module',
    async (_, binds, controls, deviceId, moduleType) => {
      const washers = platform.world.the(Washers);
      const { sn, macAddress } = platform.world
        .the(BoxedWashers)
        .all.find(({ virtualId }) => virtualId === deviceId)!;
      const place = {
        storeId: 1001,
        serviceSubjectId: 101,
        qrCode: '6620499001',
        qrCodeSn: sn,
        no: '88',
        moduleType,
      };
      // Looked up afresh on each call, since binding adds the washer to this list and deleting
      // takes it out.
      const bound = () => washers.all.find(({ virtualId }) => virtualId === deviceId);

      // The sign value is the last 8 of the 12 digits of the address: `C8F070010001` would give
      // `70010001`. A Nordic washer is bound without one.
      const signValue = binds === 'washer' ? macAddress.slice(-8) : '';
      const bind = { bleType: binds, optionType: 'bind', signValue, deviceId, params: place } as const;
      expect(await run(bind)).toEqual({ errorCode: 0 });
      expect(bound()).toMatchObject({ storeId: 1001, deviceNo: '88', qrCode: '6620499001', status: 'idle' });

      const command = { bleType: controls, optionType: 'control', macAddress, deviceId } as const;
      expect(await run({ ...command, params: { cmd: 'selfClean' } })).toEqual({ errorCode: 0 });
      expect(bound()?.status).toBe('work');

      expect(await run({ bleType: binds, optionType: 'delete', macAddress, deviceId })).toEqual({
        errorCode: 0,
      });
      expect(bound()).toBeUndefined();
    },
  );

  it('binds, synchronises and deletes a power controller', async () => {
    const controllers = platform.world.the(Controllers);
    const { macAddress, virtualId: deviceId, sn } = controllers.boxed[0];
    const bound = () => controllers.all.find(controller => controller.sn === sn);
    const place = { storeId: 1001, serviceSubjectId: 101, qrCode: '55010001', qrCodeSn: sn, no: '7' };
    const known = { bleType: 'controlBox', macAddress, deviceId } as const;

    const params = { ...place, deviceTypeId: 1, subOpenStatus: [1, 0] as Flag[] };
    const signValue = macAddress.slice(-8);
    const bind = { bleType: 'controlBox', optionType: 'bind', signValue, deviceId, params } as const;
    expect(await run(bind)).toEqual({ errorCode: 0 });
    expect(bound()).toMatchObject({ storeId: 1001, deviceNo: '7', qrCode: '55010001' });
    expect(platform.requestsTo('device/power_controller/ble/report')[0].fields).toMatchObject({
      subOpenStatus: [1, 0],
    });

    expect(await run({ ...known, optionType: 'sync' })).toEqual({ errorCode: 0 });
    // The order counts here: for each of the two numbers the order is queried before the device.
    expect(bound()?.synchronised).toEqual([
      'queryOrderStatus 1',
      'queryDeviceStatus 1',
      'queryOrderStatus 2',
      'queryDeviceStatus 2',
    ]);

    expect(await run({ ...known, optionType: 'delete' })).toEqual({ errorCode: 0 });
    expect(bound()).toBeUndefined();
  });

  // Both kinds must reach the same end: a shower that does what it is told but never answers may
  // not make an operation fail.
  it.each([
    ['answers', undefined],
    ['obeys without a word', 'mute'],
  ] as const)('binds, synchronises, asks and deletes a shower that %s', async (_, behaviour) => {
    phone.devices = behaviour;
    const showers = platform.world.the(Showers);
    const { macAddress, virtualId: deviceId, sn: qrCode } = showers.boxed[0];
    const bound = () => showers.all.find(shower => shower.sn === qrCode);
    const room = platform.world.the(Places).rooms[0];
    // The store is taken from the room, so that the two agree.
    const place = { qrCode, valveType: 1, no: '101', roomId: room.id, storeId: room.storeId };
    const known = { bleType: 'shower', macAddress, deviceId } as const;

    const params = { ...place, serviceSubjectId: 101 };
    const signValue = macAddress.slice(-8);
    const bind = { bleType: 'shower', optionType: 'bind', signValue, deviceId, params } as const;
    expect(await run(bind)).toEqual({ errorCode: 0 });
    expect(bound()).toMatchObject({ storeId: room.storeId, roomId: room.id, deviceNo: '101' });
    // The room changes along with its shower: `categoryType` is 4 once the shower is bound and
    // back to 0 once it is deleted.
    expect(room.categoryType).toBe(4);

    expect(await run({ ...known, optionType: 'sync' })).toEqual({ errorCode: 0 });
    expect(bound()?.synchronised).toEqual(['a0']);

    expect(await run({ ...known, optionType: 'version' })).toEqual({ errorCode: 0 });
    expect(bound()?.bleVersion).toBeTruthy();

    expect(await run({ ...known, optionType: 'delete' })).toEqual({ errorCode: 0 });
    expect(bound()).toBeUndefined();
    expect(room.categoryType).toBe(0);
  });

  it('leaves nothing behind when it is given up while a shower is silent', async () => {
    phone.devices = 'mute';
    const { macAddress, virtualId: deviceId } = platform.world
      .the(Showers)
      .all.find(({ moduleType }) => moduleType === ModuleType.TYPE_BLE)!;
    // Set before the run starts, because `run` comes back only after the clock has advanced; a
    // timer is the way to act in the middle of it. Ending the run makes its next step fail, so the
    // request for `pskStatus` is never sent.
    setTimeout(() => ble.bleDisConnect(), 2000);
    expect(await run({ bleType: 'shower', optionType: 'sync', macAddress, deviceId })).toEqual({
      errorCode: -1,
    });
    expect(platform.requestsTo('device/shower/ble/control')).toHaveLength(1);
    expect(platform.requestsTo('device/shower/ble/pskStatus')).toEqual([]);
  });

  it('does not take for an answer what a shower said before the command', async () => {
    const unbind = 'device/shower/ble/shower/unbind';
    const showers = platform.world.the(Showers);
    const shower = showers.all.find(
      ({ moduleType, status }) => moduleType === ModuleType.TYPE_BLE && status === 'idle',
    )!;
    const { macAddress, virtualId: deviceId } = shower;
    // The reply to the unbinding can't come before 1000 ms, so what the shower says at 500 ms
    // precedes the command. After that it is silent, and the early frame is the only thing that
    // could be mistaken for an answer.
    platform.slow[unbind] = 1000;
    setTimeout(() => {
      hear(toPackages(77, `random 2 for ${macAddress}`));
      phone.devices = 'silent';
    }, 500);
    const deletion = { bleType: 'shower', optionType: 'delete', macAddress, deviceId } as const;
    expect(await run(deletion)).not.toEqual({ errorCode: 0 });
    expect(platform.requestsTo(unbind)).toHaveLength(1);
    expect(showers.all).toContain(shower);
  });

  describe('that meets trouble', () => {
    const report = 'device/washer/ble/report';
    const control = 'device/washer/ble/control';
    let washer: BoundWasher;
    const restart = () =>
      run({
        bleType: 'washer',
        optionType: 'control',
        macAddress: washer.macAddress,
        deviceId: washer.virtualId,
        params: { cmd: 'switchOff' },
      });

    beforeEach(() => {
      const washers = platform.world.the(Washers);
      washer = washers.all.find(({ moduleType }) => moduleType === ModuleType.TYPE_BLE_CYPRESS)!;
      // The washer starts out working, so finding it idle later shows that `switchOff` has reached
      // it.
      washers.work(washer, 30);
    });
    afterEach(async () => {
      // Whatever happened, the phone and the washer are free for the next try.
      Object.assign(phone, { answers: {}, permissions: {}, devices: undefined });
      Object.assign(platform, { slow: {}, replies: {} });
      // This hook runs before the outer one restores real time, which `run` relies on.
      expect(await restart()).toEqual({ errorCode: 0 });
      expect(washer.status).toBe('idle');
    });

    // The codes follow the order of `BLE_PERMISSIONS`, and the last one refused decides: the first
    // and third give 5003, the second and fourth 5004.
    it.each([
      ['without permissions', { bluetoothle: false, location: false }, 5003],
      ['with Bluetooth and location switched off', { bluetoothleOpen: false, locationService: false }, 5004],
    ])('fails before it connects %s', async (_, permissions, errorCode) => {
      phone.permissions = permissions;
      expect(await restart()).toEqual({ errorCode });
      // A code from 5000 to 5100 also skips the disconnecting, which would otherwise show up in
      // this list.
      expect(phone.calls.map(({ call }) => call)).toEqual(['ZelmorPermissionPlugin.checkSelfPermissions']);
    });

    it('gives up a silent device after 30 seconds', async () => {
      phone.devices = 'silent';
      expect(await restart()).toEqual({ errorCode: -1 });
      expect(callsOf('offBLEDirectConnection')).toHaveLength(1);
    });

    it('gets through although packages are lost', async () => {
      phone.devices = 'lossy';
      expect(await restart()).toEqual({ errorCode: 0 });
    });

    it('has succeeded also when the phone then fails to disconnect', async () => {
      // Disconnecting is tried a second time and a further failure is only logged, so it can't
      // undo a success.
      phone.answers['ZelmorBluetoothlePlugin.offBLEDirectConnection'] = [{ errorCode: '10008' }];
      expect(await restart()).toEqual({ errorCode: 0 });
      expect(washer.status).toBe('idle');
    });

    it.each([
      ['the first report', report, { code: 1001, message: '设备已停用' }, '上报接口报错'],
      ['the command', control, { code: 1403, message: '没有权限' }, '没有权限'],
    ])('fails when the platform refuses %s', async (_, path, reply, message) => {
      platform.replies[path] = reply;
      // For the report, `message` names the step and the platform's words move to `refusal`. For
      // the command, `message` already holds those words and `refusal` stays undefined, which
      // `toEqual` treats like an absent field.
      const refusal = message === reply.message ? undefined : reply.message;
      expect(await restart()).toEqual({ errorCode: reply.code, message, refusal });
    });

    it('sends the command once although the device repeats itself while its report is under way', async () => {
      platform.slow[report] = 4000;
      expect(await restart()).toEqual({ errorCode: 0 });
      expect(platform.requestsTo(control)).toHaveLength(1);
    });

    it('takes no frame for an answer that the device says again after the acknowledgement', async () => {
      platform.slow[control] = 1000;
      // By 500 ms the first report has been sent and answered, while the command is held back
      // until at least 1000 ms. The repeated frame therefore arrives in between, and the exact
      // count of reports would reveal it if it were reported too.
      setTimeout(() => {
        const { packages } = platform.requestsTo(report)[0].fields as FrameReport;
        hear(packages);
      }, 500);
      expect(await restart()).toEqual({ errorCode: 0 });
      expect(platform.requestsTo(report)).toHaveLength(3);
    });

    it.each([
      ['has failed when the platform gives no command', control, 0, undefined],
      ['may have succeeded when the platform says nothing of what the washer answered', report, 500, true],
    ])('%s, and does nothing more', async (_, path, afterMs, isUnanswered) => {
      // A reply after 35 seconds lies beyond the limit of 30. In the first case no command has
      // gone out, so the failure is certain. In the second, the first report passes before 500 ms
      // and a later one stays open after the command, so the result is marked unanswered.
      setTimeout(() => (platform.slow[path] = 35_000), afterMs);
      expect(await restart()).toEqual({ errorCode: -1, isUnanswered });
      const calls = phone.calls.length;
      // The clock goes from 33 to 43 seconds, so the late reply arrives in this time and must not
      // set off another call to the phone.
      await vi.advanceTimersByTimeAsync(10_000);
      expect(phone.calls).toHaveLength(calls);
    });
  });

  it('lets go of every washer that is not the one to bind', async () => {
    const [, nordic] = platform.world.the(BoxedWashers).all;
    const params = {
      storeId: 1001,
      serviceSubjectId: 101,
      qrCode: '6620499001',
      qrCodeSn: nordic.sn,
      no: '88',
      moduleType: 1,
    };
    const bind = {
      bleType: 'washerNodicBind',
      optionType: 'bind',
      deviceId: nordic.virtualId,
      params,
    } as const;
    const checked = () => platform.requestsTo('device/washer/ble/nordic/bind').length;

    // No washer nearby has this serial number, so each candidate is connected, checked with the
    // platform and closed again.
    expect(await run({ ...bind, params: { ...params, qrCodeSn: 'another' } })).toMatchObject({
      errorCode: '404',
    });
    // With more than one check, the equal count of closed connections covers the washers passed
    // over on the way, not just the last.
    expect(checked()).toBeGreaterThan(1);
    expect(callsOf('closeBLEConnection')).toHaveLength(checked());

    platform.replies['device/washer/ble/nordic/bind'] = { code: 1001 };
    expect(await run(bind)).toEqual({ errorCode: 1001, message: '上报接口报错' });
    delete platform.replies['device/washer/ble/nordic/bind'];
    // The same washer can be bound right after the refusal, so the refused run has not kept hold
    // of it.
    expect(await run(bind)).toEqual({ errorCode: 0 });
  });
});
