/*
 * Edits one price group of drinking water, sold either at a single price for each kind of water or
 * by tiers of volume. What the editor holds seeds a set of linked signals, which the form then
 * overwrites; when the editor's data changes, they are derived afresh and replace what was
 * entered. To save, the editor calls prices(), which checks the form that is showing and returns
 * either a message or the data to send.
 */
import { Component, computed, input, linkedSignal } from '@angular/core';
import { WATER_TYPE_ID } from '@api/price.constants';
import type { WaterPriceItem } from '@api/price.records';
import type { Flag, Id } from '@api/values';
import { waterKindName } from '@api/water.constants';
import { sentPrice } from '@core/common-utils';
import { PriceEditor, type ToSave } from '../editor/price-editor';
import { PriceEditorComponent } from '../editor/price-editor.component';
import { BillingChoiceComponent } from '../tiers/billing-choice.component';
import { PriceRowComponent } from '../tiers/price-row.component';
import { TierFormComponent } from '../tiers/tier-form.component';
import { type Tier, withLastStart } from '../tiers/tiers';
import {
  modelOf,
  newWaterItems,
  steppedItems,
  tiersOf,
  wrongAbove,
  wrongItems,
  wrongTiers,
} from './water-price';

const BY_VOLUME = {
  id: 0,
  name: '按流量计费',
  desc: '须装有电子流量计，计量以流量上报数据为准',
  isRecommended: true,
};
const BY_TIME = { id: 1, name: '按时长计费', desc: '电磁阀累计开启时长，暂停不计费' };

/** One price group of drinking water. */
@Component({
  selector: 'app-water-special-price',
  imports: [BillingChoiceComponent, PriceEditorComponent, PriceRowComponent, TierFormComponent],
  template: `
    <app-price-editor
      category="饮用水"
      scope="应用范围："
      [editor]="editor"
      [countsNone]="false"
      [listsNone]="false"
    >
      <app-billing-choice
        [scheme]="scheme()"
        (schemeChange)="billBy($event)"
        [bases]="bases()"
        [(basis)]="basis"
      />

      <section class="card">
        <header class="section-title"><h2>价格设置</h2></header>
        @if (scheme()) {
          <app-tier-form
            measure="毫升"
            [names]="names()"
            [(tiers)]="tiers"
            [(unit)]="unit"
            [follow]="withLastStart"
            [wrongAbove]="wrongAbove"
          />
        } @else {
          @if (basis() === 1) {
            <p class="hint">
              为保证按时长取水模式出水更精准，针对具体设备调节出水系数(mL/s)来将时长转换成模拟流量计费
            </p>
          }
          @for (item of items(); track $index) {
            <app-price-row
              [name]="names()[$index]"
              [price]="priceOf(item)"
              (priceChange)="sellAt($index, $event)"
              [(unit)]="unit"
            />
          }
        }
      </section>
    </app-price-editor>
  `,
})
export class WaterSpecialPricePage {
  readonly serviceSubjectId = input('');
  readonly serviceSubjectName = input('');
  readonly isDefault = input('');
  readonly isEdit = input('');

  /**
   * Each option is a function, so leaving can name the editor that is still being constructed
   * here, as long as it runs later.
   */
  protected readonly editor = new PriceEditor(this, {
    kind: () => 'water',
    typeId: () => WATER_TYPE_ID,
    save: () => this.prices(),
    saved: () => '设置成功！',
    leaving: (): Id[] => this.editor.chosen(),
  });
  private readonly model = computed(() => modelOf(this.editor.items()));

  /**
   * One model is split into two choices: '2' gives scheme 1 and basis 0, '1' gives scheme 0 and
   * basis 1, and an empty list counts as '0' and gives 0 for both. prices() joins them again.
   */
  protected readonly scheme = linkedSignal((): Flag => (this.model() === '2' ? 1 : 0));
  protected readonly basis = linkedSignal((): number => (this.model() === '1' ? 1 : 0));
  /**
   * An absent unit turns into NaN, which counts as 0.
   */
  protected readonly unit = linkedSignal((): Flag => (Number(this.editor.held().waterPriceUnit) ? 1 : 0));
  /**
   * A group without items starts with the empty rows of newWaterItems(), since the names and the
   * stepped items take their kinds of water from here.
   */
  protected readonly items = linkedSignal(() =>
    this.editor.items().length ? this.editor.items() : newWaterItems(),
  );
  /**
   * A tier's prices are matched to items() by index in steppedItems(), so both need the same
   * number of kinds. For an empty list tiersOf() counts three, just as newWaterItems() does.
   */
  protected readonly tiers = linkedSignal((): Tier[] => tiersOf(this.editor.items()));

  protected readonly names = computed(() => this.items().map(({ workModel }) => waterKindName(workModel)));
  /** Steps are always steps of volume. */
  protected readonly bases = computed(() => (this.scheme() ? [BY_VOLUME] : [BY_VOLUME, BY_TIME]));
  /**
   * A template reaches only members of its class, so the imported functions are passed on as
   * fields.
   */
  protected readonly withLastStart = withLastStart;
  protected readonly wrongAbove = wrongAbove;

  /**
   * Tiers go by volume alone, so choosing them resets the basis. The way back empties each price,
   * because an item that was sold by steps holds JSON there, which would otherwise turn up in the
   * price field.
   */
  protected billBy(scheme: Flag) {
    this.scheme.set(scheme);
    if (scheme) this.basis.set(BY_VOLUME.id);
    else this.items.update(items => items.map(item => ({ ...item, price: '' })));
  }

  /** As it stands in its field: empty where none is set. */
  protected priceOf({ price }: Partial<WaterPriceItem>) {
    return String(price ?? '');
  }

  protected sellAt(index: number, price: string) {
    // A signal compares by reference: changing the old array in place would notify nobody, so
    // with() makes a new one.
    this.items.update(items => items.with(index, { ...items[index], price }));
  }

  /**
   * The first message found wins: the tag, then the stores, then the prices. Only the form that is
   * showing is checked, so leftovers in the other one cannot block saving.
   */
  private prices(): ToSave<'water'> {
    const stores = this.editor.wrongStores();
    const wrong =
      this.editor.wrongTag() ||
      (stores && `${stores}！`) ||
      (this.scheme() ? wrongTiers(this.tiers()) : wrongItems(this.items()));
    if (wrong) return wrong;
    // Scheme 1 gives 2 whatever the basis is; scheme 0 with basis 1 gives 1, and with basis 0
    // gives 0.
    const waterModel = this.scheme() ? 2 : this.basis() ? 1 : 0;
    const priceInfo = this.scheme()
      ? steppedItems(this.items(), this.tiers(), this.unit())
      : this.items().map(item => ({ ...item, price: sentPrice(item.price) }));
    const more = { waterModel, showerMode: 0, waterPriceUnit: this.unit() } as const;
    // A default price names the stores that it holds for.
    if (this.editor.isSpecial() || this.editor.isNew()) return { priceInfo, ...more };
    return { priceInfo, ...more, storeIds: this.editor.stores()?.map(({ id }) => id) };
  }
}
