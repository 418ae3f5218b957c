import { inject, Injectable } from '@angular/core';
import { RequestService } from '@core/request.service';
import type {
  Complaint,
  ComplaintCounters,
  ComplaintQuery,
  ComplaintStatistics,
  ListedComplaint,
  QuestionType,
  QuickAnswer,
} from './complaint.records';
import type { Id } from './values';

/** What customers report about their orders, and the operators' answers. */
@Injectable({ providedIn: 'root' })
export class UserComplainService {
  private readonly request = inject(RequestService);

  complainListReq(query: ComplaintQuery) {
    return this.request.post<ListedComplaint[]>('complaint/questionList', query);
  }

  /** The answered ones. */
  complainListAuthReq(query: ComplaintQuery) {
    return this.request.post<ListedComplaint[]>('complaint/handle/questionList', query);
  }

  complainStatisticsReq(query: ComplaintQuery) {
    return this.request.post<ComplaintCounters>('complaint/questionCountComplaint', query);
  }

  complainStatisticsChartReq(query: ComplaintQuery) {
    return this.request.post<ComplaintStatistics>('complaint/statistics', query);
  }

  complainTypesReq(of: { category: Id }) {
    return this.request.get<QuestionType[]>('complaint/questionType', of);
  }

  complainDetailReq(complaint: { id: Id }) {
    return this.request.get<Complaint>('complaint/questionDetail', complaint);
  }

  /** An answered one. */
  complainDetailAuthReq(complaint: { id: Id }) {
    return this.request.get<Complaint>('complaint/handle/questionDetail', complaint);
  }

  complainAnswersReq(of: { category: Id }) {
    return this.request.get<QuickAnswer[]>('complaint/answerList', of);
  }

  complainAnswerSubmitReq(answer: { questionId: number; questionAnswer: string }) {
    return this.request.post('complaint/questionAnswer', answer);
  }
}
