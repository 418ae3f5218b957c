/*
 * Answers an operator's requests about prepaid tickets: who holds what, what was bought and spent,
 * refund applications and their decisions, and the amounts on offer. At the start it seeds tickets
 * and joins their sales to the ledger; after that the handlers work on the state in Customers and
 * RechargeTiers, plus a set of their own for where refunds are switched off. Purchases, payments
 * and refunds are listed the same way: rows the operator may see, newest first, then the request's
 * filters, one page, and the shape of the reply.
 */
import dayjs from 'dayjs';
import { TicketConstants, TicketRefundState } from '../../src/app/api/ticket.constants';
import type {
  ClearBalanceRequest,
  SetTicketTiersRequest,
  TicketConsumption,
  TicketConsumptionQuery,
  TicketMember,
  TicketMemberQuery,
  TicketPurchase,
  TicketPurchaseQuery,
  TicketRefundApplication,
  TicketRefundDecision,
  TicketRefundQuery,
  TicketRefundRecord,
  TicketRefundSwitch,
  TicketTiers,
} from '../../src/app/api/ticket.records';
import type { Api, Call } from '../api';
import { Ledger } from '../ledger';
import { Places } from '../stores/places';
import { refuse } from '../refuse';
import { amongIds, oneOf, pageOf, sameId } from '../rows';
import { SmsCodes } from '../sms-codes';
import type { World } from '../world';
import {
  balanceOf,
  CHANNEL_TICKET,
  Customers,
  earnedWith,
  isOpen,
  PayType,
  type Refund,
  STORE_TICKET,
  type Ticket,
} from './customers';
import { RechargeTiers } from './recharge-tiers';
import { seedTickets } from './seeds';

/** Money reaches the customer after a while. */
const REFUND_TAKES_MS = 2 * 60_000;

/** What each state of a request stands for. */
const STATES: Record<number, number> = {
  1: TicketRefundState.waiting,
  2: TicketRefundState.refunding,
  3: TicketRefundState.refunded,
  4: TicketRefundState.failed,
  5: TicketRefundState.cancelled,
};

/**
 * The sandbox keeps times in milliseconds, the replies carry whole seconds: 1999 becomes 1.
 */
const seconds = (at: number) => Math.floor(at / 1000);

/** Customers' prepaid tickets, and what an operator does about them. */
export function tickets(api: Api, world: World) {
  const customers = world.the(Customers);
  // Seeds only customers whose tickets exist by now, so areas that create tickets by paying orders
  // have to run before this.
  seedTickets(customers, world.now());
  // Handed over as a function, so that each call counts the purchases and refunds as they are
  // then.
  world.the(Ledger).join(2, () => customers.sales());
  const tiers = world.the(RechargeTiers);
  const places = world.the(Places);
  const codes = world.the(SmsCodes);
  /** Where customers may not apply for refunds. */
  const withoutRefunds = new Set<number>();

  /** The rows whose ticket an operator sees, and a request asks for; the newest first. */
  const among = <Row extends { ticket: Ticket }>(
    rows: Row[],
    { operator }: Call,
    subjects: unknown[],
    timeOf: (row: Row) => number,
  ) => {
    const sees = customers.seenBy(operator);
    // filter makes a new array, so sorting it leaves the order of the rows in Customers alone.
    return rows
      .filter(({ ticket }) => sees(ticket) && amongIds(subjects, ticket.serviceSubjectId))
      .sort((one, other) => timeOf(other) - timeOf(one));
  };

  // What customers hold

  const ticketsIn = (subjects: unknown[], { operator }: Call) => {
    const sees = customers.seenBy(operator);
    // Customers.ticket creates a blank ticket whenever it is asked for an unknown one. Those have
    // no entries and are left out here, or a mere lookup would add to what customers hold.
    return customers.tickets.filter(
      ticket => ticket.entries.length && sees(ticket) && amongIds(subjects, ticket.serviceSubjectId),
    );
  };

  api.post<TicketMemberQuery>(
    'bill/memberList',
    { rights: 'billMember', needs: ['limit'] },
    ({ userMobile, orderBy, serviceSubjectId, ...page }, call): TicketMember[] => {
      // Keyed by customer and service subject, since a row shows both tickets. A customer with a
      // store and a channel ticket at one subject comes by twice in the loop, and the second pass
      // replaces the row with an equal one.
      const members = new Map<string, TicketMember>();
      for (const { customer, serviceSubjectId: id } of ticketsIn(serviceSubjectId, call)) {
        if (!customer.mobile.includes(userMobile)) continue;
        const place = { mobile: customer.mobile, serviceSubjectId: id };
        // The kind that the customer lacks is created blank by this call, and so shows as 0 and
        // not frozen. The loop runs over a list made before, so the new ticket doesn't turn up in
        // it.
        const [own, channel] = [STORE_TICKET, CHANNEL_TICKET].map(type =>
          customers.ticket({ ...place, type: type as 11 | 12 }),
        );
        const [held, heldThere] = [own, channel].map(balanceOf);
        members.set(`${customer.userId} ${id}`, {
          userId: customer.userId,
          userMobile: customer.mobile,
          loggedOff: !!customer.loggedOff,
          serviceSubjectId: id,
          serviceSubjectName: places.subjectName(id),
          balance: held.cash + held.gift,
          rechargeBalance: held.cash,
          giftBalance: held.gift,
          totalChannelBalance: heldThere.cash + heldThere.gift,
          channelBalance: heldThere.cash,
          giftChannelBalance: heldThere.gift,
          isDisable: own.frozen ? 1 : 0,
          isDisableChannelBalance: channel.frozen ? 1 : 0,
        });
      }
      const total = (row: TicketMember) => row.balance + row.totalChannelBalance;
      const rows = [...members.values()];
      // 1 puts the smallest total first, another value that isn't 0 the largest. Without orderBy
      // the rows stay in the order in which the tickets were created. Sorting comes before paging,
      // so that it holds across pages.
      if (orderBy) rows.sort((one, other) => (total(one) - total(other)) * (orderBy === 1 ? 1 : -1));
      return pageOf(rows, page);
    },
  );

  api.post<ClearBalanceRequest>(
    'bill/clearBalance',
    { rights: 'billMember/billRefund', needs: ['userId', 'serviceSubjectId', 'isChannelBalance'] },
    ({ userId, serviceSubjectId, isChannelBalance }, call) => {
      const type = isChannelBalance ? CHANNEL_TICKET : STORE_TICKET;
      // Searched among the tickets this operator sees, so one from elsewhere is answered like one
      // that doesn't exist. The lines below rely on refuse not returning.
      const ticket =
        ticketsIn([serviceSubjectId], call).find(
          row => sameId(row.customer.userId, userId) && row.type === type,
        ) ?? refuse('顾客小票不存在');
      if (ticket.frozen) refuse('小票已冻结，不可再进行清零操作');
      // Clearing adds an entry of minus the gift balance. At 0 that would be an empty entry, and
      // below 0 it would give the customer something.
      if (balanceOf(ticket).gift <= 0) refuse('该顾客没有可清空的赠送票');
      // Only the gift part goes, the cash stays. With a gift of 300 left, an entry of -300 is
      // added, which rechargeList then shows as a purchase without cash.
      customers.clear(ticket);
    },
  );

  // What was bought and spent

  const { TicketChannels } = TicketConstants;
  const kinds = TicketChannels.flatMap(({ list = [] }) => list);

  api.post<TicketPurchaseQuery>(
    'bill/rechargeList',
    { rights: 'billRecharge', needs: ['startTime', 'endTime', 'limit'] },
    (query, call): TicketPurchase[] => {
      const { mobile, serviceSubjectId, rechargeChannel, payType, userId } = query;
      // Both ends of the time range are included. Only null for userId means everyone here,
      // whereas a rechargeChannel of 0 or none means all channels.
      const found = among(customers.purchases, call, serviceSubjectId, ({ at }) => at).filter(
        row =>
          row.at >= query.startTime &&
          row.at <= query.endTime &&
          row.ticket.customer.mobile.includes(mobile) &&
          (!rechargeChannel || row.channel === rechargeChannel) &&
          amongIds(payType, row.payType) &&
          (userId === null || sameId(row.ticket.customer.userId, userId)),
      );
      // An online purchase is named after the kind of its ticket, the others by the kind whose id
      // list contains their pay type. A purchase of 2000 has an actualIncome of 1988.
      return pageOf(found, query).map(row => ({
        userMobile: row.ticket.customer.mobile,
        serviceSubjectName: places.subjectName(row.ticket.serviceSubjectId),
        payment: row.cash,
        giftAmount: row.gift,
        createdAt: seconds(row.at),
        rechargeChannelName: TicketChannels.find(({ id }) => id === row.channel)?.name ?? '',
        PayTypeName:
          row.payType === PayType.online
            ? row.ticket.type === CHANNEL_TICKET
              ? '支付宝'
              : '微信支付'
            : (kinds.find(({ id }) => id.includes(row.payType))?.name ?? ''),
        actualIncome: earnedWith(row),
      }));
    },
  );

  api.post<TicketConsumptionQuery>(
    'bill/consumeList',
    { rights: 'billConsume', needs: ['startTime', 'endTime', 'limit'] },
    (query, call): TicketConsumption[] => {
      const { keywords, serviceSubjectId, userId, beforeThreeMonths, product } = query;
      // Midnight on the first of the month three months back: on any day in May this is 1
      // February.
      const boundary = dayjs(world.now()).startOf('month').subtract(3, 'month').valueOf();
      // The comparison with boundary is made first and its result must equal beforeThreeMonths, so
      // a reply has either older or newer payments, never both. Part of a mobile is enough as a
      // keyword, but an order number must match whole.
      const found = among(customers.payments, call, serviceSubjectId, ({ at }) => at).filter(
        row =>
          row.at >= query.startTime &&
          row.at <= query.endTime &&
          row.at < boundary === beforeThreeMonths &&
          (row.ticket.customer.mobile.includes(keywords) || row.orderNo === keywords) &&
          (!userId || sameId(row.ticket.customer.userId, userId)) &&
          (!product || row.product === product),
      );
      // Entries hold what was taken as negative amounts, so the signs are turned. An order of 180
      // on a ticket with 100 in cash is stored as -100 and -80, and shown as 100 and 80.
      return pageOf(found, query).map(({ ticket, at, orderNo, product: used, cash, gift }) => {
        const isChannel = ticket.type === CHANNEL_TICKET;
        return {
          userMobile: ticket.customer.mobile,
          serviceSubjectName: places.subjectName(ticket.serviceSubjectId),
          createdAt: seconds(at),
          orderNo,
          product: used,
          rechargeChannel: isChannel ? 8 : 5,
          amount: isChannel ? 0 : -cash,
          giftAmount: isChannel ? 0 : -gift,
          channelAmount: isChannel ? -cash : 0,
          giftChannelAmount: isChannel ? -gift : 0,
        };
      });
    },
  );

  // Refunds

  const refundOf = ({ ticket, appliedAt, amount, payFlag }: Refund) => ({
    userMobile: ticket.customer.mobile,
    serviceSubjectName: places.subjectName(ticket.serviceSubjectId),
    createdAt: seconds(appliedAt),
    rechargeType: ticket.type,
    amount,
    giftAmount: balanceOf(ticket).gift,
    payFlag,
  });

  // The state asked for narrows what isListed lets through. STATES has no number for inReview, so
  // such an application is found only when no state is given.
  const refundsFor = (query: TicketRefundQuery, call: Call, isListed: (refund: Refund) => boolean) =>
    pageOf(
      among(customers.refunds, call, query.serviceSubjectId, ({ appliedAt }) => appliedAt).filter(
        refund =>
          isListed(refund) &&
          refund.ticket.customer.mobile.includes(query.userMobile) &&
          (!query.state || refund.payFlag === STATES[query.state]),
      ),
      query,
    );

  api.post<TicketRefundQuery>(
    'bill/refundApplyList',
    { rights: 'billRefund', needs: ['limit'] },
    (query, call): TicketRefundApplication[] =>
      refundsFor(query, call, refund => isOpen(refund) || refund.payFlag === TicketRefundState.refunding).map(
        refund => ({
          ...refundOf(refund),
          id: refund.id,
          userId: refund.ticket.customer.userId,
          serviceSubjectId: refund.ticket.serviceSubjectId,
          isDisable: refund.ticket.frozen ? 1 : 0,
        }),
      ),
  );

  // Whatever is no longer open is listed here, so a refund in the refunding state is in this list
  // and in refundApplyList at once.
  api.post<TicketRefundQuery>(
    'bill/refundList',
    { rights: 'billRefund', needs: ['limit'] },
    (query, call): TicketRefundRecord[] | null => {
      const page = refundsFor(query, call, refund => !isOpen(refund));
      if (!page.length) return null;
      return page.map(refund => ({
        ...refundOf(refund),
        refundAgreeTime: refund.decidedAt && seconds(refund.decidedAt),
        comment: refund.comment ?? '',
      }));
    },
  );

  /** The applications that a decision names, when all of them still await one and the code is right. */
  const toDecide = ({ id, mobile, code }: TicketRefundDecision, call: Call) => {
    if (mobile !== call.operator.mobile) refuse('手机号与当前账号不一致');
    codes.confirm(mobile, code);
    const seen = among(customers.refunds, call, [], () => 0);
    // An id sent twice counts once; otherwise agree would take the same amount off the ticket
    // twice.
    const refunds = [...new Set(id)].map(one => oneOf(seen, 'id', one, '退票申请单'));
    if (!refunds.length) refuse('请选择退票申请单', 1400);
    // Checked for all before the caller changes one, so a single application already decided stops
    // the whole batch. One in review is turned down as well.
    if (refunds.some(({ payFlag }) => payFlag !== TicketRefundState.waiting))
      refuse('退票申请单已处理，请刷新后重试');
    return refunds;
  };

  api.post<TicketRefundDecision>(
    'bill/refundAgreeV3',
    { rights: 'billRefund', needs: ['id', 'mobile'] },
    (decision, call) => {
      for (const refund of toDecide(decision, call)) {
        customers.agree(refund);
        // agree has already taken the cash off the ticket and set refunding; only the state
        // changes two minutes later.
        world.later(REFUND_TAKES_MS, () => (refund.payFlag = TicketRefundState.refunded));
      }
    },
  );

  api.post<TicketRefundDecision>(
    'bill/refundCancel',
    { rights: 'billRefund', needs: ['id', 'mobile'] },
    (decision, call) => {
      // No entry is needed, as applying took nothing off the ticket, only kept the amount from
      // being spent. With 2000 in cash and 500 applied for, 1500 could be spent; once cancelled,
      // it is 2000 again.
      for (const refund of toDecide(decision, call))
        Object.assign(refund, { payFlag: TicketRefundState.cancelled, decidedAt: world.now() });
    },
  );

  api.post(
    'bill/refundServiceSubjectList',
    { rights: 'billRefund' },
    (_, { operator }): TicketRefundSwitch[] =>
      places.subjectsFor(operator).map(({ serviceSubjectId: id, name }) => ({
        id,
        name,
        isBillRefundStatus: withoutRefunds.has(id) ? 0 : 1,
      })),
  );

  api.post<{ items: { serviceSubjectId: number; enable: number }[] }>(
    'bill/refundEnable',
    { rights: 'billRefund', needs: ['items'] },
    ({ items }, { operator }) => {
      const waits = (id: number) =>
        customers.refunds.some(refund => isOpen(refund) && refund.ticket.serviceSubjectId === id);
      const closed = items.filter(({ enable }) => !enable).map(({ serviceSubjectId }) => serviceSubjectId);
      // Only a subject that goes from on to off is checked. This comes before the loop below, so a
      // refusal here leaves every switch as it was.
      const busy = closed.find(id => !withoutRefunds.has(id) && waits(id));
      if (busy) refuse(`${places.subjectName(busy)}有未处理的退票申请单，无法关闭`);
      for (const { serviceSubjectId, enable } of items) {
        places.subjectFor(operator, serviceSubjectId);
        if (enable) withoutRefunds.delete(serviceSubjectId);
        else withoutRefunds.add(serviceSubjectId);
      }
    },
  );

  // Amounts on offer

  api.post('bill/rechargeItem', { rights: 'billRechargeItem' }, (_, { operator }): TicketTiers[] =>
    places.subjectsFor(operator).flatMap(({ serviceSubjectId, name: serviceSubjectName }) => {
      // Only amounts that an operator has set are listed. A subject on the usual tiers gives an
      // empty array, which flatMap drops.
      const own = tiers.own.get(serviceSubjectId);
      return own ? [{ serviceSubjectId, serviceSubjectName, ...own }] : [];
    }),
  );

  api.post<SetTicketTiersRequest>(
    'bill/setRechargeItem',
    { rights: 'billRechargeItem', needs: ['serviceSubjectId', 'amount', 'mobile'] },
    ({ serviceSubjectId, amount, mobile }, { operator }) => {
      places.subjectFor(operator, serviceSubjectId);
      const isRight = (fen: number) => Number.isInteger(fen) && fen >= 1 && fen <= 20_000;
      // every is true for an empty list, hence the check of the length. Customers.pay buys from
      // these tiers until the ticket covers the order, and with no tiers, or only 0, it would
      // never get there.
      if (!amount.length || !amount.every(isRight)) refuse('档位金额错误', 1400);
      // Replaces the former amounts and mobile together; the amounts keep the order in which they
      // were sent, which is how customers see them.
      tiers.own.set(serviceSubjectId, { amount, mobile });
    },
  );
}
