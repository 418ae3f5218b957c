import { inject, Injectable } from '@angular/core';
import { RequestService } from '@core/request.service';
import type { ApprovedStatus } from './sales-points.records';
import type { Id } from './values';

export interface ServiceSubjectForm {
  /** Its two parts joined by "-". */
  name: string;
  /** 1 school, 2 hotel, 3 apartment. */
  serviceAttrId: number;
  address: string;
  provinceId: Id;
  cityId: Id;
  districtId: Id;
}

export interface ServiceSubjectDetail extends ServiceSubjectForm {
  approvedStatus: ApprovedStatus;
  /** The names of province, city and district in a row. */
  area: string;
  /** Devices of it are bound by a code of its own. */
  hasPasswordDevice?: boolean;
}

/** Single service subjects: schools, hotels and apartment buildings. */
@Injectable({ providedIn: 'root' })
export class ServiceSubjectService {
  private readonly request = inject(RequestService);

  addServiceSubject(subject: ServiceSubjectForm) {
    return this.request.post('commonality/serviceSubject/create', subject, { once: true });
  }

  getServiceSubjectDetail(serviceSubjectId: Id) {
    return this.request.get<ServiceSubjectDetail>('commonality/serviceSubject/detail', { serviceSubjectId });
  }

  updateServiceSubject(subject: ServiceSubjectForm & { serviceSubjectId: Id }) {
    return this.request.post('commonality/serviceSubject/update', subject);
  }

  deleteServiceSubject(serviceSubjectId: Id) {
    return this.request.get('commonality/serviceSubject/delete', { serviceSubjectId });
  }
}
