/*
 * Registers the endpoints for pricing, creating, inspecting and voiding promotions, and supplies
 * the shared activity list with its rows for category 5. The same set of endpoints is made once
 * for each entry of PROMOTED, with the kind as the start of the path. Those that name an existing
 * promotion find it through promotionFor, which keeps to what the operator may see. Status and
 * sales are asked of Promotions on each request, so the handlers hold no state of their own.
 */
import dayjs from 'dayjs';
import { applianceName } from '../../src/app/api/device.constants';
import type {
  CreatePromotionRequest,
  PromotionDetail,
  PromotionTrend,
  PromotionTrendQuery,
} from '../../src/app/api/marketing.records';
import type { Id } from '../../src/app/api/values';
import { nameOfDeviceType } from '../../src/app/api/washer.constants';
import type { Account } from '../accounts/account';
import type { Api, Call } from '../api';
import { refuse } from '../refuse';
import { oneOf } from '../rows';
import { SmsCodes } from '../sms-codes';
import { Places } from '../stores/places';
import type { World } from '../world';
import { Activities, type Listing, RIGHTS, Status } from './activities';
import { type KeptPromotion, PROMOTED, type PromotedCategory, Promotions } from './promotions';

/**
 * Keyed like PROMOTED: a kind added there needs a name here too, since the list rows look it up by
 * category.
 */
const CATEGORY_NAMES = { 1: '洗烘', 2: '电源控制器', 7: '投放器' };
const timeText = (at: number) => dayjs(at).format('YYYY-MM-DD HH:mm:ss');

/** Cheaper hours for washers, power controllers and launchers. */
export function promotionPaths(api: Api, world: World) {
  const promotions = world.the(Promotions);
  const places = world.the(Places);
  const rights = RIGHTS[5];

  // One visible store is enough. An operator who sees only the first of two stores still gets the
  // promotion, with the sales of both in its totals.
  const seenBy = (operator: Account) =>
    promotions.all.filter(({ storeIds }) => storeIds.some(id => places.sees(operator, id)));
  // Category 7 has one fixed name whatever its deviceTypeId; the other two look the id up in
  // separate tables.
  const typeNameOf = ({ category, deviceTypeId }: KeptPromotion) =>
    category === 7 ? '投放器' : (category === 1 ? nameOfDeviceType : applianceName)(deviceTypeId);
  // Without sales every figure is 0, so quiet days can go through here as well.
  const totalsOf = (sold: ReturnType<Promotions['sold']>) => ({
    amount: sold.reduce((sum, order) => sum + order.amount, 0),
    orderNum: sold.length,
    detergentAmtSum: sold.reduce((sum, order) => sum + order.detergent, 0),
    disinfectantAmtSum: sold.reduce((sum, order) => sum + order.disinfectant, 0),
  });
  // Each tag repeats a key of totalsOf, which ties these totals to the columns of the daily rows
  // in the trend.
  const tagsOf = (sold: ReturnType<Promotions['sold']>) => {
    const { amount, orderNum, detergentAmtSum, disinfectantAmtSum } = totalsOf(sold);
    return [
      { tag: 'amount', text: '订单金额(元)', value: amount },
      { tag: 'orderNum', text: '订单数量(单)', value: orderNum },
      { tag: 'detergentAmtSum', text: '洗衣液金额(元)', value: detergentAmtSum },
      { tag: 'disinfectantAmtSum', text: '除菌液金额(元)', value: disinfectantAmtSum },
    ];
  };

  // The function is stored, not its result: 'marketing/:category/list' calls it on each request,
  // so status and totals are current. The `at` of a row, midnight of the first day, is what that
  // list filters and sorts by.
  world.the(Activities).lists.set(5, operator =>
    seenBy(operator).map((promotion): Listing => {
      const stores = places.stores.filter(({ storeId }) => promotion.storeIds.includes(storeId));
      return {
        row: {
          id: promotion.id,
          category: promotion.category,
          status: promotions.statusOf(promotion),
          name: promotion.name,
          categoryName: CATEGORY_NAMES[promotion.category],
          deviceTypeName: typeNameOf(promotion),
          startTime: `${promotion.promotionStartTime} 00:00:00`,
          endTime: `${promotion.promotionEndTime} 23:59:59`,
          ...totalsOf(promotions.sold(promotion)),
        },
        serviceSubjectIds: stores.map(({ serviceSubjectId }) => serviceSubjectId),
        creatorId: promotion.creator.id,
        at: dayjs(promotion.promotionStartTime).valueOf(),
      };
    }),
  );

  for (const [key, kind] of Object.entries(PROMOTED)) {
    // Object.entries gives the keys as strings; without Number, comparisons such as `category ===
    // 7` would never hold.
    const category = Number(key) as PromotedCategory;
    // The filter on category keeps the paths apart: the id of a washer promotion is not among the
    // candidates under power_controller.
    const promotionFor = ({ operator }: Call, id: unknown) =>
      oneOf(
        seenBy(operator).filter(promotion => promotion.category === category),
        'id',
        id,
        '活动',
      );

    api.post<{ storeIds: Id[]; deviceTypeId: Id }>(
      `${kind}/getActivityPriceAndDeviceInfo`,
      { rights, needs: ['storeIds', 'deviceTypeId'] },
      ({ storeIds, deviceTypeId }) => {
        // Stores are matched with `includes`, which is strict, so a '1001' from the request would
        // never match the store 1001.
        const ids = storeIds.map(Number);
        return {
          deviceCount: promotions.deviceCount(category, ids, deviceTypeId),
          programs: promotions.programsOf(category, ids, deviceTypeId),
        };
      },
    );

    api.post<CreatePromotionRequest>(
      `${kind}/setPromotionActivity`,
      {
        rights,
        needs: ['name', 'storeIds', 'promotionStartTime', 'promotionEndTime', 'deviceTypeId', 'captcha'],
      },
      ({ storeIds, promotionPriceList, captcha, deviceCount: _, ...plan }, { operator }) => {
        // Only open programs get a numeric price, '3.5' becoming 3.5; closed ones are kept just as
        // they came.
        const programs = promotionPriceList.map(one =>
          one.isPromotionOpen ? { ...one, promotionPrice: Number(one.promotionPrice) } : one,
        );
        if (!storeIds.length || !programs.length) refuse('请选择营业点和程序', 1400);
        // Compared as text, which follows the calendar for YYYY-MM-DD. Equal dates pass and make a
        // promotion of one whole day.
        if (plan.promotionStartTime > plan.promotionEndTime) refuse('活动有效期错误', 1400);
        const prices = programs.filter(one => one.isPromotionOpen).map(one => one.promotionPrice as number);
        // Both 0 and 99 are allowed. Text that is no number became NaN above, fails both
        // comparisons and is refused. With no open program the list is empty and `every` holds.
        if (!prices.every(price => price >= 0 && price <= 99)) refuse('促销价格错误', 1400);
        // Comes after the checks of the plan, so a plan that is refused never gets as far as the
        // code.
        world.the(SmsCodes).check(operator.mobile, captcha);
        // `category` stands after the spread, so the path decides the kind even if the body
        // carries another one.
        promotions.add({ ...plan, category, storeIds: storeIds.map(Number), programs }, operator);
      },
    );

    api.get(
      `${kind}/promotionActivityDetail`,
      { needs: ['activityId'] },
      ({ activityId }, call): PromotionDetail => {
        const promotion = promotionFor(call, activityId);
        // What is taken out here would otherwise go out raw through `about`; `voided`, for
        // example, holds a whole account.
        const {
          creator,
          createdAt,
          voided,
          storeIds,
          programs,
          promotionStartTime,
          promotionEndTime,
          ...about
        } = promotion;
        // The kept dates have no time, so the first and last second of the day are added.
        // `updater` and `updateAt` stay undefined until the promotion is voided.
        return {
          ...about,
          status: promotions.statusOf(promotion),
          scope: storeIds,
          deviceTypeName: typeNameOf(promotion),
          promotionPriceInfo: programs,
          promotionStartTime: `${promotionStartTime} 00:00:00`,
          promotionEndTime: `${promotionEndTime} 23:59:59`,
          creator: `${creator.username} ${creator.mobile}`,
          createAt: timeText(createdAt),
          updater: voided && `${voided.by.username} ${voided.by.mobile}`,
          updateAt: voided && timeText(voided.at),
        };
      },
    );

    api.post<{ id: Id }>(`${kind}/updatePromotionIsRemoved`, { rights, needs: ['id'] }, ({ id }, call) => {
      const promotion = promotionFor(call, id);
      const status = promotions.statusOf(promotion);
      // Also refuses a second voiding, so the first operator and moment stay on record.
      if (status !== Status.pending && status !== Status.running) refuse('活动已结束，不可作废');
      promotions.end(promotion, call.operator);
    });

    api.post<{ id: Id }>(
      `${kind}/promotionActivityStatistics/overview`,
      { rights, needs: ['id'] },
      ({ id }, call) => ({ tags: tagsOf(promotions.sold(promotionFor(call, id))) }),
    );

    api.post<PromotionTrendQuery>(
      `${kind}/promotionActivityStatistics/trend`,
      { rights, needs: ['id', 'startTime', 'endTime'] },
      ({ id, startTime, endTime }, call): PromotionTrend => {
        // The end is cut to the present, so that no empty rows appear for days to come: asked on
        // the 10th for the 1st to the 31st, the list stops at the 10th.
        const [from, to] = [dayjs(startTime), Math.min(dayjs(endTime).valueOf(), world.now())];
        const sold = promotions
          .sold(promotionFor(call, id))
          .filter(({ at }) => at >= from.valueOf() && at <= to);
        const list: PromotionTrend['list'] = [];
        // Steps from `startTime` by whole days, keeping its time of day. A day without orders
        // still gets a row, filled with zeros.
        for (let day = from; day.valueOf() <= to; day = day.add(1, 'day')) {
          const ofDay = sold.filter(({ at }) => dayjs(at).isSame(day, 'day'));
          list.push({ key: day.format('MM-DD'), ...totalsOf(ofDay) });
        }
        return { tags: tagsOf(sold), list };
      },
    );
  }
}
