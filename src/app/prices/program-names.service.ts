import { computed, inject, Injectable, signal } from '@angular/core';
import { names } from '@api/names';
import { PriceSettingService } from '@api/price-setting.service';
import type { Id } from '@api/values';
import { washerProgramNames } from '@api/washer.constants';
import { StorageService } from '@core/storage.service';

const KEY = 'mapWorkModelName';
/** The service subject that calls them so. */
const SUBJECT_KEY = 'mapWorkModelNameSubject';

/** What a service subject calls the programs of its washers. */
@Injectable({ providedIn: 'root' })
export class ProgramNames {
  private readonly client = inject(PriceSettingService);
  private readonly storage = inject(StorageService);

  private asked = '';
  private readonly own = signal<Record<string, string> | undefined>(undefined);

  /** The name of a program by its id: the usual one while nobody says what the service subject calls it. */
  readonly nameOf = computed(() =>
    names({ '-1': washerProgramNames['-1'], ...(this.own() ?? washerProgramNames) }),
  );

  /**
   * Every page that names programs calls it: the names of another service subject may be in hand. The first of them asks
   * `anew`: a phone keeps the app for days.
   */
  load(serviceSubjectId: Id, anew = false) {
    const subject = String(serviceSubjectId);
    if (!serviceSubjectId || (this.asked === subject && !anew)) return;
    this.asked = subject;
    this.own.set(this.storage.getItem(SUBJECT_KEY) === subject ? this.storage.readJson(KEY) : undefined);

    const isStillWanted = () => this.asked === subject;
    this.client.getWorkPrograms({ serviceSubjectId }).subscribe({
      next: ({ code, data }) => {
        if (!isStillWanted()) return;
        const known = code === 0 ? data : undefined;
        this.keep(subject, known);
        if (!known) this.asked = '';
      },
      error: () => isStillWanted() && (this.asked = ''),
    });
  }

  private keep(subject: string, known?: Record<string, string>) {
    this.own.set(known);
    if (known) {
      this.storage.setItem(KEY, JSON.stringify(known));
      this.storage.setItem(SUBJECT_KEY, subject);
    } else {
      this.storage.removeItem(KEY);
    }
  }
}
