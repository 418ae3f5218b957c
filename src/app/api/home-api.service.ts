import { inject, Injectable } from '@angular/core';
import { RequestService } from '@core/request.service';
import { firstValueFrom } from 'rxjs';
import type { ScannedDevice } from './device-kind.records';
import type { HomeIncome, HomeNotifications, Questionnaire, SiblingServiceLink } from './home.records';
import { StaticFileService } from './static-file.service';

/** What the platform answers to the code of a device that nobody has bound. */
export const NOT_BOUND = [1204, 1051];

/** What the home tab asks about the whole business, and the launcher agreement. */
@Injectable({ providedIn: 'root' })
export class HomeApiService {
  private readonly request = inject(RequestService);
  private readonly files = inject(StaticFileService);

  /** Finds a device of any kind. Codes 403 (kind not permitted) and those of `NOT_BOUND` have words of their own. */
  scanDevice(query: { qrCode: string }) {
    return this.request.get<ScannedDevice>('device/all/scanDevice', query, { quiet: true });
  }

  checkYesterdayIncome() {
    return this.request.get<HomeIncome>('capital/franchiseeInfo/checkYesterdayIncome', {}, { quiet: true });
  }

  getComplainNoDealAmount() {
    return this.request.get<{ countSubmitted: number }>('complaint/questionCount');
  }

  getHomeNotification() {
    return this.request.get<HomeNotifications>('homeNotification');
  }

  getOsselUrl() {
    return this.request.get<SiblingServiceLink>('user/halviFul/jump/url');
  }

  /** Gives true when the operator has signed. */
  getLauncherPolicySignStatus() {
    return this.request.get<boolean>('device/washing_partner/useProtocol/check');
  }

  signLauncherPolicy() {
    return this.request.post('device/washing_partner/useProtocol/sign');
  }

  getQuestionnaireConfig() {
    return firstValueFrom(this.files.get<Questionnaire>('data/questionnaire.json'));
  }
}
