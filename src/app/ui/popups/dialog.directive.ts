import { afterRenderEffect, booleanAttribute, Directive, ElementRef, inject, input } from '@angular/core';

/** How many stand. Styles learn from the body whether any does: older phones can't look for one by :has. */
let standing = 0;
const countDialogs = (change: 1 | -1) => {
  standing += change;
  document.body.classList.toggle('has-dialog', standing > 0);
};

/**
 * What opens over a page is heard, and worked by keys: the focus is led into it, to the field marked `autofocus` when it was
 * tapped for that, and back to where it was once it has closed. A dialog that stays on its page while it is down is `inert`
 * meanwhile.
 */
@Directive({
  // Whoever writes a dialog's role gets its behaviour.
  // eslint-disable-next-line @angular-eslint/directive-selector
  selector: '[role=dialog], [role=alertdialog]',
  host: { tabindex: '-1', '[attr.inert]': "inert() ? '' : null" },
})
export class DialogDirective {
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  readonly inert = input(false, { transform: booleanAttribute });

  constructor() {
    afterRenderEffect(closed => {
      if (this.inert()) return;
      countDialogs(1);
      const before = document.activeElement as HTMLElement | null;
      // By the next frame it has been lifted over its page.
      const frame = requestAnimationFrame(() => {
        const field = this.element.querySelector<HTMLElement>('[autofocus]');
        (field ?? this.element).focus({ preventScroll: true });
      });
      closed(() => {
        countDialogs(-1);
        cancelAnimationFrame(frame);
        const now = document.activeElement;
        // A field would bring the keyboard up again.
        if ((now === document.body || this.element.contains(now)) && !before?.matches('input, textarea'))
          before?.focus({ preventScroll: true });
      });
    });
  }
}
