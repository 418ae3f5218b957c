import { Component, effect, ElementRef, inject, input, ViewEncapsulation } from '@angular/core';
import { InAppBrowserService } from '@core/in-app-browser.service';
import { cleanHtml } from './clean-html';

/** Shows HTML that somebody else wrote. It stays within its own place, and its links open outside the app. */
@Component({
  selector: 'app-foreign-html',
  template: '',
  host: { '(click)': 'follow($event)' },
  // The nodes come from outside, so no scoped style would reach them.
  encapsulation: ViewEncapsulation.None,
  styles: `
    app-foreign-html {
      display: block;
      /* Whatever it positions, it can't cover the buttons that end it. */
      contain: content;
      overflow-wrap: anywhere;
      & img {
        max-inline-size: 100%;
      }
    }
  `,
})
export class ForeignHtmlComponent {
  private readonly browser = inject(InAppBrowserService);

  readonly html = input<string>();

  constructor() {
    const element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    effect(() => {
      const html = this.html();
      void cleanHtml(html).then(nodes => {
        if (html === this.html()) element.replaceChildren(nodes);
      });
    });
  }

  /** A page in the app's place would leave the operator without a way back. */
  protected follow(tap: Event) {
    const address = (tap.target as Element).closest('[href]')?.getAttribute('href');
    if (!address) return;
    tap.preventDefault();
    if (!address.startsWith('#')) void this.browser.createBrowser(address);
  }
}
