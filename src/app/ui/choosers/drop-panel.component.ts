import { afterNextRender, Component, ElementRef, inject, input, output, signal } from '@angular/core';
import { backCloses } from '../popups/back-closes';
import { DialogDirective } from '../popups/dialog.directive';
import { OverPageDirective } from '../popups/over-page.directive';

/** Between a panel and the chips that it drops down from. */
const GAP_PX = 6;

/** A white panel that drops down over its dimmed page, from where it stands or from under the page's header. */
@Component({
  selector: 'app-drop-panel',
  imports: [DialogDirective, OverPageDirective],
  template: `
    <div appOverPage [style.--edge.px]="top()">
      <div class="backdrop" (click)="beside.emit()"></div>
      <section class="panel" role="dialog" aria-label="筛选">
        <div class="body" [style.max-block-size.vh]="height()"><ng-content /></div>
        <ng-content select="footer" />
      </section>
    </div>
  `,
  styles: `
    :host {
      display: block;
    }
    .backdrop,
    .panel {
      position: fixed;
      inset: var(--edge) 0 0;
    }
    .backdrop {
      background: var(--mask);
    }
    .panel {
      inset-block-end: auto;
      /* Chips low on their page leave it too little room below: there it comes up over them. */
      transform: translateY(min(0px, calc(100vh - var(--edge) - 100%)));
      border-radius: 0 0 var(--round-m) var(--round-m);
      background: var(--surface);
      overflow: clip;
    }
    .body {
      padding-inline: var(--s16);
      overflow-y: auto;
    }
  `,
})
export class DropPanelComponent {
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  readonly from = input<'here' | 'header'>('here');
  /** How much of the screen the content may take, in percent, before it scrolls. */
  readonly height = input(60);
  /** A tap beside the panel, or the phone's back button. */
  readonly beside = output<void>();
  protected readonly top = signal(0);

  constructor() {
    backCloses(
      () => true,
      () => this.beside.emit(),
    );
    afterNextRender(() => {
      const header = this.from() === 'header' && this.host.closest('.ion-page')?.querySelector('ion-header');
      const edge = header
        ? header.getBoundingClientRect().bottom
        : this.host.getBoundingClientRect().top + GAP_PX;
      this.top.set(edge);
    });
  }
}
