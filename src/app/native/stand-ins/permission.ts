/*
 * Plays the phone's permission checks and its settings page in a browser. What is allowed lives in
 * `phone.permissions`, which `isGranted` reads and the switches in `openSettings` change. A check
 * opens that sheet only while no record exists, and a jump to the settings opens it each time.
 */
import type { PermissionKey, PermissionPlugin } from '../permission';
import { phone, played } from './phone';
import { ask, button, make } from './sheet';

const NAMES: Record<PermissionKey, string> = {
  bluetoothleOpen: '蓝牙开关',
  bluetoothle: '允许应用使用蓝牙',
  locationService: '定位开关',
  location: '允许应用使用位置',
  camera: '允许应用使用相机',
  storage: '允许应用使用存储',
};

const BEHAVIOURS = { '': '正常', lossy: '丢失数据包', mute: '执行指令但不应答', silent: '没有反应' };

/** Like a phone, it asks when the app first needs something, and afterwards only in its settings. */
export const permission = played<PermissionPlugin>('ZelmorPermissionPlugin', {
  async checkSelfPermissions({ permissions }) {
    if (!phone.permissions) await openSettings();
    return { errorCode: '0', data: permissions.map(key => ({ [key]: isGranted(key) })) };
  },
  async jumpToSystemSetting() {
    // The two events frame the sheet, so listeners see the app go to the background and come back
    // only once the sheet is closed and the switches have their final values.
    phone.emit('App', 'appStateChange', { isActive: false });
    await openSettings();
    phone.emit('App', 'appStateChange', { isActive: true });
    return { errorCode: '0' };
  },
});

export function isGranted(key: PermissionKey): boolean {
  // Only a stored `false` refuses. A missing record and a missing key both count as allowed.
  return phone.permissions?.[key] ?? true;
}

async function openSettings(): Promise<void> {
  // The record is stored before the sheet opens, so closing it untouched leaves `{}`, and later
  // checks don't ask again. The switches write into this object at once, so there is nothing to
  // undo when the sheet is dismissed.
  const permissions = (phone.permissions ??= {});
  const toggles = (Object.keys(NAMES) as PermissionKey[]).map(key => {
    const toggle = button('', 'switch', () => {
      permissions[key] = !isGranted(key);
      show();
    });
    const show = () => (toggle.ariaChecked = String(isGranted(key)));
    toggle.role = 'switch';
    toggle.ariaLabel = NAMES[key];
    show();
    return make('div', { className: 'row' }, make('span', {}, NAMES[key]), toggle);
  });
  await ask<void>('手机设置', answer => ({
    body: [...toggles, devicesRow()],
    actions: [button('完成', 'btn', () => answer())],
  }));
}

/** No phone has this: how the devices around answer over Bluetooth. */
function devicesRow(): HTMLElement {
  const options = Object.entries(BEHAVIOURS).map(([value, text]) => make('option', { value }, text));
  const choice = make('select', {}, ...options);
  choice.value = phone.devices ?? '';
  // The normal behaviour has the value `''`, which is stored as `undefined`.
  choice.onchange = () => (phone.devices = (choice.value || undefined) as typeof phone.devices);
  choice.style.cssText = 'border: 0; background: none; font: inherit; text-align-last: end;';
  return make('label', { className: 'row' }, make('span', {}, '附近的蓝牙设备'), choice);
}
