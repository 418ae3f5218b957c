import { computed, DestroyRef, inject, Signal } from '@angular/core';
import { EventsBusService } from '@core/events-bus.service';
import type { SlidesComponent } from '@ui/slides/slides.component';

/** Spreads entries over two slides. The first one shows again when another operator has taken over. */
export function twoSlides<Entry>(entries: Signal<Entry[]>, onFirst: number, slides: Signal<SlidesComponent>) {
  inject(DestroyRef).onDestroy(inject(EventsBusService).$on('initHomeSlideSwiper', () => slides().goTo(0)));
  return computed(() =>
    [entries().slice(0, onFirst), entries().slice(onFirst)].filter(slide => slide.length),
  );
}
