import { Injectable } from '@angular/core';

/** What each event carries, by its name: `api/app-events.ts` lists them all. */
// eslint-disable-next-line @typescript-eslint/no-empty-object-type
export interface AppEvents {}

export type AppEvent = keyof AppEvents;
/** Of several events, those that carry nothing are told without a payload. */
type Payload<Name extends AppEvent> = undefined extends AppEvents[Name]
  ? [payload?: AppEvents[Name]]
  : [payload: AppEvents[Name]];
type Handler = (payload: never) => void;

/** How screens tell each other that something has changed. Delivery is synchronous, in order of subscription. */
@Injectable({ providedIn: 'root' })
export class EventsBusService {
  private readonly handlers = new Map<AppEvent, Handler[]>();

  $emit<Name extends AppEvent>(name: Name, ...[payload]: Payload<Name>) {
    for (const handler of [...(this.handlers.get(name) ?? [])]) handler(payload as never);
  }

  /** Adds a handler and gives back the function that removes this one handler. */
  $on<Name extends AppEvent>(name: Name, handler: (payload: AppEvents[Name]) => void): () => void {
    const entry: Handler = payload => handler(payload);
    this.handlers.set(name, [...(this.handlers.get(name) ?? []), entry]);
    return () =>
      this.handlers.set(
        name,
        (this.handlers.get(name) ?? []).filter(other => other !== entry),
      );
  }

  /** Removes every handler of a name, whoever added it. A screen removes its own with what `$on` gave it. */
  $unsubscribe(name: AppEvent) {
    this.handlers.delete(name);
  }
}
