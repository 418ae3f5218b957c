import { afterNextRender, ElementRef, inject } from '@angular/core';

let names = 0;

/**
 * Names the button in a component after what an operator reads beside it: the first words of its row. An aria-label on the
 * component goes before. What stands in a label has its name.
 */
export function namedByRow() {
  const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  afterNextRender(() => {
    const row = host.parentElement;
    if (row?.matches('label')) return;
    const name = host.ariaLabel ? host : [...(row?.children ?? [])].find(it => it !== host);
    if (!name) return;
    name.id ||= `name-${++names}`;
    host.querySelector('button')?.setAttribute('aria-labelledby', name.id);
  });
}
