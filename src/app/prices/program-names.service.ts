import { computed, inject, Injectable, signal } from '@angular/core';
import { names } from '@api/names';
import { PriceSettingService } from '@api/price-setting.service';
import type { Id } from '@api/values';
import { washerProgramNames } from '@api/washer.constants';
import { StorageService } from '@core/storage.service';

const KEY = 'mapWorkModelName';

/** What a service subject calls the programs of its washers. */
@Injectable({ providedIn: 'root' })
export class ProgramNames {
  private readonly client = inject(PriceSettingService);
  private readonly storage = inject(StorageService);

  private readonly subject = signal('');
  private readonly own = signal<Record<string, string> | undefined>(undefined);
  private readonly state = signal<'asking' | 'known' | 'usual'>('usual');

  /** The name of a program by its id: nothing while the names are on their way, the usual one when they don't come. */
  readonly nameOf = computed(() => {
    if (this.state() === 'asking') return () => '';
    return names({ '-1': washerProgramNames['-1'], ...(this.own() ?? washerProgramNames) });
  });

  /** Every page that names programs calls it: the names of another service subject may be in hand. */
  load(serviceSubjectId: Id) {
    const isKnown = this.subject() === String(serviceSubjectId) && this.state() !== 'usual';
    if (!serviceSubjectId || isKnown) return;
    this.subject.set(String(serviceSubjectId));
    this.own.set(undefined);
    this.state.set('asking');
    const isStillWanted = () => this.subject() === String(serviceSubjectId);

    this.client.getWorkPrograms({ serviceSubjectId }).subscribe({
      next: ({ code, data }) => {
        if (!isStillWanted()) return;
        const known = code === 0 ? data : undefined;
        if (known) this.storage.setItem(KEY, JSON.stringify(known));
        else this.storage.removeItem(KEY);
        this.own.set(known);
        this.state.set(known ? 'known' : 'usual');
      },
      error: () => isStillWanted() && this.state.set('usual'),
    });
  }
}
