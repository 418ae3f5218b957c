import type { Flag, Id } from './values';

export interface Role {
  roleId: Id;
  roleName: string;
  description?: string;
  permissionIds: number[];
}

export interface RoleDetail {
  id: Id;
  roleName: string;
  permissionIds?: number[];
  /** How many staff accounts hold the role. */
  scopeCount: number;
  /** The name of a template cannot be changed. */
  template?: boolean;
}

export interface CreateRoleRequest {
  roleName: string;
  permissionIds: number[];
}

export interface UpdateRoleRequest extends CreateRoleRequest {
  roleId: Id;
}

export interface StaffListQuery {
  /** From 1. */
  page: number;
  size: number;
  /** Name or mobile; empty for all. */
  searchValue: string;
}

export interface StaffRow {
  id: number;
  name: string;
  roleName: string;
  mobile: string;
  /** 1 enabled, anything else disabled. */
  status: number;
}

export interface StaffDetail {
  name: string;
  mobile: string;
  roleInfo?: { roleId: Id; roleName: string };
  /** Store ids. */
  scope?: Id[];
  /** Service subjects whose new stores the account gains by itself. */
  serviceSubjectScope?: Id[];
  /** The role's permission ids, those withheld and those added. */
  shouldHavePermission?: number[];
  excludePermissions?: number[];
  includePermissions?: number[];
  enable: boolean | number;
}

export interface CreateStaffRequest {
  name: string;
  mobile: string;
  /** Empty on an update that keeps the old one. */
  password: string;
  storeIds: Id[];
  serviceSubjectIds: Id[];
  roleId: Id;
  includePermissionIds: number[];
  excludePermissionIds: number[];
  enable: Flag;
}

export interface UpdateStaffRequest extends CreateStaffRequest {
  userId: Id;
}
