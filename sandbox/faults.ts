/** What goes wrong with a request. An empty fault only counts and lets everything through. */
export interface Fault {
  /** So long the request waits before anything is done with it. */
  slowMs?: number;
  /** So long the answer is held back after everything is done. */
  lateMs?: number;
  /** What comes in place of the right answer; a number is an HTTP status. */
  answer?: 'refusal' | 'no data' | 'nothing' | 'wrong types' | 'html' | 'broken off' | number;
  /** The text of the refusal; without one, the refusal has no `message`. */
  message?: string;
  /** The request is carried out all the same: only its answer is lost. */
  done?: boolean;
  /** How many requests it meets; all until it is lifted when absent. */
  times?: number;
}

/** The faults that somebody asked for, by path. */
export class Faults {
  private readonly active = new Set<ActiveFault>();

  /** Makes a path fail, as in `add('user/login', { answer: 'html' })`. Lifting it also ends its waiting. */
  add(path: string, fault: Fault) {
    const entry = new ActiveFault(path, fault, () => this.active.delete(entry));
    this.active.add(entry);
    return entry;
  }

  liftAll() {
    for (const fault of this.active) fault.lift();
  }

  /** The fault that meets this request. */
  meet(path: string) {
    const fault = [...this.active].find(entry => entry.path === path || entry.path === '*');
    fault?.count();
    return fault;
  }
}

export class ActiveFault {
  private met = 0;
  private readonly waiting = new Set<() => void>();

  constructor(
    readonly path: string,
    readonly fault: Fault,
    private readonly remove: () => void,
  ) {}

  /** Nobody meets the fault any more, and whoever waits in it goes on at once. */
  lift() {
    this.remove();
    for (const goOn of this.waiting) goOn();
  }

  count() {
    this.met++;
    if (this.met === this.fault.times) this.remove();
  }

  async wait(ms = 0) {
    if (!ms) return;
    await new Promise<void>(resolve => {
      const goOn = () => {
        clearTimeout(timer);
        this.waiting.delete(goOn);
        resolve();
      };
      const timer = setTimeout(goOn, ms);
      this.waiting.add(goOn);
    });
  }
}
