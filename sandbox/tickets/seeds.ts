import { TicketRefundState } from '../../src/app/api/ticket.constants';
import { Dice } from '../world';
import { balanceOf, CHANNEL_TICKET, type Customers, PayType, STORE_TICKET, type Ticket } from './customers';

const MINUTE = 60_000;
const DAY = 24 * 60 * MINUTE;

const placeOf = ({ customer: { mobile }, serviceSubjectId, type }: Ticket) => ({
  mobile,
  serviceSubjectId,
  type,
});

/**
 * The customers have bought tickets and paid their orders with them. Some were given more, some of that has lapsed, and
 * some want their cash back.
 */
export function seedTickets(customers: Customers, now: number) {
  const dice = new Dice('tickets');
  const { tickets } = customers;

  for (const ticket of tickets.filter((_, index) => index % 20 === 0).slice(0, 30)) {
    const payType = ticket.type === CHANNEL_TICKET ? PayType.channelGift : dice.pick([2, 3, 6]);
    const at = now - dice.number(6, 150) * DAY;
    customers.give({ ...placeOf(ticket), gift: dice.pick([200, 500, 1000]), payType, at });
  }
  // A gift for a week, month after month.
  for (const ticket of tickets.filter(({ type }) => type === STORE_TICKET).slice(5, 12)) {
    for (let at = now - 2 * DAY; at > now - 150 * DAY; at -= 30 * DAY) {
      customers.give({ ...placeOf(ticket), gift: 300, payType: PayType.periodic, at: at - 7 * DAY });
      customers.lapse({ ...placeOf(ticket), at }, 300);
    }
  }
  seedRefunds(customers, now);
}

function seedRefunds(customers: Customers, now: number) {
  // One of each customer, or two rows would say the same.
  const byCustomer = new Map(customers.tickets.map(ticket => [ticket.customer, ticket]));
  const own = [...byCustomer.values()].filter(({ serviceSubjectId }) => serviceSubjectId <= 102);

  // What was decided long ago: most got their money, one twice in vain.
  for (const [index, ticket] of own.slice(0, 24).entries()) {
    const at = now - (3 + index * 2) * DAY;
    customers.buy({ ...placeOf(ticket), payment: 2000, at: at - DAY });
    const refund = customers.apply({ ...placeOf(ticket), at }, 2000);
    if (index % 8 === 3) {
      Object.assign(refund, { payFlag: TicketRefundState.cancelled, decidedAt: at + DAY / 2 });
    } else if (index % 8 === 5) {
      const comment = '顾客的收款账户异常，退款失败';
      Object.assign(refund, { payFlag: TicketRefundState.failed, decidedAt: at + DAY / 2, comment });
    } else {
      customers.agree(refund, at + DAY / 2);
      refund.payFlag = TicketRefundState.refunded;
    }
  }

  // What waits now.
  const rich = own.filter(ticket => balanceOf(ticket).cash >= 500);
  for (const [index, ticket] of rich.slice(0, 14).entries()) {
    const refund = customers.apply({ ...placeOf(ticket), at: now - (index * 7 + 1) * 60 * MINUTE });
    if (index === 4) refund.payFlag = TicketRefundState.inReview;
    if (index === 6) customers.agree(refund, now - 20 * MINUTE);
  }

  const others = rich.slice(14);
  others.slice(0, 2).forEach(ticket => (ticket.frozen = true));
  if (others[2]) others[2].customer.loggedOff = true;
}
