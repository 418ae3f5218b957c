import type { Flag, Id } from './values';

/** The businesses that a store can run. */
export type StoreBusiness =
  'washer' | 'water' | 'showerPublic' | 'showerRoom' | 'controlBox' | 'airConditioner';

export const NO_BUSINESS: Record<StoreBusiness, Flag> = {
  airConditioner: 0,
  controlBox: 0,
  showerPublic: 0,
  showerRoom: 0,
  washer: 0,
  water: 0,
};

/** The same businesses by number, where a path or a page selects stores by one of them. */
export const CategoryId = {
  washer: 1,
  controlBox: 2,
  water: 3,
  showerRoom: 4,
  airConditioner: 5,
  showerPublic: 6,
} as const satisfies Record<StoreBusiness, number>;

/** "01" waiting for review, "02" approved, "03" refused. */
export type ApprovedStatus = '01' | '02' | '03';

/** [longitude, latitude] in degrees of GCJ-02. */
export type Coordinate = [string | number, string | number];

// Service subjects

export interface ServiceSubjectListQuery {
  /** The search key, "_" and the text; empty for all. */
  keyword: string;
  /** From 1. */
  page: number;
  size: number;
  /** -1 for all. */
  approvedStatus: number;
}

/** A school, hotel or apartment building in the list of all. */
export interface ListedServiceSubject {
  serviceSubjectId: Id;
  name: string;
  /** 1 school, 2 hotel, 3 apartment. */
  serviceAttrId: number;
  approvedStatus: ApprovedStatus;
  storeCount?: number;
  deviceCount?: number;
}

/** A service subject with its stores. The platform names these fields differently in every list; the client evens them out. */
export interface ServiceSubjectStores<Store = StoreEntry> {
  serviceSubjectId: Id;
  serviceSubjectName: string;
  /** Those that pass the filter of the list; may be empty. */
  stores: Store[];
}

/** A store as the bind pages and pickers choose from. */
export interface StoreEntry {
  storeId: Id;
  storeName: string;
  businessType?: Partial<Record<StoreBusiness, Flag>>;
  /** Absent when the list was filtered by a business. */
  approvedStatus?: ApprovedStatus;
  /** Only when the list was filtered by a business. */
  deviceCount?: number;
}

// Stores

export interface StoreListQuery {
  /** The search key, "_" and the text; empty for all. */
  keyword: string;
  serviceSubjectId: Id;
  /** -1 for all. */
  approvedStatus: number;
  /** Empty for all. */
  storeIds: Id[];
}

export interface ListedStore {
  storeId: Id;
  /** Building and floor, joined by "-". */
  name: string;
  approvedStatus: ApprovedStatus;
  deviceCount?: number;
  roomCount?: number;
  businessType?: Partial<Record<StoreBusiness, Flag>>;
  businessDeviceCount?: Partial<Record<StoreBusiness, number>>;
}

/** The settings of one business of a store. */
export interface StoreBusinessInfo {
  category: StoreBusiness;
  /** Customer service. */
  mobile?: string;
  /** Start and end of each business hour range, "HH:mm", joined by ",". */
  businessStartTime?: string;
  businessEndTime?: string;
  /** The days of each range as a number, joined by ",": Monday 1, Tuesday 2 to Sunday 64. */
  businessDay?: string;
  reservationEnable?: Flag;
  selfCleanEnable?: Flag;
  routerId?: Id;
  routerName?: string;
}

export interface StoreDetail {
  name: string;
  address: string;
  coordinate: Coordinate;
  businessType: Partial<Record<StoreBusiness, Flag>>;
  businessDeviceCount?: Partial<Record<StoreBusiness, number>>;
  businessInfos?: StoreBusinessInfo[];
}

export interface CreateStoresRequest {
  serviceSubjectId?: Id;
  /** One name for each store to create, all in one building. */
  name: string[];
  /** Absent where the coordinates were typed. */
  address?: string;
  coordinate: Coordinate;
  businessType: Record<StoreBusiness, Flag>;
  mobile: string;
  /** Joined by ",". */
  businessStartTime: string;
  businessEndTime: string;
  routerId: Id;
}

export interface UpdateStoreRequest {
  storeId: Id;
  name: string;
  address?: string;
  coordinate: Coordinate;
  businessType: Partial<Record<StoreBusiness, Flag>>;
  businessInfos: StoreBusinessInfo[];
}

// Rooms

export interface Room {
  id: Id;
  name: string;
  /** What is bound in it: 0 nothing. */
  categoryType: number;
}

// Phones and hours of many stores

export interface StoreSettingsQuery {
  /** A `CategoryId`. */
  type: Id;
  /** Empty for all. */
  storeName: string;
  serviceSubjectId: Id;
  storeIds: Id[];
}

export interface ServiceSubjectSettings<Settings> {
  serviceSubjectName: string;
  storeCount?: number;
  stores: (Settings & { storeId: Id; storeName: string })[];
}

export interface StoreMobile {
  mobile?: string;
}

/** Each joined by ",", one entry for each range. */
export interface StoreHours {
  businessStartTime?: string;
  businessEndTime?: string;
  businessDay?: string;
}

export interface SetStoreMobileRequest {
  storeIds: Id[];
  mobile: string;
  /** A `CategoryId`. */
  businessType: Id;
}

export interface SetStoreHoursRequest {
  storeIds: Id[];
  businessStartTime: string;
  businessEndTime: string;
  /** Only washers have days. */
  businessDay: string | null;
  /** A `CategoryId`. */
  businessType: Id;
}
