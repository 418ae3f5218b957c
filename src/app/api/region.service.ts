import { inject, Injectable } from '@angular/core';
import { RequestService } from '@core/request.service';
import type { Id } from './values';

/** A province, city or district, with its official six-digit code. */
export interface Region {
  id: Id;
  code: string;
  name: string;
}

/** The regions of the country, level by level. */
@Injectable({ providedIn: 'root' })
export class RegionService {
  private readonly request = inject(RequestService);

  getProvinces() {
    return this.request.get<Region[]>('commonality/commonMethod/province/list');
  }

  /** The cities of a province. */
  getCities(code: string) {
    return this.request.get<Region[]>('commonality/commonMethod/city/list', { code });
  }

  /** The districts of a city. */
  getDistricts(code: string) {
    return this.request.get<Region[]>('commonality/commonMethod/district/list', { code });
  }
}
