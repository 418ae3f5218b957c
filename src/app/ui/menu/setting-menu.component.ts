import { Component, input, output } from '@angular/core';
import { IonContent } from '@ionic/angular';
import { IconComponent } from '../icons/icon.component';
import { NavHeaderComponent } from '../nav-header/nav-header.component';

export interface SettingEntry {
  title: string;
  /** One line that says what the setting does. */
  subTitle: string;
}

/** The page "运营设置" of a device area: what can be set for many stores at once. */
@Component({
  selector: 'app-setting-menu',
  imports: [IonContent, IconComponent, NavHeaderComponent],
  template: `
    <app-nav-header title="运营设置" />
    <ion-content>
      <main class="page">
        @if (entries().length) {
          <section class="card">
            @for (entry of entries(); track entry.title) {
              <button type="button" class="row" (click)="choose.emit(entry)">
                <span>
                  <b>{{ entry.title }}</b>
                  <small>{{ entry.subTitle }}</small>
                </span>
                <app-icon class="icon is-minor" name="chevronForward" />
              </button>
            }
          </section>
        }
      </main>
    </ion-content>
  `,
  styles: `
    :host {
      display: contents;
    }
    .row {
      padding-block: var(--s12);
      & > span {
        flex: 1;
      }
      & small {
        margin-block-start: var(--s4);
        text-wrap: pretty;
      }
      & > .icon {
        flex: none;
      }
    }
    b {
      color: var(--ink);
    }
  `,
})
export class SettingMenuComponent<Entry extends SettingEntry> {
  readonly entries = input.required<Entry[]>();
  readonly choose = output<Entry>();
}
