import { Component, computed, effect, inject, input, output, signal } from '@angular/core';
import { AdInfoService } from '@api/ad-info.service';
import type { AdBid } from '@api/ad.records';
import { exitApp } from '@native/app';
import { platform } from '@native/device';
import { DialogDirective } from '@ui/popups/dialog.directive';
import { timer } from 'rxjs';
import { ForeignHtmlComponent } from '../foreign-html/foreign-html.component';

/** What `modelForced` says of an advertisement that has to be read for a while. */
const FORCED = 2;
/** The reading is over, or there was none. */
const READ = -1;

/** An advertisement to read, over the whole screen, with the buttons that end it. */
@Component({
  selector: 'app-ad-creative',
  imports: [DialogDirective, ForeignHtmlComponent],
  template: `
    <section role="dialog" aria-modal="true" aria-label="广告">
      <div class="body"><app-foreign-html [html]="bid().modelContent" /></div>
      @if (endsAtTop()) {
        @if (left() === READ) {
          <button type="button" class="chip" (click)="closed.emit()">
            {{ bid().actionButtonText || '关闭' }}
          </button>
        } @else if (left()) {
          <span class="chip">{{ left() }} S</span>
        }
      } @else {
        <footer class="bar">
          <div class="line">
            @if (left() === READ) {
              @if (isAndroid) {
                <button type="button" class="btn is-quiet" (click)="exit()">退出</button>
              }
              <button type="button" class="btn" (click)="act()">
                {{ bid().actionButtonText || '关闭' }}
              </button>
            } @else {
              <button type="button" class="btn is-quiet" aria-disabled="true">
                阅读倒计时{{ left() ? ' ' + left() + 'S' : '' }}
              </button>
            }
          </div>
        </footer>
      }
    </section>
  `,
  styleUrl: './ad-creative.component.css',
})
export class AdCreativeComponent {
  private readonly adInfo = inject(AdInfoService);

  readonly bid = input.required<AdBid>();
  /** So long a forced advertisement stands before its seconds are counted. */
  readonly countAfterMs = input(0);
  /** Whether the advertiser may choose a button at the top in place of the bar. */
  readonly mayEndAtTop = input(false);
  readonly closed = output<void>();

  protected readonly READ = READ;
  protected readonly isAndroid = platform === 'android';
  protected readonly endsAtTop = computed(() => this.mayEndAtTop() && this.bid().modelClosedPosition === 1);
  /** Seconds still to read; 0 before they are counted. */
  protected readonly left = signal(0);

  constructor() {
    effect(stop => {
      const { modelForced, modelReadTime = 0 } = this.bid();
      if (modelForced !== FORCED) return this.left.set(READ);
      const counting = timer(this.countAfterMs(), 1000).subscribe(passed => {
        const isOver = passed > 0 && passed >= modelReadTime;
        this.left.set(isOver ? READ : modelReadTime - passed);
        if (isOver) counting.unsubscribe();
      });
      stop(() => counting.unsubscribe());
    });
  }

  protected exit() {
    if (this.bid().modelClosed === 1) void exitApp();
    else this.closed.emit();
  }

  protected act() {
    this.adInfo.adReport(2, this.bid().extend?.events);
    this.closed.emit();
  }
}
