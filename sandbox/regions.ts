import { areaList } from '@vant/area-data';
import type { Api } from './api';

/** Provinces, cities and districts with their official six-digit codes. */
export function regions(api: Api) {
  api.get('commonality/commonMethod/province/list', {}, () => regionsUnder('', areaList.province_list));

  api.get('commonality/commonMethod/city/list', { needs: ['code'] }, ({ code }) =>
    regionsUnder(code.slice(0, 2), areaList.city_list),
  );

  // Four digits single out the city: 330100 keeps only codes that start with 3301.
  api.get('commonality/commonMethod/district/list', { needs: ['code'] }, ({ code }) =>
    regionsUnder(code.slice(0, 4), areaList.county_list),
  );
}

function regionsUnder(start: string, names: Record<string, string>) {
  return Object.entries(names)
    .filter(([code]) => code.startsWith(start))
    .map(([code, name]) => ({ id: Number(code), code, name }));
}
