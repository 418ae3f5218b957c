import { TestBed } from '@angular/core/testing';
import { ToastController } from '@ionic/angular';
import { ToastService } from './toast.service';

describe('messages', () => {
  beforeEach(() => vi.useFakeTimers());
  afterEach(() => vi.useRealTimers());

  it('let a success be read before the failure of what followed it, and tell each failure once', async () => {
    const told: string[] = [];
    const create = async ({ message }: { message: string }) => ({
      present: async () => void told.push(message),
      dismiss: () => undefined,
      remove: () => undefined,
    });
    TestBed.configureTestingModule({ providers: [{ provide: ToastController, useValue: { create } }] });
    const toast = TestBed.inject(ToastService);

    toast.showToast('订单退款成功');
    for (const message of ['余额不足', '余额不足', '系统维护中']) void toast.showFailure(message);
    await vi.advanceTimersByTimeAsync(1000);
    expect(told).toEqual(['订单退款成功']);
    await vi.advanceTimersByTimeAsync(5000);
    expect(told).toEqual(['订单退款成功', '余额不足', '系统维护中']);

    // What the operator must do now is not covered by the lost call of the list beneath.
    void toast.showFailure('请确认结果');
    void toast.showFailure('网络异常', false);
    await vi.advanceTimersByTimeAsync(5000);
    expect(told.slice(3)).toEqual(['请确认结果']);

    // Refused twice, then done: the second refusal comes too late to be told.
    void toast.showFailure('验证码错误');
    void toast.showFailure('系统维护中');
    void toast.showSuccess('转出成功');
    await vi.advanceTimersByTimeAsync(5000);
    expect(told.slice(4)).toEqual(['验证码错误', '转出成功']);
    told.length = 4;

    // It has been done all the same, which was found out before he heard of a failure; of another call's he hears at once.
    const failures = toast.holdFailures();
    void toast.showFailure('没有权限');
    await vi.advanceTimersByTimeAsync(2000);
    void toast.showFailure('该设备已被绑定');
    failures.take();
    await vi.advanceTimersByTimeAsync(3000);
    expect(told.slice(4)).toEqual(['没有权限']);
    told.length = 4;
    // The next try is refused in the same words, and rightly.
    void toast.showFailure('该设备已被绑定');
    await vi.advanceTimersByTimeAsync(100);
    expect(told.slice(4)).toEqual(['该设备已被绑定']);
  });
});
