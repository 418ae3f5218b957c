/*
 * Arranges the device kinds as tiles on slides and opens the menu service with the kind that was
 * tapped. The list comes in from the parent, `twoSlides` divides it, and the template walks the
 * slides and then the categories in each. The counts and the launcher total are passed through to
 * the tiles unchanged.
 */
import { Component, inject, input, viewChild } from '@angular/core';
import { MenuService } from '@ui/menu/menu.service';
import { SlidesComponent } from '@ui/slides/slides.component';
import { CategoryItemComponent } from './category-item.component';
import type { HomeCategory } from './home-data';
import { twoSlides } from './two-slides';

/** The kinds of device, each the way into its area. */
@Component({
  selector: 'app-home-category',
  imports: [CategoryItemComponent, SlidesComponent],
  host: { class: 'card' },
  template: `
    <app-slides arrow [count]="slides().length">
      @for (slide of slides(); track $index) {
        <div class="icons kinds">
          @for (category of slide; track category.code) {
            <app-category-item
              [info]="category"
              [counts]="info()"
              [total]="total()"
              (choseCategory)="menu.open($event)"
            />
          }
        </div>
      }
    </app-slides>
  `,
  styles: `
    /* Room for the arrow beside the last name and its mark. */
    .kinds {
      padding-inline-end: var(--s16);
    }
  `,
})
export class HomeCategoryComponent {
  protected readonly menu = inject(MenuService);

  readonly categoryList = input<HomeCategory[]>([]);
  /** Devices by kind. */
  readonly info = input<Record<string, number>>({});
  /** Launchers short of liquid. */
  readonly total = input(0);

  /**
   * Can be read only once the view exists; before that a required view query throws.
   */
  private readonly view = viewChild.required(SlidesComponent);
  /**
   * Gets the signals themselves, not their values, so the list and the view can be read later and
   * the slides can follow a changed list.
   */
  protected readonly slides = twoSlides(this.categoryList, 4, this.view);
}
