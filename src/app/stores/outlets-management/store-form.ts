import {
  type CreateStoresRequest,
  NO_BUSINESS,
  type StoreBusiness,
  type StoreBusinessInfo,
  type StoreDetail,
  type UpdateStoreRequest,
} from '@api/sales-points.records';
import type { Flag, Id } from '@api/values';
import { type Business, BUSINESSES } from '../parts/businesses';
import {
  endsInTime,
  EVERY_DAY,
  type HourRange,
  joinRanges,
  readRanges,
  WHOLE_DAY,
} from '../parts/hour-ranges';
import { splitName } from '../parts/two-part-name';

export interface StoreName {
  buildingName: string;
  floor: string;
}

/** In GCJ-02 degrees: texts from the map, or what was typed. */
export interface StorePlace {
  address?: string;
  lng: string | number;
  lat: string | number;
}

export interface StoreForm {
  names: StoreName[];
  businessType: Partial<Record<StoreBusiness, Flag>>;
  place: StorePlace;
}

/** The settings of a business with its hours as ranges. */
export interface BusinessSettings extends StoreBusinessInfo {
  ranges: HourRange[];
}

export type AllSettings = Record<Business['code'], BusinessSettings>;

export const MOST_NAMES = 20;
const LONGEST_NAME = 15;

export const NEW_STORE: StoreForm = {
  names: [{ buildingName: '', floor: '' }],
  businessType: NO_BUSINESS,
  place: { lng: '', lat: '' },
};

export function newSettings(category: Business['code']): BusinessSettings {
  return {
    category,
    reservationEnable: 1,
    selfCleanEnable: 1,
    businessDay: `${EVERY_DAY}`,
    ranges: [WHOLE_DAY],
  };
}

export function formOf({ name, businessType, address, coordinate }: StoreDetail): StoreForm {
  const [buildingName, floor] = splitName(name);
  const [lng, lat] = coordinate ?? ['', ''];
  return { names: [{ buildingName, floor }], businessType, place: { address, lng, lat } };
}

/** The settings of every business: one that the store has never run begins with the usual ones. */
export function settingsOf(infos: StoreBusinessInfo[] = []): AllSettings {
  const entries = BUSINESSES.map(({ code }) => {
    const info = infos.find(({ category }) => category === code);
    if (!info) return [code, newSettings(code)];
    const ranges = readRanges(info);
    return [code, { ...info, ranges, businessDay: info.businessDay || joinRanges(ranges).businessDay }];
  });
  return Object.fromEntries(entries);
}

const isTooLong = ({ buildingName, floor }: StoreName) => buildingName.length + floor.length > LONGEST_NAME;
const TOO_LONG = '名称 (楼名+楼层) 已超过最大输入字数15字';

/** What the operator has to correct first; empty when the form can be sent. */
export function wrongForm({ names, businessType, place }: StoreForm, isNew: boolean) {
  if (!Object.values(businessType).some(flag => flag > 0)) return '请选择业务类型';
  if (!Number(place.lng) || !Number(place.lat)) return '请输入经度和纬度';
  if (isNew && names.some(name => !name.buildingName || !name.floor)) return '请输入楼名和楼层';
  return names.some(isTooLong) ? TOO_LONG : '';
}

/** The same for the settings of businesses, each with the words that name it. All phones come before all hours. */
export function wrongSettings(businesses: { name: string; settings: BusinessSettings }[]) {
  for (const { name, settings } of businesses) {
    if (!settings.mobile) return `请输入${name}客服电话`;
  }
  for (const { name, settings } of businesses) {
    if (settings.ranges.some(({ start, end }) => !start || !end)) return `${name}营业时间不能为空`;
  }
  const late = businesses.find(({ settings }) => !endsInTime(settings.ranges));
  return late ? `${late.name}开始时间不能大于结束时间` : '';
}

/** The same for the new name of an approved store. */
export function wrongNewName(name: StoreName) {
  if (isTooLong(name)) return TOO_LONG;
  if (!name.buildingName || name.buildingName.includes(' ')) return '楼名不能为空或包含空格';
  return !name.floor || name.floor.includes(' ') ? '楼层不能为空或包含空格' : '';
}

/** Washers and public showers join the network through the router of their store. */
export const needsRouter = ({ washer, showerPublic }: StoreForm['businessType']) =>
  !!washer || !!showerPublic;

const nameOf = ({ buildingName, floor }: StoreName) => `${buildingName}-${floor}`;

export function createRequest(
  { names, businessType, place }: StoreForm,
  { mobile = '', routerId = '', ranges }: BusinessSettings,
  serviceSubjectId: Id | undefined,
): CreateStoresRequest {
  const { businessStartTime, businessEndTime } = joinRanges(ranges);
  return {
    name: names.map(nameOf),
    serviceSubjectId,
    address: place.address,
    coordinate: [place.lng, place.lat],
    businessType: { ...NO_BUSINESS, ...businessType },
    mobile,
    businessStartTime,
    businessEndTime,
    routerId: needsRouter(businessType) ? routerId : '',
  };
}

export function updateRequest(
  storeId: Id,
  { names, businessType, place }: StoreForm,
  settings: AllSettings,
): UpdateStoreRequest {
  const open = BUSINESSES.filter(({ code }) => businessType[code] === 1);
  return {
    storeId,
    address: place.address,
    coordinate: [place.lng, place.lat],
    businessType,
    name: nameOf(names[0]),
    businessInfos: open.map(({ code }) => infoOf(settings[code])),
  };
}

/** Only washers have days of their own; those of other businesses go back as they came. */
function infoOf({ ranges, ...info }: BusinessSettings): StoreBusinessInfo {
  const { businessDay, ...times } = joinRanges(ranges);
  return {
    ...info,
    ...times,
    businessDay: info.category === 'washer' ? businessDay : (info.businessDay ?? businessDay),
  };
}
