/** Someone who can sign in: an owner, or a member of the staff. */
export interface Account {
  id: number;
  /** The owner's account id; an owner's own id. */
  franchiseeId: number;
  mobile: string;
  password: string;
  username: string;
  alias: string;
  enable: boolean;
  certification: Certification;
  /** Only a staff account has it. */
  staff?: StaffRights;
}

export interface StaffRights {
  roleId: number;
  excludePermissions: number[];
  includePermissions: number[];
  /** The stores that the account may manage. */
  scope: number[];
  /** Service subjects whose new stores join the scope by themselves. */
  serviceSubjectScope: number[];
}

export interface Role {
  roleId: number;
  franchiseeId: number;
  roleName: string;
  description: string;
  permissionIds: number[];
  /** The name of a template cannot be edited. */
  template: boolean;
}

/** How far the owner's certification and business registration have come. */
export interface Certification {
  /** 0 none, 1 agreement to sign, 2 awaiting review, 3 refused, 4 certified. */
  authStatus: 0 | 1 | 2 | 3 | 4;
  /** 0 personal, 1 enterprise. */
  idAuthType: 0 | 1;
  /** 1 needs a business licence, 0 a declaration, 2 nothing. */
  registerType: 0 | 1 | 2;
  registerNotifyFrequency?: { day?: number; week?: number; month?: number };
  showCooperation: boolean;
}
