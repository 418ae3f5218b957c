import { type Reply, withData } from '@core/request.service';

/** Takes a list that came as nothing for an empty one: else it would seem to be missing, and be asked for again and again. */
export const orNone = <Entry>(reply: Reply<Entry[] | null>): Reply<Entry[]> =>
  reply.pipe(withData(data => data ?? []));
