import dayjs from 'dayjs';
import type { LoanPlan, RepaymentPlan } from '../../src/app/api/capital.records';
import type { Api } from '../api';
import { refuse } from '../refuse';
import { sameId } from '../rows';
import type { World } from '../world';

const PERIODS = 12;
const PRINCIPAL = 3_600;
const RATE = 0.07;
/** A twelfth of the loan, and of its interest. */
const PART = PRINCIPAL / PERIODS;
const INTEREST = 21;
/** The part that was never paid. */
const OVERDUE = 2;

/** The first owner's loans. On the 25th of a month its part is taken from what washing has earned. */
export class Loans {
  readonly plans: LoanPlan[];
  private readonly start: dayjs.Dayjs;

  constructor(private readonly world: World) {
    this.start = dayjs(world.now()).startOf('month').subtract(5, 'month').date(25).hour(16);
    const day = (months: number) => this.start.add(months, 'month').format('YYYY-MM-DD 09:00:00');
    const terms = {
      periods: PERIODS,
      annualRate: RATE,
      principalBalance: PRINCIPAL,
      interest: INTEREST * PERIODS,
    };
    this.plans = [
      { id: 31, loanName: '设备采购贷款', status: 1, statusName: '生效中', effectiveTime: day(-1), ...terms },
      { id: 32, loanName: '装修贷款', status: 0, statusName: '待生效', createTime: day(4), ...terms },
      { id: 30, loanName: '设备采购贷款', status: 3, statusName: '已作废', obsoleteTime: day(-2), ...terms },
    ];
  }

  /** What an owner has to pay back next, in fen. */
  dueOf(ownerId: number) {
    return ownerId === 1 ? Math.round((PART + INTEREST) * 100) : 0;
  }

  /** What is taken from the owner's income, and when: the parts before were paid in other ways, or not at all. */
  deductions(ownerId: number) {
    if (ownerId !== 1) return [];
    return Array.from({ length: PERIODS }, (_, period) => this.start.add(period, 'month'))
      .slice(OVERDUE + 1)
      .map(day => ({ category: 1 as const, amount: this.dueOf(ownerId), at: day.valueOf() }));
  }

  repaymentsOf(plan: LoanPlan): RepaymentPlan[] {
    if (plan.status !== 1) return [];
    const now = this.world.now();
    return Array.from({ length: PERIODS }, (_, period) => {
      const day = this.start.add(period, 'month');
      const isOver = day.valueOf() < now;
      const [status, statusName] = !isOver
        ? [0, '待还款']
        : period === OVERDUE
          ? [3, '已逾期']
          : period < OVERDUE
            ? [1, '已还清']
            : [2, '已划扣'];
      return {
        period: period + 1,
        status,
        statusName,
        currentTotalNeedToPay: PART + INTEREST,
        currentInterest: INTEREST,
        currentPrincipalBalance: PART,
        repaymentDate: day.format('YYYY-MM-DD 00:00:00'),
        repaymentChannelName: status === 2 ? '收入划扣' : undefined,
      };
    });
  }
}

export function loans(api: Api, world: World) {
  const all = world.the(Loans);
  const plansOf = (franchiseeId: number) => (franchiseeId === 1 ? all.plans : []);

  api.get('loanPlan/getSelfLoanPlans', { rights: 'capitalIncome' }, (_, { operator }) => ({
    loanPlans: plansOf(operator.franchiseeId),
  }));
  api.get(
    'loanPlan/getRepaymentPlans',
    { rights: 'capitalIncome', needs: ['loanPlanId'] },
    ({ loanPlanId }, { operator }) => {
      const plan =
        plansOf(operator.franchiseeId).find(({ id }) => sameId(id, loanPlanId)) ?? refuse('贷款不存在');
      return { repaymentPlans: all.repaymentsOf(plan) };
    },
  );
}
