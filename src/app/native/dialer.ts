import { nativePlugin, settled } from './plugin';

export interface DialerPlugin {
  /** Calls the number at once, without offering a choice of apps. Fails when the phone can't call. */
  call(options: { number: string }): Promise<void>;
}

const dialer = nativePlugin<DialerPlugin>('PhoneDialer', () =>
  import('./stand-ins/shell').then(it => it.dialer),
);

/** Calls the number. False when the phone can't. */
export function dial(number: string): Promise<boolean> {
  return settled(
    dialer.call({ number }).then(() => true),
    false,
  );
}
