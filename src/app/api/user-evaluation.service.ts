import { inject, Injectable } from '@angular/core';
import { RequestService } from '@core/request.service';
import type {
  EvaluationQuery,
  EvaluationRecord,
  EvaluationStatistics,
  ScoreLevel,
} from './complaint.records';

/** What customers say about their orders. */
@Injectable({ providedIn: 'root' })
export class UserEvaluationService {
  private readonly request = inject(RequestService);

  evaluationStatisticsReq(query: EvaluationQuery) {
    return this.request.post<EvaluationStatistics>('evaluateRecord/statistics', query);
  }

  evaluationListReq(query: EvaluationQuery & { scoreLevel: ScoreLevel | null }) {
    return this.request.post<{ list?: EvaluationRecord[] }>('evaluateRecord/list', query);
  }
}
