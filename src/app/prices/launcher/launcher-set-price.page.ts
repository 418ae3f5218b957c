/*
 * Edits one launcher price group, either new or loaded by the editor. Doses and default choices
 * start from what the editor holds, or from built-in values, and are then changed locally; names,
 * tips and the visible cards are derived from them. The liquid tab decides which half of the doses
 * is shown and which default choices are edited. On saving, the editor calls prices(), which
 * answers with a complaint or with everything to send, both liquids included.
 */
import { Component, computed, input, linkedSignal, signal } from '@angular/core';
import type { LauncherPriceItem, LauncherWashMode } from '@api/price.records';
import type { Flag } from '@api/values';
import { sentPrice } from '@core/common-utils';
import { ChoiceRowComponent } from '@ui/choosers/choice-row.component';
import { IconComponent } from '@ui/icons/icon.component';
import { PopupCustomComponent } from '@ui/popups/popup-custom.component';
import { PriceEditor, type ToSave } from '../editor/price-editor';
import { PriceEditorComponent } from '../editor/price-editor.component';
import { DoseCardComponent } from './dose-card.component';
import {
  choicesOf,
  doseName,
  dosesOf,
  FAMILIES,
  firstDoses,
  firstModes,
  LIQUIDS,
  tipsOf,
  wrongDoses,
} from './doses';

/** Sizes are named by their volume or by portions. */
const DISPLAYS = ['按容量展示', '按份数展示'];

/** One price group of launchers: six doses, and which of them a customer gets by default. */
@Component({
  selector: 'app-launcher-set-price',
  imports: [ChoiceRowComponent, DoseCardComponent, IconComponent, PriceEditorComponent, PopupCustomComponent],
  template: `
    <app-price-editor
      category="投放器"
      [editor]="editor"
      [title]="isDefault() === 'true' ? '默认价格' : '特殊价格'"
    >
      <section class="card">
        <header class="section-title"><h2>价格模式:</h2></header>
        <div class="choice">
          @for (name of displays; track name) {
            <button
              type="button"
              [attr.aria-pressed]="display() === $index"
              (click)="display.set($index ? 1 : 0)"
            >
              {{ name }}
            </button>
          }
        </div>
        <p class="hint">1.【按容量展示】在界面上显示为：标准量、大量、超大量</p>
        <p class="hint">2.【按份数展示】在界面上显示为：1份、2份、3份</p>
      </section>

      <section class="card">
        <div class="tabs" role="tablist">
          @for (one of liquids; track one.title) {
            <button
              type="button"
              role="tab"
              [attr.aria-selected]="liquid() === $index"
              (click)="liquid.set($index)"
            >
              {{ one.title }}
            </button>
          }
        </div>
        <p class="hint">{{ liquids[liquid()].desc }}</p>
      </section>
      @for (row of shown(); track row.dose.workModel) {
        <app-dose-card [dose]="row.dose" [tips]="tips()" (changed)="change(row.index, $event)" />
      }

      <section class="card">
        <header class="section-title"><h2>用户下单时</h2></header>
        <p class="hint">用户下单时，默认选中什么规格的{{ liquids[liquid()].title }}</p>
        @for (family of families; track family.name) {
          <button type="button" class="row" (click)="choosing.set(family.name)">
            <span>{{ family.caption }}</span>
            <span>{{ nameOf(modeOf(family.name), display()) }}</span>
            <app-icon class="icon is-minor" name="chevronForward" />
          </button>
        }
      </section>
    </app-price-editor>

    <app-popup-custom
      [isShowPopup]="!!choosing()"
      [tipText]="caption()"
      (closePopupClick)="choosing.set(undefined)"
    >
      @for (workModel of choices(); track workModel) {
        <app-choice-row
          [name]="nameOf(workModel, display())"
          [chosen]="workModel === modeOf(choosing())"
          (click)="preselect(workModel)"
        />
      }
    </app-popup-custom>
  `,
  styles: `
    .choice {
      --columns: 2;
      padding-block-end: var(--s8);
    }
    .hint {
      padding-block-end: var(--s8);
      font-size: var(--note);
    }
  `,
})
export class LauncherSetPricePage {
  readonly serviceSubjectId = input('');
  readonly serviceSubjectName = input('');
  /**
   * Text rather than a boolean: the template compares it with 'true', and anything else is titled
   * as a special price.
   */
  readonly isDefault = input('');
  readonly isEdit = input('');
  readonly displayConfig = input('');

  protected readonly editor = new PriceEditor(this, {
    kind: () => 'washingPartner',
    newDefault: '特殊',
    // Called when saving, so it sees the signals as they are then. A string returned from it is a
    // message about what is wrong; an object is the payload.
    save: () => this.prices(),
    saved: () => '设置成功！',
  });

  protected readonly displays = DISPLAYS;
  protected readonly liquids = LIQUIDS;
  protected readonly families = FAMILIES;
  protected readonly nameOf = doseName;

  /** New prices, and groups that don't say, count portions. */
  protected readonly display = linkedSignal((): Flag =>
    !this.editor.isNew() && this.displayConfig() === '0' ? 0 : 1,
  );
  /**
   * Writable, yet tied to the editor: edits from the cards stay until the editor's items change,
   * and then the list is built afresh. An empty list of items means there is nothing to edit yet,
   * so the six initial doses stand in.
   */
  private readonly doses = linkedSignal(() =>
    this.editor.items().length ? dosesOf(this.editor.items()) : firstDoses(),
  );
  /**
   * Names are derived here and not stored in doses, so switching between volume and portions
   * renames every card without touching edits. Work model 3 is 大量 by volume and 2份 by portions.
   */
  private readonly named = computed(() =>
    this.doses().map(dose => ({ ...dose, workModelName: doseName(dose.workModel, this.display()) })),
  );
  /**
   * Starts over whenever the editor's held group changes, like the doses. Only a missing washMode
   * brings the initial choices; an empty list is kept.
   */
  private readonly modes = linkedSignal(() => this.editor.held().washMode ?? firstModes());

  /** 0 detergent, 1 disinfectant. */
  protected readonly liquid = signal(0);
  protected readonly tips = computed(() => tipsOf(this.liquid()));
  /**
   * The index is taken before filtering, because change() needs the place in the full list. Doses
   * alternate between the liquids, so the disinfectant tab shows places 1, 3 and 5, and its second
   * card reports changes to place 3, not 1.
   */
  protected readonly shown = computed(() =>
    this.named()
      .map((dose, index) => ({ dose, index }))
      .filter(({ index }) => index % 2 === this.liquid()),
  );

  /** The family of programs whose default dose is being chosen. */
  protected readonly choosing = signal<LauncherWashMode['name'] | undefined>(undefined);
  /**
   * Empty while no family is being chosen, which is also when the popup is closed.
   */
  protected readonly caption = computed(
    () => FAMILIES.find(({ name }) => name === this.choosing())?.caption ?? '',
  );
  /**
   * For detergent these are 0, 1, 3 and 5, for disinfectant 0, 2, 6 and 7. No size has the id 0,
   * so doseName() gives it the text for no default.
   */
  protected readonly choices = computed(() => choicesOf(this.liquid()));

  /**
   * Builds a new array and a new dose: a signal compares by identity, so altering the old ones in
   * place would redraw nothing. The index must be within the list, or with() throws.
   */
  protected change(index: number, change: Partial<LauncherPriceItem>) {
    this.doses.update(doses => doses.with(index, { ...doses[index], ...change }));
  }

  /**
   * Looks only at the current liquid, so the same family can give another answer after a switch of
   * tabs. Without a match the result is an empty string, which doseName() words like 0 but which
   * marks no row in the popup.
   */
  protected modeOf(family?: string) {
    return this.modes().find(mode => this.isMeant(mode, family))?.workModel ?? '';
  }

  /**
   * Replaces the work model in the entry of this family and this liquid; the other entries are
   * kept as they are. Choosing 5 for heavyWash on the detergent tab leaves its disinfectant
   * default alone. The family is read first, since clearing it at the end closes the popup.
   */
  protected preselect(workModel: string) {
    const family = this.choosing();
    this.modes.update(modes =>
      modes.map(mode => (this.isMeant(mode, family) ? { ...mode, workModel } : mode)),
    );
    this.choosing.set(undefined);
  }

  /**
   * Categories count from 1 and tabs from 0: category 1 is detergent on tab 0, category 2
   * disinfectant on tab 1.
   */
  private isMeant({ name, category }: LauncherWashMode, family?: string) {
    return name === family && category === this.liquid() + 1;
  }

  private prices(): ToSave<'washingPartner'> {
    // The first complaint wins, in the order tag, stores, doses. The doses of both tabs are
    // checked, so the message may concern a liquid that isn't on screen.
    const wrong = this.editor.wrongTag() || this.editor.wrongStores() || wrongDoses(this.doses());
    if (wrong) return wrong;
    // The named doses are sent, not the raw ones, so that workModelName agrees with the
    // displayConfig sent along with them.
    return {
      priceInfo: this.named().map(dose => ({ ...dose, price: sentPrice(dose.price) })),
      isDefaultChoose: this.editor.held().isDefaultChoose ? 1 : 0,
      washMode: this.modes(),
      displayConfig: this.display(),
    };
  }
}
