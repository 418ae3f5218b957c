/*
 * Shows the operator's shortcuts as a grid of buttons spread over slides, each with an optional
 * badge and tag. The parent hands the entries in, and a tap goes back to it as the whole entry, so
 * what a shortcut opens is decided there.
 */
import { Component, input, output, viewChild } from '@angular/core';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { IconComponent } from '@ui/icons/icon.component';
import { IconfontPipe } from '@ui/icons/iconfont.pipe';
import { SlidesComponent } from '@ui/slides/slides.component';
import type { Shortcut } from './home-data';
import { twoSlides } from './two-slides';

/** The shortcuts, five to a row. */
@Component({
  selector: 'app-home-feature',
  imports: [DataBuriedPointDirective, IconfontPipe, IconComponent, SlidesComponent],
  host: { class: 'card' },
  template: `
    <app-slides [count]="slides().length">
      @for (slide of slides(); track $index) {
        <div class="icons">
          @for (entry of slide; track entry.name) {
            <button type="button" [appDataBuriedPoint]="entry.name" (click)="choose.emit(entry)">
              <app-icon class="icon" [src]="entry.iconfont | iconfont" />
              {{ entry.name }}
              @if (entry.count) {
                <span class="badge">{{ entry.count }}</span>
              }
              @if (entry.desc) {
                <span class="tag is-on">{{ entry.desc }}</span>
              }
            </button>
          }
        </div>
      }
    </app-slides>
  `,
  styles: `
    .icons {
      --columns: 5;
    }
  `,
})
export class HomeFeatureComponent {
  readonly features = input<Shortcut[]>([]);
  readonly choose = output<Shortcut>();

  private readonly view = viewChild.required(SlidesComponent);
  /**
   * Five columns and ten entries make two full rows on the first slide, and the rest follow on the
   * second: 13 entries give slides of 10 and 3. Empty slides are dropped, so ten or fewer give one
   * slide and none give zero.
   */
  protected readonly slides = twoSlides(this.features, 10, this.view);
}
