import { Directive, ElementRef, inject, OnDestroy, OnInit } from '@angular/core';
import { DataBuriedPointDirective } from '../directives/data-buried-point.directive';
import { PAGE } from '../flow/cover';

/**
 * Lifts an element over its whole page, header and tab bar included, wherever a template has it. It leaves with its page
 * and hides when another page covers that. Its taps are still reported under the name of what it stands in.
 */
@Directive({
  selector: '[appOverPage]',
  host: { style: 'position: absolute; inset: 0 0 auto; z-index: 100', '(click)': 'reported?.report()' },
})
export class OverPageDirective implements OnInit, OnDestroy {
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  protected readonly reported = inject(DataBuriedPointDirective, { optional: true });
  private frame = 0;

  ngOnInit() {
    // While its page is still being put together, the element has no page to find.
    this.frame = requestAnimationFrame(() => {
      this.element.closest(PAGE)?.append(this.element);
    });
  }

  ngOnDestroy() {
    cancelAnimationFrame(this.frame);
    this.element.remove();
  }
}
