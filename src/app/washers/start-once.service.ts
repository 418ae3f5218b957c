import { inject, Injectable } from '@angular/core';
import type { BatchStartRequest } from '@api/washer.records';
import { WasherService } from '@api/washer.service';
import type { Id } from '@api/values';
import type { Reply } from '@core/request.service';
import { of, switchMap, tap } from 'rxjs';
import { recordFilters } from './start-record/record-filters';

/** The platform's clock and the phone's may differ by so much. No program is over that soon. */
const CLOCKS_DIFFER_MS = 10 * 60_000;

/**
 * Starts programs from afar. When a reply is lost, the washers may have got the program all the same: the next try looks
 * for its record first, and sends nothing when there is one.
 */
@Injectable({ providedIn: 'root' })
export class StartOnceService {
  private readonly client = inject(WasherService);
  /** When the starts were sent whose replies were lost. */
  private readonly lost = new Map<string, number>();

  /** Whether the program may be running already, because its reply was lost. */
  isLost(request: BatchStartRequest) {
    return this.lostAt(request) !== undefined;
  }

  /** Gives the id of the start's record. */
  start(request: BatchStartRequest): Reply<{ recordId: Id }> {
    const lostAt = this.lostAt(request);
    if (lostAt === undefined) return this.send(request);
    return this.find(request, lostAt).pipe(
      switchMap(({ code, message, data }) => {
        if (code !== 0) return of({ code, message });
        this.lost.delete(nameOf(request));
        const found = data?.find(({ deviceCount }) => deviceCount === request.virtualIds.length);
        return found ? of({ code, data: { recordId: found.id } }) : this.send(request);
      }),
    );
  }

  /** Later, whoever chooses the same washers wants them to run again. */
  private lostAt(request: BatchStartRequest) {
    const at = this.lost.get(nameOf(request));
    return at && Date.now() - at < CLOCKS_DIFFER_MS ? at : undefined;
  }

  private send(request: BatchStartRequest) {
    const sentAt = Date.now();
    return this.client
      .batchStartReq(request)
      .pipe(tap({ error: () => this.lost.set(nameOf(request), sentAt) }));
  }

  private find({ cmd, virtualIds }: BatchStartRequest, since: number) {
    return this.client.batchStartRecordList({
      pageNumber: 1,
      pageSize: 10,
      parameters: recordFilters({
        cmdType: [cmd],
        deviceIds: virtualIds,
        createAt: [since - CLOCKS_DIFFER_MS, Date.now() + CLOCKS_DIFFER_MS],
      }),
    });
  }
}

const nameOf = ({ cmd, virtualIds }: BatchStartRequest) => [cmd, ...virtualIds].join();
