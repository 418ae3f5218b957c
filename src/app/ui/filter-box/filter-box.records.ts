import type { ServiceSubjectStores } from '@api/sales-points.records';
import type { Id } from '@api/values';

/** One entry that can be marked. A screen's own entries may carry more fields; they come back in the result. */
export interface FilterOption {
  code: Id;
  name: string;
  /** The stores of a service subject. */
  stores?: FilterOption[];
}

/** A tab that the screen defines itself. */
export interface CustomFilterOption {
  /** The key of its marked entries in the result. */
  code: string;
  name: string;
  /** Read whenever it is needed: the screen may replace it at any time. */
  list?: FilterOption[];
  /** 1 rows, 2 a grid. */
  type?: 1 | 2;
  isMultiple?: boolean;
}

/** Which tabs a filter box has and how they behave. What a given configuration leaves out is off. */
export interface FilterBoxConfig {
  showSubject?: boolean;
  isSubjectMultiple?: boolean;
  showSalesPoint?: boolean;
  /** The stores of every chosen subject, under its name; else those of the first one. */
  isSalesPointMultiple?: boolean;
  /** Takes the subjects from `customSalePointList` instead of asking the platform. */
  useCustomSalePointList?: boolean;
  customSalePointList?: ServiceSubjectStores[];
  showDeviceModel?: boolean;
  showWasherBatchOperation?: boolean;
  showKeepTime?: boolean;
  showCouponOperator?: boolean;
  operatorName?: string;
  showServiceType?: boolean;
  serviceTypeTitle?: string;
  serviceTypeList?: FilterOption[];
  showWaterDeviceModel?: boolean;
  showTimeRange?: boolean;
  timeRangeTitle?: string;
  customOptions?: CustomFilterOption[];
}

/**
 * Choices to mark in advance: entry codes by the code of a custom option, and one subject together with stores under
 * `Subject` and `SalesPoint`.
 */
export type FilterDefaultData = Record<string, Id[] | undefined>;

/**
 * The marked entries by tab: `Subject`, `SalesPoint`, `DeviceModel`, `WasherBatchOperation`, `KeepTime`,
 * `CouponOperator`, `ServiceType`, `WaterDeviceModel`, and every custom code. `TimeRange` holds two dates or nothing.
 */
export type FilterResult = Record<string, FilterOption[]> & { TimeRange: string[] };

/** The codes of the entries marked under a tab. */
export const codesOf = (marks: Partial<FilterResult>, key: string): Id[] =>
  (marks[key] ?? []).map(({ code }) => code);
