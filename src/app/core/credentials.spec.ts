import { HttpErrorResponse } from '@angular/common/http';
import { withoutCredentials } from './credentials';

const JWT = 'eyJhbGciOiJIUzI1NiJ9.eyJpZCI6NywiZXhwIjoxfQ.c2lnbmF0dXJl';
const json = JSON.stringify;
const api = 'https://api.example.cn/api/manager_app/v1/';

const failure = (url: string, status: number, error: unknown) =>
  json(new HttpErrorResponse({ url, status, statusText: 'Bad Request', error }));

/** Records as the app makes them. `hunter2`, 4711 and the token stand for what must not leave; `keeps` must. */
const cases: { name: string; record: object; keeps?: string[] }[] = [
  {
    name: 'a sign-in',
    record: {
      reqUrl: `${api}user/login`,
      reqParams: json({ mobile: '13800000001', password: 'hunter2' }),
      resData: json({ code: 0, message: '', data: { token: JWT, id: 7 } }),
    },
    keeps: ['13800000001', '"code":0', '"id":7'],
  },
  {
    name: 'a refused withdrawal: its SMS code goes, the outcome stays',
    record: {
      requestURL: `${api}capital/withdraw`,
      params: { amount: 100, code: 4711 },
      response: { code: 1204, message: '余额不足' },
    },
    keeps: ['"amount":100', '"code":1204', '余额不足'],
  },
  {
    name: 'identity cards and bank accounts, sent and received',
    record: {
      reqUrl: `${api}bankCard/createCard`,
      reqParams: json({ bank_card: 'hunter2', bankcard_id_no: 'hunter2', bank_name: '龙山支行' }),
      resData: json({
        code: 0,
        data: { idNumber: 'hunter2', idNumberPicFront: 'hunter2', Flows: [{ bankCardNo: 'hunter2' }] },
      }),
    },
    keeps: ['bankCard/createCard', '龙山支行', '"code":0'],
  },
  {
    name: 'SMS codes of other forms, in a body and in a query',
    record: {
      requestURL: `${api}user/findPassword?captcha=4711&mobile=13800000001`,
      params: json({ smsCode: '4711', captcha: '4711', list: [{ Code: 4711 }], qrCode: 'W100' }),
    },
    keeps: ['mobile=13800000001', 'W100'],
  },
  {
    name: 'Wi-Fi passwords of a store',
    record: {
      resData: json({
        code: 0,
        data: [{ ssid: 'laundry', routerPass: 'hunter2', meshPass: 'hunter2', psk2: 'hunter2' }],
      }),
    },
    keeps: ['laundry', '"code":0'],
  },
  {
    name: 'a reply that is a password itself',
    record: {
      reqUrl: `${api}device/shower/getPassword?deviceId=9`,
      reqParams: json({ deviceId: 9 }),
      resData: json({ code: 0, data: 'hunter2' }),
      content: failure(`${api}device/shower/getPassword`, 500, { code: 0, data: 'hunter2' }),
    },
    keeps: ['"code":0', 'deviceId'],
  },
  ...[
    ['device/shower/ble/pskStatus', { macAddr: 'A4', data: 'hunter2' }, null],
    ['device/washer/ble/control', { cmdType: 'psk2' }, { packages: ['hunter2'] }],
    ['device/washer/ble/nordic/unbind', { macAddress: 'A4' }, { sign: 'hunter2' }],
  ].map(([path, sent, data]) => ({
    name: `the key of a device, by ${path}`,
    record: {
      reqUrl: `${api}${path}`,
      reqParams: json(sent),
      resData: json({ code: 5001, message: '设备未执行指令', data }),
      content: failure(`${api}${path}`, 500, { code: 0, data }),
    },
    keeps: [`${path}`, '"code":5001', '设备未执行指令'],
  })),
  {
    name: 'headers, however they are written',
    record: {
      header: json({ Authorization: [`Bearer ${JWT}`], authorization: ['hunter2'], 'x-app-code': ['AA'] }),
    },
    keeps: ['x-app-code'],
  },
  {
    name: 'texts within texts',
    record: {
      content: json({ body: json({ inner: json({ newPassword: 'hunter2', a: 1 }) }), oldPwd: 'hunter2' }),
    },
    keeps: ['inner'],
  },
  {
    name: 'addresses with query and hash',
    record: {
      content: { lastUrl: `/my?access_token=hunter2&tab=2#/pay?a=1&appSecret=hunter2` },
      page: `https://x.cn/go?next=${encodeURIComponent('https://y.cn/?token=hunter2&b=3')}&password=hunter2?x=hunter2`,
    },
    keeps: ['/my?tab=2#/pay?a=1', 'b%3D3'],
  },
  {
    name: 'a failed request',
    record: {
      content: failure(`${api}marketing/bill/create?code=4711&id=5`, 500, { code: 5, token: 'hunter2' }),
    },
    keeps: ['create?id=5', '"code":5', '500'],
  },
  {
    name: 'half a reply, and words around one',
    record: {
      response: `{"code":0,"data":{"name":"水","routerPass":"hunter2`,
      content: `Unexpected end of ${json(json({ id: 3, password: 'hunter2' }))}`,
    },
    keeps: ['水', 'Unexpected end'],
  },
  {
    name: 'thrown errors',
    record: { content: { error: Object.assign(new Error(`no access with ${JWT}`), { token: 'hunter2' }) } },
    keeps: ['no access'],
  },
  {
    name: "an operator's act",
    record: {
      ap: 'app',
      et: [{ en: 'tap', kv: { name: '登录', password: 'hunter2', router: '/login?code=4711' } }],
    },
    keeps: ['登录', '/login'],
  },
  {
    name: 'form bodies',
    record: { params: 'mobile=13800000001&password=hunter2' },
    keeps: ['mobile=13800000001'],
  },
];

it.each(cases)('removes credentials from $name', ({ record, keeps = [] }) => {
  const before = json(record);
  const text = json(withoutCredentials(record));
  for (const secret of ['hunter2', '4711', JWT]) expect(text).not.toContain(secret);
  for (const kept of keeps) expect(text.replaceAll('\\', '')).toContain(kept);
  expect(json(record)).toBe(before);
});

it('leaves everything else exactly as it is', () => {
  const record = {
    name: '请求结果',
    reqUrl: `${api}device/list?skip=0&name=${encodeURIComponent('一号店 & 二号店?')}`,
    resData: '{ "code": 0, "data": { "id": 12345678901234567890, "qr": "https://q.cn/?code=W1" } }',
    userId: null,
    content: '',
    timeStamp: 1700000000000,
  };
  expect(withoutCredentials(record)).toEqual(record);
});

it('survives a record that holds itself', () => {
  const ring: Record<string, unknown> = { a: 1, token: 'hunter2' };
  ring['self'] = ring;
  expect(withoutCredentials({ content: ring })).toEqual({ content: { a: 1, self: undefined } });
});
