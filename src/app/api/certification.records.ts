export interface PersonalIdentity {
  type: 0;
  name: string;
  idNumber: string;
}

export interface EnterpriseIdentity {
  type: 1;
  /** The legal representative. */
  name: string;
  idNumber: string;
  corpName: string;
  /** The unified social credit code. */
  corpCode: string;
  /** Where the company is registered. */
  corpCity: string;
}

export interface CertificationRecord {
  /** 0 personal, 1 enterprise. */
  type: number;
  /** 0 nothing submitted, 1 agreement to sign, 2 under review, 3 refused, 4 certified. */
  authStatus: number;
  /** The person, or the legal representative. */
  name?: string;
  idNumber?: string;
  corpName?: string;
  corpCode?: string;
  corpCity?: string;
  /** Addresses of the stored photos. */
  idNumberPicFront?: string;
  idNumberPicBack?: string;
  licencePic?: string;
}

/** Which certificate a photo shows. */
export type CertificatePhoto = 'idNumberPicFront' | 'idNumberPicBack' | 'licencePic';

/** Lets the phone put photos into the object store for a short time. Never to be stored or logged. */
export interface UploadCredentials {
  accessKeyId: string;
  accessKeySecret: string;
  securityToken: string;
  bucket: string;
  /** Where certificate photos and inspection photos go. */
  userIconDir: string;
  inspectionDir: string;
}
