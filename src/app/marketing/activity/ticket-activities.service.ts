import { inject, Injectable } from '@angular/core';
import { ActivityStatus } from '@api/marketing.constants';
import type { CreateBillMarketRequest, CreatedBillMarket } from '@api/marketing.records';
import { MarketingService } from '@api/marketing.service';
import type { Reply } from '@core/request.service';
import { isSessionOver } from '@core/token';
import { catchError, map, throwError } from 'rxjs';

/** The phone's clock and the platform's may differ by so much. */
const CLOCKS_DIFFER_MS = 5 * 60_000;

/** Creates activities around shop tickets, each once. */
@Injectable({ providedIn: 'root' })
export class TicketActivitiesService {
  private readonly client = inject(MarketingService);

  /**
   * An operator who gets no reply would create the activity again, and pay everybody twice: so its list is asked whether
   * the activity stands there all the same.
   */
  create(activity: CreateBillMarketRequest): Reply<CreatedBillMarket> {
    const sentAt = Date.now();
    return this.client
      .createBillMarket(activity)
      .pipe(
        catchError(error =>
          isSessionOver(error) ? throwError(() => error) : this.find(activity, sentAt, error),
        ),
      );
  }

  private find(activity: CreateBillMarketRequest, sentAt: number, lost: unknown): Reply<CreatedBillMarket> {
    const { category, serviceSubjectId, startTime, endTime } = activity;
    const begun = startTime > sentAt ? ActivityStatus.pending : ActivityStatus.running;
    const status = category === 4 ? ActivityStatus.finished : begun;
    const all = { startTime: 0, endTime: 0, creator: 0, skip: 0, limit: 50 };
    const inSeconds = [startTime, endTime].map(at => Math.floor(at / 1000)).join();
    return this.client.getMarketingActivityList({ ...all, category, status, serviceSubjectId }).pipe(
      map(({ data }) => {
        const found = data?.list.find(
          row =>
            [row.startTime, row.endTime].join() === inSeconds &&
            (row.createAt ?? 0) * 1000 > sentAt - CLOCKS_DIFFER_MS,
        );
        if (!found) throw lost;
        return { code: 0, message: '', data: { id: found.id } };
      }),
      catchError(() => throwError(() => lost)),
    );
  }
}
