/*
 * Registers the list that serves every category, and the creation, detail, cancelling and
 * statistics of the activities that put money on shop tickets. A request that names an activity
 * goes through activityFor, which checks first whether the operator sees it and then the right for
 * its category. Figures are not stored: they are computed each time from the receipts, the
 * purchases that belong to an activity. Moments are milliseconds inside, and whole seconds in the
 * lists and details sent out.
 */
import dayjs from 'dayjs';
import { activityStatusName } from '../../src/app/api/marketing.constants';
import type {
  ActivityList,
  ActivityListQuery,
  BillMarketActivity,
  BillMarketReceiver,
  CreatedBillMarket,
  MarketingFrequency,
  MarketingStatisticsQuery,
  MarketingTrend,
  PeriodSubsidies,
} from '../../src/app/api/marketing.records';
import type { Fen, Milliseconds } from '../../src/app/api/values';
import type { Account } from '../accounts/account';
import type { Api, Call } from '../api';
import { refuse } from '../refuse';
import { oneOf, pageOf, sameId } from '../rows';
import { checkMobile, SmsCodes } from '../sms-codes';
import { Places } from '../stores/places';
import { Customers, type Purchase } from '../tickets/customers';
import { RechargeTiers } from '../tickets/recharge-tiers';
import type { World } from '../world';
import { Activities, type Listing, type Plan, RIGHTS, Status, type TicketActivity } from './activities';

/** What a subsidy that has run out was "used" for. */
const LAPSED = 101;
/**
 * The largest gift allowed, 999.99 yuan.
 */
const MOST: Fen = 99_999;

const seconds = (at: Milliseconds) => Math.floor(at / 1000);
const sum = <Row>(rows: Row[], of: (row: Row) => number) => rows.reduce((total, row) => total + of(row), 0);
/**
 * Two decimals as text: 12345 becomes '123.45'.
 */
const yuan = (amount: Fen) => (amount / 100).toFixed(2);

/** The lists of every kind of activity, and the kinds around shop tickets whole. */
export function ticketActivities(api: Api, world: World) {
  const activities = world.the(Activities);
  const customers = world.the(Customers);
  const places = world.the(Places);
  const tiers = world.the(RechargeTiers);

  // The later steps use the id of the subject that was found for this operator, not the raw value
  // of the request.
  const subjectFor = (operator: Account, id: unknown) => places.subjectFor(operator, id).serviceSubjectId;
  const seenBy = (operator: Account) => activities.all.filter(row => customers.seenBy(operator)(row));
  // The category may come from the path as text, so it is made a number before it picks the right.
  const allow = ({ may }: Call, category: unknown) => {
    if (!may(RIGHTS[Number(category)])) refuse('您没有该操作的权限，请联系加盟商开通', 1403);
  };
  const activityFor = (call: Call, id: unknown) => {
    // The right is taken from the activity's own category, so the `:category` in a statistics path
    // does not decide who may read.
    const activity = oneOf(seenBy(call.operator), 'id', id, '活动');
    allow(call, activity.category);
    return activity;
  };
  // Counts people, not receipts: a customer with three purchases counts once.
  const countUsers = (receipts: Purchase[]) =>
    new Set(receipts.map(({ ticket }) => ticket.customer.userId)).size;
  // Periods are told apart by their beginning, so two customers subsidised on the same day make
  // one period.
  const countPeriods = (activity: TicketActivity, receipts: Purchase[]) =>
    new Set(receipts.map(({ at }) => activities.periodOf(activity, at))).size;

  // Category 2 reads content[0] and so relies on at least one content row, which the create
  // endpoint demands. A condition that is false spreads nothing, leaving the key out.
  const totalsOf = (activity: TicketActivity) => {
    const receipts = activities.receipts(activity);
    return {
      numStatistic: countUsers(receipts),
      giftAmountStatistic: sum(receipts, ({ gift }) => gift),
      rechargeAmountStatistic: sum(receipts, ({ cash }) => cash),
      ...(activity.category === 2 && { amountPerUser: activity.content[0].giftAmount }),
      ...(activity.category === 7 && {
        subsidyWay: activity.subsidyWay,
        periodStatistic: countPeriods(activity, receipts),
      }),
    };
  };

  // Lists

  for (const category of [1, 2, 4, 7]) {
    // Category 5 is not in this loop because promotionPaths registers it. `at` serves the date
    // filter and the order of the list: gifts go by when they were made, the rest by when they
    // start.
    activities.lists.set(category, operator =>
      seenBy(operator)
        .filter(activity => activity.category === category)
        .map((activity): Listing => ({
          row: {
            id: activity.id,
            category,
            status: activities.statusOf(activity),
            serviceSubjectName: places.subjectName(activity.serviceSubjectId),
            startTime: seconds(activity.startTime),
            endTime: seconds(activity.endTime),
            createAt: seconds(activity.createdAt),
            ...totalsOf(activity),
          },
          serviceSubjectIds: [activity.serviceSubjectId],
          creatorId: activity.creator.id,
          at: category === 4 ? activity.createdAt : activity.startTime,
        })),
    );
  }

  api.post<ActivityListQuery>(
    'marketing/:category/list',
    { needs: ['status', 'limit'] },
    (query, call): ActivityList => {
      const { category, status, startTime, endTime, creator, serviceSubjectId } = query;
      allow(call, category);
      // A category without a registered list gives an empty one. Each condition is skipped when
      // its value is missing or 0. One matching subject is enough, since a promotion can cover
      // stores of several.
      const listed = (activities.lists.get(Number(category))?.(call.operator) ?? []).filter(
        ({ at, creatorId, serviceSubjectIds }) =>
          (!startTime || at >= startTime) &&
          (!endTime || at <= endTime) &&
          (!creator || sameId(creator, creatorId)) &&
          (!serviceSubjectId || serviceSubjectIds.some(id => sameId(id, serviceSubjectId))),
      );
      // Asking for finished activities brings the voided ones too, while asking for voided brings
      // only those.
      const asked = listed.filter(
        ({ row }) => row.status === status || (status === Status.finished && row.status === Status.voided),
      );
      // Sorting in place is harmless here, `asked` being a fresh array. The pending count comes
      // from `listed`, so it is the same whichever status is asked for.
      return {
        list: pageOf(
          asked.sort((one, other) => other.at - one.at),
          query,
        ).map(({ row }) => row),
        toStartNum: listed.filter(({ row }) => row.status === Status.pending).length,
      };
    },
  );

  // One activity

  api.post<{ serviceSubjectId: number }>(
    'marketing/bill/rechargeItem',
    { rights: 'billGiftAbove', needs: ['serviceSubjectId'] },
    ({ serviceSubjectId }, { operator }) =>
      (tiers.own.get(subjectFor(operator, serviceSubjectId))?.amount ?? []).map((price, index) => ({
        id: index + 1,
        price,
      })),
  );

  // All checks stand before `create`, which is the first step to store anything. The SMS code
  // comes last, so a mistaken amount or number is refused before the code is looked at.
  api.post<Plan & { mobile: string; code: string }>(
    'marketing/bill/create',
    { needs: ['mobile', 'code', 'startTime', 'endTime', 'serviceSubjectId', 'category'] },
    ({ mobile, code, ...asked }, call): CreatedBillMarket => {
      allow(call, asked.category);
      const { operator } = call;
      const plan = { ...asked, serviceSubjectId: subjectFor(operator, asked.serviceSubjectId) };
      // The code is checked against this number further down, so it has to be the operator's own.
      if (mobile !== operator.mobile) refuse('手机号与当前账号不一致');
      if (plan.startTime > plan.endTime) refuse('开始时间不能大于结束时间', 1400);
      // Subsidies carry one amount in place of content rows; a missing one becomes 0 and falls
      // below the minimum.
      const gifts = plan.category === 7 ? [plan.amount ?? 0] : plan.content.map(row => row.giftAmount);
      // A recharge tier may give nothing; the other kinds must give at least 1 fen.
      const least = plan.category === 1 ? 0 : 1;
      // Emptiness is tested separately because `every` holds for an empty list. With whole fen
      // required, 99999 passes while 100000 and 1.5 do not.
      if (!gifts.length || !gifts.every(gift => Number.isInteger(gift) && gift >= least && gift <= MOST))
        refuse('赠送金额错误', 1400);
      // Numbers can stand in `mobileList` or in the content rows. Rows without one, such as
      // recharge tiers, vanish through the empty array.
      for (const one of [
        ...(plan.mobileList ?? []),
        ...(plan.content?.flatMap(row => row.mobile ?? []) ?? []),
      ])
        checkMobile(one);
      world.the(SmsCodes).check(mobile, code);

      const activity = activities.create({ ...plan, content: plan.content ?? [] }, operator);
      // Only gifts of category 4 are handed out at once, so only they can report failures.
      return { id: activity.id, failedList: plan.category === 4 ? activities.handOut(activity) : [] };
    },
  );

  api.post<{ id: number }>('marketing/bill/detail', { needs: ['id'] }, ({ id }, call): BillMarketActivity => {
    const activity = activityFor(call, id);
    const { category, serviceSubjectId, content, creator, voided, mobileList = [] } = activity;
    const status = activities.statusOf(activity);
    // False for the other kinds, and spreading false adds nothing to the answer.
    const periodic = category === 7 && {
      subsidyPerson: mobileList.length ? 2 : 1,
      subsidyCount: mobileList.length,
      subsidyAmount: activity.amount,
      carryOverWay: activity.carryOverWay,
      marketingNote: summaryOf(activity),
      shareUrl: `https://m.norvu.example/ed/subsidy.html?marketingId=${activity.id}`,
    };
    // Category 2 sends its single content row as an object where the others send an array. Without
    // a voiding, the invalidator fields are empty text and 0 rather than missing.
    return {
      id: activity.id,
      status,
      statusName: activityStatusName(status),
      serviceSubjectId,
      serviceSubjectName: places.subjectName(serviceSubjectId),
      startTime: seconds(activity.startTime),
      endTime: seconds(activity.endTime),
      content: category === 2 ? content[0] : content,
      receiptType: activity.receiptType ? 1 : 0,
      remarks: activity.remarks,
      creatorName: creator.username,
      creatorMobile: creator.mobile,
      createAt: seconds(activity.createdAt),
      invalidatorName: voided?.by.username ?? '',
      invalidatorMobile: voided?.by.mobile ?? '',
      invalidateAt: voided ? seconds(voided.at) : 0,
      ...totalsOf(activity),
      ...periodic,
    };
  });

  // Defined after the detail handler that calls it, which works because handlers run only once
  // this function has finished. Three days, two customers and 600 fen read '已补贴3天，共2位顾客，合计6.00元';
  // with no customers the text is empty.
  const summaryOf = (activity: TicketActivity) => {
    const { numStatistic, periodStatistic, giftAmountStatistic } = totalsOf(activity);
    if (!numStatistic) return '';
    const unit = activity.subsidyWay === 2 ? '个月' : '天';
    return `已补贴${periodStatistic}${unit}，共${numStatistic}位顾客，合计${yuan(giftAmountStatistic)}元`;
  };

  api.post<{ id: number }>('marketing/bill/cancel', { needs: ['id'] }, ({ id }, call) => {
    const activity = activityFor(call, id);
    const status = activities.statusOf(activity);
    // Finished and voided activities are refused, so the record of a first voiding is never
    // overwritten.
    if (status !== Status.pending && status !== Status.running)
      refuse(`活动${activityStatusName(status)}，不可作废`);
    activity.voided = { by: call.operator, at: world.now() };
  });

  api.post<{ id: number; skip: number; limit: number }>(
    'marketing/bill/businessList',
    { needs: ['id', 'limit'] },
    ({ id, ...page }, call): BillMarketReceiver[] => {
      const last = new Map<string, Purchase>();
      for (const receipt of activities.receipts(activityFor(call, id))) {
        const { mobile } = receipt.ticket.customer;
        // Keeps the newest receipt for each number; with equal times the later one in the list
        // wins. Someone subsidised daily thus appears once, with the latest gift.
        if (receipt.at >= (last.get(mobile)?.at ?? 0)) last.set(mobile, receipt);
      }
      // Sorted before paging, so `skip` and `limit` count customers and not receipts.
      const newest = [...last].sort(([, one], [, other]) => other.at - one.at);
      return pageOf(newest, page).map(([userMobile, { gift, at }]) => ({
        userMobile,
        giftAmount: gift,
        createdAt: seconds(at),
      }));
    },
  );

  // What an activity brought

  const within = ({ startTime, endTime, campaignId }: MarketingStatisticsQuery, call: Call) => {
    const activity = activityFor(call, campaignId);
    // The limits may arrive as text, hence Number; both are included.
    const receipts = activities
      .receipts(activity)
      .filter(({ at }) => at >= Number(startTime) && at <= Number(endTime));
    // For recharges the amount is what customers paid, for all other kinds what they were given.
    const amountOf = ({ cash, gift }: Purchase) => (activity.category === 1 ? cash : gift);
    return { activity, receipts, amountOf };
  };

  api.post<MarketingStatisticsQuery>(
    ':category/statistics/marketing/trend',
    { needs: ['campaignId', 'startTime', 'endTime'] },
    (query, call): MarketingTrend => {
      const { activity, receipts, amountOf } = within(query, call);
      const names =
        activity.category === 1 ? ['购票金额(元)', '购票顾客数(位)'] : ['补贴总额(元)', '拉新顾客(位)'];
      const last = Math.min(Number(query.endTime), world.now());
      const list: MarketingTrend['list'] = [];
      // Without any receipts the list stays empty; otherwise quiet days in between get rows of
      // zeros.
      for (
        let day = dayjs(Number(query.startTime));
        receipts.length && day.valueOf() <= last;
        day = day.add(1, 'day')
      ) {
        const ofDay = receipts.filter(({ at }) => dayjs(at).isSame(day, 'day'));
        list.push({ key: day.format('MM-DD'), amount: sum(ofDay, amountOf), users: countUsers(ofDay) });
      }
      // Customers are counted over the whole range, so the total can be lower than the sum of the
      // daily rows: someone who came on two days counts once.
      return {
        tags: [
          { tag: 'totalAmount', text: names[0], value: sum(receipts, amountOf) },
          { tag: 'totalUsers', text: names[1], value: countUsers(receipts) },
        ],
        list,
      };
    },
  );

  api.post<MarketingStatisticsQuery>(
    ':category/statistics/marketing/frequency',
    { needs: ['campaignId', 'startTime', 'endTime'] },
    (query, call): MarketingFrequency => {
      const { activity, receipts, amountOf } = within(query, call);
      const amount = sum(receipts, amountOf);
      // One row for each distinct amount paid, smallest first. The comparator is needed because
      // the default sort goes by text and would put 10000 before 5000.
      const prices = [...new Set(receipts.map(({ cash }) => cash))].sort((one, other) => one - other);
      return {
        tags: [
          { tag: 'totalOrders', text: '购票次数(次)', value: receipts.length },
          {
            tag: 'avgAmount',
            text: '平均购票额(元/次)',
            value: receipts.length ? amount / receipts.length : 0,
          },
        ],
        list: prices.map(price => {
          const bought = receipts.filter(({ cash }) => cash === price);
          // The division cannot meet zero, since without receipts there are no prices to map.
          // Three of eight purchases give '37.50'. An amount that matches no tier shows a gift of
          // 0.
          return {
            key: `${yuan(price)}元`,
            giftAmount: activity.content.find(tier => tier.price === price)?.giftAmount ?? 0,
            orderNum: bought.length,
            orderNumPercentage: ((100 * bought.length) / receipts.length).toFixed(2),
            amount: sum(bought, amountOf),
            users: countUsers(bought),
          };
        }),
      };
    },
  );

  api.post<{ id: number; skip: number; limit: number }>(
    ':category/statistics/marketing/periodSubsidy',
    { needs: ['id', 'limit'] },
    ({ id, ...page }, call): PeriodSubsidies => {
      const activity = activityFor(call, id);
      const isMonthly = activity.subsidyWay === 2;
      const periods = new Map<Milliseconds, Purchase[]>();
      for (const receipt of activities.receipts(activity)) {
        // The beginning of the period is the key, so all receipts of one day or month meet in one
        // entry.
        const begin = activities.periodOf(activity, receipt.at);
        periods.set(begin, [...(periods.get(begin) ?? []), receipt]);
      }
      const usedOf = (begin: Milliseconds, receipts: Purchase[]) => {
        const end = dayjs(begin)
          .add(1, isMonthly ? 'month' : 'day')
          .valueOf();
        // A period that is still running has no final figure and answers -1.
        if (end > world.now()) return -1;
        return sum(receipts, ({ ticket, gift }) => {
          // The beginning is included and the end is not, so a payment exactly at midnight belongs
          // to the next period alone. Lapsed remainders are left out, as nobody spent them.
          const paid = customers.payments.filter(
            row => row.ticket === ticket && row.product !== LAPSED && row.at >= begin && row.at < end,
          );
          // Spending lowers the gift balance, so its rows are negative and the sign is turned.
          // From a gift of 100, rows of -30 and -40 give 70 used; more than 100 is capped, as the
          // rest came from other gifts.
          return Math.min(gift, -sum(paid, row => row.gift));
        });
      };
      // Paged before mapping, so the costly search through payments runs only for the periods on
      // the page.
      const newest = [...periods].sort(([one], [other]) => other - one);
      return {
        title: isMonthly ? '按月补贴' : '按日补贴',
        content: `每人每${isMonthly ? '月' : '日'}补贴${yuan(activity.amount ?? 0)}元`,
        list: pageOf(newest, page).map(([begin, receipts]) => ({
          title: dayjs(begin).format(isMonthly ? 'YYYY年MM月' : 'YYYY年MM月DD日'),
          subsidyCustomers: countUsers(receipts),
          subsidyAmount: sum(receipts, ({ gift }) => gift),
          usedAmount: usedOf(begin, receipts),
        })),
      };
    },
  );
}
