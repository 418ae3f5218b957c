/*
 * Shows a washer right after its binding, first with the values the form handed over and, once
 * loaded, with those of its record. The record is asked for at init, and only if the input carries
 * a `virtualId`. `shown` switches the template between the two sources, and `priced` takes from
 * the record what the default price row needs.
 */
import { Component, computed, inject, input, OnInit, output } from '@angular/core';
import { WasherService } from '@api/washer.service';
import { BindResultComponent } from '@devices/bind/bind-result.component';
import { openDefaultPrice } from '@devices/bind/default-price';
import { DefaultPriceRowComponent } from '@devices/bind/default-price-row.component';
import { latest } from '@ui/flow/latest';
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

/** The washer that has just been bound, and whether customers can already pay for it. */
@Component({
  selector: 'app-washer-bind-result',
  imports: [BindResultComponent, DefaultPriceRowComponent, InfoRowComponent, ModuleTypePipe],
  template: `
    <app-bind-result (next)="next.emit()" (open)="open.emit()">
      <section class="card">
        <header class="section-title"><h2>设备信息</h2></header>
        @let washer = shown();
        <app-info-row label="设备类型" [value]="washer.typeName" />
        <app-info-row label="通信方式" [value]="washer.moduleType | moduleType" />
        <app-info-row label="学校/小区/酒店" [value]="washer.subjectName" />
        <app-info-row label="营业点" [value]="washer.storeName" />
        <app-default-price-row
          kind="washer"
          [query]="priced()"
          (open)="openPrice({ record: record.value()!, isPriced: $event })"
        />
      </section>
    </app-bind-result>
  `,
})
export class WasherBindResultComponent implements OnInit {
  private readonly client = inject(WasherService);

  readonly bound = input.required<BoundWasher>();
  readonly next = output<void>();
  readonly open = output<void>();

  protected readonly record = latest((virtualId: string) => this.client.getDeviceDetail({ virtualId }));
  protected readonly priced = computed(() => {
    const device = this.record.value()?.device;
    // Undefined until the record is there, so the price row has no query before that.
    return device && { serviceSubjectId: device.serviceSubjectId, typeId: device.deviceTypeId };
  });
  protected readonly openPrice = openDefaultPrice('washer', {
    editor: 'washer-set-price',
    details: 'washer-price-details',
  });

  /**
   * The fields come either all from the form or all from the record, never mixed.
   */
  protected readonly shown = computed((): BoundWasher => {
    const record = this.record.value();
    if (!record) return this.bound();
    // The record uses other names: `readableName` becomes the type name, the store's `name` the
    // store name and its `serviceObjectName` the subject name.
    const { virtualId, readableName: typeName, moduleType } = record.device;
    const { name: storeName, serviceObjectName: subjectName } = record.store;
    return { virtualId, typeName, moduleType, subjectName, storeName };
  });

  /**
   * Required inputs can be read from here on; in the constructor reading `bound` would throw.
   */
  ngOnInit() {
    const { virtualId } = this.bound();
    // Without an id nothing is loaded, and the card keeps the form's values.
    if (virtualId) void this.record.load(virtualId);
  }
}
