/*
 * Checks which refusals `wrongBatch` gives for some washers and a command type. Texts are compared
 * whole and in order, so a new wording or another order of the checks fails here.
 */
import { wrongBatch } from './batch-checks';

const [PULSATOR, DRUM, DRYER, SHOE_WASHER] = [1, 2, 3, 4];
/**
 * The defaults pass the checks for idleness and subject, so a case spells out just what it wants
 * to be wrong.
 */
const washer = (deviceTypeId: number, status = 'idle', serviceSubject = '青湖大学') => ({
  deviceTypeId,
  status,
  serviceSubject,
});

/**
 * The count is part of the text: a case that expects it needs exactly one washer that is not idle.
 */
const BUSY = '有1个非空闲的设备，无法批量启动';
const APART = '选择的设备，不在一个服务主体';
const NO_DRUM = '设备中，存在非“滚筒”的机型';
const HAS_DRYER = '设备中，有‘烘干机/大容量/9kg烘干机’';
const HAS_SHOES_OR_DRYER = '设备中，有‘洗鞋机/烘干机/大容量/9kg烘干机';

describe('washers that are to start together', () => {
  it.each([
    ['a hot self-clean is for drums', 4, [washer(DRUM), washer(9)], []],
    [
      'everything that stands in the way is told',
      4,
      [washer(DRUM, 'work'), washer(PULSATOR, 'idle', '云栖里酒店')],
      [BUSY, APART, NO_DRUM],
    ],
    ['a dryer does not spin', 3, [washer(10), washer(PULSATOR)], [HAS_DRYER]],
    ['a shoe washer spins', 3, [washer(SHOE_WASHER)], []],
    ['a shoe washer takes no laundry', 2, [washer(SHOE_WASHER)], [HAS_SHOES_OR_DRYER]],
    ['a dryer washes nothing, big or small', 6, [washer(DRYER)], [HAS_SHOES_OR_DRYER]],
    ['an offline washer is not idle', 1, [washer(PULSATOR, 'offline')], [BUSY]],
  ])('%s', (_, type, washers, refusals) => expect(wrongBatch(washers, type)).toEqual(refusals));
});
