import { type Announces, listen, nativePlugin, type PluginAnswer } from './plugin';

/** How a payment ended. Code 9000, as a number or a text, is Alipay's word for paid. */
export interface PayResult {
  errorCode: string | number;
  errorMessage?: string;
}

export interface PayPlugin extends Announces {
  /** Opens Alipay with an order as the platform gave it. The answer says only whether it opened. */
  aliPay(options: { orderInfo: string }): Promise<PluginAnswer>;
}

export const pay = nativePlugin<PayPlugin>('ZelmorPayPlugin', () =>
  import('./stand-ins/pay').then(it => it.pay),
);

/** Tells how each payment ended. Gives back the function that ends it. */
export function onPayResult(handler: (result: PayResult) => void): () => void {
  return listen(pay, 'reportPayListener', handler);
}
