import { DestroyRef, inject, Signal } from '@angular/core';
import { EventsBusService } from '@core/events-bus.service';
import type { SlidesComponent } from '@ui/slides/slides.component';

/** Shows the first slide again when another operator has taken over. */
export function returnToFirst(slides: Signal<SlidesComponent>) {
  const remove = inject(EventsBusService).$on('initHomeSlideSwiper', () => slides().goTo(0));
  inject(DestroyRef).onDestroy(remove);
}
