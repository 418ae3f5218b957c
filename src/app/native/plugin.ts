import { Capacitor, type PluginListenerHandle, registerPlugin } from '@capacitor/core';

/** What the maker's own plugins answer. `errorCode` is "0" on success; `errorMessage` is meant for the operator. */
export interface PluginAnswer<Result = unknown> {
  errorCode: string;
  errorMessage?: string;
  result?: Result;
}

/** A plugin that also reports by itself. */
export interface Announces {
  addListener(event: string, listener: (data: never) => void): Promise<PluginListenerHandle>;
}

const inBrowser = !Capacitor.isNativePlatform();

// Journeys prepare answers on `window.phone`, so it has to be there before the first call. In a moment of its own: asked
// for while the app's own file still runs, a browser with open developer tools reads that file twice.
if (inBrowser) queueMicrotask(() => void import('./stand-ins/phone'));

/** A plugin of the native shell. In a browser its stand-in plays it, which a phone never loads. */
export function nativePlugin<Plugin>(name: string, standIn: () => Promise<Plugin>): Plugin {
  return registerPlugin<Plugin>(name, { web: standIn });
}

/** Calls `handler` for every such event, until the function that it gives back is called. */
export function listen<Data>(plugin: Announces, event: string, handler: (data: Data) => void): () => void {
  let listening = true;
  const handle = plugin.addListener(event, (data: Data) => {
    if (listening) handler(data);
  });
  handle.catch(() => undefined);
  return () => {
    listening = false;
    handle.then(it => it.remove()).catch(() => undefined);
  };
}

/** The answer of a call, or `otherwise` when the shell fails or says nothing for three seconds. */
export function settled<Answer>(call: Promise<Answer>, otherwise: Answer): Promise<Answer> {
  return new Promise(resolve => {
    const limit = setTimeout(() => resolve(otherwise), 3000);
    call.then(resolve, () => resolve(otherwise)).finally(() => clearTimeout(limit));
  });
}

/** Whether one of the maker's plugins did what it was asked. An answer that never came says no. */
export function succeeded(answer: PluginAnswer | undefined): boolean {
  return answer?.errorCode === '0';
}

/** The answer of a call that did what it was asked. Any other call fails with what the plugin said. */
export async function done<Answer extends PluginAnswer>(call: Promise<Answer>): Promise<Answer> {
  const answer = await call;
  if (succeeded(answer)) return answer;
  throw answer ?? { errorCode: '-1' };
}
