import { inject, Injectable } from '@angular/core';
import { type RequestOptions, RequestService } from '@core/request.service';
import { map } from 'rxjs';
import type {
  CertificatePhoto,
  CertificationRecord,
  EnterpriseIdentity,
  PersonalIdentity,
  UploadCredentials,
} from './certification.records';
import { withFirstState } from './zeros';

/** The operator's certification as a person or a company. */
@Injectable({ providedIn: 'root' })
export class CertificationService {
  private readonly request = inject(RequestService);
  private certificationInfo?: CertificationRecord;

  fetchRegisterInfo(options?: RequestOptions) {
    const record = this.request.get<CertificationRecord>('commonality/capital/getIdAuth', undefined, options);
    // Of whoever has submitted nothing yet there may be no record at all: he would find no way to begin.
    const orNothing = record.pipe(
      map(reply =>
        reply.code === 0 ? { ...reply, data: reply.data ?? ({} as CertificationRecord) } : reply,
      ),
    );
    return withFirstState(orNothing, 'type', 'authStatus');
  }

  createRegisterIdAuth(identity: PersonalIdentity | EnterpriseIdentity) {
    return this.request.post('commonality/capital/registerIdAuth', identity);
  }

  signAgreement() {
    return this.request.get('commonality/capital/signAgreement');
  }

  /** Takes the certification back, so that it can start again. */
  resetIdAuth() {
    return this.request.get('commonality/capital/resetIdAuth', {});
  }

  uploadPicture(photo: { uploadKey: CertificatePhoto; imgUrl: string }) {
    return this.request.post('commonality/capital/uploadIdAuth', photo);
  }

  /** Where a certificate photo is stored. */
  getUploadPic(photo: { uploadKey: CertificatePhoto }) {
    return this.request.post('commonality/capital/getIdAuthUrl', photo);
  }

  getUploadToken(options?: RequestOptions) {
    return this.request.get<UploadCredentials>('oss/sts/getToken', {}, options);
  }

  /** Keeps the record that a screen has loaded, for the next one. */
  setCertificationInfo(record: CertificationRecord) {
    this.certificationInfo = record;
  }

  getCertificationInfo() {
    return this.certificationInfo;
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
