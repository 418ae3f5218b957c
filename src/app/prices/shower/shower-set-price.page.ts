/*
 * Edits one price group of showers, by a single price or by tiers. The editor supplies the items,
 * and the first of them fills the form through linked signals, which the operator can overwrite
 * until another item arrives and resets them. The scheme picks the row or the tier form, and the
 * basis decides between minutes and volume. On saving, the editor calls prices(), which answers
 * with a message or with the values to save.
 */
import { Component, computed, input, linkedSignal } from '@angular/core';
import type { Flag } from '@api/values';
import { batchOutcome } from '@devices/figures';
import { isNumber } from '../amounts';
import { PriceEditor, type ToSave } from '../editor/price-editor';
import { PriceEditorComponent } from '../editor/price-editor.component';
import { BillingChoiceComponent } from '../tiers/billing-choice.component';
import { PriceRowComponent } from '../tiers/price-row.component';
import { TierFormComponent } from '../tiers/tier-form.component';
import { joined, type Tier } from '../tiers/tiers';
import {
  isStepped,
  priceOf,
  ShowerBasis,
  standardPrice,
  steppedPrice,
  tiersOf,
  unitOf,
  wrongAbove,
  wrongTiers,
} from './shower-price';

/**
 * The rows offered as billing basis, in display order. The ids are those of ShowerBasis, which is
 * what basis holds and what goes out as workModel.
 */
const BASES = [
  {
    id: ShowerBasis.open,
    name: '按开阀时长计费',
    desc: '使用过程中开启电磁阀的累计时长，按键暂停不收费',
  },
  {
    id: ShowerBasis.volume,
    name: '按流量计费',
    desc: '必须安装有正常流量计，才可用该模式进行计费',
    isRecommended: true,
  },
  {
    id: ShowerBasis.occupied,
    name: '按占用时长计费',
    desc: '使用过程中从开启到结账成功，暂停也收费',
  },
];

/** One price group of showers. */
@Component({
  selector: 'app-shower-set-price',
  imports: [BillingChoiceComponent, PriceEditorComponent, PriceRowComponent, TierFormComponent],
  template: `
    <app-price-editor category="淋浴" scope="应用范围：" [editor]="editor" [countsNone]="false">
      <app-billing-choice
        [scheme]="scheme()"
        (schemeChange)="scheme.set($event)"
        [bases]="bases"
        [(basis)]="basis"
      />

      <section class="card">
        <header class="section-title"><h2>价格设置</h2></header>
        @if (basis() && scheme() !== undefined) {
          @if (scheme()) {
            <app-tier-form
              [measure]="byMinute() ? '分钟' : '升'"
              [byMinute]="byMinute()"
              [(tiers)]="tiers"
              [(unit)]="stepUnit"
              [follow]="joined"
              [wrongAbove]="wrongAbove"
            />
          } @else {
            <app-price-row
              placeholder="请输入价格"
              [byMinute]="byMinute()"
              [(price)]="price"
              [(unit)]="unit"
            />
          }
        }
      </section>
    </app-price-editor>
  `,
})
export class ShowerSetPricePage {
  readonly serviceSubjectId = input('');
  readonly serviceSubjectName = input('');
  readonly isDefault = input('');
  readonly isEdit = input('');

  protected readonly editor = new PriceEditor(this, {
    kind: () => 'shower',
    // Called at the moment of saving, so it reads what the form holds then.
    save: () => this.prices(),
    saved: batchOutcome,
    deleted: batchOutcome,
  });
  /**
   * Undefined while the editor has no items; the helpers from shower-price accept that and give
   * blank values.
   */
  private readonly item = computed(() => this.editor.items().at(0));

  protected readonly bases = BASES;
  protected readonly scheme = linkedSignal((): Flag | undefined => {
    const item = this.item();
    // Without an item this stays undefined rather than 0, so neither scheme looks chosen, no price
    // form appears and saving asks for a choice.
    return item && (isStepped(item) ? 1 : 0);
  });
  /**
   * The record may hold a text such as '3', which becomes 3 to match the ids in BASES. A missing
   * useType gives NaN, which turns into undefined.
   */
  protected readonly basis = linkedSignal(() => Number(this.item()?.useType) || undefined);
  /**
   * Also true while no basis is chosen, but the template shows no price form until there is one.
   */
  protected readonly byMinute = computed(() => this.basis() !== ShowerBasis.volume);

  protected readonly price = linkedSignal(() => priceOf(this.item()));
  /**
   * joined looks at the tier before the last. tiersOf gives at least two tiers, falling back to a
   * blank pair, so that one exists.
   */
  protected readonly tiers = linkedSignal((): Tier[] => joined(tiersOf(this.item())));
  /** One for each way of billing: what was chosen for one must not change the other. */
  protected readonly unit = linkedSignal((): Flag => (isStepped(this.item()) ? 0 : unitOf(this.item())));
  /**
   * A stepped record with unit 1 starts with stepUnit 1 and unit 0; for a record with one price it
   * is the other way round.
   */
  protected readonly stepUnit = linkedSignal((): Flag => (isStepped(this.item()) ? unitOf(this.item()) : 0));

  /**
   * Handed to the tier form as plain functions, which is why neither may depend on this.
   */
  protected readonly joined = joined;
  protected readonly wrongAbove = wrongAbove;

  /**
   * Returns a text that says what is wrong, or else the values to save. The first problem found
   * wins: tag and stores, then scheme, then basis, then the prices themselves.
   */
  private prices(): ToSave<'shower'> {
    const [scheme, basis] = [this.scheme(), this.basis()];
    const wrong = this.editor.wrongTag() || this.editor.wrongStores();
    if (wrong) return wrong;
    // Compared with undefined because 0, the single price, is a valid scheme.
    if (scheme === undefined) return '请选择计费方式';
    if (!basis) return '请选择计费模式';
    // A default price names no stores at all.
    const more = this.editor.isSpecial() ? {} : { storeIds: undefined };

    if (scheme) {
      const priceInfo = [steppedPrice(basis, this.tiers(), this.stepUnit())];
      // The steps are built before the check, but a message from wrongTiers takes their place, so
      // half-filled tiers do not get out.
      return wrongTiers(this.tiers()) || { showerMode: scheme, priceInfo, ...more };
    }
    if (!isNumber(this.price())) return '请完整填写价格';
    // For a single price the unit stands beside priceInfo, and is left undefined when minutes are
    // counted; steps carry the unit inside each step instead.
    const waterPriceUnit = this.byMinute() ? undefined : this.unit();
    return { showerMode: scheme, priceInfo: [standardPrice(basis, this.price())], waterPriceUnit, ...more };
  }
}
