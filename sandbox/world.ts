/** Everything the sandbox remembers: one small believable business, made anew for each server and each test. */
export class World {
  private readonly made = new Map<Records<unknown>, unknown>();
  private ahead: number;
  private readonly due: { at: number; happen: () => void }[] = [];
  /** Set while something that was due happens. */
  private moment?: number;

  /** The world's clock starts at `start`; by default it shows the real time. */
  constructor(
    start = Date.now(),
    /** Tells a person at the screen what would come on another road, such as an SMS code. */
    readonly say: (text: string) => void = () => undefined,
  ) {
    this.ahead = start - Date.now();
  }

  /** The platform's time in milliseconds. Records never ask `Date.now()`: a test moves this clock. */
  readonly now = () => this.moment ?? Date.now() + this.ahead;

  /** Lets time pass at once. */
  pass(ms: number) {
    this.ahead += ms;
    this.catchUp();
  }

  /** What takes time: a program that ends, a command on its way. While it happens, `now()` is its own moment. */
  later(ms: number, happen: () => void) {
    this.due.push({ at: this.now() + ms, happen });
    this.due.sort((one, other) => one.at - other.at);
  }

  /** Lets everything happen that is due, in its order. It runs before each answer, so the world needs no timers. */
  catchUp() {
    const now = Date.now() + this.ahead;
    while (this.due.length && this.due[0].at <= now) {
      const { at, happen } = this.due.shift()!;
      this.moment = at;
      happen();
    }
    this.moment = undefined;
  }

  /** The records of an area, made when they are first asked for: `world.the(Places).stores`. */
  the<T>(records: Records<T>): T {
    if (this.made.get(records) === BEING_MADE) {
      throw new Error(`${records.name} needs records that need ${records.name}: ask for them in a method.`);
    }
    if (!this.made.has(records)) {
      this.made.set(records, BEING_MADE);
      this.made.set(records, new records(this));
    }
    return this.made.get(records) as T;
  }
}

/** A class that holds the records of an area and seeds them when it is made. */
export type Records<T> = new (world: World) => T;

const BEING_MADE = Symbol('being made');

/** Chance that falls the same way in every run. Each area throws dice of its own, so none disturbs another. */
export class Dice {
  private state: number;

  constructor(name: string) {
    this.state = [...name].reduce((sum, letter) => Math.imul(sum, 31) + letter.charCodeAt(0), 7);
  }

  /** At least 0, below 1. */
  roll() {
    this.state = (this.state + 0x6d2b79f5) | 0;
    let mixed = Math.imul(this.state ^ (this.state >>> 15), 1 | this.state);
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed;
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32;
  }

  /** A whole number from `low` to `high`, both included. */
  number(low: number, high: number) {
    return low + Math.floor(this.roll() * (high - low + 1));
  }

  pick<T>(list: readonly T[]): T {
    return list[this.number(0, list.length - 1)];
  }
}

/** Hands out ids one after the other, beginning with `first`. */
export function idsFrom(first: number) {
  return () => first++;
}
