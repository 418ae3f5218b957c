/*
 * Seeds complaints and evaluations from orders, then lists, counts and answers them. Feedback.join
 * rolls dice over the orders of a device kind and keeps the results together with their store and
 * service subject; feedback() joins the washer orders, gives Waiting its count of open complaints
 * and registers the paths. Paths that read records first narrow them to what the operator sees,
 * then apply the query. Answering a complaint changes the kept record in place, so later lists,
 * counters and statistics reflect it.
 */
import dayjs from 'dayjs';
import type {
  Complaint,
  ComplaintCounters,
  ComplaintQuery,
  ComplaintShare,
  ComplaintStatistics,
  EvaluationQuery,
  EvaluationRecord,
  EvaluationStatistics,
  ListedComplaint,
  ScoreLevel,
} from '../../src/app/api/complaint.records';
import type { Id, Seconds } from '../../src/app/api/values';
import { nameOfDeviceType } from '../../src/app/api/washer.constants';
import type { Account } from '../accounts/account';
import type { Api, Call } from '../api';
import { Waiting } from '../home/home';
import { refuse } from '../refuse';
import { amongIds, oneOf, pageOf } from '../rows';
import { Places } from '../stores/places';
import { Washers } from '../washers/washers';
import { Dice, idsFrom, type World } from '../world';

const HOUR = 3_600_000;
const DAY = 24 * HOUR;

/** What a customer can complain about or judge: an order of whatever kind. */
export interface JudgedOrder {
  id: Id;
  orderNo: string;
  storeId: number;
  deviceId: string;
  deviceNo: string;
  mobile: string;
  /**
   * In seconds, while complaints and evaluations keep milliseconds, hence the factor 1000 wherever
   * it is read.
   */
  createAt: Seconds;
}

/**
 * The two ids are kept beside the names because scope and filters work by id.
 */
interface KeptComplaint extends Complaint {
  storeId: number;
  serviceSubjectId: number;
}

interface KeptEvaluation extends Omit<EvaluationRecord, 'updatedTime'> {
  storeId: number;
  serviceSubjectId: number;
  /**
   * Milliseconds, for filtering and sorting; the list path derives the text updatedTime from it.
   */
  at: number;
}

/**
 * Keyed by category. A question's id is built from its position, so reordering a list changes ids,
 * and a category must have an entry here before its orders can complain.
 */
const QUESTIONS: Record<number, string[]> = {
  1: ['设备不启动', '衣服没洗干净', '中途停机', '扣款异常'],
  2: ['设备不通电', '时间不准', '扣款异常'],
  3: ['不出水', '水温不够', '扣款异常'],
  4: ['不出水', '水温忽冷忽热', '扣款异常'],
  7: ['没有投放洗衣液', '投放量不足', '扣款异常'],
};
const ANSWERS = [
  '您好，已为您退款，请注意查收。',
  '设备已修好，给您带来不便，敬请谅解。',
  '已补发优惠券，欢迎再次使用。',
];
/**
 * The order must match the counts that 'complaint/statistics' puts together by index.
 */
const WAITS = ['1小时内', '1-6小时', '6-24小时', '1天以上'];
const PRAISE: Record<ScoreLevel, string[]> = {
  3: ['干净卫生', '方便快捷'],
  2: ['一般般'],
  1: ['排队太久', '设备太旧'],
};

/**
 * What customers reported and how they judged. A kind of device joins with the orders that it begins with, in the file
 * that answers its paths: `world.the(Feedback).join(3, orders, () => '饮水机')`, by the category that the app gives it, and what its
 * devices are called.
 */
export class Feedback {
  private readonly nextId = idsFrom(9001);
  /**
   * Shared by every roll in this class, so an added, removed or moved roll changes what later
   * orders get.
   */
  private readonly dice = new Dice('feedback');
  readonly complaints: KeptComplaint[] = [];
  readonly evaluations: KeptEvaluation[] = [];

  constructor(private readonly world: World) {}

  /**
   * Complaint and evaluation are rolled for separately, so one order can get both, either or
   * neither. deviceName is asked only for orders that complain.
   */
  join<Order extends JudgedOrder>(
    category: number,
    orders: readonly Order[],
    deviceName: (order: Order) => string,
  ) {
    for (const order of orders) {
      if (this.dice.roll() < 0.02) this.complain(category, order, deviceName(order));
      if (this.dice.roll() < 0.1) this.judge(category, order);
    }
  }

  /** A customer reports something about an order, an hour after it began. */
  complain(category: number, order: JudgedOrder, categoryName: string) {
    const createdTimestamp = order.createAt * 1000 + HOUR;
    const { store, names } = this.placeOf(order);
    // An order of an unknown store, or one less than an hour old, yields no complaint, so none is
    // dated in the future.
    if (!store || createdTimestamp > this.world.now()) return;
    const age = this.world.now() - createdTimestamp;
    const questions = QUESTIONS[category];
    const complaint: KeptComplaint = {
      ...names,
      id: this.nextId(),
      status: 1,
      orderType: category,
      categoryName,
      questionType: questions[this.dice.number(0, questions.length - 1)],
      createdTimestamp,
      deviceId: order.deviceId,
      deviceNo: order.deviceNo,
      orderId: order.id,
      orderNo: order.orderNo,
      userMobile: order.mobile,
      questionDesc: '付了钱以后机器没有反应，麻烦尽快处理一下。',
      questionImg:
        this.dice.roll() < 0.4 ? 'assets/images/notice-photo1.png,assets/images/notice-photo2.png,' : '',
    };
    // Past ten days a complaint is always answered, between one and ten days it depends on a roll,
    // and younger ones stay open. The longest wait, 20 hours, is shorter than the least age that
    // gets here, so no answer lies in the future.
    if (age > 10 * DAY || (age > DAY && this.dice.roll() < 0.6)) {
      const wait = this.dice.pick([0.5 * HOUR, 4 * HOUR, 12 * HOUR, 20 * HOUR]);
      complaint.status = 2;
      complaint.answer = this.dice.pick(ANSWERS);
      complaint.franchiseeName = '周明远';
      complaint.franchiseeMobile = '13800000001';
      complaint.answerTimestamp = createdTimestamp + wait;
    }
    this.complaints.push(complaint);
  }

  /**
   * Returns a new array, so callers may sort it without disturbing the kept order; the rows in it
   * are still the kept objects.
   */
  seenBy<Row extends { storeId: number }>(rows: Row[], operator: Account) {
    return rows.filter(({ storeId }) => this.world.the(Places).sees(operator, storeId));
  }

  private judge(category: number, order: JudgedOrder) {
    const { store, names } = this.placeOf(order);
    if (!store) return;
    // Four of the six entries are 3, which tilts the scores towards good. This roll comes before
    // the time check, so an order that is still too young uses it up as well.
    const scoreLevel = this.dice.pick<ScoreLevel>([3, 3, 3, 3, 2, 1]);
    const at = order.createAt * 1000 + 2 * HOUR;
    if (at > this.world.now()) return;
    this.evaluations.push({
      ...names,
      category,
      scoreLevel,
      at,
      tagContent: this.dice.pick(PRAISE[scoreLevel]),
      mobile: order.mobile,
      orderId: order.id,
    });
  }

  /**
   * For an unknown store the id falls back to 0 and the names to empty text; callers check `store`
   * before they keep anything.
   */
  private placeOf({ storeId }: JudgedOrder) {
    const places = this.world.the(Places);
    const store = places.stores.find(one => one.storeId === storeId);
    const serviceSubjectId = store?.serviceSubjectId ?? 0;
    const subject = places.subjects.find(one => one.serviceSubjectId === serviceSubjectId);
    const names = {
      storeId,
      serviceSubjectId,
      storeName: store?.name ?? '',
      serviceSubjectName: subject?.name ?? '',
    };
    return { store, names };
  }
}

export function feedback(api: Api, world: World) {
  const kept = world.the(Feedback);
  const washers = world.the(Washers);
  kept.join(1, washers.orders, order => nameOfDeviceType(order.deviceTypeId));
  // Counts open complaints at the moment of asking; without a category it counts those of all
  // kinds.
  world.the(Waiting).complaints = (operator, category) =>
    kept
      .seenBy(kept.complaints, operator)
      .filter(({ status, orderType }) => status === 1 && (!category || orderType === category)).length;

  // Shared by the lists, counters and statistics. Status is left out because the counters need
  // open and handled complaints together. Both ends of the time range are included, and a mobile
  // matches on any part of the number.
  const asked = (query: ComplaintQuery, { operator }: Call) =>
    kept
      .seenBy(kept.complaints, operator)
      .filter(
        complaint =>
          amongIds(query.serviceSubjectId, complaint.serviceSubjectId) &&
          amongIds(query.storeId, complaint.storeId) &&
          (!query.orderType || complaint.orderType === query.orderType) &&
          amongIds(query.questionTypeId, questionId(complaint)) &&
          complaint.createdTimestamp >= query.timeStart &&
          complaint.createdTimestamp <= query.timeEnd &&
          (!query.mobile || complaint.userMobile.includes(query.mobile)),
      );
  // The status comes from the path, not from the query. Sorting newest first has to precede
  // paging, or each page would be ordered only within itself.
  const list = (query: ComplaintQuery, call: Call, status: number) =>
    pageOf(
      asked(query, call)
        .filter(complaint => complaint.status === status)
        .sort((one, other) => other.createdTimestamp - one.createdTimestamp),
      query,
    ).map(complaint => listed(complaint, world.now()));
  const needs = ['timeStart', 'timeEnd', 'limit', 'status'] as const;

  api.post<ComplaintQuery>(
    'complaint/questionList',
    { rights: 'feedback', needs: [...needs] },
    (query, call) => list(query, call, 1),
  );
  api.post<ComplaintQuery>(
    'complaint/handle/questionList',
    { rights: 'feedbackList', needs: [...needs] },
    (query, call) => list(query, call, 2),
  );
  api.post<ComplaintQuery>(
    'complaint/questionCountComplaint',
    { rights: 'feedback', needs: [...needs] },
    (query, call): ComplaintCounters => {
      const all = asked(query, call);
      const pending = all.filter(({ status }) => status === 1);
      // The lower bound is included and the upper is not: a complaint open for exactly 3 days
      // counts in the 3 to 7 group only. Those younger than a day appear in `pending` alone.
      const waiting = (from: number, to = Infinity) =>
        pending.filter(({ createdTimestamp }) => {
          const days = (world.now() - createdTimestamp) / DAY;
          return days >= from && days < to;
        }).length;
      return {
        pending: pending.length,
        processed: all.length - pending.length,
        betweenOneDayAndThreeDay: waiting(1, 3),
        betweenThreeDayAndSevenDay: waiting(3, 7),
        beyondSevenDay: waiting(7),
      };
    },
  );
  api.post<ComplaintQuery>(
    'complaint/statistics',
    { rights: 'feedback', needs: [...needs] },
    (query, call): ComplaintStatistics => {
      const all = asked(query, call);
      // Hours from report to answer; open complaints add nothing.
      const waits = all.flatMap(({ answerTimestamp, createdTimestamp }) =>
        answerTimestamp ? [(answerTimestamp - createdTimestamp) / HOUR] : [],
      );
      // Here the upper bound is included instead, so a wait of exactly 6 hours falls under
      // '1-6小时'.
      const within = (from: number, to: number) => waits.filter(hours => hours > from && hours <= to).length;
      const counts = [within(0, 1), within(1, 6), within(6, 24), within(24, Infinity)];
      return {
        questionProportion: shares(all.map(({ questionType }) => questionType)),
        handleTime: WAITS.map((name, index) => ({ name, count: counts[index] })),
      };
    },
  );

  // Category 3 with index 1 gives '301', the same formula as questionId, so an id from here works
  // as a filter. An unknown category gets an empty list.
  api.get('complaint/questionType', { needs: ['category'] }, ({ category }) =>
    (QUESTIONS[Number(category)] ?? []).map((name, index) => ({
      id: String(Number(category) * 100 + index),
      name,
    })),
  );
  api.get('complaint/answerList', { needs: ['category'] }, () =>
    ANSWERS.map((answer, index) => ({ id: index + 1, answer })),
  );
  // The search covers only complaints the operator may see, so one from another store is refused
  // as missing.
  const detail = ({ id }: Record<string, string>, { operator }: Call) =>
    oneOf(kept.seenBy(kept.complaints, operator), 'id', id, '反馈');
  api.get('complaint/questionDetail', { rights: 'feedback', needs: ['id'] }, detail);
  api.get('complaint/handle/questionDetail', { rights: 'feedback', needs: ['id'] }, detail);

  api.post<{ questionId: number; questionAnswer: string }>(
    'complaint/questionAnswer',
    { rights: 'feedbackAnswer', needs: ['questionId', 'questionAnswer'] },
    ({ questionId, questionAnswer: answer }, { operator }) => {
      const complaint = oneOf(kept.seenBy(kept.complaints, operator), 'id', questionId, '反馈');
      // Keeps the first answer, its author and its time from being overwritten.
      if (complaint.status === 2) refuse('该反馈已处理');
      const { username, mobile } = operator;
      const by = { franchiseeName: username, franchiseeMobile: mobile, answerTimestamp: world.now() };
      Object.assign(complaint, { status: 2, answer, ...by });
    },
  );

  // The counterpart of `asked` for evaluations, with the time range applied to `at`.
  const judged = (query: EvaluationQuery, { operator }: Call) =>
    kept
      .seenBy(kept.evaluations, operator)
      .filter(
        evaluation =>
          amongIds(query.serviceSubjectId, evaluation.serviceSubjectId) &&
          amongIds(query.storeId, evaluation.storeId) &&
          (!query.category || evaluation.category === query.category) &&
          evaluation.at >= query.timeStart &&
          evaluation.at <= query.timeEnd &&
          (!query.mobile || evaluation.mobile.includes(query.mobile)),
      );
  api.post<EvaluationQuery & { scoreLevel: ScoreLevel | null }>(
    'evaluateRecord/list',
    { rights: 'evaluationRecord', needs: ['timeStart', 'timeEnd', 'limit'] },
    (query, call) => ({
      list: pageOf(
        judged(query, call)
          .filter(({ scoreLevel }) => !query.scoreLevel || scoreLevel === query.scoreLevel)
          .sort((one, other) => other.at - one.at),
        query,
      ).map((evaluation): EvaluationRecord => ({
        ...evaluation,
        updatedTime: dayjs(evaluation.at).format('YYYY-MM-DD HH:mm:ss'),
      })),
    }),
  );
  api.post<EvaluationQuery>(
    'evaluateRecord/statistics',
    { rights: 'evaluationRecord', needs: ['timeStart', 'timeEnd'] },
    (query, call): EvaluationStatistics => {
      const all = judged(query, call);
      const count = (level: ScoreLevel) => all.filter(({ scoreLevel }) => scoreLevel === level).length;
      const [poorNum, averageNum, goodNum] = [count(1), count(2), count(3)];
      // A poor score weighs 30, an average one 70 and a good one 100. With 1 poor, 1 average and 4
      // good that is 500 points over 6, an avgScore of 83.
      const points = poorNum * 30 + averageNum * 70 + goodNum * 100;
      // Without evaluations the score is 0, as dividing by zero would give NaN.
      return { avgScore: all.length ? Math.round(points / all.length) : 0, poorNum, averageNum, goodNum };
    },
  );
}

/**
 * The text must stand in the list of its own category: '扣款异常' is 103 for category 1 but 202 for
 * category 2.
 */
const questionId = ({ orderType, questionType }: Complaint) =>
  orderType * 100 + QUESTIONS[orderType].indexOf(questionType);

function listed(complaint: KeptComplaint, now: number): ListedComplaint {
  const { id, status, orderType, categoryName, serviceSubjectName, storeName, questionType } = complaint;
  const { createdTimestamp, answerTimestamp } = complaint;
  // Whole days only: 1.9 days reads '1天未处理', and under a day the text stays empty.
  const days = Math.floor((now - createdTimestamp) / DAY);
  const unprocessedTime = status === 1 && days ? `${days}天未处理` : '';
  const names = { categoryName, serviceSubjectName, storeName, questionType };
  return { id, status, orderType, ...names, unprocessedTime, createdTimestamp, answerTimestamp };
}

/**
 * Gives counts, not fractions, in order of first appearance: a, b, a becomes a 2, b 1.
 */
function shares(names: string[]): ComplaintShare[] {
  return [...new Set(names)].map(name => ({ name, count: names.filter(other => other === name).length }));
}
