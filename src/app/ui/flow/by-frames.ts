import { computed, effect, linkedSignal, type Signal } from '@angular/core';

/** Rows are full of parts: a cheap phone draws two in the time that a smooth frame has. */
const PER_FRAME = 2;

/** A long list as it is drawn: a few more rows with each frame, so that the screen never stops for them. */
export function byFrames<Row>(rows: Signal<readonly Row[]>): Signal<readonly Row[]> {
  const drawn = linkedSignal<readonly Row[], number>({
    source: rows,
    computation: (list, before) => Math.min(list.length, Math.max(before?.value ?? 0, PER_FRAME)),
  });
  effect(onCleanup => {
    if (drawn() >= rows().length) return;
    const frame = requestAnimationFrame(() => drawn.update(count => count + PER_FRAME));
    onCleanup(() => cancelAnimationFrame(frame));
  });
  return computed(() => rows().slice(0, drawn()));
}
