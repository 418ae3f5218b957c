import { booleanAttribute, Component, input, output } from '@angular/core';
import { DialogDirective } from './dialog.directive';

/**
 * A notice over everything: its title, its text, and at its foot the buttons. Whoever shows it gives it at least one, and
 * ends it. Content other than buttons is its text.
 */
@Component({
  selector: 'app-notice-card',
  imports: [DialogDirective],
  template: `
    <div class="mask" [class.is-raised]="raised()" (click)="tap($event)">
      <section role="alertdialog" aria-modal="true" [attr.aria-label]="title()">
        <h2>{{ title() }}</h2>
        <div class="text"><ng-content /></div>
        <footer class="line"><ng-content select="button" /></footer>
      </section>
    </div>
  `,
  styles: `
    .mask {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      place-items: center;
      padding: var(--s24);
      padding-block-end: 12vh;
      animation: appear var(--fast);
    }
    .is-raised {
      padding-block-end: 24vh;
    }
    section {
      inline-size: 100%;
      max-inline-size: 30rem;
      padding: var(--s24) var(--s16) var(--s12);
      border-radius: var(--round-m);
      background: var(--surface);
      animation: settle 0.5s step-end;
    }
    h2 {
      font-size: var(--heading);
      text-align: center;
      text-wrap: balance;
    }
    .text {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: var(--s8);
      max-block-size: 55vh;
      margin-block: var(--s12) var(--s16);
      overflow-y: auto;
      color: var(--ink-2);
      overflow-wrap: anywhere;
    }
    footer {
      flex-wrap: wrap;
    }
    @keyframes appear {
      from {
        opacity: 0;
      }
    }
  `,
})
export class NoticeCardComponent {
  readonly title = input.required<string>();
  /** Stands higher, for a long text. */
  readonly raised = input(false, { transform: booleanAttribute });
  /** A tap beside it, which ends what only explains. */
  readonly beside = output<void>();

  /** Gives nothing: Angular takes a false for `preventDefault`, and the labels inside would tick nothing. */
  protected tap({ target, currentTarget }: Event) {
    if (target === currentTarget) this.beside.emit();
  }
}
