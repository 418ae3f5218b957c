/*
 * Tests how a played plugin uses up prepared answers before it runs its own call, and that it
 * records each call either way.
 */
import { phone, played } from './phone';

interface Scanner {
  scan(options: { kind: string }): Promise<unknown>;
}

const scanner = played<Scanner>('Scanner', { scan: async () => 'asked a person' });
const scan = () => scanner.scan({ kind: 'qr' });

describe('the phone that a browser plays', () => {
  beforeEach(() => {
    // `phone` is one object shared by the module, so its records are emptied before a test.
    phone.calls = [];
    phone.answers = {};
  });

  it('gives the prepared answers once each, in their order, and then asks a person', async () => {
    const silent = vi.fn();
    phone.answers['Scanner.scan'] = [
      { errorCode: '9' },
      { reject: '相机不可用' },
      { reject: { errorCode: '7' } },
      'silence',
    ];

    await expect(scan()).resolves.toEqual({ errorCode: '9' });
    await expect(scan()).rejects.toThrow('相机不可用');
    await expect(scan()).rejects.toEqual({ errorCode: '7' });
    // This promise never settles, so awaiting it would hang the test. The spy takes both outcomes
    // to show that neither came.
    void scan().then(silent, silent);
    await expect(scan()).resolves.toBe('asked a person');
    expect(silent).not.toHaveBeenCalled();
    expect(phone.calls).toEqual(Array(5).fill({ call: 'Scanner.scan', options: { kind: 'qr' } }));
  });
});
