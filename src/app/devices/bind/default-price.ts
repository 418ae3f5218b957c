import { inject } from '@angular/core';
import type { DeviceDetail } from '@api/device-kind.records';
import type { PriceGroup } from '@api/price.records';
import { PriceSettingService } from '@api/price-setting.service';
import type { Id } from '@api/values';
import type { Reply } from '@core/request.service';
import { NavController } from '@ionic/angular';
import { command } from '@ui/flow/command';
import { PriceInfoService } from '@ui/holders/price-info.service';
import { StoreInfoService } from '@ui/holders/store-info.service';

export interface PricedDevice {
  record: Pick<DeviceDetail<{ serviceSubjectId?: Id; deviceTypeId: number }>, 'device' | 'store'>;
  /** Its service subject has a default price for its type. */
  isPriced: boolean;
}

interface PricePages {
  editor: string;
  /** Shows all prices, should there be no default one among them after all. */
  details: string;
}

const DEFAULT_PRICE = 2;

/** Opens the default price for devices like the one that has just been bound: the one in force, or a first one. */
export function openDefaultPrice(kind: 'washer' | 'power_controller', { editor, details }: PricePages) {
  const prices = inject(PriceSettingService);
  const priceInfo = inject(PriceInfoService);
  const storeInfo = inject(StoreInfoService);
  const nav = inject(NavController);

  return command(({ record: { device, store }, isPriced }: PricedDevice) => {
    const { serviceSubjectId = '', deviceTypeId } = device;
    const open = (page: string, more = {}) => {
      const about = { isDefault: true, serviceSubjectName: store.serviceObjectName, serviceSubjectId };
      const queryParams = { ...about, deviceTypeId, id: store.id, ...more };
      return nav.navigateForward(`/price-home/${page}`, { queryParams });
    };
    // The list of prices offers these stores.
    storeInfo.saveStoreInfo([{ name: store.name, code: store.id }]);

    if (!isPriced) {
      open(editor, { isEdit: false });
      return undefined;
    }
    return {
      send: (): Reply<PriceGroup<unknown>[]> =>
        prices.getPriceGroupList({ typeId: deviceTypeId, serviceSubjectId, storeId: store.id }, kind),
      done: groups => {
        const usual = groups?.find(({ priceType }) => Number(priceType) === DEFAULT_PRICE);
        if (!usual) return open(details);
        priceInfo.savePriceInfo(usual);
        return open(editor, { isEdit: true });
      },
      failed: () => void open(details),
    };
  });
}
