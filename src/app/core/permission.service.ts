import { HttpClient } from '@angular/common/http';
import { inject, Injectable, signal } from '@angular/core';
import { firstValueFrom, timeout } from 'rxjs';
import { EventsBusService } from './events-bus.service';

export interface PermissionEntry {
  id: number;
  title: string;
  /** The code that permission specs name. */
  permission: string;
  /** Held by the operator; absent until the first marking. */
  authority?: boolean;
}

export interface PermissionPart<Permission = PermissionEntry | undefined> {
  permission: string;
  partName: string;
  permissionList: Permission[];
}

/** How the permission editor groups the permissions: by category, then by part. */
export interface PermissionLayout<Permission = PermissionEntry | undefined> {
  base: { name: string; partList: PermissionPart<Permission>[] };
  category: {
    name: string;
    categoryList: { categoryName: string; partList: PermissionPart<Permission>[] }[];
  };
}

/** Decides by permission specs what an operator sees and may do. */
@Injectable({ providedIn: 'root' })
export class PermissionService {
  private readonly http = inject(HttpClient);
  private readonly events = inject(EventsBusService);
  private readonly marks = signal<PermissionEntry[]>([]);
  private readonly role = signal('');

  /** "franchisee" for the owner, "Manager" for a staff member, empty until it is known. */
  get roleType() {
    return this.role();
  }

  get permissionList() {
    return this.marks();
  }

  setRoleType(loginType: string) {
    this.role.set(loginType);
  }

  /** Loads the list of all permissions, without marks. A list that can't be read leaves the one in hand. */
  async intPermissionList() {
    const fresh = await this.readFile<PermissionEntry[]>('permissionList.json');
    if (fresh) this.marks.set(fresh);
    return true;
  }

  /** Forgets the operator's role and rights. */
  clear() {
    this.role.set('');
    this.marks.update(entries => entries.map(({ id, title, permission }) => ({ id, title, permission })));
  }

  /** Marks the permissions with these ids as the operator's. */
  async permitBatchById(ids: number[] = []) {
    const fresh = (await this.readFile<PermissionEntry[]>('permissionList.json')) ?? this.marks();
    this.marks.set(fresh.map(entry => ({ ...entry, authority: ids.includes(entry.id) })));
    this.events.$emit('PERMIT_OVER');
    return this.marks();
  }

  /** The editor's layout with the very entries of the list in place of their codes. */
  async getPermissionConfig(): Promise<PermissionLayout> {
    const layout = await this.readFile<PermissionLayout<string>>('permissionConfig.json');
    const byCode = new Map(this.marks().map(entry => [entry.permission, entry]));
    const filled = (parts: PermissionPart<string>[] = []) =>
      parts.map(part => ({ ...part, permissionList: part.permissionList.map(code => byCode.get(code)) }));
    return {
      base: { name: layout?.base.name ?? '', partList: filled(layout?.base.partList) },
      category: {
        name: layout?.category.name ?? '',
        categoryList: (layout?.category.categoryList ?? []).map(category => ({
          ...category,
          partList: filled(category.partList),
        })),
      },
    };
  }

  /**
   * Tests a permission spec: empty passes, an owner passes all, "franchisee" only the owner;
   * codes joined by "/" pass if any is held, codes joined by "|" only if all are.
   */
  checkPermission(spec?: string) {
    if (!spec) return true;
    if (this.role() === 'franchisee') return true;
    if (spec === 'franchisee') return false;
    const held = new Set(
      this.marks()
        .filter(entry => entry.authority)
        .map(entry => entry.permission),
    );
    return spec.indexOf('/') > 0
      ? spec.split('/').some(code => held.has(code))
      : spec.split('|').every(code => held.has(code));
  }

  private async readFile<T>(name: string): Promise<T | undefined> {
    try {
      return await firstValueFrom(this.http.get<T>(`assets/data/${name}`).pipe(timeout(10_000)));
    } catch {
      return undefined;
    }
  }
}
