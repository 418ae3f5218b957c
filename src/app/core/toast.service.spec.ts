/*
 * Checks when messages reach the screen, with a fake controller that notes each one presented.
 * Fake timers drive both the waits and the clock that `showToast` compares with `readUntil`.
 */
import { TestBed } from '@angular/core/testing';
import { ToastController } from '@ionic/angular';
import { BAD_LINE, ToastService } from './toast.service';

describe('messages', () => {
  beforeEach(() => vi.useFakeTimers());
  afterEach(() => vi.useRealTimers());

  it('give way to the newest, but that of a bad line waits for its turn and is told once', async () => {
    const told: string[] = [];
    const create = async ({ message }: { message: string }) => ({
      present: async () => void told.push(message),
      dismiss: () => undefined,
    });
    TestBed.configureTestingModule({ providers: [{ provide: ToastController, useValue: { create } }] });
    const toast = TestBed.inject(ToastService);

    // Nobody reads it before the app is back in front.
    const hidden = vi.spyOn(document, 'hidden', 'get').mockReturnValue(true);
    void toast.showToast('转出成功');
    await vi.advanceTimersByTimeAsync(5000);
    expect(told).toEqual([]);
    // Left in place, this would make the later messages wait for the background to end as well.
    hidden.mockRestore();
    document.dispatchEvent(new Event('visibilitychange'));
    await vi.advanceTimersByTimeAsync(3000);
    expect(told.splice(0)).toEqual(['转出成功']);

    // Both bad lines wait 2000 ms for the second message to end. The first to wake moves
    // `readUntil` on by 2000, so the other finds it in the future and gives up.
    for (const message of ['余额不足', '订单退款成功', BAD_LINE, BAD_LINE]) void toast.showToast(message);
    await vi.advanceTimersByTimeAsync(1900);
    expect(told).toEqual(['余额不足', '订单退款成功']);
    await vi.advanceTimersByTimeAsync(200);
    void toast.showToast(BAD_LINE);
    await vi.advanceTimersByTimeAsync(5000);
    expect(told.slice(2)).toEqual([BAD_LINE]);
  });
});
