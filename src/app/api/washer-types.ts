import type { Id } from './values';

interface WasherType {
  id: number;
  /** What it does, and so which commands it takes and which faults it has. */
  machine: 'pulsator' | 'drum' | 'dryer' | 'shoeWasher';
  /** In its details and on the price pages. */
  name: string;
  /** In orders and in the filter of the device list. */
  orderName: string;
  /** In the fault ranking, which lists the types in this order. */
  faultName: string;
}

/** Every type of washer, one row each. */
export const washerTypes: WasherType[] = [
  { id: 1, machine: 'pulsator', name: '波轮机', orderName: '波轮机', faultName: '波轮机' },
  { id: 2, machine: 'drum', name: '滚筒机', orderName: '滚筒机', faultName: '滚筒机' },
  { id: 3, machine: 'dryer', name: '烘干机', orderName: '烘干机', faultName: '干衣机' },
  { id: 4, machine: 'shoeWasher', name: '洗鞋机', orderName: '洗鞋机', faultName: '洗鞋机' },
  { id: 6, machine: 'dryer', name: '大容量烘干机', orderName: '大容量烘干', faultName: '大容量' },
  { id: 8, machine: 'pulsator', name: 'KZQ波轮机', orderName: 'KZQ波轮机', faultName: 'KZQ' },
  { id: 10, machine: 'dryer', name: '9kg烘干机', orderName: '9kg烘干机', faultName: '9kg烘干机' },
  { id: 9, machine: 'drum', name: '10kg滚筒机', orderName: '10kg滚筒机', faultName: '10kg滚筒机' },
];

/** The one type whose reset and programs differ from all others. */
export const KZQ = 8;

interface Typed {
  deviceTypeId: Id;
}

const isA = (machine: WasherType['machine']) => {
  const ids = washerTypes.filter(type => type.machine === machine).map(({ id }) => id);
  return ({ deviceTypeId }: Typed) => ids.includes(Number(deviceTypeId));
};

/** Drum washers heat their water and clean their drum hot. */
export const isDrum = isA('drum');
export const isDryer = isA('dryer');
export const isShoeWasher = isA('shoeWasher');
