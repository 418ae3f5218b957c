import {
  bufferToMacAddress,
  createAckFrame,
  type DevicePackage,
  FrameAssembler,
  readPackage,
} from './frames';

describe('the address in an advertisement', () => {
  const advertisement = [0x02, 0x01, 0x06, 0x0b, 0x0a, 0x09, 0x08, 0x07, 0xff];
  it.each([
    [advertisement, false, '060B0A090807'],
    [advertisement, true, '0708090A0B06'],
    [advertisement.slice(0, 5), false, '060B0A'],
    [[], true, ''],
    [undefined, false, ''],
  ])('%j, reversed: %s', (bytes, isReverse, address) =>
    expect(bufferToMacAddress(bytes, isReverse)).toBe(address),
  );
});

describe('an acknowledgement', () => {
  const eight = Array.from({ length: 8 }, (_, index) => `03080${index + 1}00`);
  it.each([
    ['three packages', ['05030114aa', '05030214bb', '05030304cc'], '05030e4400'],
    ['lengths of 16 and 5', ['01020110', '01020205'], '0102061b00'],
    ['a length below ten', ['01010109'], '0101020900'],
    ['the longest length', ['010101ff'], '0101025500'],
    ['more packages than it has bits for', eight, '0308fe0000'],
    ['a package without a number', ['01010000'], '0101000000'],
    ['a package that is missing', ['01030101', '01030201'], '0103060201'],
  ])('%s', (_, values, frame) => expect(createAckFrame(values.map(readPackage))).toBe(frame));
});

describe('the packages of a device', () => {
  /** The frames that come of these packages; "ack" acknowledges the latest one. */
  const framesOf = (...values: string[]) => {
    const assembler = new FrameAssembler();
    const frames: DevicePackage[][] = [];
    for (const value of values) {
      if (value === 'ack') assembler.acknowledged(frames.at(-1)!);
      else frames.push(...[assembler.take(value) ?? []].filter(({ length }) => length));
    }
    return frames.map(frame => frame.map(({ ab2hexValue }) => ab2hexValue));
  };
  const [a1, a2, a3] = ['01030100', '01030200', '01030300'];
  const [b1, b2] = ['02020100', '02020200'];

  it.each([
    ['come out of order', [a1, a3, a2], [[a1, a2, a3]]],
    ['come twice', [a1, a1, a2, a2, a3], [[a1, a2, a3]]],
    ['do not all come', [a1, a3, a3], []],
    ['start in the middle', [a2, a3, a1], []],
    ['are repeated while the frame is reported', [a1, a2, a3, a3, a1, a2, a3], [[a1, a2, a3]]],
    [
      'are all sent again after the acknowledgement',
      [a1, a2, a3, 'ack', a1, a2, a3],
      [
        [a1, a2, a3],
        [a1, a2, a3],
      ],
    ],
    [
      'are repeated late, before the next frame',
      [a1, a2, a3, 'ack', a3, b1, b2],
      [
        [a1, a2, a3],
        [b1, b2],
      ],
    ],
    ['belong to a frame that was given up', [a1, a2, b1, a3, b2], [[b1, b2]]],
    ['state another total', [a1, '01010100'], [[a1]]],
  ])('%s', (_, values, frames) => expect(framesOf(...values)).toEqual(frames));
});
