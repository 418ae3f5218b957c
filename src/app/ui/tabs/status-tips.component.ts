import {
  afterRenderEffect,
  booleanAttribute,
  Component,
  computed,
  ElementRef,
  input,
  linkedSignal,
  output,
  signal,
  viewChild,
} from '@angular/core';

export interface StatusTip {
  tip: string;
  /** What it stands for: in a renewed list the tip of this tag stays active, without tags the one in its place. */
  tag?: string;
  /** Drawn as a warning. */
  highlight?: boolean;
}

/** Chips for further conditions of the devices in a list, at most one active; one line until the operator asks for more. */
@Component({
  selector: 'app-status-tips',
  template: `
    @if (show()) {
      <div class="line">
        <div #chips class="chips" [class.is-folded]="!isOpen()" [class.is-wrapped]="isOpen()">
          @for (entry of list(); track $index) {
            <button
              type="button"
              class="chip"
              [class.is-danger]="entry.highlight"
              [attr.aria-pressed]="$index === activeIndex()"
              (click)="choose($index)"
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
  private readonly active = signal<{ index: number; tag?: string }>({ index: -1 });
  protected readonly activeIndex = computed(() => {
    const { index, tag } = this.active();
    return tag ? this.list().findIndex(entry => entry.tag === tag) : index;
  });

  private readonly chips = viewChild<ElementRef<HTMLElement>>('chips');

  constructor() {
    // Folded, the line of the active tip is the one to see: it goes on narrowing the list.
    afterRenderEffect(() => {
      this.list();
      this.isOpen();
      const chips = this.chips()?.nativeElement;
      const active = chips?.querySelector<HTMLElement>('[aria-pressed=true]');
      if (chips && active) chips.scrollTop = active.offsetTop - chips.querySelector('button')!.offsetTop;
    });
  }

  protected choose(index: number) {
    this.active.set(index === this.activeIndex() ? { index: -1 } : { index, tag: this.list()[index].tag });
    this.tipClick.emit(this.activeIndex());
  }

  protected toggleMore() {
    this.isOpen.update(open => !open);
    this.handleMoreClick.emit(this.isOpen() ? '更多' : '收起');
  }
}
