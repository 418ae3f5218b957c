/*
 * Turns each role or staff operation into one call of the shared RequestService and returns that
 * call's result as it comes, so the paths and body types are settled here and nothing is kept
 * between calls. Reads go out by GET and changes by POST, except the lookup by permission, which
 * reads by POST. Only the two calls that create something pass `once: true`.
 */
import { inject, Injectable } from '@angular/core';
import { RequestService } from '@core/request.service';
import type {
  CreateRoleRequest,
  CreateStaffRequest,
  Role,
  RoleDetail,
  StaffDetail,
  StaffListQuery,
  StaffRow,
  UpdateRoleRequest,
  UpdateStaffRequest,
} from './role.records';
import type { Id } from './values';

/** The owner's roles and staff accounts. */
@Injectable({ providedIn: 'root' })
export class RoleApiService {
  private readonly request = inject(RequestService);

  getRoleListReq() {
    return this.request.get<Role[]>('user/role/list');
  }

  getRoleDetailReq(query: { roleId: Id }) {
    return this.request.get<RoleDetail>('user/role/detail', query);
  }

  createRoleReq(role: CreateRoleRequest) {
    return this.request.post('user/role/create', role, { once: true });
  }

  updateRoleReq(role: UpdateRoleRequest) {
    return this.request.post('user/role/update', role);
  }

  deleteRoleReq(role: { roleId: Id }) {
    return this.request.post('user/role/delete', role);
  }

  getStaffListReq(query: StaffListQuery) {
    // `managerList` can be null and is handed on that way, so callers need their own fallback.
    return this.request.get<{ managerList: StaffRow[] | null }>('user/manager/list', query);
  }

  userManagerDetail(query: { userId: Id }) {
    return this.request.get<StaffDetail>('user/manager/detail', query);
  }

  userManagerCreate(staff: CreateStaffRequest) {
    return this.request.post('user/manager/create', staff, { once: true });
  }

  /**
   * The type requires the whole account, so a caller that changes one field must also fill in the
   * stores and both permission lists.
   */
  userManagerUpdate(staff: UpdateStaffRequest) {
    return this.request.post('user/manager/update', staff);
  }

  /** Takes the staff account's user id, in spite of the key's name. */
  deleteManager(staff: { managerId: Id }) {
    return this.request.post('manager/deleteManager', staff);
  }

  /** The staff of one store or several who hold the permissions. */
  getStaffListByPermissionId(query: { permissionId: number[]; storeId: Id | Id[] }) {
    return this.request.post<{ managerList: Pick<StaffRow, 'id' | 'name' | 'mobile'>[] }>(
      'user/manager/managerListByPermissionId',
      query,
    );
  }
}
