/*
 * Draws the device types of a service subject as sections of buttons and sends a tap on one of
 * them to the next page. The parent owns the data: it passes the loader whose state is shown, the
 * sections cut from the loaded list, and itself as the source of the subject's id and name. A tap
 * reads these inputs at that moment, settles whether the type has prices, and opens either the
 * details or the editor under /price-home/.
 */
import { Component, inject, input, Signal } from '@angular/core';
import type { PricedDeviceType } from '@api/price.records';
import { IonContent, NavController } from '@ionic/angular';
import { DebounceClickDirective } from '@ui/directives/debounce-click.directive';
import { LoadStateComponent } from '@ui/empty/load-state.component';
import { command } from '@ui/flow/command';
import type { Latest } from '@ui/flow/latest';
import { IconComponent } from '@ui/icons/icon.component';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import type { SubjectPage } from '../groups/price-groups';

/**
 * Without a title no heading is drawn. A section with no kinds would still appear as an empty
 * card, so the washer page filters such sections out before passing them.
 */
export interface KindSection {
  title?: string;
  kinds: PricedDeviceType[];
}

/** What the address of a chooser says. */
interface KindPage extends SubjectPage {
  /** A store of the service subject, or nothing. */
  readonly id: Signal<string>;
}

/** The device types of a service subject: each leads to its prices, or to its first one. */
@Component({
  selector: 'app-price-kinds',
  imports: [DebounceClickDirective, IconComponent, IonContent, LoadStateComponent, NavHeaderComponent],
  template: `
    <app-nav-header title="请选择" />
    <ion-content>
      <main class="page">
        <app-load-state [of]="of()" />
        @for (section of sections(); track $index) {
          <section class="card">
            @if (section.title) {
              <header class="section-title">
                <h2>{{ section.title }}</h2>
              </header>
            }
            <div class="choice">
              @for (kind of section.kinds; track kind.deviceTypeId) {
                <button
                  type="button"
                  [appDebounceClick]="kind.flag ? '' : 'priceSet'"
                  (debounceClick)="open(kind)"
                >
                  <b>{{ kind.codeName }}</b>
                  <span [class.accent]="!kind.flag">
                    {{ kind.flag ? '查看' : '去设置默认价格'
                    }}<app-icon class="icon is-minor" name="chevronForward" />
                  </span>
                </button>
              }
            </div>
          </section>
        }
      </main>
    </ion-content>
  `,
  styles: `
    :host {
      display: contents;
    }
    .choice {
      --columns: 2;
      padding-block: var(--s12);
    }
    .section-title + .choice {
      padding-block-start: 0;
    }
    .choice > button {
      display: grid;
      gap: var(--s4);
      padding: var(--s12);
      text-align: start;
    }
    b {
      color: var(--ink);
    }
    span {
      display: flex;
      align-items: center;
      font-size: var(--note);
    }
  `,
})
export class PriceKindsComponent {
  private readonly nav = inject(NavController);

  /**
   * Feeds the loading state in the template, and open() asks it for the current list, so it has to
   * be the loader from which the sections were made.
   */
  readonly of = input.required<Latest<string, PricedDeviceType[]>>();
  readonly sections = input.required<KindSection[]>();
  readonly page = input.required<KindPage>();
  /**
   * The last part of the path for a type that has its flag set, such as washer-price-details;
   * editor is its counterpart for the others.
   */
  readonly details = input.required<string>();
  readonly editor = input.required<string>();

  protected readonly open = command(async (tapped: PricedDeviceType, given) => {
    // Only a row that offers a first price needs the newest list.
    const kinds = tapped.flag ? [tapped] : await given(this.of().current());
    // Matched by id, since a list loaded anew holds other objects. If the type got its first price
    // since the row was drawn, the flag found here is already set and the tap leads to the details
    // instead of the editor. A type absent from the list falls back to the tapped row.
    const now = kinds.find(kind => kind.deviceTypeId === tapped.deviceTypeId) ?? tapped;
    const { deviceTypeId, codeName: deviceName, flag } = now;
    const page = this.page();
    const about = {
      serviceSubjectId: page.serviceSubjectId(),
      serviceSubjectName: page.serviceSubjectName(),
      deviceTypeId,
      id: page.id() || undefined,
    };
    // Both branches share the subject and the type. Details also need the name to show, while the
    // editor is told that it starts a new price and that this one is the default.
    const [target, more] = flag
      ? [this.details(), { deviceName }]
      : [this.editor(), { isEdit: false, isDefault: true }];
    this.nav.navigateForward(`/price-home/${target}`, { queryParams: { ...about, ...more } });
    return undefined;
  });
}
