import { inject, Injectable } from '@angular/core';
import type { ReplyEnvelope } from '@core/request.service';
import { UserInfoService } from '@core/user-info.service';
import { platform } from '@native/device';
import { firstValueFrom } from 'rxjs';
import type { AdBid, AdEvent, AdPlacement, AdPlacements } from './ad.records';
import { AdService } from './ad.service';

/** What the advertising service knows this app by. */
const AD_APP_CODE = platform === 'android' ? 'MA' : 'MI';

/** Knows the places for advertisements, and counts what was seen and tapped. */
@Injectable({ providedIn: 'root' })
export class AdInfoService {
  private readonly ads = inject(AdService);
  private readonly userInfo = inject(UserInfoService);
  private placements?: AdPlacements;

  /** All places; known for the rest of the run once they have come. Nothing when they can't be had. */
  async getAdPlacementsInfo(): Promise<AdPlacements | undefined> {
    if (this.placements) return this.placements;
    const call = this.ads.getAdPlacement({ code: AD_APP_CODE });
    const reply = await firstValueFrom(call).catch(() => undefined);
    if (reply?.code === 0) this.placements = reply.data;
    return this.placements;
  }

  async getAdPlacementInfo(
    page: string,
    position: number,
    placementType: number,
  ): Promise<AdPlacement | undefined> {
    const places = (await this.getAdPlacementsInfo())?.[page];
    return places?.find(place => place.position === position && place.placementType === placementType);
  }

  /** What fills a place for this operator. Nothing for an unknown operator, or when no answer came in time. */
  async getBid(placementId: number): Promise<ReplyEnvelope<AdBid> | undefined> {
    const managerId = this.userInfo.getUserInfo()?.managerId;
    if (!managerId) return undefined;
    const query = { managerId, placementId, appCode: AD_APP_CODE } as const;
    return firstValueFrom(this.ads.getAdMerchantBid(query)).catch(() => undefined);
  }

  /** Counts an impression (2) or a click (501) with the advertiser. */
  adReport(type: 2 | 501, events?: AdEvent[]) {
    const url = events?.find(event => event.type === type)?.url;
    if (url) this.ads.adReport(url);
  }
}
