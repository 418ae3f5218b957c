import { inject, Injectable } from '@angular/core';
import type { BatchStartRequest } from '@api/washer.records';
import { WasherService } from '@api/washer.service';
import type { Id } from '@api/values';
import type { Reply } from '@core/request.service';
import { of, switchMap, tap } from 'rxjs';
import { recordFilters } from './start-record/record-filters';

/** The platform's clock and the phone's may differ by so much. No program is over that soon. */
const CLOCKS_DIFFER_MS = 10 * 60_000;

type Started = Reply<{ recordId: Id }>;

/** A start whose reply was lost. */
interface Lost {
  at: number;
  /** The records that stood there before it. */
  before: Id[];
}

/**
 * Starts programs from afar. When a reply is lost, the washers may have got the program all the same: the next try looks
 * for its record first, and sends nothing when there is one.
 */
@Injectable({ providedIn: 'root' })
export class StartOnceService {
  private readonly client = inject(WasherService);
  private readonly lost = new Map<string, Lost>();

  /**
   * Gives the id of the start's record. `ifFree` runs whenever the program is about to go out: it looks at the washers
   * once more, and calls `send` when no customer has taken one meanwhile.
   */
  start(request: BatchStartRequest, ifFree: (send: () => Started) => Started): Started {
    const lost = this.lostStart(request);
    return this.recordsOf(request, lost?.at ?? Date.now()).pipe(
      switchMap(({ code, message, data = [] }) => {
        if (code !== 0) return of({ code, message });
        const records = data.filter(({ deviceCount }) => deviceCount === request.virtualIds.length);
        const found = lost && records.find(({ id }) => !lost.before.includes(id));
        this.lost.delete(nameOf(request));
        if (found) return of({ code, data: { recordId: found.id } });
        const before = records.map(({ id }) => id);
        return ifFree(() => this.send(request, before));
      }),
    );
  }

  /** Later, whoever chooses the same washers wants them to run again. */
  private lostStart(request: BatchStartRequest) {
    const lost = this.lost.get(nameOf(request));
    return lost && Date.now() - lost.at < CLOCKS_DIFFER_MS ? lost : undefined;
  }

  private send(request: BatchStartRequest, before: Id[]) {
    const at = Date.now();
    return this.client
      .batchStartReq(request)
      .pipe(tap({ error: () => this.lost.set(nameOf(request), { at, before }) }));
  }

  private recordsOf({ cmd, virtualIds }: BatchStartRequest, since: number) {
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
