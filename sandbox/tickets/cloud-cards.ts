/*
 * Keeps prepaid cards with what was put on them and what they paid, and serves the requests that
 * list, recharge and report on them. A card stores no balance; it is worked out from its recharges
 * and payments whenever it is needed. A fresh card gets its service subject with its first batch
 * recharge, and single recharges are open only to cards that have one. A transactionId is what
 * tells the rows of a batch from single recharges. Records show only the cards that the operator
 * may see.
 */
import type {
  CardBatch,
  CardInBatch,
  CardListQuery,
  CardPayment,
  CardPaymentQuery,
  CardRecharge,
  CardRechargeQuery,
  CheckCardRequest,
  CheckedCard,
  CloudCard,
  RechargeCardRequest,
  RechargeCardsRequest,
} from '../../src/app/api/cloud-card.records';
import type { Fen, Milliseconds } from '../../src/app/api/values';
import type { Account } from '../accounts/account';
import type { Api, Call } from '../api';
import { Places } from '../stores/places';
import { refuse } from '../refuse';
import { amongIds, oneOf, pageOf, sameId } from '../rows';
import { Surroundings } from '../surroundings';
import { Dice, idsFrom, type World } from '../world';
import { Customers } from './customers';

/** A card as it lies on the counter, or in a customer's pocket. Its balance is what came onto it less what it paid. */
interface Card {
  /**
   * Eight hex digits in capitals; searches raise their text to capitals to match.
   */
  uid: string;
  /** 0 fresh, 1 waiting for a customer to bind it, 2 bound. */
  bindStatus: 0 | 1 | 2;
  /** Nothing while it is fresh. */
  serviceSubjectId?: number;
  /** The customer's; a card that nobody has bound has a number of its own. */
  mobile?: string;
  /**
   * Oldest first; the payment records rely on this when they reverse it.
   */
  payments: { amount: Fen; category: string; at: Milliseconds }[];
}

interface Recharge {
  card: Card;
  amount: Fen;
  at: Milliseconds;
  createdBy: string;
  /** What the card held afterwards. */
  balance: Fen;
  /** The batch that it was part of. */
  transactionId?: string;
}

/**
 * Looked up by bindStatus, so the order must follow its values 0, 1 and 2.
 */
const STATUS_NAMES = ['未激活', '待绑定', '已绑定'];
const DAY = 24 * 60 * 60_000;

/** The prepaid cards of all service subjects. */
export class CloudCards {
  private readonly nextBatch = idsFrom(6001);
  readonly all: Card[] = [];
  readonly recharges: Recharge[] = [];

  constructor(private readonly world: World) {
    this.seed();
  }

  /**
   * Recharges of 5000 less payments of 30 and 220 leave 4750. Recharges are matched by object
   * identity, so this needs the card from the list and not a copy.
   */
  balanceOf(card: Card) {
    const came = this.recharges.filter(row => row.card === card).reduce((sum, { amount }) => sum + amount, 0);
    return card.payments.reduce((rest, { amount }) => rest - amount, came);
  }

  /**
   * The balance is taken before the row is added, or the amount would count twice. Without a
   * transactionId the row is a single recharge.
   */
  recharge(card: Card, amount: Fen, createdBy: string, at = this.world.now(), transactionId?: string) {
    const balance = this.balanceOf(card) + amount;
    this.recharges.push({ card, amount, at, createdBy, balance, transactionId });
  }

  /** Puts the same amount on each card; fresh ones belong to the service subject from now on. */
  rechargeAll(
    cards: Card[],
    serviceSubjectId: number,
    amount: Fen,
    createdBy: string,
    at = this.world.now(),
  ) {
    // "PL", the eight digits of the day in UTC and a running number, which keeps two batches of
    // one day apart.
    const transactionId = `PL${new Date(at).toISOString().slice(0, 10).replaceAll('-', '')}${this.nextBatch()}`;
    for (const card of cards) {
      // Only fresh cards change. The others keep their service subject, so callers must make sure
      // beforehand that it is the same one, as the batch request does.
      if (!card.bindStatus) Object.assign(card, { bindStatus: 1, serviceSubjectId });
      this.recharge(card, amount, createdBy, at, transactionId);
    }
  }

  /** What stands on the back of a card. Older ones bear another address. */
  codeOf({ uid }: Card) {
    // The uid read as a number decides: "00000004" leaves a remainder of 1 and gets the "ka" form,
    // "00000003" divides evenly and gets "cd". The pattern in the batch check must know both.
    return parseInt(uid, 16) % 3 ? `http://{host}/ed/index.html?ka=${uid}` : `http://{host}/card?cd=${uid}`;
  }

  private seed() {
    const dice = new Dice('cloud cards');
    const now = this.world.now();
    const uid = () =>
      Array.from({ length: 8 }, () => dice.number(0, 15).toString(16))
        .join('')
        .toUpperCase();
    const add = (card: Partial<Card> = {}) => {
      const added: Card = { uid: uid(), bindStatus: 0, payments: [], ...card };
      this.all.push(added);
      return added;
    };
    // Steps from the day after since up to now and skips a payment that the balance doesn't cover,
    // so a card never falls below zero. The steps run forward, which keeps payments in order of
    // time.
    const pay = (card: Card, since: Milliseconds) => {
      for (let at = since + DAY; at < now; at += dice.number(1, 6) * DAY) {
        const [category, amount] = dice.pick([
          ['饮水', 30],
          ['淋浴', 220],
          ['吹风', 100],
        ] as const);
        if (this.balanceOf(card) >= amount) card.payments.push({ amount, category, at });
      }
    };

    // Three batches of nine cards, 60, 40 and 20 days old, with 5000, 3000 and 2000 on each card.
    for (const [index, serviceSubjectId] of [101, 102, 101].entries()) {
      const since = now - (60 - index * 20) * DAY;
      const batch = Array.from({ length: 9 }, () => add());
      this.rechargeAll(batch, serviceSubjectId, [5000, 3000, 2000][index], '周明远', since);
      // There must be at least one ticket for each of these subjects: with none, the remainder
      // below is NaN and no customer is found.
      const holders = this.world
        .the(Customers)
        .tickets.filter(row => row.serviceSubjectId === serviceSubjectId);
      for (const [place, card] of batch.entries()) {
        // The cards at odd places are bound, each to a customer picked by counting on through the
        // holders and starting over at their end.
        if (place % 2)
          Object.assign(card, {
            bindStatus: 2,
            mobile: holders[(index * 9 + place) % holders.length].customer.mobile,
          });
        // Places 0, 3 and 6 never pay. The single recharge has to come after this step, because
        // pay counts all recorded recharges whatever their time, and would spend money that
        // arrived later. Place 4, for example, gets 5000 five days ago.
        if (place % 3) pay(card, since);
        if (place % 4 === 0) this.recharge(card, 1000 * (place + 1), '林小满', now - (place + 1) * DAY);
      }
    }
    // Enough for a batch, and one of another merchant's.
    for (let index = 0; index < 6; index++) add();
    add({ bindStatus: 1, serviceSubjectId: 105 });
  }
}

/**
 * Times are kept in milliseconds but sent in whole seconds, rounded down: 1999 becomes 1.
 */
const seconds = (at: number) => Math.floor(at / 1000);

export function cloudCards(api: Api, world: World) {
  const cards = world.the(CloudCards);
  const customers = world.the(Customers);
  const places = world.the(Places);

  // Adds a function, not a list, so that status and new cards are read each time the codes are
  // asked for.
  world.the(Surroundings).codes.push(() => {
    // Cards of subject 101 are left out, so the very first card, which is one of them, can't
    // appear twice when it is put in front.
    const ownOrFresh = cards.all.filter(card => card.serviceSubjectId !== 101).slice(-9);
    const one = cards.all[0];
    return [one, ...ownOrFresh].map(card => ({
      name: `云卡 ${card.uid}（${STATUS_NAMES[card.bindStatus]}）`,
      code: cards.codeOf(card),
    }));
  });

  /** The cards of the operator's service subjects. A fresh one belongs to whoever recharges it first. */
  const seenBy = (operator: Account) => {
    // Asks for the operator's view once and returns a test for many cards. A card without a
    // service subject passes for everyone.
    const sees = customers.seenBy(operator);
    return ({ serviceSubjectId }: Card) => !serviceSubjectId || sees({ serviceSubjectId });
  };
  const cardOf = (uid: string, { operator }: Call) =>
    oneOf(cards.all.filter(seenBy(operator)), 'uid', uid, '云卡');

  api.post<CardListQuery>(
    'waterCard/manager/list',
    { rights: 'waterCardManage', needs: ['limit', 'searchType'] },
    ({ serviceSubjectId, bindStatus, keyword = '', ...page }, { operator }): CloudCard[] | null => {
      // A bindStatus of -1 stands for any. The keyword may be part of the uid in either case or of
      // the phone number; cards without a number can only match by uid.
      const found = cards.all
        .filter(seenBy(operator))
        .filter(
          card =>
            amongIds(serviceSubjectId, card.serviceSubjectId) &&
            (bindStatus === -1 || card.bindStatus === bindStatus) &&
            (card.uid.includes(keyword.toUpperCase()) || !!card.mobile?.includes(keyword)),
        );
      // A card waiting to be bound carries a suffix on its uid, which makes it text to show;
      // cardOf looks up the bare uid.
      const rows = pageOf(found, page).map(card => ({
        uid: card.bindStatus === 1 ? `${card.uid}（云卡）` : card.uid,
        bindStatus: card.bindStatus,
        bindStatusName: STATUS_NAMES[card.bindStatus],
        isVirtualMobile: !card.mobile,
        mobile: card.mobile ?? '',
        serviceSubjectId: card.serviceSubjectId ?? 0,
        serviceSubjectName: places.subjectName(card.serviceSubjectId),
        balance: cards.balanceOf(card),
      }));
      return rows.length ? rows : null;
    },
  );

  // Recharges

  const checkAmount = (amount: number, least: number) => {
    // Text is refused even when it looks like a number, since isInteger doesn't convert. The least
    // amount is 1 for a single recharge but 0 for a batch, which can thus assign fresh cards
    // without money.
    if (!Number.isInteger(amount) || amount < least || amount > 99_999) refuse('充值金额错误', 1400);
  };

  api.post<RechargeCardRequest>(
    'waterCard/RechargeSingleCard',
    { rights: 'waterCardRecharge', needs: ['uid', 'amount'] },
    ({ uid, amount }, call) => {
      checkAmount(amount, 1);
      const card = cardOf(uid, call);
      // cardOf does find fresh cards, but this request names no service subject that such a card
      // could be given.
      if (!card.serviceSubjectId) refuse('云卡未激活，请使用批量充值');
      cards.recharge(card, amount, call.operator.username);
    },
  );

  /** The card, when it may be recharged for this service subject. */
  const fitting = (card: Card | undefined, serviceSubjectId: unknown, { operator }: Call) => {
    places.subjectFor(operator, serviceSubjectId);
    if (!card) refuse('无法识别该云卡');
    // A fresh card fits any service subject; one that has a subject must have this very one.
    if (card.serviceSubjectId && !sameId(card.serviceSubjectId, serviceSubjectId))
      refuse(`云卡${card.uid}不属于该服务主体，不可充值`);
    return card;
  };

  api.post<CheckCardRequest>(
    'waterCard/rechargeMultipleCheck',
    { rights: 'waterCardRecharge', needs: ['serviceSubjectId', 'url'] },
    ({ serviceSubjectId, url }, call): CheckedCard => {
      // Takes the eight characters after "ka=" or "cd=", so "?cd=0A1B2C3D" gives "0A1B2C3D". Any
      // other text gives undefined, which finds no card and is refused by fitting.
      const uid = /[?&](?:ka|cd)=(\w{8})/.exec(url)?.[1];
      const card = fitting(
        cards.all.find(row => row.uid === uid),
        serviceSubjectId,
        call,
      );
      return { uid: card.uid, balance: cards.balanceOf(card) };
    },
  );

  api.post<RechargeCardsRequest>(
    'waterCard/rechargeMultiple',
    { rights: 'waterCardRecharge', needs: ['uids', 'serviceSubjectId', 'amount'] },
    ({ uids, serviceSubjectId, amount }, call) => {
      checkAmount(amount, 0);
      if (!uids.length) refuse('充值卡片不能为空', 1400);
      // The set drops repeated uids, so no card is charged twice. Each card is checked before the
      // first is recharged, so a single misfit stops the whole batch.
      const chosen = [...new Set(uids)].map(uid =>
        fitting(
          cards.all.find(card => card.uid === uid),
          serviceSubjectId,
          call,
        ),
      );
      // The subject's id may arrive as text, but cards keep it as a number.
      cards.rechargeAll(chosen, Number(serviceSubjectId), amount, call.operator.username);
    },
  );

  // Newest first. The filter has already made a new array, so sorting leaves the stored order
  // alone; rows of one batch share their time and keep their order.
  const rechargesSeenBy = (operator: Account) =>
    cards.recharges.filter(({ card }) => seenBy(operator)(card)).sort((one, other) => other.at - one.at);

  api.post<CardRechargeQuery>(
    'waterCard/rechargeSingleRecords',
    { rights: 'waterCardRecord', needs: ['limit'] },
    ({ uid, ...page }, { operator }): CardRecharge[] => {
      // Rows of batches are left out here; they have their own list.
      const found = rechargesSeenBy(operator).filter(
        ({ card, transactionId }) => !transactionId && card.uid.includes(uid.toUpperCase()),
      );
      return pageOf(found, page).map(({ card, amount, balance, createdBy, at }) => ({
        uid: card.uid,
        amount,
        balance,
        serviceSubjectName: places.subjectName(card.serviceSubjectId),
        createdBy,
        createdAtUnix: seconds(at),
      }));
    },
  );

  api.post<{ skip: number; limit: number }>(
    'waterCard/rechargeMultipleRecords',
    { rights: 'waterCardRecord', needs: ['limit'] },
    (page, { operator }): CardBatch[] => {
      // A map keeps the order of insertion, so batches come out newest first like the rows they
      // are gathered from.
      const batches = new Map<string, Recharge[]>();
      for (const row of rechargesSeenBy(operator)) {
        if (row.transactionId)
          batches.set(row.transactionId, [...(batches.get(row.transactionId) ?? []), row]);
      }
      // The first row can speak for its batch, as all rows share time, creator and service
      // subject. The amount is the total: nine cards with 5000 each give 45,000.
      return pageOf([...batches], page).map(([transactionId, rows]) => ({
        transactionId,
        cnt: rows.length,
        amount: rows.reduce((sum, { amount }) => sum + amount, 0),
        serviceSubjectName: places.subjectName(rows[0].card.serviceSubjectId),
        createdBy: rows[0].createdBy,
        createdAtUnix: seconds(rows[0].at),
      }));
    },
  );

  // An unknown transactionId gives an empty list, not a refusal.
  api.post<{ transactionId: string }>(
    'waterCard/rechargeMultipleRecordsDetail',
    { rights: 'waterCardRecord', needs: ['transactionId'] },
    ({ transactionId }, { operator }): CardInBatch[] =>
      rechargesSeenBy(operator)
        .filter(row => row.transactionId === transactionId)
        .map(({ card, amount, balance }) => ({ uid: card.uid, amount, balance })),
  );

  // Payments

  api.post<CardPaymentQuery>(
    'waterCard/consumerRecord',
    { rights: 'waterCardConsume', needs: ['uid', 'limit'] },
    ({ uid, ...page }, call): CardPayment[] | null => {
      // toReversed copies, so the card's own payments stay oldest first while the records start
      // with the newest. An empty page is answered with null.
      const rows = pageOf(cardOf(uid, call).payments.toReversed(), page);
      if (!rows.length) return null;
      return rows.map(({ amount, category, at }) => ({ consumerAmout: amount, category, time: seconds(at) }));
    },
  );
}
