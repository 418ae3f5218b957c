import { inject, Injectable } from '@angular/core';
import { RequestService } from '@core/request.service';
import type { DeviceKind, ModuleInfo } from './device-kind.records';

/** The SIM cards in devices of every kind. */
@Injectable({ providedIn: 'root' })
export class SimInfoService {
  private readonly request = inject(RequestService);

  getSimInfo(virtualId: string, kind: DeviceKind) {
    return this.request.get<ModuleInfo>(`device/${kind}/sim`, { virtualId });
  }
}
