import { Component, computed, inject, input, OnInit, output } from '@angular/core';
import type { PriceTypeQuery } from '@api/price.records';
import { PriceSettingService } from '@api/price-setting.service';
import { WasherService } from '@api/washer.service';
import { BindResultComponent } from '@devices/bind/bind-result.component';
import { NavController } from '@ionic/angular';
import { DebounceClickDirective } from '@ui/directives/debounce-click.directive';
import { command } from '@ui/flow/command';
import { latest } from '@ui/flow/latest';
import { PriceInfoService } from '@ui/holders/price-info.service';
import { ModuleTypePipe } from '@ui/pipes/device.pipes';
import { InfoRowComponent } from '@ui/rows/info-row.component';

/** A washer that has just been bound, as the form knew it: its record comes later, or not at all. */
export interface BoundWasher {
  /** Absent when the platform did not tell. */
  virtualId?: string;
  typeName: string;
  moduleType: number;
  subjectName?: string;
  storeName: string;
}

const DEFAULT_PRICE = 2;

/** The washer that has just been bound, and whether customers can already pay for it. */
@Component({
  selector: 'app-washer-bind-result',
  imports: [BindResultComponent, DebounceClickDirective, InfoRowComponent, ModuleTypePipe],
  template: `
    <app-bind-result (next)="next.emit()" (open)="open.emit()">
      <section class="card">
        <header class="section-title"><h2>设备信息</h2></header>
        @let washer = shown();
        <app-info-row label="设备类型" [value]="washer.typeName" />
        <app-info-row label="通信方式" [value]="washer.moduleType | moduleType" />
        <app-info-row label="学校/小区/酒店" [value]="washer.subjectName" />
        <app-info-row label="营业点" [value]="washer.storeName" />
        @if (price.value()) {
          <app-info-row
            label="收费价格"
            opens
            role="button"
            [appDebounceClick]="hasPrice() ? 'priceInfo' : 'priceSet'"
            (debounceClick)="openPrice()"
          >
            @if (hasPrice()) {
              去查看
            } @else {
              <span class="link">尚未设定，立刻设定</span>
            }
          </app-info-row>
        } @else if (price.missed()) {
          <app-info-row label="收费价格" link="重新加载" (linkClick)="price.reload()" />
        }
      </section>
    </app-bind-result>
  `,
})
export class WasherBindResultComponent implements OnInit {
  private readonly client = inject(WasherService);
  private readonly prices = inject(PriceSettingService);
  private readonly priceInfo = inject(PriceInfoService);
  private readonly nav = inject(NavController);

  readonly bound = input.required<BoundWasher>();
  readonly next = output<void>();
  readonly open = output<void>();

  private readonly record = latest((virtualId: string) => this.client.getDeviceDetail({ virtualId }));
  protected readonly price = latest((query: PriceTypeQuery) =>
    this.prices.getHasDefaultPriceReq('washer', query),
  );

  protected readonly shown = computed((): BoundWasher => {
    const record = this.record.value();
    if (!record) return this.bound();
    const { virtualId, readableName: typeName, moduleType } = record.device;
    const { name: storeName, serviceObjectName: subjectName } = record.store;
    return { virtualId, typeName, moduleType, subjectName, storeName };
  });
  protected readonly hasPrice = computed(() => !!this.price.value()?.flag);

  async ngOnInit() {
    const { virtualId } = this.bound();
    const record = virtualId && (await this.record.load(virtualId));
    if (!record) return;
    const { serviceSubjectId, deviceTypeId: typeId } = record.device;
    this.price.load({ serviceSubjectId, typeId });
  }

  protected readonly openPrice = command(() => {
    const { device, store } = this.record.value()!;
    const { serviceSubjectId, deviceTypeId } = device;
    const open = (page: string, more = {}) => {
      const about = { isDefault: true, serviceSubjectName: store.serviceObjectName, serviceSubjectId };
      const queryParams = { ...about, deviceTypeId, id: store.id, ...more };
      return this.nav.navigateForward(`/price-home/${page}`, { queryParams });
    };

    if (!this.hasPrice()) {
      open('washer-set-price', { isEdit: false });
      return undefined;
    }
    const query = { typeId: deviceTypeId, serviceSubjectId, storeId: store.id };
    return {
      send: () => this.prices.getPriceGroupList('washer', query),
      done: groups => {
        const usual = groups?.find(({ priceType }) => priceType === DEFAULT_PRICE);
        if (!usual) return open('washer-price-details');
        this.priceInfo.savePriceInfo(usual);
        return open('washer-set-price', { isEdit: true });
      },
      failed: () => void open('washer-price-details'),
    };
  });
}
