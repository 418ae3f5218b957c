import { Component, effect, ElementRef, inject, input, ViewEncapsulation } from '@angular/core';
import * as icons from './icons';

/** What `icons.ts` lists. */
export type IconName = keyof typeof icons;

const pictures = new Map<string, Node>();

/** Ionicons come as data addresses with the drawing in plain text. */
function read(source: string) {
  const template = document.createElement('template');
  template.innerHTML = source.slice(source.indexOf('<svg'));
  const picture = template.content.firstElementChild!;
  picture.ariaHidden = 'true'; // the words beside it, or the label of its button, say what it means
  return picture;
}

/** A picture in the colour of the text around it. Long lists are full of them, so it costs next to nothing. */
@Component({
  selector: 'app-icon',
  template: '',
  styleUrl: './icon.component.css',
  encapsulation: ViewEncapsulation.None,
})
export class IconComponent {
  readonly name = input<IconName>();
  /** The picture itself, for one that menus and lists name in their own way: `entry.iconfont | iconfont`. */
  readonly src = input('');

  constructor() {
    const host: HTMLElement = inject(ElementRef).nativeElement;
    effect(() => {
      const name = this.name();
      const source = name ? icons[name] : this.src();
      if (source && !pictures.has(source)) pictures.set(source, read(source));
      const picture = pictures.get(source);
      host.replaceChildren(...(picture ? [picture.cloneNode(true)] : []));
    });
  }
}
