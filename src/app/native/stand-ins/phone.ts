import type { PluginListenerHandle } from '@capacitor/core';
import type { PermissionKey } from '../permission';

/**
 * The phone that a browser plays for the app, as `window.phone`. People answer its sheets; a journey reads
 * `calls` and prepares `answers`, and no sheet opens for a call that has one:
 *
 *     phone.answers['ZelmorQRCodePlugin.scanQRCode'] = [
 *       { errorCode: '0', result: { content: '…' } },   // the first scan succeeds,
 *       { errorCode: '1', errorMessage: '已取消' },       // the second is refused,
 *       { reject: '相机不可用' },                          // the third fails outright,
 *       'silence',                                      // and the fourth never answers.
 *     ];
 *
 * What has to stand before the app starts goes into the page first, in the same shape: `window.phone = { answers: … }`.
 */
export interface Phone {
  /** Everything that the app asked, oldest first. */
  calls: { call: string; options?: unknown }[];
  /** By "plugin.call": what it answers next. Each answer serves once. */
  answers: Record<string, PhoneAnswer[]>;
  /** What the phone allows; a key that is missing is allowed. Without the record a sheet asks when it first matters. */
  permissions?: Partial<Record<PermissionKey, boolean>>;
  /**
   * How devices behave over Bluetooth when they don't do well: "lossy" loses packages at first, "mute" obeys without a
   * word, "silent" does nothing at all.
   */
  devices?: 'lossy' | 'mute' | 'silent';
  /** Tells the app of an event, as a plugin would. */
  emit(plugin: string, event: string, data?: unknown): void;
  /** Presses the hardware back button. */
  pressBack(): void;
}

export type PhoneAnswer = object | 'silence' | { reject: string | object };

declare global {
  interface Window {
    phone?: Partial<Phone>;
  }
}

type Listener = (data: unknown) => void;

const listeners = new Map<string, Set<Listener>>();

function listenersOf(plugin: string, event: string): Set<Listener> {
  const key = `${plugin}.${event}`;
  return listeners.get(key) ?? listeners.set(key, new Set()).get(key)!;
}

export const phone: Phone = {
  calls: [],
  answers: {},
  emit: (plugin, event, data) => listenersOf(plugin, event).forEach(listener => listener(data)),
  pressBack: () => document.dispatchEvent(new Event('backbutton')),
  ...window.phone,
};
window.phone = phone;

async function answerOf(
  call: string,
  options: unknown,
  play: (options: unknown) => unknown,
): Promise<unknown> {
  phone.calls.push({ call, options });
  const prepared = phone.answers[call]?.shift();
  if (prepared === undefined) return play(options);
  if (prepared === 'silence') return new Promise(() => undefined);
  if (typeof prepared === 'object' && 'reject' in prepared) {
    throw typeof prepared.reject === 'string' ? new Error(prepared.reject) : prepared.reject;
  }
  return prepared;
}

/** Makes a plugin of the calls that play it: they are recorded, and run only when no answer was prepared. */
export function played<Plugin>(name: string, calls: Omit<Plugin, 'addListener'>): Plugin {
  const plugin: Record<string, unknown> = {
    async addListener(event: string, listener: Listener): Promise<PluginListenerHandle> {
      const all = listenersOf(name, event).add(listener);
      return { remove: async () => void all.delete(listener) };
    },
  };
  for (const [call, play] of Object.entries(calls)) {
    plugin[call] = (options: unknown) =>
      answerOf(`${name}.${call}`, options, play as (options: unknown) => unknown);
  }
  return plugin as Plugin;
}
