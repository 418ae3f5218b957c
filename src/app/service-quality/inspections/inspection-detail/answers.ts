import { CheckItemType } from '@api/inspection.constants';
import type {
  CheckedItem,
  InspectionDevice,
  InspectionPlan,
  InspectionResultRecord,
} from '@api/inspection.records';
import { polylineDistanceKm } from '@native/map';
import type { PickedLocation } from '@ui/holders/amap-location.service';

/** An answer by the type of its item: the place of an option, a text, a place on the map, or addresses of photos. */
export type Answer = number | string | Partial<PickedLocation> | string[] | undefined;

/** The answers of a form by the places of their items. */
export type Answers = Record<number, Answer>;

/** What was answered when the device was inspected. */
export function storedAnswers(result: CheckedItem[] | null | undefined): Answers {
  return Object.fromEntries((result ?? []).map(({ index, content }) => [index, content as Answer]));
}

/** An option by its name, whether the platform kept its place or its name. */
export function optionName(content: unknown, options?: string[]): string {
  // "2" may be the name of an option too.
  if (typeof content === 'string' && options?.includes(content)) return content;
  const isPlace = /^\d+$/.test(String(content));
  return (isPlace && options?.[Number(content)]) || String(content ?? '');
}

/** What the inspector still has to answer; '' when all is there. */
export function wrongAnswers(plan: InspectionPlan, answers: Answers): string {
  const [result, ...others] = plan.config;
  if (result && isEmpty(answers[result.index])) return '请填写巡检结果';
  const code = others.find(({ type }) => type === CheckItemType.DynamicCode);
  if (code && isEmpty(answers[code.index])) return '请填写动态码';
  const open = others.find(({ index }) => isEmpty(answers[index]));
  if (!open) return '';
  if (open.type === CheckItemType.Picture) return `请上传${open.title}`;
  return (open.type === CheckItemType.Option ? '请选择' : '请填写') + open.title;
}

export function resultRecord(
  plan: InspectionPlan,
  { deviceId }: InspectionDevice,
  answers: Answers,
  remark?: string,
): InspectionResultRecord {
  const data = plan.config.map(item => ({ ...item, content: answers[item.index] }));
  return { id: plan.id, deviceId, remark, data };
}

/** Whole kilometres between a store and where its device was inspected, when that is worth a word: from 1 on. */
export function kilometresAway(storeLocation: string | undefined, place: Answer): number {
  const { lng, lat } = (place ?? {}) as Partial<PickedLocation>;
  const here: [number, number] = [Number(lng), Number(lat)];
  const store = storePlace(storeLocation);
  return store && here.every(Boolean) ? Math.round(polylineDistanceKm(here, store)) : 0;
}

function storePlace(text = ''): [number, number] | undefined {
  try {
    const [lng, lat] = JSON.parse(text);
    return Number(lng) && Number(lat) ? [Number(lng), Number(lat)] : undefined;
  } catch {
    return undefined;
  }
}

const isEmpty = (answer: Answer) =>
  answer === undefined || answer === null || answer === '' || (Array.isArray(answer) && !answer.length);
