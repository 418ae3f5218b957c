/*
 * Registers the API paths for two kinds of coupons and works on the records that `Coupons` keeps.
 * Cards are either presents for listed mobiles (activity type 1) or given to whoever comes first
 * (3), and they also fill lists 6 and 8 of `Activities`. Phone coupons are created first and sent
 * in a second call. The small helpers at the top of each part limit what an operator finds and
 * derive states and counts from the clock, so these are worked out for each answer and not stored.
 */
import dayjs from 'dayjs';
import { activityStatusName, CouponCategoryList } from '../../src/app/api/marketing.constants';
import type {
  CouponCard,
  CouponList,
  CouponListQuery,
  CreatedCouponCard,
  CreatePhoneCouponRequest,
  GiftCouponsRequest,
  PhoneCoupon,
  SendPhoneCouponRequest,
  SnapUpCouponsRequest,
} from '../../src/app/api/marketing.records';
import type { Id } from '../../src/app/api/values';
import type { Account } from '../accounts/account';
import type { Api, Call } from '../api';
import { refuse } from '../refuse';
import { amongIds, oneOf, pageOf, sameId } from '../rows';
import { checkMobile, SmsCodes } from '../sms-codes';
import { Places } from '../stores/places';
import { Customers } from '../tickets/customers';
import type { World } from '../world';
import { Activities, type Listing, RIGHTS, Status } from './activities';
import { Coupons, type KeptCard, type KeptPhoneCoupon } from './coupons';

/**
 * The refusal in `commonality/coupon/send` spells out this number in its text, so both have to
 * change together.
 */
const MOST_PHONES = 5;

/** Coupons as presents, for whoever comes first, and for a few mobiles. */
export function couponPaths(api: Api, world: World) {
  const coupons = world.the(Coupons);
  const activities = world.the(Activities);
  const places = world.the(Places);
  const customers = world.the(Customers);

  // Cards are looked up through this filter, so a card the operator may not see is never among the
  // candidates.
  const cardsFor = (operator: Account) => coupons.cards.filter(card => customers.seenBy(operator)(card));
  // The right depends on the card that was found, 6 for presents and 8 for the others, so the card
  // has to be looked up before the right can be checked.
  const cardFor = ({ operator, may }: Call, id: unknown) => {
    const card = oneOf(cardsFor(operator), 'id', id, '活动');
    if (!may(RIGHTS[categoryOf(card)])) refuse('您没有该操作的权限，请联系加盟商开通', 1403);
    return card;
  };
  const statusOf = ({ activityStartTime, activityEndTime, voided }: KeptCard) =>
    activities.statusAt(activityStartTime, activityEndTime, voided);
  const confirmed = ({ operator }: Call, code: unknown) => world.the(SmsCodes).check(operator.mobile, code);

  // Each type gets a function, not finished rows: the list is built when it is asked for, and
  // shows cards and states as they are then.
  for (const activityType of [1, 3]) {
    activities.lists.set(activityType === 1 ? 6 : 8, operator =>
      cardsFor(operator)
        .filter(card => card.activityType === activityType)
        .map((card): Listing => {
          // Presents count the entries of the phone list, so a mobile listed twice counts as two.
          // For the others the number grows with time, see `takers`.
          const people = activityType === 1 ? card.phones!.length : coupons.takers(card);
          // The used coupons are made up as a third, rounded down: 5 people with 2 coupons each
          // make 10 coupons, 3 of them used.
          return {
            row: {
              id: card.id,
              category: categoryOf(card),
              // Presents have arrived: their list knows one state only.
              status: activityType === 1 ? Status.running : statusOf(card),
              serviceSubjectName: places.subjectName(card.serviceSubjectId),
              title: card.title,
              categoryName: CouponCategoryList.find(({ value }) => value === card.category)?.name,
              activityStartTime: dayjs(card.activityStartTime).format('YYYY-MM-DD HH:mm:ss'),
              activityEndTime: dayjs(card.activityEndTime).format('YYYY-MM-DD HH:mm:ss'),
              peopleCount: people,
              couponCount: people * card.quantity,
              usedCouponCount: Math.floor((people * card.quantity) / 3),
            },
            serviceSubjectIds: [card.serviceSubjectId],
            creatorId: card.creator.id,
            at: card.activityStartTime,
          };
        }),
    );
  }

  // Both kinds of card come through this one path. The shared fields are checked first, then each
  // kind goes its own way and ends with the code and `addCard`.
  api.post<GiftCouponsRequest | SnapUpCouponsRequest>(
    'couponCard/createCouponCard',
    { needs: ['title', 'serviceSubjectId', 'serviceType', 'quantity', 'activityEndTime', 'captcha'] },
    (asked, call): CreatedCouponCard => {
      const { title, activityType, activityEndTime } = asked;
      // Which right is needed depends on the body, so it is checked here and not in the options of
      // the path.
      if (!call.may(RIGHTS[activityType === 1 ? 6 : 8])) refuse('您没有该操作的权限，请联系加盟商开通', 1403);
      const { serviceSubjectId } = places.subjectFor(call.operator, asked.serviceSubjectId);
      // Only the first service type counts. With an empty list the category is undefined, which
      // the check against `CouponCategoryList` turns down.
      const category = asked.serviceType[0]?.category;
      const [value, quantity] = [Number(asked.value), Number(asked.quantity)];
      if (title.length > 8) refuse('活动名称不能超过8个字', 1400);
      if (!CouponCategoryList.some(type => type.value === category)) refuse('优惠券类型错误', 1400);
      // The range is tested as a negation so that NaN, from text that is no number, is refused
      // too: every comparison with NaN is false.
      if (!(value >= 0.01 && value <= 99) || !Number.isInteger(quantity) || quantity < 1)
        refuse('优惠券金额或数量错误', 1400);
      const about = { title, serviceSubjectId, category, value, quantity, activityEndTime };

      if (asked.activityType === 1) {
        const { phones, description } = asked;
        if (!phones.length || phones.length > 100) refuse('发放用户应为1至100人', 1400);
        // Runs before `full`, so that one malformed number stops the whole request.
        phones.forEach(checkMobile);
        // Nobody gets anything while one of them can't: the operator sends the whole list again, with the same code.
        const failList = coupons.full(phones, serviceSubjectId, quantity);
        if (failList.length) return { failList };
        // The code comes after the other checks, so a request that they turn down never gets as
        // far as using it.
        confirmed(call, asked.captcha);
        // Presents arrive at once: the start is the present moment, whatever the request says.
        const activityStartTime = world.now();
        const plan = { ...about, activityType: 1 as const, phones, description, activityStartTime };
        return { couponCardId: coupons.addCard(plan, call.operator).id, failList: [] };
      }

      // The request calls the field `useEntry`, the kept card `useEntity`; the renaming happens
      // here.
      const { totalAmount, targetUserType, useEntry: useEntity, activityStartTime, couponEndTime } = asked;
      if (activityStartTime > activityEndTime) refuse('开始时间不能大于结束时间', 1400);
      if (!Number.isInteger(totalAmount) || totalAmount < 1) refuse('领券人数错误', 1400);
      confirmed(call, asked.captcha);
      const terms = { totalAmount, targetUserType, useEntity, activityStartTime, couponEndTime };
      return {
        couponCardId: coupons.addCard({ ...about, ...terms, activityType: 3 }, call.operator).id,
      };
    },
  );

  api.get('couponCard/detail', { needs: ['couponCardId'] }, ({ couponCardId }, call) => {
    const card = cardFor(call, couponCardId);
    const name = places.subjectName(card.serviceSubjectId);
    // Takes out what the answer shows in another shape, such as the creator's account, so that the
    // spread of `about` doesn't carry it along.
    const { id, category, creator, createdAt, voided, ...about } = card;
    const couponCard: CouponCard = {
      ...about,
      id,
      status: statusOf(card),
      servicesubject: { name },
      serviceSubjectName: name,
      serviceType: [{ category }],
      activityUrl: card.activityType === 3 ? 'https://m.norvu.example/activity/grab/index.html' : undefined,
      manager: { name: creator.username, mobile: creator.mobile },
      createTime: createdAt,
      cancelOperate: voided && {
        couponCardId: id,
        operateName: voided.by.username,
        operateMobile: voided.by.mobile,
        operateTime: voided.at,
      },
    };
    return { couponCard };
  });

  api.post<{ couponCardId: number; serviceSubjectId: number }>(
    'marketing/couponCard/cancel',
    { rights: RIGHTS[8], needs: ['couponCardId', 'serviceSubjectId'] },
    ({ couponCardId, serviceSubjectId }, call) => {
      const card = cardFor(call, couponCardId);
      // The service subject has to be the card's own, although the id alone already finds the
      // card.
      if (!sameId(card.serviceSubjectId, serviceSubjectId)) refuse('活动不存在', 1404);
      // A card that was voided has the state voided from then on, so a second attempt is refused
      // and the first operator and moment stay on record.
      const status = statusOf(card);
      if (status !== Status.pending && status !== Status.running)
        refuse(`活动${activityStatusName(status)}，不可作废`);
      card.voided = { by: call.operator, at: world.now() };
    },
  );

  // Coupons for a few mobiles

  const byPhoneFor = (operator: Account) => {
    // One shared service subject is enough: an operator sees a coupon for 101 and 102 when only
    // 101 is among their own.
    const ids = places.subjectsFor(operator).map(({ serviceSubjectId }) => serviceSubjectId);
    return coupons.byPhone.filter(coupon =>
      coupon.serviceSubjects.some(id => ids.some(other => sameId(id, other))),
    );
  };
  // Each mobile gets the full amount: 3 mobiles with 2 coupons each make 6. Nothing counts before
  // sending.
  const countOf = ({ sent }: KeptPhoneCoupon) => (sent ? sent.userMobiles.length * sent.totalAmount : 0);
  // Half are taken as used once the coupon is more than a day old, rounded down: 5 coupons give 2.
  const usedOf = (coupon: KeptPhoneCoupon) =>
    coupon.createdAt < world.now() - 86_400_000 ? Math.floor(countOf(coupon) / 2) : 0;
  // Flattens a kept coupon into the shape of the API. Before sending, the fields of `sent` are
  // simply absent and `completed` is false. The end is compared as text, which follows the
  // calendar because year, month and day have fixed widths; the last day itself still counts as
  // running.
  const recordOf = (coupon: KeptPhoneCoupon): PhoneCoupon & { id: Id } => {
    const { creator, createdAt, sent, ...about } = coupon;
    return {
      ...about,
      ...sent,
      activityType: 1,
      activityStatus: coupon.activityEndTime < dayjs(world.now()).format('YYYY-MM-DD') ? 0 : 1,
      completed: !!sent,
      createTime: dayjs(createdAt).format('YYYY-MM-DD HH:mm:ss'),
      totalCount: countOf(coupon),
      usedCount: usedOf(coupon),
      managerName: creator.username,
    };
  };

  api.post<CouponListQuery>(
    'commonality/coupon/list',
    { needs: ['page', 'size', 'activityType', 'startTime', 'endTime'] },
    (
      { startTime, endTime, serviceSubjectIds, managerIds, serviceType, ...page },
      { operator },
    ): CouponList => {
      // Sorting in place is harmless here, because the filters have already made a new array and
      // the kept order in `byPhone` stays as it is.
      const rows = byPhoneFor(operator)
        .filter(({ createdAt }) => {
          // Compares whole days as text, so coupons made on the first or the last day asked for
          // are both included.
          const day = dayjs(createdAt).format('YYYY-MM-DD');
          return day >= startTime && day <= endTime;
        })
        .filter(row => row.serviceSubjects.some(id => amongIds(serviceSubjectIds, id)))
        .filter(row => amongIds(managerIds, row.creator.id))
        .filter(row => row.serviceType.some(type => amongIds(serviceType, type)))
        .sort((one, other) => other.createdAt - one.createdAt);
      // The totals cover all rows that match, not just the page that is returned.
      const sum = (of: (row: KeptPhoneCoupon) => number) => rows.reduce((all, row) => all + of(row), 0);
      return {
        totalCount: sum(countOf),
        usedCount: sum(usedOf),
        couponItems: pageOf(rows, page).map(recordOf),
      };
    },
  );

  api.get('commonality/coupon/detail', { needs: ['id'] }, (query, { operator }): PhoneCoupon => {
    // The list keeps the id in its rows; the detail leaves it out.
    const { id: _, ...record } = recordOf(oneOf(byPhoneFor(operator), 'id', query['id'], '优惠券'));
    return record;
  });

  api.post<CreatePhoneCouponRequest>(
    'commonality/coupon/create',
    { needs: ['activityName', 'activityStartTime', 'activityEndTime'] },
    ({ activityName, serviceSubjects, serviceType, activityStartTime, activityEndTime }, { operator }) => {
      if (!serviceSubjects.length || !serviceType.length) refuse('请选择使用范围和适用服务', 1400);
      // Called for its check alone; the subject it returns isn't needed.
      for (const id of serviceSubjects) places.subjectFor(operator, id);
      if (activityStartTime > activityEndTime) refuse('有效期错误', 1400);
      const about = { activityName, serviceSubjects, serviceType, activityStartTime, activityEndTime };
      return recordOf(coupons.addByPhone(about, operator));
    },
  );

  api.post<SendPhoneCouponRequest>(
    'commonality/coupon/send',
    { needs: ['couponId', 'value', 'totalAmount', 'captcha', 'managerMobile'] },
    ({ couponId, userMobiles, description, ...asked }, call) => {
      const coupon = oneOf(byPhoneFor(call.operator), 'id', couponId, '优惠券');
      // A coupon is sent once: `sent` is both the record of it and the mark that stops another
      // round.
      if (coupon.sent) refuse('该优惠券已发放');
      const [value, totalAmount] = [Number(asked.value), Number(asked.totalAmount)];
      // The number serves this check only. What is kept below is the value as it was asked, since
      // `sent.value` is text.
      if (!(value > 0 && value <= 99)) refuse('优惠券金额错误', 1400);
      if (!Number.isInteger(totalAmount) || totalAmount < 1 || totalAmount > 30)
        refuse('优惠券数量错误', 1400);
      if (!userMobiles.length || userMobiles.length > MOST_PHONES) refuse('最多只能发5个手机号', 1400);
      if (!userMobiles.every(mobile => customers.isRegistered(mobile))) refuse('填写了未注册的手机号');
      if (asked.managerMobile !== call.operator.mobile) refuse('手机号与当前账号不一致');
      confirmed(call, asked.captcha);
      coupon.sent = { userMobiles, totalAmount, value: asked.value, description };
    },
  );

  api.post<{ mobile: string }>('user/isCustomer', { needs: ['mobile'] }, ({ mobile }) => ({
    isCustomer: customers.isRegistered(mobile),
  }));
}

/**
 * These numbers are keys of `RIGHTS` and of `activities.lists` alike, so a new activity type needs
 * an entry in both.
 */
const categoryOf = ({ activityType }: KeptCard) => (activityType === 1 ? 6 : 8);
