import { Component, effect, ElementRef, inject, input, ViewEncapsulation } from '@angular/core';

const pictures = new Map<string, Node>();

/** Makes pictures known by name: `addIcons({ chevronForward })` draws `name="chevron-forward"`. */
export function addIcons(icons: Record<string, string>) {
  for (const [name, source] of Object.entries(icons)) {
    const key = name.replace(/([a-z])(?=[A-Z])/g, '$1-').toLowerCase();
    if (!pictures.has(key)) pictures.set(key, read(source));
  }
}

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
  readonly name = input('');
  readonly src = input('');

  constructor() {
    const host: HTMLElement = inject(ElementRef).nativeElement;
    effect(() => {
      const source = this.src();
      if (source && !pictures.has(source)) pictures.set(source, read(source));
      const picture = pictures.get(source || this.name());
      host.replaceChildren(...(picture ? [picture.cloneNode(true)] : []));
    });
  }
}
