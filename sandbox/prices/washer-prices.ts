/*
 * Tells whether a service subject has a default washer price for a device type, and lists that
 * price programme by programme. The constructor derives the priced pairs from the washers once,
 * and both paths ask that same set, so the flag and the list cannot disagree.
 */
import type {
  PriceGroup,
  PriceGroupsQuery,
  PriceTypeQuery,
  WasherPriceItem,
} from '../../src/app/api/price.records';
import type { Api } from '../api';
import { Places } from '../stores/places';
import { WASHER_TYPES, Washers } from '../washers/washers';
import type { World } from '../world';

/** Which washer types have a default price: those that stood at the service subject from the beginning. */
export class WasherPrices {
  private readonly priced: Set<string>;

  constructor(world: World) {
    const places = world.the(Places);
    // Washers of the same subject and type collapse into one key, such as '7 2'. hasDefault must
    // join its two ids in the same order with the same space.
    this.priced = new Set(
      world
        .the(Washers)
        .all.map(washer => `${places.storeOf(washer).serviceSubjectId} ${washer.deviceTypeId}`),
    );
  }

  hasDefault({ serviceSubjectId, typeId }: PriceTypeQuery) {
    return this.priced.has(`${serviceSubjectId} ${typeId}`);
  }
}

export function washerPrices(api: Api, world: World) {
  const prices = world.the(WasherPrices);

  api.post<PriceTypeQuery>(
    'washer/price/serviceSubject/checkHasDefaultPrice',
    { needs: ['serviceSubjectId', 'typeId'] },
    query => ({ flag: prices.hasDefault(query) }),
  );

  api.post<PriceGroupsQuery>(
    'washer/getPriceGroupList',
    { needs: ['serviceSubjectId', 'typeId'] },
    (query): PriceGroup<WasherPriceItem>[] => {
      if (!prices.hasDefault(query)) return [];
      const { programs } = WASHER_TYPES[Number(query.typeId)];
      // Programme prices are held in hundredths of what the answer gives: 350 goes out as 3.5.
      const priceInfo = programs.map(({ name, command, price }) => ({
        workModel: command,
        workModelName: name,
        price: price / 100,
        isOpen: '1',
      }));
      return [{ groupId: `default-${query.serviceSubjectId}-${query.typeId}`, priceType: 2, priceInfo }];
    },
  );
}
