/*
 * Edits one price group of a washer type, from the loaded programs to the data that is saved. The
 * known programs are requested at the start and merged with the group's own prices, while what has
 * already been typed is kept. Dryers can switch between a price for ten minutes and rows with
 * minutes of their own; each way has its own state, and only the chosen one is checked and sent.
 * The shared editor calls back for the result, which is either a message, the prices, or nothing
 * while a statement still has to be agreed to.
 */
import { Component, computed, inject, input, linkedSignal, OnInit, signal } from '@angular/core';
import { washerPriceKind } from '@api/price.constants';
import type { PriceKind, WasherPriceItem } from '@api/price.records';
import { PriceSettingService } from '@api/price-setting.service';
import { nameOfDeviceType } from '@api/washer.constants';
import { isDryer } from '@api/washer-types';
import { SquareCheckboxComponent } from '@ui/buttons/square-checkbox.component';
import { LoadStateComponent } from '@ui/empty/load-state.component';
import { latest } from '@ui/flow/latest';
import { InfoRowComponent } from '@ui/rows/info-row.component';
import { PriceEditor, type ToSave } from '../editor/price-editor';
import { PriceEditorComponent } from '../editor/price-editor.component';
import { ProgramNames } from '../program-names.service';
import { DryerPricesComponent } from './dryer-prices.component';
import { PriceInputListComponent } from './price-input-list.component';
import {
  isFree,
  newPrograms,
  pricedPrograms,
  sentPrograms,
  unpricedPrograms,
  wrongPrices,
  wrongRows,
} from './washer-programs';

/** The ways to price a dryer. */
const PRICINGS = ['10分钟定价', '灵活定价'];
/**
 * These two are places in `PRICINGS`: the buttons set `pricing` to their index, so order and
 * numbers must change together.
 */
const BY_TEN_MINUTES = 0;
const FLEXIBLE = 1;

/** One price group of a washer type. */
@Component({
  selector: 'app-washer-set-price',
  imports: [
    DryerPricesComponent,
    InfoRowComponent,
    LoadStateComponent,
    PriceEditorComponent,
    PriceInputListComponent,
    SquareCheckboxComponent,
  ],
  template: `
    <app-price-editor
      category="洗烘"
      [editor]="editor"
      [onlySpecialNames]="true"
      [buttonStyle]="mustAgree() ? dimmed : undefined"
    >
      <app-info-row label="已选中：" [value]="typeName()" />

      <section class="card">
        <header class="section-title"><h2>设置价格</h2></header>
        @if (isDryer()) {
          <div class="choice">
            @for (name of pricings; track name) {
              <button type="button" [attr.aria-pressed]="pricing() === $index" (click)="pricing.set($index)">
                {{ name }}
              </button>
            }
          </div>
        }
        @if (!programs().length || known.state() === 'failed') {
          <app-load-state [of]="known" />
        }
        @if (pricing() === flexible) {
          <app-dryer-prices [(rows)]="rows" [modes]="modes()" />
        } @else {
          <app-price-input-list
            [programList]="programs()"
            [deviceTypeId]="deviceTypeId()"
            (changeMoney)="change($event.index, { price: $event.value })"
            (changeToggle)="change($event.index, { isOpen: $event.checked ? '0' : '1', price: '' })"
            (changeDisableTime)="change($event.index, { disableTime: $event.disableTime })"
          />
        }
      </section>

      @if (isCold()) {
        <section class="card">
          <label class="row is-text">
            <app-square-checkbox [checked]="agreed()" (change)="agreed.set(!$event)" />
            <span>
              我同意“有关滚筒机卫生的声明：加热功能是滚筒机为了保证机器卫生的必备程序，若关闭加热功能，长期的冷水洗衣，将可能会带来设备不卫生的风险。”
            </span>
          </label>
        </section>
      }
    </app-price-editor>
  `,
  styles: `
    .choice {
      --columns: 2;
      padding-block-end: var(--s8);
    }
  `,
})
export class WasherSetPricePage implements OnInit {
  private readonly client = inject(PriceSettingService);
  private readonly names = inject(ProgramNames);

  readonly serviceSubjectId = input('');
  readonly serviceSubjectName = input('');
  readonly deviceTypeId = input('');
  readonly id = input('');
  readonly isDefault = input('');
  readonly isEdit = input('');

  protected readonly dimmed = { opacity: 0.5, borderColor: 'var(--accent)' };
  protected readonly pricings = PRICINGS;
  protected readonly flexible = FLEXIBLE;
  protected readonly isDryer = computed(() => isDryer({ deviceTypeId: this.deviceTypeId() }));
  protected readonly typeName = computed(() => nameOfDeviceType(this.deviceTypeId()));

  /**
   * The editor gets functions, so it reads inputs and prices at the moment it needs them. This
   * also lets `ask` use `aboutNothing`, which is set up only after this field.
   */
  protected readonly editor = new PriceEditor(this, {
    kind: () => washerPriceKind(this.deviceTypeId()),
    typeId: () => this.deviceTypeId(),
    save: () => this.prices(),
    // Only a group with an offered, visible program at 0 leads to the question; otherwise there is
    // nothing to ask.
    ask: () => (isFree(this.sold()) ? this.aboutNothing : undefined),
    saved: () => '修改成功',
  });
  private readonly aboutNothing = {
    header: '温馨提示',
    message: '您当前设置的价格为0，用户会免费使用，请确认是否设置？',
    confirm: '确认',
  };

  /** The programs that the platform knows for this type. */
  protected readonly known = latest((kind: PriceKind) =>
    this.client.getWasherPriceDetail(kind, {
      storeId: this.id() || 'norvudefault',
      typeId: this.deviceTypeId(),
    }),
  );
  /**
   * Minutes on the first item tell that the group was priced the flexible way.
   */
  private readonly wasFlexible = computed(() => !!this.editor.items()[0]?.workTime);
  /**
   * Starts as the group was saved and can then be switched by hand; it is set anew only if the
   * saved way turns out different.
   */
  protected readonly pricing = linkedSignal((): number => (this.wasFlexible() ? FLEXIBLE : BY_TEN_MINUTES));

  /** The prices of the group stand there at once. What is typed before all its programs are known stays. */
  protected readonly programs = linkedSignal<WasherPriceItem[] | undefined, WasherPriceItem[]>({
    source: this.known.value,
    // Runs again when the known programs arrive or the editor's items change, so it must not start
    // over from the saved prices each time.
    computation: (known, before) => {
      const typeId = this.deviceTypeId();
      // What stands in the list goes before what was saved. Rows of a flexible group are left out,
      // because their prices belong to program and minutes together and would not fit this list.
      const priced = before?.value.length ? before.value : this.wasFlexible() ? [] : this.editor.items();
      // Until the known programs arrive the prices are matched with themselves, so they can be
      // shown and edited at once.
      if (priced.length) return pricedPrograms(typeId, known ?? priced, priced);
      if (!known) return [];
      // Reached only with no prices to keep: for a new group, or for one that was priced the
      // flexible way or came without items.
      return this.editor.isNew() ? newPrograms(typeId, known) : unpricedPrograms(typeId, known);
    },
  });

  /**
   * The programs as a dryer row starts with them: ten minutes and no price yet.
   */
  protected readonly modes = computed(() =>
    (this.known.value() ?? []).map((item): WasherPriceItem => ({ ...item, workTime: 10, price: '' })),
  );
  /** Programs with minutes, each with a price. */
  protected readonly rows = linkedSignal<WasherPriceItem[], WasherPriceItem[]>({
    source: this.modes,
    computation: (modes, before) => {
      // Rows that were already there survive the arrival of the programs.
      if (before?.value.length) return before.value;
      // A new price begins with one offered row of the first program, or with none while no
      // programs are known.
      if (this.editor.isNew()) return modes.slice(0, 1).map(mode => ({ ...mode, isOpen: '1' }));
      // A group priced by ten minutes has no such rows, so the flexible way starts empty and
      // cannot be saved until a row is added.
      const priced = this.editor.items().filter(({ workTime }) => workTime);
      return priced.map(row => ({ ...row, price: row.price ?? '' }));
    },
  });

  /** Washing only cold wants a statement about hygiene. */
  protected readonly isCold = computed(() => {
    // Place 0 is washing without heat; 1 to 3 are 30, 40 and 60 ℃.
    const heated = this.programs().slice(1, 4);
    // `every` is true for an empty list, so without the length check missing programs would count
    // as switched off.
    const isOff = heated.length > 0 && heated.every(({ isOpen }) => isOpen === '0');
    return this.deviceTypeId() === 'washtemp' && isOff;
  });
  protected readonly agreed = signal(false);
  /**
   * Dims the save button and also holds back the result in `prices`.
   */
  protected readonly mustAgree = computed(() => this.isCold() && !this.agreed());

  /** What is checked and sent. */
  private readonly sold = computed((): WasherPriceItem[] => {
    // The switch decides alone; what was typed the other way stays in its own list but is neither
    // checked nor sent.
    if (this.pricing() === FLEXIBLE) return this.rows();
    const programs = this.programs();
    if (this.deviceTypeId() !== 'selfClean') return programs;
    // The list shows a single input for self-cleaning, which writes to place 0. With '5' there,
    // every program is sent at 5.
    return programs.map(program => ({ ...program, price: programs[0].price }));
  });

  ngOnInit() {
    this.names.load(this.serviceSubjectId());
    // Read here and not in a field, since the inputs are set by now. A type without a kind loads
    // no programs.
    const kind = washerPriceKind(this.deviceTypeId());
    if (kind) void this.known.load(kind);
  }

  protected change(index: number, change: Partial<WasherPriceItem>) {
    // Copies the list and the one program, as a signal only notices a new reference. The index
    // must be a place in `programs`; `with` throws outside of it. Fields not named in the change
    // stay as they are.
    this.programs.update(programs => programs.with(index, { ...programs[index], ...change }));
  }

  /**
   * A text is a message about what is wrong, an object is what gets saved. The checks run from
   * left to right and the first text wins, so a repeated dryer row is reported before a missing
   * price. Minutes are sent only for the flexible way.
   */
  private prices(): ToSave<'washer'> {
    if (this.mustAgree()) return undefined;
    const isFlexible = this.pricing() === FLEXIBLE;
    const wrong =
      (isFlexible && wrongRows(this.rows())) ||
      this.editor.wrongTag() ||
      this.editor.wrongStores() ||
      wrongPrices(this.sold());
    return wrong || { priceInfo: sentPrograms(this.sold(), isFlexible) };
  }
}
