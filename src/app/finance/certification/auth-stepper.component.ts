/*
 * Draws a horizontal row of numbered circles with titles, spread over equal grid columns. The
 * parent owns the position and hands it in as a number; nothing here changes it. The template
 * compares that number with the one each step carries: lower or equal ones are lit, and the equal
 * one is marked as current for screen readers. At position 1, the steps 0 and 1 are lit and their
 * circles read 1 and 2.
 */
import { Component, input } from '@angular/core';

export interface AuthStep {
  /** From 0. */
  no: number;
  title: string;
}

/** The steps of a certification in a row; those that are reached are lit. */
@Component({
  selector: 'app-auth-stepper',
  host: { class: 'card', role: 'list' },
  template: `
    @for (step of authStepper(); track step.no) {
      <div
        role="listitem"
        [class.is-on]="step.no <= select()"
        [attr.aria-current]="step.no === select() ? 'step' : null"
      >
        <b>{{ step.no + 1 }}</b>
        <span>{{ step.title }}</span>
      </div>
    }
  `,
  styles: `
    :host {
      display: grid;
      grid-auto-flow: column;
      grid-auto-columns: minmax(0, 1fr);
      padding: var(--s16) 0;
    }
    div {
      --reached: #d8d8d8;
      display: grid;
      grid-template-columns: 1fr auto 1fr;
      align-items: center;
      row-gap: var(--s8);
      color: var(--ink-2);
      font-size: var(--note);
      text-align: center;
    }
    .is-on {
      --reached: #4542ce;
      color: var(--ink);
    }
    b {
      display: grid;
      place-items: center;
      inline-size: 2rem;
      block-size: 2rem;
      border-radius: 50%;
      background: var(--reached);
      color: var(--ink);
      grid-column: 2;
    }
    span {
      grid-column: 1 / -1;
    }
    .is-on b {
      color: var(--on-dark);
    }
    /* The lines beside each circle. */
    div::before,
    div::after {
      content: '';
      block-size: 2px;
      background: var(--reached);
      grid-row: 1;
    }
    div::before {
      grid-column: 1;
    }
    div::after {
      grid-column: 3;
    }
    div:first-child::before,
    div:last-child::after {
      visibility: hidden;
    }
  `,
})
export class AuthStepperComponent {
  /**
   * The numbers must differ from each other, since the loop tracks the steps by them. What is lit
   * follows from these numbers, not from the place in the list.
   */
  readonly authStepper = input.required<AuthStep[]>();
  /** The step that the operator is at. */
  readonly select = input(0);
}
