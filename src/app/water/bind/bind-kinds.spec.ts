/*
 * Checks what `bindRequest` makes of a filled-in form for the various kinds of device: either the
 * request to send or the message that names the first thing to correct. The `bind` helper supplies
 * a form and a product that are complete except for the outlets, so each case states just what
 * matters to it. The cases cover how outlets are numbered, which fields a kind sends, and the
 * order in which mistakes are reported.
 */
import { TAP_MODES } from '@devices/water-devices/tap-modes';
import { BIND_KINDS, type BindForm, bindRequest, type Outlet } from './bind-kinds';

const [hot, warm, domestic] = TAP_MODES;
const product = {
  name: '',
  productModelId: 2,
  brandVersionId: 9,
  machineTypeId: 0,
  hasScreen: false,
  kindId: 1,
};
const none: Outlet = { code: '' };

/**
 * Overrides go in last: `form` replaces what the operator typed, `more` replaces what was chosen
 * before the form.
 */
function bind(kind: keyof typeof BIND_KINDS, outlets: Outlet[], form: Partial<BindForm> = {}, more = {}) {
  const filled = { no: '007', storeId: 1001, deviceCode: 'SN1', userCode: 'U1', typeId: 1, outlets, ...form };
  return bindRequest(BIND_KINDS[kind], filled, { ...product, ...more });
}

describe('binding a drinking-water device', () => {
  it('gives both sides of an external control the one code', () => {
    // The device code is left empty on purpose: this kind has none and takes the outlet's code
    // instead. The type 1 comes from the form, not from the product's 0.
    expect(bind('external', [{ code: 'A', mode: warm }], { deviceCode: '' }, { brandVersionId: 7 })).toEqual({
      no: '007',
      storeId: 1001,
      productModelId: 2,
      brandVersionId: 7,
      machineTypeId: 1,
      qrCodeSn: 'A',
      qrcode: 'A',
      taps: [
        { qrcode: 'A', tapNo: 0, tapMode: 1 },
        { qrcode: 'A', tapNo: 1, tapMode: 1 },
      ],
    });
  });

  // `toMatchObject` compares just the fields named here, but `taps` must also agree in length. In
  // the case of three outlets, C stands at index 2 and is sent as 1, because the empty middle one
  // isn't counted.
  it.each([
    [
      'the right side alone',
      bind('built-in', [none, { code: 'B', mode: hot }]),
      { qrcode: '', taps: [{ qrcode: 'B', tapNo: 1, tapMode: 0 }] },
    ],
    [
      'the first and the last of three, by their place',
      bind('built-in-three', [{ code: 'A', mode: hot }, none, { code: 'C', mode: domestic }]),
      {
        taps: [
          { qrcode: 'A', tapNo: 0, tapMode: 0 },
          { qrcode: 'C', tapNo: 1, tapMode: 2 },
        ],
      },
    ],
    [
      'a screen without codes at its outlets',
      bind('bind-touchscreen', [none, { code: '', mode: warm }], {}, { machineTypeId: 0 }),
      { machineTypeId: 1, taps: [{ qrcode: '', tapNo: 1, tapMode: 1 }] },
    ],
  ])('%s', (_, request, sent) => {
    expect(request).toMatchObject(sent);
  });

  it('sends the version of a pipeline machine also when it is 0, and no type', () => {
    const mode = { code: '', mode: hot };
    const request = bind('bind-pipeline', [mode, mode], {}, { brandVersionId: 0 });
    expect(request).toMatchObject({ qrCode: 'U1', brandVersionId: 0 });
    expect(request).not.toHaveProperty('machineTypeId');
  });

  const coded = { code: 'A' };
  const set = { code: 'A', mode: hot };
  // The row with '1a' also lacks a store, which proves that the number is checked first. The two
  // key-screen rows differ only in version: 3 asks for the missing code, 4 for the mode.
  it.each([
    ['请输入设备编号', bind('built-in', [set, none], { no: '' })],
    ['设备编号只能为数字', bind('built-in', [set, none], { no: '1a', storeId: undefined })],
    ['请选择营业点', bind('built-in', [set, none], { storeId: undefined })],
    ['请录入设备二维码', bind('built-in', [none, none], { deviceCode: '' })],
    ['请录入左/右出水口二维码', bind('built-in', [none, none])],
    ['请选择左/右出水口的计费模式', bind('built-in', [set, coded])],
    ['请录入出水口二维码', bind('external', [none])],
    ['请选择计费方式', bind('external', [coded])],
    ['请录入出水口二维码', bind('built-in-three', [none, none, none])],
    ['请选择计费方式', bind('built-in-three', [set, coded, none])],
    ['请选择左/右出水口的计费模式', bind('bind-touchscreen', [none, none])],
    ['请录入用户二维码', bind('bind-pipeline', [none, none], { userCode: '' })],
    ['请选择左/右出水口的计费模式', bind('bind-pipeline', [{ code: '', mode: hot }, none])],
    ['请录入左/右出水口二维码', bind('bind-keyscreen', [set, none], {}, { brandVersionId: 3 })],
    ['请选择左/右出水口的计费模式', bind('bind-keyscreen', [set, none], {}, { brandVersionId: 4 })],
  ])('%s', (wrong, answer) => {
    expect(answer).toBe(wrong);
  });
});
