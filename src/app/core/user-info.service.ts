import { computed, inject, Injectable, signal } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { EventsBusService } from './events-bus.service';
import { PermissionService } from './permission.service';
import { RequestService } from './request.service';
import { StorageService } from './storage.service';
import { idInUse, storedOperator } from './stored-operator';

/** The signed-in operator, as the platform describes them. */
export interface OperatorRecord {
  id: number;
  loginType: 'franchisee' | 'Manager';
  username: string;
  mobile: string;
  alias?: string;
  /** The id among the franchisee's managers: sent with orders, advertising and uploads. */
  managerId: number;
  /** Permission ids of a staff member's role, and what is taken from and added to them for this member alone. */
  shouldHavePermission?: number[];
  excludePermissions?: number[];
  includePermissions?: number[];
  /** Certification and business registration. */
  authStatus?: number;
  idAuthType?: number;
  registerType?: number;
  registerNotifyFrequency?: { day?: number; week?: number; month?: number };
  showCooperation?: boolean;
  /** The owner of the account. */
  franchiseeId?: number;
  franchiseeMobile?: string;
  franchiseeName?: string;
}

/** An account that has signed in on this phone. */
export interface StoredAccount {
  /** Length of the list when the entry was added; may repeat. `userId` is the key. */
  index: number;
  userId: number;
  token: string;
  name: string;
  mobile: string;
  /** 0 owner, 1 staff. */
  type: 0 | 1;
  isCurrent: boolean;
  USER_INFO: OperatorRecord;
  alias?: string;
}

/** Keeps the operator's record and rights, and the accounts of this phone. */
@Injectable({ providedIn: 'root' })
export class UserInfoService {
  private readonly request = inject(RequestService);
  private readonly storage = inject(StorageService);
  private readonly events = inject(EventsBusService);
  private readonly permissions = inject(PermissionService);
  private readonly record = signal<OperatorRecord | undefined>(undefined);
  private readonly missed = signal(false);

  /** Neither the platform nor the phone could tell who is signed in: there are no rights until somebody asks again. */
  readonly isUnknown = computed(() => this.missed() && !this.record());

  /** The operator's record, or undefined while nothing certain is known. */
  getUserInfo(): OperatorRecord | undefined {
    return this.record() ?? storedOperator(this.storage);
  }

  /** Starts a session. What is known of the former operator, the rights above all, ends here. */
  useToken(token: string) {
    this.storage.setItem('token', token);
    this.forget();
  }

  /** Ends the session on this phone. */
  dropToken() {
    this.storage.removeItem('token');
    this.forget();
  }

  /**
   * At the start and after a switch of accounts the operator has the rights of last time until the platform answers: home is
   * never empty. Who signs in anew has none before that.
   */
  restore() {
    const known = storedOperator(this.storage);
    if (known) void this.doPermit(known);
  }

  /** Asks the platform for the operator's record and settles when that is over: true when the record came. */
  async asyncUserInfoData() {
    const token = this.storage.getItem('token');
    if (!token) return false;
    const question = this.request.get<OperatorRecord>('user/detail');
    const reply = await firstValueFrom(question).catch(() => undefined);
    // A reply that comes after a switch or a logout speaks of somebody else.
    if (token !== this.storage.getItem('token')) return false;
    const record = reply?.code === 0 ? reply.data : undefined;
    this.missed.set(!record);
    if (!record) return false;
    this.record.set(record);
    this.events.$emit('userInfoRefresh');
    await this.doPermit(record);
    return true;
  }

  /** The same without waiting. */
  userInfoData() {
    void this.asyncUserInfoData();
  }

  /** Stores a record as the operator's, and derives the rights and the current account from it. */
  async doPermit(record: OperatorRecord) {
    this.record.set(record);
    this.storage.setItem('USER_INFO', JSON.stringify(record));
    this.setAccount();
    this.permissions.setRoleType(record.loginType);
    await this.permissions.permitBatchById(grantedIds(record));
  }

  /** Enters the stored record among the accounts of this phone, as the current one; `more` belongs to a new entry. */
  setAccount(more: Pick<StoredAccount, 'alias'> = {}) {
    const record = this.storage.readJson<OperatorRecord>('USER_INFO');
    if (!record) return;
    const accounts = this.getAccounts().map(account => ({ ...account, isCurrent: false }));
    const known = accounts.find(account => Number(account.userId) === Number(record.id));
    const now = {
      mobile: record.mobile,
      name: record.username,
      token: this.storage.getItem('token') ?? '',
      isCurrent: true,
      USER_INFO: record,
    };
    if (known) Object.assign(known, now);
    else {
      const type = record.loginType === 'franchisee' ? 0 : 1;
      accounts.push({ index: accounts.length, userId: record.id, type, ...now, ...more });
    }
    this.storage.setItem('al', JSON.stringify(accounts));
  }

  /** The accounts of this phone. The current one has the token in use: the list learns of a sign-in only with its record. */
  getAccounts(): StoredAccount[] {
    const accounts = this.storage.readJson<StoredAccount[]>('al') ?? [];
    const current = idInUse(this.storage);
    return accounts.map(account => ({ ...account, isCurrent: Number(account.userId) === current }));
  }

  /** Takes an account off this phone. */
  forgetAccount(userId: number) {
    const others = this.getAccounts().filter(account => Number(account.userId) !== Number(userId));
    if (others.length) this.storage.setItem('al', JSON.stringify(others));
    else this.storage.removeItem('al');
  }

  private forget() {
    this.record.set(undefined);
    this.missed.set(false);
    this.permissions.clear();
  }
}

function grantedIds({
  loginType,
  shouldHavePermission,
  excludePermissions,
  includePermissions,
}: OperatorRecord) {
  if (loginType !== 'Manager') return [];
  const kept = (shouldHavePermission ?? []).filter(id => !excludePermissions?.includes(id));
  return [...kept, ...(includePermissions ?? [])];
}
