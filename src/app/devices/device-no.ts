/** What is wrong with a typed device number; nothing when it is right. */
export function wrongDeviceNo(no: string) {
  return /^\d{1,6}$/.test(no) ? '' : '设备编号为1-6位数字, 请仔细填写';
}
