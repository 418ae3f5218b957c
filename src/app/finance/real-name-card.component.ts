/*
 * Draws a large card from a title, a subtitle and a picture that fills it from edge to edge. It
 * has no output of its own, so a tap reaches the parent as a plain click on the element.
 */
import { Component, input } from '@angular/core';

export interface RealNameCard {
  title: string;
  subTitle: string;
  /**
   * Cropped to cover the card and laid behind the text, which keeps clear of the right 35 percent.
   */
  imgSrc: string;
}

/** One of two large cards to choose from; its screen listens to the tap. */
@Component({
  selector: 'app-real-name-card',
  host: { role: 'button', tabindex: '0' },
  template: `
    <img alt="" [src]="realNameCard().imgSrc" />
    <b>{{ realNameCard().title }}</b>
    <span>{{ realNameCard().subTitle }}</span>
  `,
  styles: `
    :host {
      position: relative;
      display: flex;
      flex-direction: column;
      justify-content: center;
      gap: var(--s8);
      min-block-size: 11rem;
      padding: var(--s16) 35% var(--s16) var(--s24);
      border-radius: var(--round-m);
      color: var(--on-dark);
      overflow: clip;
    }
    img {
      position: absolute;
      inset: 0;
      inline-size: 100%;
      block-size: 100%;
      object-fit: cover;
    }
    b,
    span {
      position: relative;
    }
    b {
      font-size: var(--figure);
    }
  `,
})
export class RealNameCardComponent {
  readonly realNameCard = input.required<RealNameCard>();
}
