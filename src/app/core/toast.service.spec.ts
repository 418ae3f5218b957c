import { TestBed } from '@angular/core/testing';
import { ToastController } from '@ionic/angular';
import { BAD_LINE, ToastService } from './toast.service';

describe('messages', () => {
  beforeEach(() => vi.useFakeTimers());
  afterEach(() => vi.useRealTimers());

  it('give way to the newest, but not to one that only says again that the line is bad', async () => {
    const told: string[] = [];
    const create = async ({ message }: { message: string }) => ({
      present: async () => void told.push(message),
      dismiss: () => undefined,
    });
    TestBed.configureTestingModule({ providers: [{ provide: ToastController, useValue: { create } }] });
    const toast = TestBed.inject(ToastService);

    for (const message of ['余额不足', '订单退款成功', BAD_LINE]) await toast.showToast(message);
    expect(told).toEqual(['余额不足', '订单退款成功']);
    await vi.advanceTimersByTimeAsync(2000);
    await toast.showToast(BAD_LINE);
    expect(told.at(-1)).toBe(BAD_LINE);
  });
});
