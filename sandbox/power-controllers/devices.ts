/*
 * Connects power controllers to the shared device lists and answers the requests about a single
 * one. The state lives in `Controllers`; the routes here look up a controller or a port, check
 * what stands against the change, and then let `Controllers` make it or set the field themselves.
 * Most lookups pass the call along, so that an operator reaches controllers of visible stores
 * only. Binding starts from the boxed controllers instead, and unbinding puts a controller back
 * among them.
 */
import type {
  CheckControlBoxRequest,
  BindControlBoxRequest,
  ControlBox,
  ListedControlBox,
  ListedPort,
  Port,
} from '../../src/app/api/control-box.records';
import type {
  CellularSignal,
  DeviceDetail,
  DeviceIdKey,
  DeviceKey,
  DisuseRequest,
} from '../../src/app/api/device-kind.records';
import { applianceName, ModuleType, moduleTypeName } from '../../src/app/api/device.constants';
import type { Api, Call } from '../api';
import { incomeOf, onlineStatus } from '../devices/device-figures';
import { deviceLists } from '../devices/device-lists';
import { Devices, Labels } from '../devices/devices';
import { SimCards } from '../finance/sim-cards';
import { refuse } from '../refuse';
import { amongIds } from '../rows';
import { Places } from '../stores/places';
import { Surroundings } from '../surroundings';
import type { World } from '../world';
import { type BoundController, type BoundPort, Controllers, Ended, isControllerCode } from './controllers';

/** Power controllers in lists and details, their binding over the network, and what can be done with each port. */
export function controllerDevices(api: Api, world: World) {
  const controllers = world.the(Controllers);
  const places = world.the(Places);
  world.the(Labels).known.push(isControllerCode);
  world.the(Devices).join(
    () => controllers.all,
    () => 'controlBox',
  );
  // These are functions because binding and unbinding move controllers between the lists; each
  // call reads the lists as they are then. Of the bound controllers, just those of the first store
  // are offered. A boxed one gives two codes when it has a customer code, otherwise only the one
  // on its side.
  world.the(Surroundings).codes.push(
    () =>
      controllers.all
        .filter(({ storeId }) => storeId === places.stores[0].storeId)
        .map(({ deviceNo, qrCode }) => ({ name: `电源控制器 ${deviceNo}号`, code: qrCode })),
    () =>
      controllers.boxed.flatMap(({ moduleType, qrCode, sn }) => {
        const module = moduleTypeName(moduleType);
        return [
          ...(qrCode ? [{ name: `新电源控制器用户二维码（${module}）`, code: qrCode }] : []),
          { name: `新电源控制器设备二维码（${module}）`, code: sn },
        ];
      }),
    () =>
      controllers.stickers.map((code, index) => ({ name: `新的电源控制器用户二维码 ${index + 1}`, code })),
  );

  const controllerOf = (id: unknown, call: Call) => controllers.named('virtualId', id, call);
  // Serves two filters of the list, `deviceTypeId` and `machineTypeIds`, which both ask for the
  // type of the connected appliance.
  const isFor = ({ deviceTypeId }: BoundController, ids: unknown[]) => amongIds(ids, deviceTypeId);

  // A list row tells the condition of a port apart from its work, so `work` and `idle` both become
  // `normal` here. A port that is disabled while it has an order shows `disable` together with
  // `work`. The duration counts from the disabling, or else from the last start.
  const listedPort = (port: BoundPort): ListedPort => ({
    status: port.status === 'disable' || port.status === 'longNoUse' ? port.status : 'normal',
    workStatus: port.order ? 'work' : 'idle',
    duration: world.now() - port.since,
  });

  deviceLists(api, world, 'power_controller', {
    all: () => controllers.all,
    rowOf: (controller): ListedControlBox => ({
      virtualId: controller.virtualId,
      no: controller.deviceNo,
      name: `电源控制器(${applianceName(controller.deviceTypeId)})`,
      moduleType: controller.moduleType,
      onlineStatus: onlineStatus(world, controller),
      incomeMonth: incomeOf(world, controllers.orders, controller).month,
      subDevices: { left: listedPort(controller.left), right: listedPort(controller.right) },
    }),
    tips: [
      {
        text: '严重超时',
        tag: 'expired',
        highlight: true,
        // One overdue port is enough. The timer set in `begin` passes over an expired order, so it
        // stays on its port until a reset or a Bluetooth report ends it, and `finish` then clears
        // the flag.
        holds: ({ ports }) => ports.some(({ order }) => order?.expired),
      },
      { text: '蓝牙机型', tag: 'bluetooth', holds: ({ is4G }) => !is4G },
    ],
    tests: { deviceTypeId: isFor, machineTypeIds: isFor },
  });

  api.get('device/power_controller/scanDevice', { needs: ['qrCode'] }, ({ qrCode }, call) => {
    // The search by either code goes through the controllers of all stores. Sending the id found
    // through `controllerOf` adds the check that the sender may see the store.
    const controller = controllers.all.find(row => row.qrCode === qrCode || row.sn === qrCode);
    return { virtualId: controllerOf(controller?.virtualId, call).virtualId };
  });

  // One controller

  const portOf = (port: BoundPort): Port => ({
    subDeviceId: port.subDeviceId,
    status: port.status,
    duration: world.now() - port.since,
    disuse: !!port.disabledAt,
    remarks: port.remarks,
    orderNo: port.order?.orderNo ?? null,
    orderId: port.order?.id,
  });

  // Some fields depend on the module: a Bluetooth controller has a `bleVersion` and no signal, a
  // 4G one the reverse. Both ports come with their order number and id, where the number is null
  // and the id undefined while no order runs.
  api.get(
    'device/power_controller/detail',
    { needs: ['virtualId'] },
    ({ virtualId }, call): DeviceDetail<ControlBox> => {
      const controller = controllerOf(virtualId, call);
      const store = places.storeOf(controller);
      const subject = places.subjectOf(store);
      const { moduleType, is4G, left, right } = controller;
      return {
        device: {
          virtualId: controller.virtualId,
          no: controller.deviceNo,
          qrCode: controller.qrCode,
          sn: controller.sn,
          subType: controller.box.subType,
          deviceTypeId: controller.deviceTypeId,
          serviceSubjectId: subject.serviceSubjectId,
          moduleType,
          macAddress: controller.macAddress,
          bleVersion: is4G ? undefined : 'V1.2.0',
          online: !controller.offlineSince,
          isRemoved: false,
          subDevices: { left: portOf(left), right: portOf(right) },
        },
        store: { id: store.storeId, name: store.name, serviceObjectName: subject.name },
        simcard: { moduleType, signal: is4G ? 26 : undefined, ...world.the(SimCards).paidFor(controller) },
      };
    },
  );

  api.get(
    'device/power_controller/income',
    { rights: 'powerControllerDeviceIncome', needs: ['virtualId'] },
    ({ virtualId }, call) => incomeOf(world, controllers.orders, controllerOf(virtualId, call)),
  );

  // Called for its refusal before a port is changed, so a command to an offline controller leaves
  // the port and its order as they were.
  const reached = (controller: BoundController) =>
    controller.offlineSince ? refuse('设备离线，指令下发失败') : controller;

  // The figures are the same for each controller that can be reached; what varies is whether the
  // request is refused.
  api.get(
    'device/power_controller/signal',
    { needs: ['virtualId'] },
    ({ virtualId }, call): CellularSignal => {
      reached(controllerOf(virtualId, call));
      return {
        signalStrength: 180,
        linkQuality: 240,
        signalECL: 0,
        signalCellID: 90417,
        signalPCI: 211,
        signalSNR: 264,
      };
    },
  );

  api.get('device/power_controller/moduleInfo', { needs: ['virtualId'] }, ({ virtualId }, call) => {
    const { is4G } = controllerOf(virtualId, call);
    return is4G ? { imei: `8675462${virtualId}`, imsi: `4600814${virtualId}` } : {};
  });

  // What an operator does to a port

  api.post<DeviceKey>(
    'device/power_controller/reset',
    { rights: 'powerControllerDeviceSetIdle', needs: ['virtualId'] },
    ({ virtualId }, call) => {
      // The `virtualId` of this request names a port, not a controller. Port ids are the id of the
      // controller followed by 1 for left or 2 for right, so controller 60020001 would have
      // 600200011 and 600200012.
      const { controller, port } = controllers.port(virtualId, call);
      reached(controller);
      // Ends the order as closed by the operator and frees the port. On a port without an order
      // nothing happens, and the request still succeeds.
      controllers.end(port, Ended.byOperator);
    },
  );

  api.post<DisuseRequest>(
    'device/power_controller/disuse',
    { rights: 'powerControllerDeviceDisuse', needs: ['virtualId', 'disuse'] },
    ({ virtualId, disuse, remarks }, call) => {
      // A port id again, as for the reset. Disabling leaves a running order on the port; enabling
      // clears the remarks along with the time of disabling.
      const { controller, port } = controllers.port(virtualId, call);
      reached(controller);
      controllers.disable(port, disuse, remarks);
    },
  );

  // What is done to the whole controller

  api.post<DeviceIdKey & { deviceNo: string }>(
    'device/power_controller/modifyNo',
    { rights: 'powerControllerDeviceUpdateNo', needs: ['deviceId', 'deviceNo'] },
    ({ deviceId, deviceNo }, call) => {
      const controller = controllerOf(deviceId, call);
      // The controller itself is left out of the comparison, so saving its present number again is
      // accepted. Numbers have to differ within a store, not between stores.
      controllers.checkNo(controller.storeId, deviceNo, controller);
      controller.deviceNo = deviceNo;
    },
  );

  // An older address for the same.
  api.post<{ hubDeviceId: string; no: string }>(
    'controlBox/devices/:hubDeviceId/update',
    { rights: 'powerControllerDeviceUpdateNo', needs: ['no'] },
    ({ hubDeviceId, no }, call) => {
      const controller = controllerOf(hubDeviceId, call);
      controllers.checkNo(controller.storeId, no, controller);
      controller.deviceNo = no;
    },
  );

  api.post<DeviceIdKey & { qrCode: string }>(
    'device/power_controller/modifyQrCode',
    { rights: 'powerControllerDeviceModifyQrCode', needs: ['deviceId', 'qrCode'] },
    ({ deviceId, qrCode }, call) => {
      const controller = controllerOf(deviceId, call);
      // A code must be 550 with five more digits, and no bound controller may have it. That
      // includes this one, so sending its present code is refused.
      controllers.checkCustomerCode(qrCode);
      controller.qrCode = qrCode;
    },
  );

  // Shared by both ways of removal, which differ in their rights and in the name of the id. An
  // order on either port blocks it, because `take` drops the controller from the list without
  // ending anything. Past orders stay and are marked as belonging to a removed device.
  const remove = (id: unknown, call: Call) => {
    const controller = controllerOf(id, call);
    if (controller.ports.some(({ order }) => order)) refuse('此设备存在订单，无法删除');
    controllers.take(controller);
  };
  api.post<DeviceKey>(
    'device/power_controller/unbind',
    { rights: 'powerControllerDeviceUnbind', needs: ['virtualId'] },
    ({ virtualId }, call) => remove(virtualId, call),
  );
  api.post<DeviceIdKey>(
    'device/power_controller/forceDelete',
    { rights: 'powerControllerDeviceforceDelete', needs: ['deviceId'] },
    ({ deviceId }, call) => remove(deviceId, call),
  );

  // Binding. Those with Bluetooth are bound in bluetooth.ts.

  api.post<{ qrCode: string }>(
    'device/power_controller/checkUserQrCode',
    { needs: ['qrCode'] },
    ({ qrCode }) => {
      controllers.checkCustomerCode(qrCode);
      // Generation 1 means that a boxed controller already carries the code, as with 55010003
      // while it is unbound. A valid code found on none of them, such as the sticker 55099001,
      // gives 2.
      return { generation: controllers.boxed.some(row => row.qrCode === qrCode) ? 1 : 2 };
    },
  );

  api.post<{ qrCodeSn: string }>(
    'device/power_controller/checkSnQrCode',
    { needs: ['qrCodeSn'] },
    ({ qrCodeSn }) => ({ module: controllers.unbound('sn', qrCodeSn).moduleType }),
  );

  api.post<BindControlBoxRequest>(
    'device/power_controller/bind',
    {
      rights: 'powerControllerDeviceBind',
      needs: [
        'qrCode',
        'qrCodeSn',
        'source',
        'no',
        'storeId',
        'subOpenStatus',
        'deviceTypeId',
        'serviceSubjectId',
      ],
    },
    ({ qrCode, qrCodeSn, storeId, ...setup }) => {
      const box = controllers.unbound('qrCode', qrCode);
      // Only 4G controllers are bound here, and they are known by their customer code alone, so
      // both fields must hold the same one.
      if (qrCodeSn !== qrCode || box.moduleType !== ModuleType.TYPE_4G) refuse('参数错误', 1400);
      controllers.checkNo(storeId, setup.no);
      // Comes after all checks, since `bind` takes the controller out of its box at once. The
      // setup also decides which ports open: a `subOpenStatus` of [1, 0] leaves the right one
      // disabled from the start.
      return { virtualId: controllers.bind(box, storeId, { ...setup, qrCode }).virtualId };
    },
  );

  // Checks everything but binds nothing, so the boxed controller is still there for the next step.
  // The signature is the last eight characters of the address: C8F060010001 gives 60010001.
  api.post<CheckControlBoxRequest>(
    'device/power_controller/ble/checkAndSign',
    { rights: 'powerControllerDeviceBind', needs: ['qrCode', 'qrCodeSn', 'source', 'no', 'storeId'] },
    ({ qrCode, qrCodeSn, no, storeId }) => {
      controllers.checkCustomerCode(qrCode);
      controllers.checkNo(storeId, no);
      const { virtualId, macAddress } = controllers.unbound('sn', qrCodeSn);
      return { virtualId, signValue: macAddress.slice(-8) };
    },
  );
}
