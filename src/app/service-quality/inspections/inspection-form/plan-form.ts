/*
 * Holds the rules of a plan form as pure functions, each giving a new form, a message or a
 * request. A form starts from newPlan or from a stored plan by formOf, goes through withStores,
 * withItem and withoutItem, and leaves by requestOf once wrongPlan has nothing to say. While it is
 * edited the dynamic code is just a flag, and the index of each item handled here is its place in
 * the list.
 */
import { CheckItemType } from '@api/inspection.constants';
import type { CheckItem, InspectionPlan, InspectionPlanRequest } from '@api/inspection.records';
import type { Id } from '@api/values';
import { dateText, startOfDay } from '@ui/dates/day-bounds';
import type { ChosenStore } from '@ui/holders/stores-selector.service';
import dayjs from 'dayjs';

/** A plan while it is being written. */
export interface PlanForm {
  name: string;
  category?: number;
  /** 0 once. */
  period?: number;
  /** The first day of a periodic plan. */
  startDay: string;
  assignee?: { id: Id; name: string };
  /** The chosen stores in words. */
  scope: string;
  serviceSubjectId: Id[];
  storeId: Id[];
  /** Without the dynamic code, which is a switch of its own. */
  config: CheckItem[];
  hasCode: boolean;
}

export function newPlan(today = dayjs()): PlanForm {
  return {
    name: `巡检任务${today.format('MMDD')}`,
    category: 3,
    period: 0,
    startDay: dateText(today),
    scope: '',
    serviceSubjectId: [],
    storeId: [],
    config: [
      { index: 0, type: CheckItemType.Option, title: '巡检结果', content: ['正常', '故障'] },
      { index: 1, type: CheckItemType.Location, title: '定位' },
      { index: 2, type: CheckItemType.Picture, title: '图片' },
    ],
    hasCode: false,
  };
}

/**
 * Turns the stored start from seconds into a day, and lifts the dynamic code out of the items into
 * hasCode. A plan without items gives an empty list.
 */
export function formOf(plan: InspectionPlan): PlanForm {
  const { name, category, period, startTime, assignTo, deviceScope, serviceSubjectId, storeId } = plan;
  const config = plan.config ?? [];
  const isCode = ({ type }: CheckItem) => type === CheckItemType.DynamicCode;
  return {
    name,
    category,
    period,
    startDay: startTime ? dateText(startTime * 1000) : '',
    assignee: assignTo,
    scope: deviceScope,
    serviceSubjectId,
    storeId,
    config: config.filter(item => !isCode(item)),
    hasCode: config.some(isCode),
  };
}

const once = <T>(values: T[]) => [...new Set(values)];
/**
 * Compares as text and without regard to order, so [1, 2] equals ['2', '1']. The mapping makes
 * copies, so sorting leaves the given arrays alone. A repeated id does count, which is why the new
 * ids go through once() first.
 */
const isSameSet = (some: Id[], others: Id[]) =>
  some.map(String).sort().join() === others.map(String).sort().join();

/** Other stores have other staff. */
export function withStores(form: PlanForm, stores: ChosenStore[]): PlanForm {
  const storeId = once(stores.map(store => store.storeId));
  const serviceSubjectId = once(stores.map(store => store.serviceSubjectId));
  const isSame = isSameSet(storeId, form.storeId);
  // A store without a device count adds 0.
  const devices = stores.reduce((sum, { deviceCount }) => sum + (deviceCount ?? 0), 0);
  const count = serviceSubjectId.length;
  // With no stores there is no first name to show, and reading it would fail, so the scope is
  // empty.
  const scope = count
    ? `已选择${stores[0].serviceSubjectName}等${count}个主体、${storeId.length}个营业点、${devices}台设备`
    : '';
  return { ...form, storeId, serviceSubjectId, scope, assignee: isSame ? form.assignee : undefined };
}

/**
 * Makes the index equal to the place again after each change. The functions below find items by
 * it.
 */
const numbered = (config: CheckItem[]) => config.map((item, index) => ({ ...item, index }));

/** Puts an edited item in its place, and a new one at the end. */
export function withItem(form: PlanForm, { index, ...item }: Omit<CheckItem, 'index'> & { index?: number }) {
  // The 0 is a filler that numbered() overwrites. An edited item replaces the old one whole, so
  // options that it no longer has do not linger.
  const config =
    index === undefined
      ? [...form.config, { ...item, index: 0 }]
      : form.config.map(other => (other.index === index ? { ...item, index } : other));
  return { ...form, config: numbered(config) };
}

export function withoutItem(form: PlanForm, { index }: CheckItem): PlanForm {
  return { ...form, config: numbered(form.config.filter(item => item.index !== index)) };
}

/** What the operator still has to fill in; '' when all is there. */
export function wrongPlan(form: PlanForm): string {
  // The first gap wins, so the order here is the order in which the operator is told. Period 0 is
  // a valid choice and is therefore compared with undefined.
  if (!form.name) return '请填写巡检计划名称';
  if (!form.category) return '请先选择品类';
  if (form.period === undefined) return '请先选择巡检周期';
  if (!form.assignee) return '请先选择巡检指派';
  if (!form.storeId.length || !form.serviceSubjectId.length) return '请先选择巡检范围';
  return '';
}

/**
 * Call it after wrongPlan has returned '': the category, the period and the assignee are not
 * checked again here. A periodic plan starts with its first day, one that runs once starts now,
 * both in whole seconds.
 */
export function requestOf(form: PlanForm, now = Date.now()): InspectionPlanRequest {
  const { name, category, period, startDay, assignee, serviceSubjectId, storeId, config, hasCode } = form;
  // The code is made anew and comes right after the last item: with three items, 0 to 2, it gets
  // index 3.
  const code: CheckItem = { index: config.length, type: CheckItemType.DynamicCode, title: '动态码' };
  return {
    name,
    category: category!,
    period: period!,
    startTime: Math.floor((period ? startOfDay(startDay) : now) / 1000),
    assignTo: [assignee!.id],
    serviceSubjectId,
    storeId,
    config: hasCode ? [...config, code] : config,
  };
}
