import { computed, inject } from '@angular/core';
import type { DeviceDetail, DeviceKey } from '@api/device-kind.records';
import type { Id } from '@api/values';
import { createUuid } from '@core/common-utils';
import type { Reply } from '@core/request.service';
import { NavController } from '@ionic/angular';
import { latest } from '@ui/flow/latest';
import { StoreInfoService } from '@ui/holders/store-info.service';

/** Kinds without types of their own among the prices have this one. */
const PRICE_TYPE = 5;

/** What the record of a new device must tell. */
export interface Bound {
  serviceSubjectId?: Id;
  serviceSubjectName?: string;
  moduleType?: number;
  /** 0 while the device is the operator's. */
  isRemoved?: number;
}

export type BoundRecord<Device extends Bound> = ReturnType<typeof boundRecord<Device>>;

/** The record of a device that has just been bound, and the way to the prices of its service subject. */
export function boundRecord<Device extends Bound>(
  client: { getDeviceDetail(device: DeviceKey): Reply<DeviceDetail<Device>> },
  pricePages: { list: string; editor: string },
) {
  const storeInfo = inject(StoreInfoService);
  const nav = inject(NavController);
  const record = latest((virtualId: string) => client.getDeviceDetail({ virtualId }));
  const subjectId = computed(() => record.value()?.device.serviceSubjectId);

  return {
    record,
    store: computed(() => record.value()?.store),
    /** What `app-default-price-row` asks about; a record that comes anew asks nothing new. */
    priced: computed(() => {
      const serviceSubjectId = subjectId();
      return serviceSubjectId === undefined ? undefined : { serviceSubjectId, typeId: PRICE_TYPE };
    }),
    /** Call it each time the page appears: a price may have been set meanwhile. */
    async load(virtualId: string) {
      if (virtualId) await record.load(virtualId);
    },
    /** Opens the prices, or the editor of a first one for all. */
    openPrice(isSet: boolean) {
      const { device, store } = record.value()!;
      const { serviceSubjectId, serviceSubjectName } = device;
      // The list of prices offers these stores.
      storeInfo.saveStoreInfo(store ? [{ name: store.name, code: store.id }] : []);
      const about = { serviceSubjectId, serviceSubjectName };
      const [page, queryParams] = isSet
        ? [pricePages.list, about]
        : [pricePages.editor, { uuid: createUuid(), ...about, isDefault: true, isEdit: false }];
      nav.navigateForward(`/price-home/${page}`, { queryParams });
    },
  };
}
