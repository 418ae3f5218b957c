import { Component, computed, inject, input } from '@angular/core';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { IconComponent } from '@ui/icons/icon.component';
import { IconfontPipe } from '@ui/icons/iconfont.pipe';
import type { MenuEntry } from '@ui/menu/menu-entry';
import { MenuService } from '@ui/menu/menu.service';
import type { AreaHome } from './area-home';

/** Short ways from an area's home to what its operators often need. */
@Component({
  selector: 'app-common-functions',
  imports: [DataBuriedPointDirective, IconfontPipe, IconComponent],
  host: { class: 'card' },
  template: `
    <header class="section-title"><h2>常用功能</h2></header>
    <div class="icons">
      @if (home().drawsRest()) {
        @for (entry of permitted(); track entry.name) {
          <button type="button" [appDataBuriedPoint]="home().reported(entry.name)" (click)="menu.open(entry)">
            <app-icon class="icon" [src]="entry.iconfont | iconfont" />
            {{ entry.name }}
          </button>
        }
      }
      <ng-content />
    </div>
  `,
  styles: `
    /* Its place is kept until it is drawn. */
    :host {
      min-block-size: calc(2.5 * var(--touch));
    }
  `,
})
export class CommonFunctionsComponent {
  protected readonly menu = inject(MenuService);

  readonly home = input.required<AreaHome>();
  readonly entries = input.required<MenuEntry[]>();

  protected readonly permitted = computed(() => this.menu.permitted(this.entries()));
}
