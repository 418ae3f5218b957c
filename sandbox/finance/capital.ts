/*
 * Runs the income account of an owner: what can be transferred, the transfers themselves, and the
 * history of movements. Ledger takings and stored outlays are merged into one list of signed
 * movements, from which balances, withdrawable sums and flow lists are added up anew on each
 * request. A withdrawal checks card, amounts and SMS code, books an outlay through `pay`, and
 * leaves its end to a timer of the world. Creating `Capital` also books past transfers out of the
 * ledger, so the ledger must be filled before.
 */
import dayjs from 'dayjs';
import { IncomeCategory, LAUNCHER_INCOME } from '../../src/app/api/capital.constants';
import type {
  CategoryIncomeDetail,
  FlowDetail,
  FlowList,
  FlowListQuery,
  FlowRecord,
  IncomeRecord,
  PeriodQuery,
  WithdrawalOrder,
  WithdrawalOrderDetail,
  WithdrawalReply,
  WithdrawalRequest,
} from '../../src/app/api/capital.records';
import type { Fen, Milliseconds } from '../../src/app/api/values';
import { Accounts } from '../accounts/accounts';
import type { Account } from '../accounts/account';
import type { Api } from '../api';
import { LauncherAgreement } from '../launchers/launcher-agreement';
import { DAYS_OF_HISTORY, type IncomeCode, Ledger } from '../ledger';
import { refuse } from '../refuse';
import { oneOf, pageOf, sameId } from '../rows';
import { SmsCodes } from '../sms-codes';
import { idsFrom, type World } from '../world';
import { BankCards } from './bank-cards';
import { Loans } from './loans';

/** So long the bank takes for a transfer. */
const TRANSFER_MS = 2 * 3_600_000;
/** Whoever asks for exactly this sum has to call first. */
const CALL_FIRST: Fen = 88_88;

/**
 * Its order is the order in which categories appear in the sums.
 */
const CODES = IncomeCategory.map(({ code }) => code);
const nameOf = (category: IncomeCode) => IncomeCategory.find(({ code }) => code === category)!.label;

/** What went out, to a bank card or for a loan. */
export interface Outlay {
  /**
   * Numbers the order as a whole; each of its parts has a `flowId` of its own, because every
   * category is a separate movement.
   */
  id: number;
  franchiseeId: number;
  at: Milliseconds;
  kind: 'withdrawal' | 'loan';
  parts: { flowId: number; category: IncomeCode; amount: Fen }[];
  bankName?: string;
  bankCardNo?: string;
  /** When it ended. */
  endedAt?: Milliseconds;
  /** The bank refused it, and the money came back. */
  hasFailed?: boolean;
}

/** A movement of the income account, with what it adds. */
interface Movement {
  id: number;
  /**
   * 0 is income credited, 1 a transfer to a card, 2 the return of a failed transfer, 3 a deduction
   * for a loan.
   */
  operation: 0 | 1 | 2 | 3;
  category: IncomeCode;
  at: Milliseconds;
  adds: Fen;
  outlay?: Outlay;
}

/**
 * The income account of an owner. What the stores took on a day is credited at noon of the next one, and can be
 * transferred from then on; all of that is computed from the ledger. Only what went out is kept here.
 */
export class Capital {
  private readonly nextId = idsFrom(5001);
  private readonly nextFlowId = idsFrom(90001);
  /** Oldest first. */
  readonly outlays: Outlay[] = [];

  constructor(private readonly world: World) {
    // Reads the ledger through `withdrawable`. Takings that join the ledger later would not be
    // counted in the seeded transfers.
    this.seed();
  }

  /**
   * Staff work on the account of the owner they belong to, so handlers go through this before they
   * ask for sums. It relies on `franchiseeId` naming an existing account.
   */
  ownerOf({ franchiseeId }: Account) {
    return this.world.the(Accounts).all.find(({ id }) => id === franchiseeId)!;
  }

  /** What can be transferred at a moment, by category. */
  withdrawable(owner: Account, at = this.world.now()) {
    // Every category starts at 0, so one without movements still shows up and the lookups with `!`
    // hold. A movement in a category outside `CODES` would turn its sum into NaN.
    const sums = new Map<IncomeCode, Fen>(CODES.map(code => [code, 0]));
    for (const { category, adds } of this.movements(owner, at))
      sums.set(category, sums.get(category)! + adds);
    return sums;
  }

  income(owner: Account, from: dayjs.Dayjs, to: dayjs.Dayjs, category: IncomeCode) {
    return this.world.the(Ledger).income(owner, from.valueOf(), to.valueOf(), category);
  }

  /** Every movement until a moment, oldest first. */
  movements(owner: Account, until = this.world.now()): Movement[] {
    // The sort is stable: an income credited at the same moment as an outlay stays before it, so
    // running balances count it first.
    return [...this.incomes(owner, until), ...this.outgoings(owner, until)].sort(
      (one, other) => one.at - other.at,
    );
  }

  /**
   * Books without checking the sums against the balance; that is up to the caller. The outlay
   * starts without an end, and the kept object is returned so that the caller can set `endedAt` on
   * it.
   */
  pay(
    owner: Account,
    outlay: Pick<Outlay, 'kind' | 'bankName' | 'bankCardNo'>,
    sums: [IncomeCode, Fen][],
    at: number,
  ) {
    const parts = sums.map(([category, amount]) => ({ flowId: this.nextFlowId(), category, amount }));
    const kept: Outlay = { id: this.nextId(), franchiseeId: owner.id, at, parts, ...outlay };
    this.outlays.push(kept);
    return kept;
  }

  /** One for each day and category, credited at the next noon. */
  private incomes(owner: Account, until: Milliseconds): Movement[] {
    const known = new Map<number, Movement>();
    // The midnight up to which takings are already credited. Asked at 11:00 on 10 May, it is 9 May
    // 0:00, so the takings of 8 May are the last ones in; from 12:00 it is 10 May 0:00, and those
    // of 9 May count too.
    const last = dayjs(until)
      .startOf('day')
      .subtract(dayjs(until).hour() < 12 ? 1 : 0, 'day');
    for (const { category, amount, at } of this.world.the(Ledger).takings(owner, 0, last.valueOf())) {
      const start = new Date(at).setHours(0, 0, 0, 0);
      // Midnights lie millions of milliseconds apart, so adding the small category code cannot run
      // into another day.
      const key = start + category;
      const movement = known.get(key);
      if (movement) movement.adds += amount;
      else {
        const day = dayjs(start);
        // Derived from day and category, so the same movement has the same id each time the list
        // is computed, and a detail can find it again. Takings of 3 May 2024 in category 1 get
        // 240503 * 10 + 1 = 2405031. Codes must stay below 10, or ids of neighbouring days would
        // meet.
        const id = Number(day.format('YYMMDD')) * 10 + category;
        const credited = day.add(1, 'day').hour(12).valueOf();
        known.set(key, { id, operation: 0, category, at: credited, adds: amount });
      }
    }
    return [...known.values()];
  }

  private outgoings(owner: Account, until: Milliseconds): Movement[] {
    // Outlays after the moment are left out, so a balance in the past comes out as it was then.
    const own = this.outlays.filter(({ franchiseeId, at }) => franchiseeId === owner.id && at <= until);
    return own.flatMap(outlay =>
      outlay.parts.flatMap(({ flowId, category, amount }): Movement[] => {
        const operation = outlay.kind === 'loan' ? 3 : 1;
        const out = { id: flowId, operation, category, at: outlay.at, adds: -amount, outlay } as const;
        const { endedAt = Infinity, hasFailed } = outlay;
        // Until the bank has refused, a transfer that will fail looks like any other. With 5000
        // fen sent at 15:00 and refused at 17:00, the sum is -5000 at 16:00 and 0 at 18:00.
        if (!hasFailed || endedAt > until) return [out];
        // The return needs an id of its own, as flows are looked up by it: part 90001 comes back
        // as 590001.
        return [out, { ...out, id: flowId + 500_000, operation: 2, at: endedAt, adds: amount }];
      }),
    );
  }

  /** For three months the first owner has transferred income every few days; a loan took its part. */
  private seed() {
    const owner = this.world.the(Accounts).all[0];
    const today = dayjs(this.world.now()).startOf('day');
    // The card of that time; it may be deleted by now.
    const [card] = new BankCards().of(owner.id);
    const bank = { bankName: card.bank_name, bankCardNo: card.bank_card };
    const loan = this.world.the(Loans).dueOf(owner.id);
    // Deductions are booked before the transfers below, because `withdrawable` must already have
    // taken them off. Those still to come wait for their moment.
    for (const { category, amount, at } of this.world.the(Loans).deductions(owner.id)) {
      const deduct = () => (this.pay(owner, { kind: 'loan' }, [[category, amount]], at).endedAt = at);
      if (at < this.world.now()) deduct();
      else this.world.later(at - this.world.now(), deduct);
    }
    for (let days = DAYS_OF_HISTORY - 3; days > 3; days -= 4) {
      // At 15:00 the income of the day before has been credited since noon, so it can go out too.
      const at = today.subtract(days, 'day').add(15, 'hour').valueOf();
      // The odd fen stay, and what the loan will take.
      const sums = [...this.withdrawable(owner, at)]
        .map(([category, amount]): [IncomeCode, Fen] => [
          category,
          Math.floor((category === 1 ? amount - loan : amount) / 100) * 100,
        ])
        .filter(([, amount]) => amount >= 100);
      // Nothing is booked when no category reaches 100 fen. From 12345 fen, 12300 would go and 45
      // stay.
      if (!sums.length) continue;
      const outlay = this.pay(owner, { kind: 'withdrawal', ...bank }, sums, at);
      outlay.endedAt = at + TRANSFER_MS;
      // One failed transfer for the history. The loop meets 17 only if `DAYS_OF_HISTORY - 3`
      // leaves 1 when divided by 4, so a new start or step can lose it.
      outlay.hasFailed = days === 17;
    }
    // The deductions were pushed first; sorting brings back the order that the lists rely on when
    // they reverse it.
    this.outlays.sort((one, other) => one.at - other.at);
  }
}

/**
 * Keeps the signs: what went out counts below 0.
 */
const sumOf = (movements: Movement[], ...operations: number[]) =>
  movements
    .filter(({ operation }) => operations.includes(operation))
    .reduce((sum, { adds }) => sum + adds, 0);

/** More tickets may be given back on a day than were sold: then its income is below 0. */
const amountOfFlow = (operation: number, adds: Fen) => (operation === 0 ? adds : Math.abs(adds));

const inSeconds = (time: Milliseconds) => Math.floor(time / 1000);

export function capital(api: Api, world: World) {
  /** Made when it is first asked for: by then every area has joined the ledger. */
  const all = () => world.the(Capital);

  // Category 4 is listed only while its sum is not 0; the others appear even when empty.
  api.get(
    'capital/income/list',
    { rights: 'capitalIncome/capitalWithdraw' },
    (_, { operator }): IncomeRecord[] =>
      [...all().withdrawable(all().ownerOf(operator))]
        .filter(([category, income]) => income || category !== 4)
        .map(([category, income]) => ({
          category,
          categoryName: nameOf(category),
          income,
        })),
  );

  api.get(
    'capital/income/detail',
    { rights: 'capitalIncome', needs: ['category'] },
    (query, { operator }): CategoryIncomeDetail => {
      // The code from `CODES` goes on from here, not the value from the query, since a Map finds
      // its keys by strict type.
      const category = CODES.find(code => sameId(code, query.category)) ?? refuse('未知的收入类型');
      const owner = all().ownerOf(operator);
      const now = dayjs(world.now());
      const today = now.startOf('day');
      const withdrawable = all().withdrawable(owner).get(category)!;
      // Before noon, yesterday's takings are not yet among the movements and are shown as frozen.
      // From noon they are part of `withdrawable`, and counting them here as well would double
      // them.
      const frozen = now.hour() < 12 ? all().income(owner, today.subtract(1, 'day'), today, category) : 0;
      const incomeToday = all().income(owner, today, now, category);
      const totalNum = category === 1 ? world.the(Loans).dueOf(owner.id) : 0;
      return {
        notWithDraw: withdrawable + frozen + incomeToday,
        withdrawable,
        frozen,
        incomeToday,
        hasLoan: !!totalNum,
        totalNum,
      };
    },
  );

  api.post<WithdrawalRequest>(
    'capital/withdraw',
    { rights: 'capitalWithdraw', needs: ['requests', 'code', 'cardId'] },
    ({ requests, code, cardId }, { operator }): WithdrawalReply => {
      const owner = all().ownerOf(operator);
      const card = oneOf(world.the(BankCards).inEffect(owner.id), 'id', cardId, '银行卡');
      const available = all().withdrawable(owner);
      const sums = requests.map(({ category, amount }): [IncomeCode, Fen] => {
        const known = CODES.find(one => one === category) ?? refuse('未知的收入类型');
        // Amounts are in fen, so 100 is one yuan. The integer test also turns away NaN and
        // fractions.
        if (!Number.isInteger(amount) || amount < 100) refuse('转出金额不得少于1元');
        if (amount > available.get(known)!) refuse(`${nameOf(known)}可转出金额不足`);
        return [known, amount];
      });
      // Each request was compared with the full balance on its own. With 6000 fen available, two
      // requests of 4000 in one category would both pass and take 8000 together, so a category may
      // come only once.
      if (!sums.length || new Set(sums.map(([category]) => category)).size < sums.length)
        refuse('转出金额不正确');
      const isSigned = world.the(LauncherAgreement).signed.has(operator.id);
      if (sums.some(([category]) => category === LAUNCHER_INCOME) && !isSigned)
        refuse('请先签署投放器使用协议');
      // The sum over all categories counts, such as 5000 and 3888 fen. The reply comes before the
      // code is checked and before anything is booked, so the balance stays as it is.
      if (sums.reduce((sum, [, amount]) => sum + amount, 0) === CALL_FIRST) {
        const content = '您的账户需要人工核实后才能转出，请联系平台工作人员。';
        return { displayTips: true, content, mobile: '4008201234' };
      }
      world.the(SmsCodes).check(operator.mobile, code);
      const bank = { bankName: card.bank_name, bankCardNo: card.bank_card };
      // The money leaves the balance at once, because movements count an outlay from `at`. The end
      // set by the timer changes only what the order says of its state.
      const outlay = all().pay(owner, { kind: 'withdrawal', ...bank }, sums, world.now());
      world.later(TRANSFER_MS, () => (outlay.endedAt = world.now()));
      return { displayTips: false };
    },
  );

  // Withdrawal orders

  const amountOf = ({ parts }: Outlay) => parts.reduce((sum, { amount }) => sum + amount, 0);
  // An end that lies ahead counts as still running, so `endedAt` alone does not make an order
  // over. The time is given only for one that succeeded.
  const orderOf = (outlay: Outlay): WithdrawalOrder => {
    const { id, kind, endedAt, hasFailed, bankName, bankCardNo } = outlay;
    const isOver = !!endedAt && endedAt <= world.now();
    return {
      id,
      msg: kind === 'loan' ? '贷款划扣' : '收入转出',
      status: !isOver ? '银行处理中' : hasFailed ? '转出失败' : '转出成功',
      type: !isOver ? 3 : hasFailed ? 2 : 1,
      operation: kind === 'loan' ? 3 : 1,
      bankName,
      bankCardNo,
      amount: amountOf(outlay),
      time: isOver && !hasFailed ? inSeconds(endedAt) : undefined,
    };
  };
  // Newest first, for paging. The filter has made a new array, so the order of `outlays` is
  // untouched.
  const ordersOf = (operator: Account) =>
    all()
      .outlays.filter(({ franchiseeId }) => franchiseeId === operator.franchiseeId)
      .toReversed();
  // Both ends belong to the period, and they arrive as milliseconds in text.
  const within = ({ from, to }: { from: string; to: string }, at: Milliseconds) =>
    at >= Number(from) && at <= Number(to);

  api.get<PeriodQuery>(
    'capital/liquidateOrders/list',
    { rights: 'capitalWithdraw', needs: ['from', 'to', 'skip', 'limit'] },
    (query, { operator }) =>
      pageOf(
        ordersOf(operator).filter(({ at }) => within(query, at)),
        query,
      ).map(orderOf),
  );
  api.get(
    'capital/liquidateOrders/detail',
    { rights: 'capitalWithdraw', needs: ['id'] },
    ({ id }, { operator }): WithdrawalOrderDetail => {
      const outlay = oneOf(ordersOf(operator), 'id', id, '订单');
      // The balance over all categories right after this outlay. If the transfer failed, its
      // return came later and is not in it.
      const balance = all()
        .movements(all().ownerOf(operator), outlay.at)
        .reduce((sum, { adds }) => sum + adds, 0);
      return {
        ...orderOf(outlay),
        outNum: `OUT${dayjs(outlay.at).format('YYYYMMDDHHmmss')}${outlay.id}`,
        balance,
        remark: outlay.hasFailed ? '银行卡信息有误，资金已退回' : '',
        Flows: outlay.parts.map(({ flowId, category, amount }) => ({
          flowId,
          flowNum: `LS${flowId}`,
          categoryName: nameOf(category),
          amount,
        })),
      };
    },
  );

  // Fund flows

  const flowsOf = (operator: Account) => {
    // Must run over all movements from the oldest on, before any filter; otherwise a filtered list
    // would show balances that leave out the hidden flows.
    let balance = 0;
    return all()
      .movements(all().ownerOf(operator))
      .map(movement => {
        balance += movement.adds;
        return { ...movement, balance };
      });
  };
  /** What comes back was no income: it makes the outlay smaller. */
  const OPERATIONS: Record<string, number[]> = { '-1': [0, 1, 2, 3], 0: [0], 1: [1, 2, 3] };

  api.get<FlowListQuery>(
    'capital/flow/list',
    { rights: 'capitalFlow', needs: ['from', 'to', 'skip', 'limit', 'category', 'operation'] },
    (query, { operator }): FlowList => {
      // A category of -1 stands for all of them.
      const found = flowsOf(operator).filter(
        ({ at, category }) =>
          within(query, at) && (sameId(query.category, -1) || sameId(query.category, category)),
      );
      const income = sumOf(found, ...OPERATIONS[0]);
      // Outlays are negative, so the sign is turned. Transfers of 5000 and 2000 fen with the 5000
      // returned give -(-5000 - 2000 + 5000) = 2000.
      const outlay = -sumOf(found, ...OPERATIONS[1]);
      const operations = OPERATIONS[String(query.operation)] ?? refuse('未知的收支类型');
      // Only the rows follow the chosen operation; the totals above cover the whole period and
      // category whichever is chosen.
      const flows = found.filter(({ operation }) => operations.includes(operation)).toReversed();
      return {
        income,
        outlay,
        total: income - outlay,
        flows: pageOf(flows, query).map(
          ({ id, operation, category, adds, balance, at, outlay: order }): FlowRecord => ({
            id,
            operation,
            statusMsg: operation === 1 && order ? orderOf(order).status : '',
            categoryName: nameOf(category),
            incomeId: id,
            balance,
            pament: amountOfFlow(operation, adds),
            createAt: inSeconds(at),
          }),
        ),
      };
    },
  );
  api.get(
    'capital/flow/detail',
    { rights: 'capitalFlow/capitalWithdraw', needs: ['id'] },
    ({ id }, { operator }): FlowDetail => {
      const { operation, category, adds, balance, at, outlay } = oneOf(flowsOf(operator), 'id', id, '流水');
      // Income is credited on the day after it was taken, so what is credited on 4 May is named
      // after 3 May. Used for operation 0 alone.
      const day = dayjs(at).subtract(1, 'day').format('M月D日');
      return {
        operation,
        categoryName: nameOf(category),
        reqSeqNumber: `LS${id}`,
        tradeNo: outlay ? `OUT${outlay.id}` : '',
        pament: amountOfFlow(operation, adds),
        balance,
        remark: operation === 0 ? `${day}营业收入` : '',
        paymentDate: operation === 0 ? inSeconds(at) : undefined,
        detailRecord:
          operation === 0
            ? [
                { date: inSeconds(dayjs(at).startOf('day').valueOf()), msg: `${day}收入结算` },
                { date: inSeconds(at), msg: '收入入账' },
              ]
            : undefined,
      };
    },
  );
}
