import { Component, inject, linkedSignal, signal } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import type { ServiceSubjectStores } from '@api/sales-points.records';
import { SalesPointsService } from '@api/sales-points.service';
import type { Id } from '@api/values';
import { IonContent } from '@ionic/angular';
import { LoadStateComponent } from '@ui/empty/load-state.component';
import { latest } from '@ui/flow/latest';
import {
  type ChosenServiceSubject,
  type SelectorPreset,
  StoresSelectorService,
} from '@ui/holders/stores-selector.service';
import { IconComponent } from '@ui/icons/icon.component';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { leaveWith } from '@ui/pickers/leave-with';
import { PickerFooterComponent } from '../parts/picker-footer.component';
import { SearchRowComponent } from '../parts/search-row.component';

/** Where other screens let the operator choose a service subject, or show some. */
@Component({
  selector: 'app-service-subject-select',
  imports: [
    IonContent,
    IconComponent,
    LoadStateComponent,
    NavHeaderComponent,
    PickerFooterComponent,
    SearchRowComponent,
  ],
  templateUrl: './service-subject-select.page.html',
  styles: `
    .row > .icon {
      color: var(--accent);
    }
  `,
})
export class ServiceSubjectSelectPage {
  private readonly salesPoints = inject(SalesPointsService);
  private readonly opening = inject(StoresSelectorService).subjects.enter();
  private readonly leave = leaveWith(this.opening);

  private readonly mode = inject(ActivatedRoute).snapshot.paramMap.get('mode');
  protected readonly chooses = this.mode === 'modify' || this.mode === 'multiple';
  /** Ids, or names: some screens know a service subject only by its name. */
  private readonly preset = this.presetOf(this.opening.preset);
  protected readonly searchKey = signal('');

  protected readonly listed = latest((keyword: string) =>
    this.salesPoints.getFiltrateServiceSubject({ keyword }),
  );
  /** The list in hand stays until the next one comes. */
  protected readonly subjects = linkedSignal<
    ServiceSubjectStores[] | undefined,
    ChosenServiceSubject[] | undefined
  >({
    source: this.listed.value,
    computation: (list, before) => (list ? this.offered(list) : before?.value),
  });
  /** A choice outlives the searches for others, but each list chooses those again that were chosen from the start. */
  protected readonly chosen = linkedSignal<ChosenServiceSubject[] | undefined, ChosenServiceSubject[]>({
    source: this.subjects,
    computation: (list = [], before) => {
      const chosen = before?.value ?? [];
      const preset = list.filter(subject => this.isPreset(subject));
      if (this.mode === 'modify') return preset.length ? preset.slice(-1) : chosen;
      return [...chosen, ...preset.filter(subject => !holds(chosen, subject))];
    },
  });

  constructor() {
    this.search('');
  }

  protected search(text: string) {
    this.searchKey.set(text);
    this.listed.load(text);
  }

  protected isChosen(subject: ChosenServiceSubject) {
    return holds(this.chosen(), subject);
  }

  protected choose(subject: ChosenServiceSubject) {
    if (this.mode === 'modify') this.chosen.set([subject]);
    if (this.mode !== 'multiple') return;
    this.chosen.update(list =>
      holds(list, subject) ? list.filter(one => !isSame(one, subject)) : [...list, subject],
    );
  }

  protected clear() {
    this.chosen.set([]);
  }

  protected confirm() {
    // Before a list has come, nobody knows what is chosen: an empty answer would undo the asker's choice.
    if (this.subjects()) this.leave(this.chosen());
  }

  /** The first entry is the one chosen, or a list of those chosen; who only looks on is shown all. */
  private presetOf(preset?: SelectorPreset): Id[] {
    if (!Array.isArray(preset)) return [];
    return (this.chooses ? preset.slice(0, 1) : preset).flat();
  }

  private isPreset({ serviceSubjectId, serviceSubjectName }: ChosenServiceSubject) {
    return this.preset.some(id => String(id) === String(serviceSubjectId) || id === serviceSubjectName);
  }

  private offered(list: ServiceSubjectStores[]): ChosenServiceSubject[] {
    const entries = list.map(({ serviceSubjectId, serviceSubjectName }) => ({
      serviceSubjectId,
      serviceSubjectName,
    }));
    return this.chooses ? entries : entries.filter(entry => this.isPreset(entry));
  }
}

const isSame = (one: ChosenServiceSubject, other: ChosenServiceSubject) =>
  String(one.serviceSubjectId) === String(other.serviceSubjectId);

const holds = (list: ChosenServiceSubject[], subject: ChosenServiceSubject) =>
  list.some(one => isSame(one, subject));
