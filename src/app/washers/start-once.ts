import { inject } from '@angular/core';
import type { BatchStartRecord, BatchStartRequest } from '@api/washer.records';
import { WasherService } from '@api/washer.service';
import type { Id } from '@api/values';
import type { Reply, RequestOptions } from '@core/request.service';
import type { Certainty } from '@ui/flow/certainly';
import { defer, tap } from 'rxjs';
import { recordFilters } from './start-record/record-filters';

/** The platform's clock and the phone's may differ, and the phone may have slept for long before it finds no answer. */
const A_DAY_MS = 24 * 60 * 60_000;

type Started = Reply<{ recordId: Id }>;

/**
 * Starts programs from afar, and gives the id of the start's record, also when the answer got lost. Where washers can be
 * `restarted` between two tries, the record of the first proves nothing for the second. `ifFree` looks at the washers once
 * more, and calls `send` when no customer has taken one meanwhile.
 */
export function startOnce({ restarted = false } = {}) {
  const client = inject(WasherService);

  const recordsOf = ({ cmd, virtualIds }: BatchStartRequest) =>
    client.batchStartRecordList({
      pageNumber: 1,
      pageSize: 10,
      parameters: recordFilters({
        cmdType: [cmd],
        deviceIds: virtualIds,
        createAt: [Date.now() - A_DAY_MS, Date.now() + A_DAY_MS],
      }),
    });

  return (request: BatchStartRequest, ifFree: (send: () => Started) => Started): Started => {
    let latest: BatchStartRecord[] | undefined;
    return defer(() => ifFree(() => client.batchStartReq(request)));
  };
}
