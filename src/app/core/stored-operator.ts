import type { StorageService } from './storage.service';
import { readToken } from './token';
import type { OperatorRecord, StoredAccount } from './user-info.service';

/** The id of who is signed in, by the token in use; NaN, which equals none, when nobody is. */
export const idInUse = (storage: StorageService) => Number(readToken(storage.getItem('token'))?.id);

/** What the phone knows of the operator whose token is in use, from an earlier run or an earlier sign-in. */
export function storedOperator(storage: StorageService): OperatorRecord | undefined {
  const accounts = storage.readJson<StoredAccount[]>('al') ?? [];
  const records = [storage.readJson<OperatorRecord>('USER_INFO'), ...accounts.map(it => it.USER_INFO)];
  return records.find(record => record && Number(record.id) === idInUse(storage));
}
