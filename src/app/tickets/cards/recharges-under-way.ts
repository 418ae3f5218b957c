import { Injectable } from '@angular/core';
import type { Reply } from '@core/request.service';
import { defer, finalize } from 'rxjs';

export interface UnderWay {
  /** All that it asks for. */
  recharge: string;
  isOver?: true;
}

/**
 * The recharges of cards that have no answer yet, also those of a page that he has left. Until then a card reads as if
 * nothing had come, and what he begins with it meanwhile would put the money on it twice.
 */
@Injectable({ providedIn: 'root' })
export class RechargesUnderWay {
  private byCard: ReadonlyMap<string, UnderWay> = new Map();

  /** By card number. To be asked before a card is read, and kept with it: it tells when that is no longer so. */
  now() {
    return this.byCard;
  }

  send<Data>(uids: string[], recharge: string, reply: Reply<Data>): Reply<Data> {
    return defer(() => {
      const underWay: UnderWay = { recharge };
      this.byCard = new Map([...this.byCard, ...uids.map(uid => [uid, underWay] as const)]);
      return reply.pipe(
        finalize(() => {
          underWay.isOver = true;
          this.byCard = new Map([...this.byCard].filter(([, one]) => one !== underWay));
        }),
      );
    });
  }
}
