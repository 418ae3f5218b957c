import { inject, signal } from '@angular/core';
import { StorageService } from '@core/storage.service';
import { UserInfoService } from '@core/user-info.service';

/**
 * The choice of the last bind, offered again as "您是否想找：". It stays on the phone until the operator signs out: the
 * key, without the operator's id, also stands among those that signing out removes.
 */
export function lastChoice<Choice extends object>(key: string) {
  const storage = inject(StorageService);
  const name = key + (inject(UserInfoService).getUserInfo()?.id ?? '');
  const offered = signal<Choice | undefined>(undefined);
  const offer = () => offered.set(storage.readJson<Choice>(name));
  offer();

  return {
    offered: offered.asReadonly(),
    /** Offers it for the next device. */
    offer,
    dismiss: () => offered.set(undefined),
    keep: (choice: Choice) => storage.setItem(name, JSON.stringify(choice)),
  };
}
