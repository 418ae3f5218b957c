/*
 * Gives devices on a mobile network a SIM card and sells renewals for these cards. A card is made
 * when first asked for and kept by device, so lists, orders and the seeded history share the same
 * card objects. An order starts unpaid; genPays sets its months and writes the payment string, and
 * the handler registered with Surroundings finds the order by its number, closes it and moves the
 * deadlines of its cards. Routes narrow cards to what the operator sees, and orders to the
 * operator's franchisee.
 */
import dayjs from 'dayjs';
import type { SimCard } from '../../src/app/api/device-kind.records';
import { ModuleType } from '../../src/app/api/device.constants';
import type {
  PaymentRequest,
  SimCardCounts,
  SimCardDetail,
  SimCardFilters,
  SimCardQuery,
  SimCardRecord,
  SimCardStoreGroup,
  SimPaymentRecord,
  SimRenewalOrder,
} from '../../src/app/api/tariff-card.records';
import type { Id, Milliseconds } from '../../src/app/api/values';
import type { Account } from '../accounts/account';
import type { Api } from '../api';
import { type Device, Devices } from '../devices/devices';
import { refuse } from '../refuse';
import { amongIds, oneOf, pageOf, sameId } from '../rows';
import { Places } from '../stores/places';
import { Surroundings } from '../surroundings';
import { idsFrom, type World } from '../world';

const DAY = 24 * 3_600_000;
/**
 * In seconds, unlike DAY, which is in milliseconds.
 */
const TIME_TO_PAY = 900;

/** What a month costs, by the network that the module speaks to. */
const PRICES: Record<number, { name: string; cardPrice: number; priceRuleId: number } | undefined> = {
  [ModuleType.TYPE_2G]: { name: '2G', cardPrice: 3, priceRuleId: 31 },
  [ModuleType.TYPE_2G_BLE]: { name: '2G', cardPrice: 3, priceRuleId: 31 },
  [ModuleType.TYPE_NB]: { name: 'NB', cardPrice: 2.5, priceRuleId: 32 },
  [ModuleType.TYPE_NB_BLE]: { name: 'NB', cardPrice: 2.5, priceRuleId: 32 },
  [ModuleType.TYPE_4G]: { name: '4G', cardPrice: 5, priceRuleId: 33 },
};

/**
 * Washers and washing boxes share category 1, so a filter on 1 finds both.
 */
const KINDS: Record<Device['category'], { name: string; category: number }> = {
  washer: { name: '洗衣机', category: 1 },
  power_controller: { name: '电源控制器', category: 2 },
  water: { name: '饮水机', category: 3 },
  shower: { name: '淋浴', category: 6 },
  washing_partner: { name: '投放器', category: 7 },
  washing_box: { name: '盒子', category: 1 },
};

/**
 * The groups overlap: a card with 10 days left counts in countAll, countLT60 and countLT30. The
 * same tests serve the counts and the list, which keeps the two in step.
 */
const TYPES: [key: keyof SimCardCounts, type: number, holds: (daysLeft: number) => boolean][] = [
  ['countAll', -1, () => true],
  ['countNormal', 1, days => days >= 60],
  ['countLT60', 2, days => days >= 0 && days < 60],
  ['countLT30', 3, days => days >= 0 && days < 30],
  ['countExpire', 4, days => days < 0],
];

interface KeptCard {
  id: number;
  device: Device;
  price: NonNullable<(typeof PRICES)[number]>;
  firstBindTime: Milliseconds;
  /** The last day that is paid for. */
  deadline: Milliseconds;
}

/**
 * What the server needs beyond the client's view of an order; `shown` strips the franchisee, the
 * cards and the state again before an order is sent.
 */
interface KeptOrder extends SimRenewalOrder {
  franchiseeId: number;
  /**
   * The same objects that SimCards keeps, so paying can move their deadlines through the order.
   */
  cards: KeptCard[];
  createAt: Milliseconds;
  state: 'unpaid' | 'paid' | 'cancelled';
}

const STATES = { unpaid: [0, '待支付'], paid: [1, '已支付'], cancelled: [2, '已取消'] } as const;

/**
 * The SIM cards of the devices, and the orders that renew them. Every device of `Devices.all` has one by itself, unless
 * its `moduleType` speaks to no mobile network; without a `moduleType` it counts as 4G. Its detail tells of the card:
 * `simcard: { moduleType, signal, ...world.the(SimCards).paidFor(device) }`.
 */
export class SimCards {
  private readonly nextOrderId = idsFrom(3001);
  private readonly cards = new Map<string, KeptCard>();
  /** Oldest first. */
  readonly orders: KeptOrder[] = [];

  /**
   * Seeding makes cards and orders, so it relies on the fields above being initialised first.
   */
  constructor(private readonly world: World) {
    this.seed();
  }

  /**
   * The price is looked up before the kept card, so a module type without a price yields no card
   * even if one was made earlier. A kept card holds on to the price and deadline it has.
   */
  of(device: Device): KeptCard | undefined {
    const price = PRICES[device.moduleType ?? ModuleType.TYPE_4G];
    if (!price) return undefined;
    const known = this.cards.get(device.virtualId);
    if (known) return known;
    // A device that was just bound may have letters before its number.
    const id = Number(device.virtualId.slice(-8));
    const today = dayjs(this.world.now()).startOf('day');
    // The id alone decides the dates: 90 gives a binding 8 + 10 = 18 months ago and, as a multiple
    // of 9, a deadline three days ago.
    const card = {
      id,
      device,
      price,
      firstBindTime: today.subtract(8 + (id % 20), 'month').valueOf(),
      deadline: today.add(daysOf(id), 'day').valueOf(),
    };
    this.cards.set(device.virtualId, card);
    return card;
  }

  /**
   * A device without a card counts as paid without limit. With -3 days left the result is unpaid
   * and 0; on the last day itself it is still paid, with 0 left.
   */
  paidFor(device: Device): Pick<SimCard, 'paymentStatus' | 'timeLeft'> {
    const card = this.of(device);
    if (!card) return { paymentStatus: true, timeLeft: '无限' };
    const days = this.daysLeft(card);
    return { paymentStatus: days >= 0, timeLeft: Math.max(days, 0) * DAY };
  }

  /**
   * Deadlines lie at midnight, so measuring from the start of today gives whole days: 0 on the
   * last paid day, -1 the day after. Measured from the present hour, a deadline of tomorrow would
   * already give 0.
   */
  daysLeft({ deadline }: KeptCard) {
    return dayjs(deadline).diff(dayjs(this.world.now()).startOf('day'), 'day');
  }

  seenBy(operator: Account) {
    return this.world
      .the(Devices)
      .seenBy(operator)
      .flatMap(device => this.of(device) ?? []);
  }

  /** The one order that the operator may pay. */
  unpaid({ franchiseeId }: Account) {
    return this.orders.find(order => order.franchiseeId === franchiseeId && order.state === 'unpaid');
  }

  /**
   * Whole seconds, never below 0: an order made 100.4 seconds ago has 800 left.
   */
  timeToPay({ createAt }: KeptOrder) {
    return Math.max(0, TIME_TO_PAY - Math.floor((this.world.now() - createAt) / 1000));
  }

  /**
   * Makes one charge item for each price rule, not for each module type, so 2G cards with and
   * without BLE share one. Items stand in the order in which their rules first occur among the
   * cards, and genPays expects its rules in that order. Each starts at 12 months.
   */
  order({ franchiseeId }: Pick<Account, 'franchiseeId'>, cards: KeptCard[], createAt = this.world.now()) {
    const id = this.nextOrderId();
    const rules = new Map(cards.map(({ price }) => [price.priceRuleId, price]));
    const order: KeptOrder = {
      id,
      franchiseeId,
      cards,
      createAt,
      state: 'unpaid',
      statusName: '',
      orderNo: `SIM${dayjs(createAt).format('YYYYMMDDHHmmss')}${id}`,
      chooseCardCount: cards.length,
      ChargeItem: [...rules.values()].map(({ name, cardPrice, priceRuleId }) => ({
        moduleTypeName: name,
        priceMode: '按月',
        count: cards.filter(({ price }) => price.priceRuleId === priceRuleId).length,
        cardPrice,
        renewLength: 12,
        priceRuleId,
      })),
    };
    this.orders.push(order);
    return order;
  }

  /** Alipay tells the platform that it has the money. An order that is over takes none. */
  pay(orderNo: string) {
    const order = this.orders.find(row => row.orderNo === orderNo);
    // Covers an unknown number as well as a paid or cancelled order, so a repeated notice does not
    // extend the cards twice.
    if (order?.state !== 'unpaid') return false;
    this.close(order, this.world.now());
    const today = dayjs(this.world.now()).startOf('day').valueOf();
    for (const card of order.cards) {
      const item = order.ChargeItem.find(({ priceRuleId }) => priceRuleId === card.price.priceRuleId);
      // Paid days are not lost: with 45 days left, the new months follow those 45. A card that ran
      // out three days ago starts from today instead.
      card.deadline = dayjs(Math.max(card.deadline, today))
        .add(item?.renewLength ?? 0, 'month')
        .valueOf();
    }
    return true;
  }

  /**
   * Fixes the amount from the months now in the items, so these must be final before the call. It
   * leaves deadlines alone; `pay` moves them.
   */
  private close(order: KeptOrder, payAt: Milliseconds) {
    const payOrderNo = `2026${order.id}${order.createAt}`;
    Object.assign(order, { state: 'paid', payAt, payOrderNo, payment: costOf(order) });
  }

  /** A store of the first owner was renewed in each of the last months. */
  private seed() {
    const today = dayjs(this.world.now()).startOf('day');
    const stores = this.world.the(Places).stores.slice(0, 3);
    // Counts down so that the oldest order is pushed first, as `orders` requires. The remainder
    // walks through the three stores: 13 gives place 1, 12 gives 0, 11 gives 2.
    for (let months = 13; months > 0; months--) {
      const createAt = today.subtract(months, 'month').add(9, 'hour').valueOf();
      const { storeId } = stores[months % 3];
      const cards = this.world.the(Devices).all.filter(device => device.storeId === storeId);
      const order = this.order(
        { franchiseeId: 1 },
        cards.flatMap(device => this.of(device) ?? []),
        createAt,
      );
      // Closed directly rather than through `pay`, which would push the deadlines on and undo the
      // spread that daysOf sets up.
      this.close(order, createAt + 40_000);
    }
  }
}

/** Most cards are paid for long enough; some run out soon or have run out. */
function daysOf(id: number) {
  // The first match wins: 54 is a multiple of 9 and gives -3, although 54 % 13 is 2 and would give
  // 45. The results reach every group in TYPES.
  if (id % 9 === 0) return -3;
  if (id % 41 === 5) return 0;
  if (id % 23 === 1) return 29;
  if (id % 13 === 2) return 45;
  return id % 11 === 3 ? 75 : 128;
}

/**
 * In the unit of cardPrice: three 4G cards and two NB cards for 12 months cost 3 × 5 × 12 + 2 ×
 * 2.5 × 12 = 240.
 */
const costOf = ({ ChargeItem }: SimRenewalOrder) =>
  ChargeItem.reduce((sum, { count, cardPrice, renewLength }) => sum + count * cardPrice * renewLength, 0);

export function simCards(api: Api, world: World) {
  const all = world.the(SimCards);
  const places = world.the(Places);
  const surroundings = world.the(Surroundings);
  // Reads back the order number that genPays wrote into the payment string, and reports whether an
  // order took the money.
  surroundings.payments.push(orderInfo => {
    const orderNo = new URLSearchParams(orderInfo).get('out_trade_no') ?? '';
    return all.pay(orderNo);
  });

  const recordOf = (card: KeptCard): SimCardRecord => ({
    id: card.id,
    no: `1440${card.device.virtualId}`,
    untilDeadline: all.daysLeft(card),
    deviceTypeName: `${KINDS[card.device.category].name}${card.device.deviceNo}`,
    moduleTypeName: card.price.name,
    firstBindTime: card.firstBindTime,
    deadline: card.deadline,
    charge: card.price.cardPrice,
  });
  const byStore = (cards: KeptCard[]): SimCardStoreGroup[] => {
    // The Set tells stores apart by object identity, so grouping relies on storeOf giving the same
    // object for devices of one store.
    const stores = new Set(cards.map(({ device }) => places.storeOf(device)));
    return [...stores].map(store => ({
      storeName: store.name,
      servicesubjectName: places.subjectOf(store).name,
      simcards: cards.filter(({ device }) => device.storeId === store.storeId).map(recordOf),
    }));
  };
  const found = (operator: Account, { categorys, storeIds, serviceSubjectIds }: SimCardFilters) =>
    all
      .seenBy(operator)
      .filter(
        ({ device }) =>
          amongIds(categorys, KINDS[device.category].category) &&
          amongIds(storeIds, device.storeId) &&
          amongIds(serviceSubjectIds, places.storeOf(device).serviceSubjectId),
      );

  api.post<SimCardFilters>('simcard/card/types', { rights: 'simcard' }, (filters, { operator }) => {
    // Days are worked out once for each card, then counted by every test.
    const days = found(operator, filters).map(card => all.daysLeft(card));
    return Object.fromEntries(TYPES.map(([key, , holds]) => [key, days.filter(holds).length]));
  });
  api.post<SimCardQuery>('simcard/card/list', { rights: 'simcard' }, (query, { operator }) => {
    // The type picks its test from TYPES, where -1 takes all cards; a number that is not listed
    // there is refused.
    const holds = TYPES.find(([, type]) => sameId(type, query.cardType))?.[2] ?? refuse('未知的卡类型');
    return byStore(found(operator, query).filter(card => holds(all.daysLeft(card))));
  });
  api.get(
    'simcard/card/detail',
    { rights: 'simcard', needs: ['id'] },
    ({ id }, { operator }): SimCardDetail => {
      // Searches just the cards that the operator sees, so another card's id is treated like one
      // that does not exist.
      const card = oneOf(all.seenBy(operator), 'id', id, '通信卡');
      return { ...recordOf(card), deviceId: card.device.virtualId, simCardNum: `8986042${card.id}0001` };
    },
  );

  // Renewal orders

  const shown = ({ cards: _, franchiseeId: __, state, ...order }: KeptOrder): SimRenewalOrder => ({
    ...order,
    statusName: STATES[state][1],
  });
  // Filtering by franchisee comes before the search, so an order of someone else is not found.
  const orderOf = (id: unknown, { franchiseeId }: Account) =>
    oneOf(
      all.orders.filter(order => order.franchiseeId === franchiseeId),
      'id',
      id,
      '订单',
    );

  api.post<{ simcardIds: Id[] }>(
    'simcard/order/create',
    { rights: 'simcardPay', needs: ['simcardIds'] },
    ({ simcardIds }, { operator }) => {
      // `unpaid` returns a single order, so a second open one would stay hidden behind the first.
      if (all.unpaid(operator)) refuse('您有待支付的订单，请先到结算中心支付或取消');
      const seen = all.seenBy(operator);
      if (!simcardIds.length) refuse('请选择通信卡');
      // The ids are resolved before `order` runs, so an id that is not found leaves no order
      // behind.
      all.order(
        operator,
        simcardIds.map(id => oneOf(seen, 'id', id, '通信卡')),
      );
    },
  );
  api.get('simcard/order/unpaid', { rights: 'simcard' }, (_, { operator }) => {
    const order = all.unpaid(operator);
    return order ? { ...shown(order), remainingTime: all.timeToPay(order) } : {};
  });
  api.get('simcard/order/card/list', { rights: 'simcard', needs: ['id'] }, ({ id }, { operator }) =>
    byStore(orderOf(id, operator).cards),
  );
  api.post<PaymentRequest>(
    'simcard/order/genPays',
    { rights: 'simcardPay', needs: ['orderId', 'payRules'] },
    ({ orderId, payRules }, { operator }) => {
      const order = orderOf(orderId, operator);
      if (order.state !== 'unpaid') refuse(`订单${STATES[order.state][1]}`);
      if (!all.timeToPay(order)) refuse('订单已超时，请重新下单');
      // Rules are matched by place, and each must name the price rule of the item at that place.
      // Months must be whole and at least 1.
      for (const [place, item] of order.ChargeItem.entries()) {
        const rule = payRules[place];
        if (
          !sameId(rule?.priceRuleId, item.priceRuleId) ||
          !Number.isInteger(rule.renewLength) ||
          rule.renewLength < 1
        )
          refuse('续费月份不正确');
        // Stored in the order because both the total below and the later extension of the cards
        // read it from there.
        item.renewLength = rule.renewLength;
      }
      // Built after the loop so that the total uses the chosen months: three 4G cards for 6 months
      // give 90.00.
      const payInfo = new URLSearchParams({
        out_trade_no: order.orderNo,
        total_amount: costOf(order).toFixed(2),
      });
      return { data: { payInfo: payInfo.toString() } };
    },
  );
  api.post<{ orderId: Id }>(
    'simcard/order/cancel',
    { rights: 'simcardPay', needs: ['orderId'] },
    ({ orderId }, { operator }) => {
      const order = orderOf(orderId, operator);
      if (order.state !== 'unpaid') refuse(`订单${STATES[order.state][1]}`);
      // Lets the operator create a new order; a payment that arrives for this one is then turned
      // down by `pay`.
      order.state = 'cancelled';
    },
  );

  // Newest first: toReversed copies, so the stored orders stay oldest first. payPrice is in
  // hundredths of the card price's unit, so a cost of 240 is sent as 24000.
  api.post<{ skip: number; limit: number }>(
    'simcard/paymentRecord/list',
    { rights: 'simcardPayList' },
    (page, { operator }) =>
      pageOf(
        all.orders.filter(({ franchiseeId }) => franchiseeId === operator.franchiseeId).toReversed(),
        page,
      ).map((order): SimPaymentRecord => ({
        id: order.id,
        orderNo: order.orderNo,
        status: STATES[order.state][0],
        statusName: STATES[order.state][1],
        createAt: order.createAt,
        payPrice: Math.round(costOf(order) * 100),
      })),
  );
  api.get(
    'simcard/paymentRecord/detail',
    { rights: 'simcardPayList', needs: ['id'] },
    ({ id }, { operator }) => shown(orderOf(id, operator)),
  );
}
