import { nativePlugin, settled } from './plugin';

export interface ClipboardPlugin {
  write(options: { string: string }): Promise<void>;
}

const clipboard = nativePlugin<ClipboardPlugin>('Clipboard', () =>
  import('./stand-ins/shell').then(it => it.clipboard),
);

/** Puts a text into the clipboard. True when it stands there; false when the phone refuses. */
export function copyText(text: string): Promise<boolean> {
  const written = clipboard.write({ string: text }).then(() => true);
  return settled(written, false);
}
