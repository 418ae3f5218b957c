/*
 * Pins the limits for the calibration fields and the rules for a new key password. An empty
 * message stands for a right value throughout.
 */
import { stepRatio, wrongPulse, wrongRatio } from './calibration';
import { wrongPassword } from './shower-setpassword.page';

describe('what can be set at a shower', () => {
  it.each([
    ['3000', '255', '', ''],
    ['3001', '256', '脉冲当量为1-3000的整数', '出水比率为1-255的整数'],
    ['0', '0', '脉冲当量为1-3000的整数', '出水比率为1-255的整数'],
    ['680.5', '', '脉冲当量为1-3000的整数', '出水比率为1-255的整数'],
  ])('pulses %s and ratio %s', (pulse, ratio, ...wrong) => {
    // Both ends of each range are tried from either side, and a fraction or an empty text is
    // refused like a number out of range.
    expect([wrongPulse(pulse), wrongRatio(ratio)]).toEqual(wrong);
  });

  it.each([
    ['254', 1, '255', false],
    ['255', 1, '255', true],
    ['2', -1, '1', false],
    ['1', -1, '1', true],
    ['', 1, '', true],
    ['1.5', -1, '1.5', true],
  ] as const)('a step from "%s" by %i', (from, by, to, complains) => {
    // A step past the end keeps the end and still complains: "255" up stays "255". Text that is no
    // whole number comes back untouched.
    const { ratio, wrong } = stepRatio(from, by);
    expect([ratio, !!wrong]).toEqual([to, complains]);
  });

  it.each([
    ['', '', '请输入修改密码'],
    ['12345678', '', '请输入确认密码'],
    ['1234567', '1234567', '请输入8位数字'],
    ['1234567*', '1234567*', '请输入8位数字'],
    ['12345678', '12345679', '密码不一致，请重新输入'],
    ['00000001', '00000001', ''],
  ])('the password "%s", again "%s"', (password, again, wrong) => {
    // Missing entries are reported before the format, and the format before a difference.
    // "00000001" passes because the password is compared as text and keeps its zeros.
    expect(wrongPassword(password, again)).toBe(wrong);
  });
});
