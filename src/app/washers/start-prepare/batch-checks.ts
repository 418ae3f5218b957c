import { isDrum, isDryer, isShoeWasher } from '@api/washer-types';

/** What the checks want to know of a chosen washer. */
interface Chosen {
  status: string;
  serviceSubject: string;
  deviceTypeId: number;
}

/** Why these washers can't be started together; `type` is that of the chosen command. */
export function wrongBatch(washers: Chosen[], type: number): string[] {
  const busy = washers.filter(({ status }) => status !== 'idle').length;
  const subjects = new Set(washers.map(({ serviceSubject }) => serviceSubject));
  return [
    busy && `有${busy}个非空闲的设备，无法批量启动`,
    subjects.size > 1 && '选择的设备，不在一个服务主体',
    wrongMachines(washers, type),
  ].filter(text => typeof text === 'string');
}

function wrongMachines(washers: Chosen[], type: number) {
  switch (type) {
    case 4:
      return !washers.every(isDrum) && '设备中，存在非“滚筒”的机型';
    case 3:
      return washers.some(isDryer) && '设备中，有‘烘干机/大容量/9kg烘干机’';
    default:
      return (
        washers.some(washer => isShoeWasher(washer) || isDryer(washer)) &&
        '设备中，有‘洗鞋机/烘干机/大容量/9kg烘干机'
      );
  }
}
