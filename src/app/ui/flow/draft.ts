import { linkedSignal } from '@angular/core';

/**
 * What is typed over a record that comes late, or anew meanwhile: changed fields stay, the rest follows the record. A field
 * that the record has caught up with follows it again.
 */
export function draft<Value>(stored: () => Value) {
  return linkedSignal<Value, Value>({
    source: stored,
    computation: (now, last) => (last ? merged(now, last.source, last.value) : now),
  });
}

function merged<Value>(now: Value, before: Value, mine: Value): Value {
  if (!isRecord(now) || !isRecord(mine)) return isSame(mine, before) ? now : mine;
  const old: Record<string, unknown> = isRecord(before) ? before : {};
  const changed = Object.entries(mine).filter(([key, value]) => !isSame(value, old[key]));
  return { ...now, ...Object.fromEntries(changed) };
}

const isRecord = (value: unknown): value is Record<string, unknown> =>
  !!value && Object.getPrototypeOf(value) === Object.prototype;
const isSame = (one: unknown, other: unknown) => JSON.stringify(one) === JSON.stringify(other);
