import { areaList } from '@vant/area-data';
import type { Api } from '../api';

/** Provinces, cities and districts with their official six-digit codes. */
export function regions(api: Api) {
  api.get('commonality/commonMethod/province/list', {}, () => regionsUnder('', areaList.province_list));

  api.get('commonality/commonMethod/city/list', { needs: ['code'] }, ({ code }) =>
    regionsUnder(code.slice(0, 2), areaList.city_list),
  );

  api.get('commonality/commonMethod/district/list', { needs: ['code'] }, ({ code }) =>
    regionsUnder(code.slice(0, 4), areaList.county_list),
  );
}

/** The names of a district and all that it lies in: "安徽省安庆市宜秀区". */
export function areaOf({
  provinceId,
  cityId,
  districtId,
}: Record<'provinceId' | 'cityId' | 'districtId', number>) {
  const { province_list, city_list, county_list } = areaList;
  return [province_list[provinceId], city_list[cityId], county_list[districtId]].join('');
}

function regionsUnder(start: string, names: Record<string, string>) {
  return Object.entries(names)
    .filter(([code]) => code.startsWith(start))
    .map(([code, name]) => ({ id: Number(code), code, name }));
}
