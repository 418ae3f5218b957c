import type { StorageService } from './storage.service';
import { readToken } from './token';
import type { OperatorRecord, StoredAccount } from './user-info.service';

/** Who is signed in, by the token in use. */
export const idInUse = (storage: StorageService) => Number(readToken(storage.getItem('token'))?.id);

/** What the phone knows of the operator whose token is in use, from an earlier run or an earlier sign-in. */
export function storedOperator(storage: StorageService): OperatorRecord | undefined {
  const accounts = storage.readJson<StoredAccount[]>('al');
  const others = Array.isArray(accounts) ? accounts.map(account => account?.USER_INFO) : [];
  return [storage.readJson<OperatorRecord>('USER_INFO'), ...others]
    .map(recordOf)
    .find(record => record?.id === idInUse(storage));
}

/**
 * The record as screens compare it, with numbers as numbers; nothing when it does not say who the operator is. Without a word
 * on his certification he has submitted none, or one as a person: both are 0.
 */
export function recordOf(data?: OperatorRecord): OperatorRecord | undefined {
  if (!data?.id || !data.loginType) return undefined;
  const numbers = ['id', 'authStatus', 'idAuthType'] as const;
  return {
    ...data,
    ...Object.fromEntries(numbers.map(name => [name, Number(data[name] ?? 0)])),
    registerType: data.registerType && Number(data.registerType),
  };
}
