import { booleanAttribute, Component, inject, input, signal } from '@angular/core';
import { DataBuriedPointDirective } from '../directives/data-buried-point.directive';
import { DebounceClickDirective } from '../directives/debounce-click.directive';
import { IconComponent } from '../icons/icon.component';
import { IconfontPipe } from '../icons/iconfont.pipe';
import { PopupCustomComponent } from '../popups/popup-custom.component';
import type { MenuEntry } from './menu-entry';
import { MenuService } from './menu.service';

/** Takes the taps on a menu: opens the entry's page, or offers its kinds of device in a bottom sheet. */
@Component({
  selector: 'app-menu-sheet',
  imports: [
    DataBuriedPointDirective,
    DebounceClickDirective,
    IconfontPipe,
    IconComponent,
    PopupCustomComponent,
  ],
  template: `
    <app-popup-custom [isShowPopup]="open()" [tipText]="entry()?.name" (closePopupClick)="close()">
      <div class="kind-cards">
        @for (kind of entry()?.config; track kind.code) {
          <button
            type="button"
            [appDataBuriedPoint]="recorded() ? entry()?.name + '-' + kind.name : ''"
            [appDebounceClick]="kind.permission"
            (debounceClick)="choose(kind)"
          >
            <app-icon class="icon" [src]="kind.iconfont | iconfont" />
            <b>{{ kind.name }}</b>
            <small>{{ kind.tip }}</small>
          </button>
        }
      </div>
    </app-popup-custom>
  `,
  styleUrl: './menu-sheet.component.css',
})
export class MenuSheetComponent {
  private readonly menu = inject(MenuService);

  /** Records a tap on a kind as "entry-kind". */
  readonly recorded = input(false, { transform: booleanAttribute });
  protected readonly entry = signal<MenuEntry | undefined>(undefined);
  protected readonly open = signal(false);

  tap(entry: MenuEntry) {
    if (!entry.config) {
      this.menu.open(entry);
      return;
    }
    this.entry.set(entry);
    this.open.set(true);
  }

  close() {
    this.open.set(false);
  }

  protected choose(kind: MenuEntry) {
    if (this.menu.open(kind)) this.close();
  }
}
