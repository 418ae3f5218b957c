import { booleanAttribute, Component, computed, ElementRef, inject, input, signal } from '@angular/core';
import { IconComponent } from '../icons/icon.component';

/** From this way on, in pixels, a touch is a swipe and no longer a tap. */
const SWIPE_FROM = 10;

/** Pages side by side, one at a time. Each child is a page. */
@Component({
  selector: 'app-slides',
  imports: [IconComponent],
  host: { class: 'slides' },
  template: `
    <div class="view">
      <div
        class="track"
        [class.is-still]="drag() !== undefined"
        [style.transform]="'translateX(' + offset() + ')'"
        (pointerdown)="start($event)"
        (pointermove)="move($event)"
        (pointerup)="end()"
        (pointercancel)="end()"
      >
        <ng-content />
      </div>
    </div>
    @if (count() > 1) {
      @if (arrow()) {
        <button type="button" aria-label="下一页" (click)="goTo((index() + 1) % count())">
          <app-icon class="icon is-minor" name="chevronForward" />
        </button>
      }
      @if (!locked()) {
        <div class="dots">
          @for (page of pages(); track page) {
            <i [class.is-on]="page === index()"></i>
          }
        </div>
      }
    }
  `,
  styles: `
    :host {
      display: block;
    }
    .view {
      overflow: hidden; /* in Chromium 89, which knows no clip */
      overflow: clip;
    }
    /* At the edge of the card around the pages. */
    button {
      margin-inline-end: calc(-1 * var(--s16));
    }
    .track {
      display: grid;
      grid-auto-flow: column;
      grid-auto-columns: 100%;
      align-items: start;
      touch-action: pan-y;
      transition: transform 0.4s ease;
    }
    .is-still {
      transition: none;
    }
  `,
})
export class SlidesComponent {
  private readonly element: HTMLElement = inject(ElementRef).nativeElement;

  readonly count = input.required<number>();
  /** Offers the next page at the right edge; after the last one comes the first. */
  readonly arrow = input(false, { transform: booleanAttribute });
  /** Only the screen moves on: no swiping, no dots. */
  readonly locked = input(false, { transform: booleanAttribute });

  private readonly chosen = signal(0);
  /** A page that has gone takes the operator to the last one left. */
  readonly index = computed(() => Math.max(0, Math.min(this.chosen(), this.count() - 1)));
  protected readonly pages = computed(() => Array.from({ length: this.count() }, (_, page) => page));
  /** How far the finger has pulled the pages. */
  protected readonly drag = signal<number | undefined>(undefined);
  protected readonly offset = computed(() => `calc(${-100 * this.index()}% + ${this.drag() ?? 0}px)`);
  private from?: number;

  goTo(index: number) {
    this.chosen.set(index);
  }

  protected start(event: PointerEvent) {
    if (!this.locked() && this.count() > 1) this.from = event.clientX;
  }

  protected move(event: PointerEvent) {
    if (this.from === undefined) return;
    const way = event.clientX - this.from;
    if (this.drag() === undefined) {
      if (Math.abs(way) < SWIPE_FROM) return;
      // From here on nothing below the finger hears of it: the swipe must not end as a tap.
      (event.currentTarget as HTMLElement).setPointerCapture(event.pointerId);
    }
    const beyond = (way > 0 && this.index() === 0) || (way < 0 && this.index() === this.count() - 1);
    this.drag.set(beyond ? way / 3 : way);
  }

  protected end() {
    const way = this.drag() ?? 0;
    this.from = undefined;
    this.drag.set(undefined);
    if (Math.abs(way) > this.element.clientWidth / 6) this.goTo(this.index() - Math.sign(way));
  }
}
