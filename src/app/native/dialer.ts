import { nativePlugin } from './plugin';

export interface DialerPlugin {
  /** Calls the number at once, without offering a choice of apps. Fails when the phone can't call. */
  call(options: { number: string }): Promise<void>;
}

const dialer = nativePlugin<DialerPlugin>('PhoneDialer', () =>
  import('./stand-ins/shell').then(it => it.dialer),
);

/** Calls the number. False when the phone can't. It may ask its owner first, for as long as that takes. */
export function dial(number: string): Promise<boolean> {
  return dialer.call({ number }).then(
    () => true,
    () => false,
  );
}
