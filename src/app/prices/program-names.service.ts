import { computed, inject, Injectable, signal } from '@angular/core';
import { names } from '@api/names';
import { PriceSettingService } from '@api/price-setting.service';
import type { Id } from '@api/values';
import { washerProgramNames } from '@api/washer.constants';
import { StorageService } from '@core/storage.service';
import type { Subscription } from 'rxjs';

const KEY = 'mapWorkModelName';
/** The service subject that calls them so. */
const SUBJECT_KEY = 'mapWorkModelNameSubject';

/** What a service subject calls the programs of its washers. */
@Injectable({ providedIn: 'root' })
export class ProgramNames {
  private readonly client = inject(PriceSettingService);
  private readonly storage = inject(StorageService);

  private readonly own = signal(this.storage.readJson<Record<string, string>>(KEY));
  private request?: Subscription;

  /** The name of a program by its id: the usual one while nobody says what the service subject calls it. */
  readonly nameOf = computed(() => names(this.own() ?? washerProgramNames));

  /** Asks only where those of another service subject are in hand, as they are after a bind. */
  load(serviceSubjectId: Id) {
    if (this.storage.getItem(SUBJECT_KEY) === String(serviceSubjectId)) return;
    this.keep('');
    this.renew(serviceSubjectId);
  }

  renew(serviceSubjectId: Id) {
    this.request?.unsubscribe();
    this.request = this.client.getWorkPrograms({ serviceSubjectId }).subscribe({
      next: ({ code, data }) => this.keep(serviceSubjectId, code === 0 ? data : undefined),
      error: () => undefined,
    });
  }

  /** A service subject may have no names of its own. */
  private keep(serviceSubjectId: Id, known?: Record<string, string>) {
    this.own.set(known);
    this.storage.setItem(SUBJECT_KEY, String(serviceSubjectId));
    if (known) this.storage.setItem(KEY, JSON.stringify(known));
    else this.storage.removeItem(KEY);
  }
}
