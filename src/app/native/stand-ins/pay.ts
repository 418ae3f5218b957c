import type { PayPlugin, PayResult } from '../pay';
import { phone, played } from './phone';
import { askSandbox } from './sandbox';
import { ask, button, make } from './sheet';

export const pay = played<PayPlugin>('ZelmorPayPlugin', {
  async aliPay({ orderInfo }) {
    // As on a phone: the call answers when Alipay is open, the payment ends later.
    void payment(orderInfo).then(result => phone.emit('ZelmorPayPlugin', 'reportPayListener', result));
    return { errorCode: '0' };
  },
});

async function payment(orderInfo: string): Promise<PayResult> {
  const agreed = await ask<boolean>('支付宝', answer => ({
    body: [make('p', {}, '这是浏览器里的模拟付款，不会真的扣款。')],
    actions: [
      button('不付款', 'btn is-quiet', () => answer(false)),
      button('确认付款', 'btn', () => answer(true)),
    ],
  }));
  if (!agreed) return { errorCode: 6001, errorMessage: '用户取消支付' };
  // Alipay tells the platform before it tells the phone.
  const answer = await askSandbox<{ paid: boolean }>('payments', { orderInfo });
  return answer?.paid ? { errorCode: 9000 } : { errorCode: 4000, errorMessage: '订单支付失败' };
}
