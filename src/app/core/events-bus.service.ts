import { Injectable } from '@angular/core';

type Handler = (payload?: never) => void;

/** How screens tell each other that something has changed. Delivery is synchronous, in order of subscription. */
@Injectable({ providedIn: 'root' })
export class EventsBusService {
  private readonly handlers = new Map<string, Handler[]>();

  $emit(name: string, payload?: unknown) {
    for (const handler of [...(this.handlers.get(name) ?? [])]) handler(payload as never);
  }

  /** Adds a handler and gives back the function that removes this one handler. */
  $on<T = void>(name: string, handler: (payload: T) => void): () => void {
    const entry = (payload?: never) => handler(payload as T);
    this.handlers.set(name, [...(this.handlers.get(name) ?? []), entry]);
    return () =>
      this.handlers.set(
        name,
        (this.handlers.get(name) ?? []).filter(other => other !== entry),
      );
  }

  /** Removes every handler of a name, whoever added it. A screen removes its own with what `$on` gave it. */
  $unsubscribe(name: string) {
    this.handlers.delete(name);
  }
}
