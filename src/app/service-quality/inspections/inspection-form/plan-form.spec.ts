/*
 * Tests how a plan form is built, changed and turned into a request. The cases run several
 * functions in a row, since what matters is what holds across them: the numbering of the items,
 * the place of the dynamic code and the fate of the assignee.
 */
import { CheckItemType } from '@api/inspection.constants';
import type { InspectionPlan } from '@api/inspection.records';
import dayjs from 'dayjs';
import { formOf, newPlan, requestOf, withItem, withoutItem, withStores, wrongPlan } from './plan-form';

const assignee = { id: 7, name: '李工' };
/**
 * Each store has 3 devices, so two of them make the 6 in the expected scope.
 */
const store = (storeId: number, serviceSubjectId = 101) => ({
  storeId,
  storeName: `${storeId}`,
  serviceSubjectId,
  serviceSubjectName: `主体${serviceSubjectId}`,
  deviceCount: 3,
});

it('names a new plan by its day, and sends the moment of saving', () => {
  const form = { ...withStores(newPlan(dayjs('2026-03-05')), [store(1), store(2, 102)]), assignee };
  expect([form.name, form.scope]).toEqual(['巡检任务0305', '已选择主体101等2个主体、2个营业点、6台设备']);
  // A plan that runs once starts now; 999 milliseconds are cut off, not rounded up.
  expect(requestOf(form, 1_773_000_000_999).startTime).toBe(1_773_000_000);
  const weekly = { ...form, period: 1, startDay: '2026-03-09' };
  expect(requestOf(weekly).startTime).toBe(dayjs('2026-03-09').unix());
});

it('keeps the dynamic code last, whatever is added or taken away', () => {
  // The new plan has items 0 to 2, so the code comes in as 3.
  const config = [...newPlan().config, { index: 3, type: CheckItemType.DynamicCode, title: '动态码' }];
  const loaded = formOf({
    ...requestOf({ ...newPlan(), assignee }),
    assignTo: assignee,
    config,
  } as InspectionPlan);
  expect(loaded.hasCode).toBe(true);
  // Without the location the picture moves from 2 to 1, the new item becomes 2 and the code
  // follows as 3.
  const changed = withItem(withoutItem(loaded, loaded.config[1]), {
    type: CheckItemType.Input,
    title: '水压',
  });
  expect(requestOf(changed).config.map(({ index, title }) => `${index}${title}`)).toEqual([
    '0巡检结果',
    '1图片',
    '2水压',
    '3动态码',
  ]);
});

it('drops whoever was assigned when the stores change, and only then', () => {
  const form = { ...withStores(newPlan(), [store(1), store(2)]), assignee };
  // The same stores in another order keep the very same assignee object.
  expect(withStores(form, [store(2), store(1)]).assignee).toBe(assignee);
  expect(wrongPlan(withStores(form, [store(1)]))).toBe('请先选择巡检指派');
});
