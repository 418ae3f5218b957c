/*
 * Checks the rules for the answers of an inspection form: which missing answer is asked for first,
 * what record is sent, how far the place is from the store, and how an option gets its name. The
 * first two tests share one small plan.
 */
import { CheckItemType } from '@api/inspection.constants';
import type { InspectionPlan } from '@api/inspection.records';
import { type Answers, kilometresAway, optionName, resultRecord, wrongAnswers } from './answers';

/**
 * The dynamic code stands last here and is still asked for before the location, so the order of
 * asking differs from the order of the plan.
 */
const plan = {
  id: 3,
  config: [
    { index: 0, type: CheckItemType.Option, title: '巡检结果', content: ['正常', '故障'] },
    { index: 1, type: CheckItemType.Location, title: '定位' },
    { index: 2, type: CheckItemType.Picture, title: '图片' },
    { index: 3, type: CheckItemType.DynamicCode, title: '动态码' },
  ],
} as InspectionPlan;
const place = { lng: '117.2', lat: '31.8', address: '图书馆' };

// Option 0 counts as answered although it is falsy, while an empty list of photos does not.
it.each<[Answers, string]>([
  [{}, '请填写巡检结果'],
  [{ 0: 0 }, '请填写动态码'],
  [{ 0: 0, 3: '1234' }, '请填写定位'],
  [{ 0: 0, 3: '1234', 1: place }, '请上传图片'],
  [{ 0: 0, 3: '1234', 1: place, 2: [] }, '请上传图片'],
  [{ 0: 0, 3: '1234', 1: place, 2: ['a.jpg'] }, ''],
])('with %j it asks for %j', (answers, text) => expect(wrongAnswers(plan, answers)).toBe(text));

it('sends the items of the plan with the answers in place of their contents', () => {
  const device = { deviceId: '9', deviceName: '', status: 0 };
  const record = resultRecord(plan, device, { 0: 1, 1: place, 2: ['a'], 3: '7' });
  expect(record.data.map(({ content }) => content)).toEqual([1, place, ['a'], '7']);
});

// 0.003 degrees of latitude are about 0.3 km and round to 0; 0.0235 degrees are about 2.6 km and
// round to 3. A store text that cannot be parsed gives 0.
it.each([
  ['[117.2,31.8]', { lng: '117.2', lat: '31.803' }, 0],
  ['[117.2,31.8]', { lng: '117.2', lat: '31.8235' }, 3],
  ['no place', place, 0],
  [undefined, place, 0],
])('from %s to %j it is %i km', (store, answer, km) => expect(kilometresAway(store, answer)).toBe(km));

it.each([
  [1, '故障'],
  ['0', '正常'],
  ['故障', '故障'],
])('shows the option %j as %s', (content, name) => expect(optionName(content, ['正常', '故障'])).toBe(name));

// A matching name wins over a place: read as a place, '1' would give '2'.
it('knows an option that is called by a number', () => expect(optionName('1', ['1', '2'])).toBe('1'));
