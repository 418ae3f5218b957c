import type { CheckItemType } from './inspection.constants';
import type { Id, Seconds } from './values';

/** What an inspector answers about each device. The first item of a plan is the result. */
export interface CheckItem {
  /** Its place in the plan, from 0. */
  index: number;
  type: CheckItemType;
  title: string;
  /** The names of the options; only an item with options has them. */
  content?: string[];
}

interface PlanFields {
  name: string;
  category: number;
  /** 0 once, 1 weekly, 2 monthly, 3 quarterly, 4 yearly. */
  period: number;
  startTime: Seconds;
  serviceSubjectId: Id[];
  storeId: Id[];
  config: CheckItem[];
}

/** A plan as it is sent; only a changed one has an id. */
export interface InspectionPlanRequest extends PlanFields {
  id?: number;
  /** One of the staff. */
  assignTo: Id[];
}

export interface InspectionPlan extends PlanFields {
  id: number;
  endTime: Seconds;
  createTime: Seconds;
  /** 0 not started, 1 running, 2 ended, 3 voided. */
  status: number;
  assignTo: { id: Id; name: string };
  /** The devices in words. */
  deviceScope: string;
  /** What the cycles of a periodic plan have in common. */
  planConfId: Id;
}

export interface ListedInspectionPlan extends InspectionPlan {
  doneDeviceCount: number;
  totalDeviceCount: number;
}

export interface InspectionListQuery {
  skip: number;
  limit: number;
  status: number;
  /** 0 for no bound. */
  startTime?: Seconds;
  endTime?: Seconds;
  serviceSubjectId?: Id[];
  storeId?: Id[];
  category?: Id[];
  configId?: Id;
}

/** Whose devices of a plan: empty lists let all through. */
export interface InspectionScope {
  inspectId: number;
  serviceSubjectId: Id[];
  storeId: Id[];
}

export interface InspectionStoreQuery extends InspectionScope {
  /** 0 with devices still to inspect, 1 with inspected ones. */
  type: 0 | 1;
  skip: number;
  limit: number;
}

export interface InspectionStore {
  storeId: Id;
  storeName: string;
  serviceSubjectId: Id;
  serviceSubjectName: string;
  doneDeviceCount: number;
  totalDeviceCount: number;
  /** JSON text of longitude and latitude. */
  storeLocation?: string;
}

/** The answer to a check item, as it was sent. */
export interface CheckedItem extends Omit<CheckItem, 'content'> {
  /** An option travels as its position, and comes back so or as its name. */
  content?: unknown;
}

export interface InspectionDevice {
  deviceId: string;
  deviceNo?: string;
  deviceName: string;
  /** 0 still to inspect. */
  status: number;
  remark?: string;
  result?: CheckedItem[] | null;
}

export interface InspectionDeviceDetail extends InspectionDevice {
  storeLocation?: string;
}

export interface InspectionStatistic {
  list: { title: string; count: number }[] | null;
  totalDeviceCount: number;
}

export interface InspectionResultRecord {
  /** The plan. */
  id: number;
  deviceId: string;
  remark?: string;
  data: CheckedItem[];
}
