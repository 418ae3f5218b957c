import { TicketRefundState } from '../../src/app/api/ticket.constants';
import { type Business, Places } from '../stores/places';
import { Washers } from '../washers/washers';
import { Dice, type World } from '../world';
import { CHANNEL_TICKET, type Customers, PayType, STORE_TICKET, type Ticket, balanceOf } from './customers';

const MINUTE = 60_000;
const DAY = 24 * 60 * MINUTE;
const CUSTOMERS = 30;

/** What tickets pay for where no area keeps orders yet. An area with orders of its own takes its row away. */
const PLAIN: { business: Business[]; product: number; from: number; to: number }[] = [
  { business: ['controlBox'], product: 5, from: 50, to: 150 },
];

/** Lets customers of the washers buy tickets and spend them, for up to five months. Some get gifts, some want cash back. */
export function seedTickets(customers: Customers, world: World) {
  const dice = new Dice('tickets');
  const now = world.now();
  const places = world.the(Places);
  let orders = 0;

  for (const { serviceSubjectId } of places.subjects) {
    const stores = places.stores.filter(store => store.serviceSubjectId === serviceSubjectId);
    const products = PLAIN.filter(({ business }) =>
      stores.some(store => business.some(one => store.businessType[one])),
    );
    if (!products.length) continue;

    const washing = world.the(Washers).orders.filter(order => order.serviceSubjectId === serviceSubjectId);
    const mobiles = [...new Set(washing.map(({ mobile }) => mobile))].slice(0, CUSTOMERS);
    for (const [index, mobile] of mobiles.entries()) {
      const type = index % 6 === 5 ? CHANNEL_TICKET : STORE_TICKET;
      const place = { mobile, serviceSubjectId, type } as const;
      const since = now - dice.number(6, 150) * DAY;
      if (index % 4 === 0) {
        const payType = type === CHANNEL_TICKET ? PayType.channelGift : dice.pick([2, 3, 6]);
        customers.give({ ...place, gift: dice.pick([200, 500, 1000]), payType, at: since });
      }
      for (let at = since; at < now; at += dice.number(8 * 60, 7 * 24 * 60) * MINUTE) {
        const { product, from, to } = dice.pick(products);
        const amount = dice.number(from / 10, to / 10) * 10;
        const orderNo = `${new Date(at + 8 * 60 * MINUTE).toISOString().replace(/\D/g, '').slice(0, 14)}${1000 + (orders++ % 9000)}`;
        customers.pay({ ...place, amount, product, orderNo, at });
      }
      if (index % 12 === 0) {
        customers.give({ ...place, gift: 300, payType: PayType.periodic, at: now - 9 * DAY });
        customers.lapse({ ...place, at: now - 2 * DAY }, 300);
      }
    }
  }

  seedRefunds(customers, now);
}

function seedRefunds(customers: Customers, now: number) {
  const placeOf = ({ customer: { mobile }, serviceSubjectId, type }: Ticket) => ({
    mobile,
    serviceSubjectId,
    type,
  });
  const own = customers.tickets.filter(({ serviceSubjectId }) => serviceSubjectId <= 102);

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
