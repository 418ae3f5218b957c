import { inject } from '@angular/core';
import type { BatchStartRequest } from '@api/washer.records';
import { WasherService } from '@api/washer.service';
import type { Id } from '@api/values';
import type { Reply } from '@core/request.service';
import { of, switchMap, tap } from 'rxjs';
import { recordFilters } from '../start-record/record-filters';

/** The platform's clock and the phone's may differ by so much. No program is over that soon. */
const CLOCKS_DIFFER_MS = 10 * 60_000;

/**
 * Sends a batch start and gives the id of its record. When the reply is lost, the washers may have got it all the same:
 * the next try looks for the record first, and sends nothing when there is one.
 */
export function startOnce() {
  const client = inject(WasherService);
  let lostAt: number | undefined;

  const send = (request: BatchStartRequest) => {
    const sentAt = Date.now();
    return client.batchStartReq(request).pipe(tap({ error: () => (lostAt ??= sentAt) }));
  };
  const findLost = ({ cmd, virtualIds }: BatchStartRequest, since: number) =>
    client.batchStartRecordList({
      pageNumber: 1,
      pageSize: 10,
      parameters: recordFilters({
        cmdType: [cmd],
        deviceIds: virtualIds,
        createAt: [since - CLOCKS_DIFFER_MS, Date.now() + CLOCKS_DIFFER_MS],
      }),
    });

  return (request: BatchStartRequest): Reply<{ recordId: Id }> => {
    if (!lostAt) return send(request);
    return findLost(request, lostAt).pipe(
      switchMap(({ code, message, data }) => {
        if (code !== 0) return of({ code, message });
        lostAt = undefined;
        const found = data?.find(({ deviceCount }) => deviceCount === request.virtualIds.length);
        return found ? of({ code, data: { recordId: found.id } }) : send(request);
      }),
    );
  };
}
