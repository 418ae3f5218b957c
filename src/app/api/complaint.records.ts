import type { Id, Milliseconds } from './values';

/** What customers reported. `skip` and `limit` go along also where nothing is paged. */
export interface ComplaintQuery {
  /** Empty lists let all through. */
  serviceSubjectId: Id[];
  storeId: Id[];
  /** A category of devices; 0 for all. */
  orderType: number;
  timeStart: Milliseconds;
  timeEnd: Milliseconds;
  questionTypeId: number[];
  skip: number;
  limit: number;
  /** 1 waiting for an answer, 2 answered. */
  status: ComplaintStatus;
  /** The customer's; empty for all. */
  mobile: string;
}

export const ComplaintStatus = { pending: 1, handled: 2 } as const;
export type ComplaintStatus = (typeof ComplaintStatus)[keyof typeof ComplaintStatus];

export interface ListedComplaint {
  id: number;
  status: ComplaintStatus;
  orderType: number;
  categoryName: string;
  serviceSubjectName: string;
  storeName: string;
  questionType: string;
  /** How long it has been waiting, in the platform's words. */
  unprocessedTime?: string;
  createdTimestamp: Milliseconds;
  answerTimestamp?: Milliseconds;
}

export interface Complaint extends ListedComplaint {
  deviceId: string;
  deviceNo: string;
  orderId: Id;
  orderNo: string;
  userMobile: string;
  questionDesc?: string;
  /** Addresses of the customer's photos, joined by ",". */
  questionImg?: string;
  answer?: string;
  /** Who answered. */
  franchiseeName?: string;
  franchiseeMobile?: string;
}

/** How many wait, how many are answered, and how long the waiting ones have been waiting. */
export interface ComplaintCounters {
  pending: number;
  processed: number;
  betweenOneDayAndThreeDay: number;
  betweenThreeDayAndSevenDay: number;
  beyondSevenDay: number;
}

export interface ComplaintShare {
  name: string;
  count: number;
}

export interface ComplaintStatistics {
  questionProportion: ComplaintShare[];
  /** How many were answered within how long, the shortest first. */
  handleTime: ComplaintShare[];
}

export interface QuestionType {
  id: Id;
  name: string;
}

export interface QuickAnswer {
  id: Id;
  answer: string;
}

// What customers say about their orders

export interface EvaluationQuery {
  serviceSubjectId: Id[];
  storeId: Id[];
  /** 0 for all. */
  category: number;
  timeStart: Milliseconds;
  timeEnd: Milliseconds;
  skip: number;
  limit: number;
  mobile: string;
}

/** 3 good, 2 medium, 1 bad. */
export type ScoreLevel = 1 | 2 | 3;

export interface EvaluationRecord {
  category: number;
  serviceSubjectName: string;
  storeName: string;
  tagContent?: string;
  scoreLevel: ScoreLevel;
  mobile: string;
  /** As the platform writes it. */
  updatedTime: string;
  orderId: Id;
}

export interface EvaluationStatistics {
  avgScore: number;
  poorNum: number;
  averageNum: number;
  goodNum: number;
}
