import {
  afterNextRender,
  Component,
  computed,
  effect,
  ElementRef,
  inject,
  input,
  output,
} from '@angular/core';
import type { PriceKind, PriceTypeQuery } from '@api/price.records';
import { PriceSettingService } from '@api/price-setting.service';
import { DebounceClickDirective } from '@ui/directives/debounce-click.directive';
import { latest } from '@ui/flow/latest';
import { InfoRowComponent } from '@ui/rows/info-row.component';

/**
 * Whether customers can already pay for a new device, by the default price of its service subject. It asks again when its
 * page comes back: the operator may have set the price. Until the platform has told, nothing can be opened: a second
 * default price would take the place of the first.
 */
@Component({
  selector: 'app-default-price-row',
  imports: [DebounceClickDirective, InfoRowComponent],
  host: { class: 'rows' },
  template: `
    @if (isKnown()) {
      <app-info-row
        label="收费价格"
        opens
        [appDebounceClick]="isSet() ? 'priceInfo' : 'priceSet'"
        (debounceClick)="open.emit(isSet())"
      >
        @if (isSet()) {
          去查看
        } @else {
          <span class="link">尚未设定，立刻设定</span>
        }
      </app-info-row>
    } @else if (query()) {
      <app-info-row label="收费价格" [link]="price.missed() ? '重新加载' : ''" (linkClick)="price.reload()" />
    }
  `,
})
export class DefaultPriceRowComponent {
  private readonly prices = inject(PriceSettingService);

  readonly kind = input.required<PriceKind>();
  /** Absent until the new device's record has come. */
  readonly query = input<PriceTypeQuery>();
  /** The operator wants to see the price, or to set the first one: true when there is one. */
  readonly open = output<boolean>();

  protected readonly price = latest((query: PriceTypeQuery) =>
    this.prices.getHasDefaultPriceReq(this.kind(), query),
  );
  protected readonly isKnown = computed(() => this.price.state() === 'ready' && !!this.price.value());
  protected readonly isSet = computed(() => !!this.price.value()?.flag);

  constructor() {
    const { nativeElement: row } = inject<ElementRef<HTMLElement>>(ElementRef);
    afterNextRender(() =>
      row.closest('.ion-page')?.addEventListener('ionViewWillEnter', () => void this.price.reload()),
    );
    effect(() => {
      const query = this.query();
      if (query) void this.price.load(query);
    });
  }
}
