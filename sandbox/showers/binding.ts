/*
 * Takes showers from boxed to bound over the network, and unbinds them again. It first offers the
 * codes of boxed showers and two spare customer codes to whoever scans in the sandbox. The binding
 * check and the binding itself share one function, so both apply the same rules. Unbinding hands
 * the shower back to the store of showers, which holds the state throughout.
 */
import type { DeviceIdKey } from '../../src/app/api/device-kind.records';
import { ModuleType, moduleTypeName } from '../../src/app/api/device.constants';
import type { BindShowerRequest, CheckShowerCodeRequest } from '../../src/app/api/shower.records';
import type { Id } from '../../src/app/api/values';
import type { Api } from '../api';
import { Labels } from '../devices/devices';
import { refuse } from '../refuse';
import { oneOf } from '../rows';
import { Places } from '../stores/places';
import { Surroundings } from '../surroundings';
import type { World } from '../world';
import { SHOWER_TYPES, Showers } from './showers';

/**
 * The whole code has to match: NVL99001 passes, NVL alone or with anything after the digits
 * doesn't.
 */
const isCustomerCode = (code: string) => /^NVL\d+$/.test(code);

/** New showers: their codes, and their binding over the network. Those with Bluetooth are bound in bluetooth.ts. */
export function showerBinding(api: Api, world: World) {
  const showers = world.the(Showers);
  const places = world.the(Places);
  const stickers = ['NVL99001', 'NVL99002'];
  // Passed as a function, so the list is read when asked for and follows later bindings.
  world.the(Labels).boxed.push(() => showers.boxed.map(({ sn }) => sn));

  world.the(Surroundings).codes.push(() => [
    ...showers.boxed.map(({ sn, subTypeId, moduleType }) => ({
      name: `新淋浴设备二维码（${SHOWER_TYPES[subTypeId]}，${moduleTypeName(moduleType)}）`,
      code: sn,
    })),
    ...stickers.map((code, index) => ({ name: `新的淋浴下单码 ${index + 1}`, code })),
  ]);

  api.post<CheckShowerCodeRequest>(
    'device/shower/checkSnType',
    { needs: ['sn', 'subDeviceType'] },
    ({ sn, subDeviceType }) => {
      const shower = showers.unbound('sn', sn);
      if (shower.subTypeId !== subDeviceType) refuse('设备类型不匹配，请返回选择正确的设备类型');
    },
  );

  api.post<{ serviceSubjectId: Id; storeBizType: 4 | 6 }>(
    'device/shower/checkSdkType',
    { needs: ['serviceSubjectId', 'storeBizType'] },
    () => undefined,
  );

  const check = ({ qrCode, userQrcode, ...place }: BindShowerRequest) => {
    // Here qrCode carries the shower's sn; the customer's code comes separately and may be left
    // out, which skips both checks on it.
    const shower = showers.unbound('sn', qrCode);
    const { businessType } = oneOf(places.stores, 'storeId', place.storeId, '营业点');
    if (!businessType.showerPublic && !businessType.showerRoom) refuse('该营业点未开通淋浴业务');
    if (userQrcode && !isCustomerCode(userQrcode)) refuse('用户二维码无效');
    if (userQrcode && showers.all.some(row => row.qrCode === userQrcode)) refuse('该二维码已绑定其他设备');
    showers.checkPlace(place);
    return shower;
  };
  const needs = ['qrCode', 'no', 'storeId', 'serviceSubjectId'] as const;

  api.post<BindShowerRequest>(
    'device/shower/wifi/bindCheck',
    { rights: 'showerDeviceBind', needs: [...needs] },
    request => void check(request),
  );

  api.post<BindShowerRequest>(
    'device/shower/wifi/bind',
    { rights: 'showerDeviceBind', needs: [...needs] },
    request => {
      // Checks again, since the earlier check reserves nothing and the place or code may have been
      // taken since.
      const shower = check(request);
      // A request without a module type counts as WiFi mesh, so a shower of another kind has to
      // name its type.
      if ((request.moduleType ?? ModuleType.TYPE_WIFI_MESH) !== shower.moduleType) refuse('通信方式不匹配');
      // The meaning of qrCode changes here: the request's holds the sn, the bound shower's the
      // customer's code.
      const { virtualId } = showers.bind(shower, { ...request, qrCode: request.userQrcode });
      return { virtualId };
    },
  );

  api.get(
    'device/shower/wifi/mac',
    { needs: ['sn'] },
    ({ sn }) => oneOf([...showers.boxed, ...showers.all], 'sn', sn, '设备').macAddress,
  );

  api.post<DeviceIdKey & { moduleType: number }>(
    'device/shower/wifi/unbind',
    { rights: 'showerDeviceUnbind', needs: ['deviceId', 'moduleType'] },
    ({ deviceId }, call) => {
      const shower = showers.named('virtualId', deviceId, call);
      // The shower's own module type decides, not the one sent. Only mesh showers need to be
      // online; others can be unbound while offline.
      if (shower.offlineSince && shower.moduleType === ModuleType.TYPE_WIFI_MESH)
        refuse('设备离线，无法删除');
      showers.take(shower);
    },
  );
}
