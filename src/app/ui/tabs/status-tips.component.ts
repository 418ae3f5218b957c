import { booleanAttribute, Component, computed, input, linkedSignal, output, signal } from '@angular/core';

export interface StatusTip {
  tip: string;
  /** What it stands for: in a renewed list the tip of this tag stays active. */
  tag: string;
  /** Drawn as a warning. */
  highlight?: boolean;
}

/** Chips for further conditions of the devices in a list, at most one active; one line until the operator asks for more. */
@Component({
  selector: 'app-status-tips',
  template: `
    @if (show()) {
      <div class="line" [class.is-empty]="!list().length">
        <div class="chips" [class.is-folded]="!isOpen()" [class.is-wrapped]="isOpen()">
          @for (entry of list(); track $index) {
            <button
              type="button"
              class="chip"
              [class.is-danger]="entry.highlight"
              [attr.aria-pressed]="$index === activeIndex()"
              (click)="choose(entry.tag)"
            >
              {{ entry.tip }}
            </button>
          }
        </div>
        <button type="button" class="link" (click)="toggleMore()">{{ isOpen() ? '收起' : '更多' }}</button>
      </div>
    }
  `,
  styles: `
    :host {
      display: block;
      min-inline-size: 0;
    }
    :host(:empty) {
      display: none;
    }
    .line {
      align-items: start;
      min-block-size: 0;
    }
    .is-empty {
      visibility: hidden;
    }
    /* Open, they take two lines. */
    .is-wrapped:empty {
      block-size: calc(2 * var(--touch));
    }
    .link {
      block-size: var(--pill);
    }
    .chip[aria-pressed='true']:not(.is-danger) {
      background: var(--accent);
      color: var(--on-dark);
    }
  `,
})
export class StatusTipsComponent {
  readonly list = input<StatusTip[]>([]);
  readonly show = input(false, { transform: booleanAttribute });
  readonly showMore = input(false, { transform: booleanAttribute });
  /** Index of the active tip, or -1. */
  readonly tipClick = output<number>();
  /** The label that was tapped: "更多" or "收起". */
  readonly handleMoreClick = output<'更多' | '收起'>();

  protected readonly isOpen = linkedSignal(() => this.showMore());
  private readonly active = signal<string | undefined>(undefined);
  protected readonly activeIndex = computed(() => this.list().findIndex(({ tag }) => tag === this.active()));

  protected choose(tag: string) {
    this.active.update(active => (tag === active ? undefined : tag));
    this.tipClick.emit(this.activeIndex());
  }

  protected toggleMore() {
    this.isOpen.update(open => !open);
    this.handleMoreClick.emit(this.isOpen() ? '更多' : '收起');
  }
}
