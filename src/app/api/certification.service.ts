import { inject, Injectable } from '@angular/core';
import { RequestService } from '@core/request.service';
import type {
  CertificatePhoto,
  CertificationRecord,
  EnterpriseIdentity,
  PersonalIdentity,
  UploadCredentials,
} from './certification.records';

/** The operator's certification as a person or a company. */
@Injectable({ providedIn: 'root' })
export class CertificationService {
  private readonly request = inject(RequestService);

  fetchRegisterInfo() {
    return this.request.get<CertificationRecord>('commonality/capital/getIdAuth');
  }

  createRegisterIdAuth(identity: PersonalIdentity | EnterpriseIdentity) {
    return this.request.post('commonality/capital/registerIdAuth', identity);
  }

  signAgreement() {
    return this.request.get('commonality/capital/signAgreement');
  }

  /** Takes the certification back, so that it can start again. */
  resetIdAuth() {
    return this.request.get('commonality/capital/resetIdAuth');
  }

  uploadPicture(photo: { uploadKey: CertificatePhoto; imgUrl: string }) {
    return this.request.post('commonality/capital/uploadIdAuth', photo);
  }

  getUploadToken() {
    return this.request.get<UploadCredentials>('oss/sts/getToken');
  }

  /** The cases in which a business needs no registration, in words. */
  getNoRegistrationRequiredOptions() {
    return this.request.get<string[]>('user/noRegistrationRequired');
  }

  /** Declares cases by their position in that list, counted from 1. */
  setNoRegistrationRequiredOption(noRegistrationRequired: number[]) {
    return this.request.post('user/noRegistrationRequired/register', { noRegistrationRequired });
  }
}
