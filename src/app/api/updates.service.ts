import { inject, Injectable } from '@angular/core';
import { RequestService } from '@core/request.service';

/** What the platform offers to install; a part is absent when there is nothing new of its kind. */
export interface UpdateOffer {
  /** A new version of the app. */
  franchisee?: AppOffer;
  /** New screens for the installed app. */
  h5?: { desc?: string; url: string };
}

export interface AppOffer {
  /** Anything but true and false offers nothing. */
  isForceUpdate?: boolean;
  /** What is new, in HTML. */
  releaseNotes?: string;
  releaseInfoURL?: string;
  version: string;
  /** The Android package. */
  url: string;
}

/** Tells whether there is something newer than what is installed. */
@Injectable({ providedIn: 'root' })
export class UpdatesService {
  private readonly request = inject(RequestService);

  appUpgrade(query: { userId: number }) {
    return this.request.post<UpdateOffer>('franchisee/upgrade', query, { base: 'update', quiet: true });
  }
}
