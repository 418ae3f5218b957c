/*
 * Checks that a caller gets an answer from a call that succeeds, fails or hangs, and that a
 * stopped listener stays quiet. Fake timers spare the first group the real wait.
 */
import { type Announces, listen, settled } from './plugin';

describe('settled', () => {
  beforeEach(() => vi.useFakeTimers());
  afterEach(() => vi.useRealTimers());

  it('answers for a shell that fails or stays silent', async () => {
    await expect(settled(Promise.resolve('wifi'), 'unknown')).resolves.toBe('wifi');
    await expect(settled(Promise.reject(new Error('no plugin')), 'unknown')).resolves.toBe('unknown');
    const silent = settled(new Promise(() => undefined), 'unknown');
    // As long as the limit in `settled`; a shorter step would leave the promise pending.
    await vi.advanceTimersByTimeAsync(3000);
    await expect(silent).resolves.toBe('unknown');
  });
});

describe('listen', () => {
  it('hears nothing after its end, even while the shell is still adding or removing the listener', async () => {
    let emit = (_: never) => undefined as void;
    const remove = vi.fn(async () => undefined);
    const plugin: Announces = { addListener: async (_, listener) => ((emit = listener), { remove }) };
    const handler = vi.fn();

    const stop = listen(plugin, 'found', handler);
    emit('one' as never);
    stop();
    emit('two' as never);
    // `stop` removes the listener in a promise callback, so `remove` runs only after this turn.
    await Promise.resolve();

    expect(handler.mock.calls).toEqual([['one']]);
    expect(remove).toHaveBeenCalledOnce();
  });
});
