import { Component, computed, inject, linkedSignal, signal } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import type { ServiceSubjectStores } from '@api/sales-points.records';
import { SalesPointsService } from '@api/sales-points.service';
import type { Id } from '@api/values';
import { IonContent } from '@ionic/angular';
import { EmptyDataComponent } from '@ui/empty/empty-data.component';
import { LoadStateComponent } from '@ui/empty/load-state.component';
import { latest } from '@ui/flow/latest';
import { type ChosenServiceSubject, StoresSelectorService } from '@ui/holders/stores-selector.service';
import { addIcons, IconComponent } from '@ui/icons/icon.component';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { leaveWith } from '@ui/pickers/leave-with';
import { checkmarkCircle, ellipseOutline } from 'ionicons/icons';
import { PickerFooterComponent } from '../parts/picker-footer.component';
import { SearchRowComponent } from '../parts/search-row.component';

addIcons({ checkmarkCircle, ellipseOutline });

/** Where other screens let the operator choose a service subject. A choice outlives the searches for others. */
@Component({
  selector: 'app-service-subject-select',
  imports: [
    EmptyDataComponent,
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
  private readonly opening = inject(StoresSelectorService).enterServiceSubjects();
  private readonly leave = leaveWith(this.opening);
  private readonly preset = Array.isArray(this.opening.preset) ? this.opening.preset : [];

  private readonly mode = inject(ActivatedRoute).snapshot.paramMap.get('mode');
  protected readonly chooses = this.mode === 'modify' || this.mode === 'multiple';
  protected readonly searchKey = signal('');

  protected readonly listed = latest((keyword: string) =>
    this.salesPoints.getFiltrateServiceSubject({ keyword }),
  );
  /** The newest list. One that doesn't come leaves the one in hand. */
  protected readonly subjects = linkedSignal<
    ServiceSubjectStores[] | undefined,
    ChosenServiceSubject[] | undefined
  >({
    source: this.listed.value,
    computation: (list, before) => (list ? this.offered(list) : before?.value),
  });
  /** While another list is on its way, the one in hand answers the wrong search. */
  protected readonly shown = computed(() => (this.listed.state() === 'loading' ? [] : this.subjects()));
  /** Each list brings back those chosen from the start that it holds. */
  protected readonly chosen = linkedSignal<ChosenServiceSubject[] | undefined, ChosenServiceSubject[]>({
    source: this.subjects,
    computation: (list, before) => this.preselect(list ?? [], before?.value ?? []),
  });

  constructor() {
    this.load();
  }

  protected search(text: string) {
    this.searchKey.set(text);
    this.load();
  }

  private load() {
    this.listed.load(this.searchKey());
  }

  protected isChosen(subject: ChosenServiceSubject) {
    return !this.chooses || holds(this.chosen(), subject);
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
    if (this.subjects()) this.leave(this.chosen());
  }

  /** Who only looks sees what was handed over, not everything there is. */
  private offered(list: ServiceSubjectStores[]): ChosenServiceSubject[] {
    const entries = list.map(({ serviceSubjectId, serviceSubjectName }) => ({
      serviceSubjectId,
      serviceSubjectName,
    }));
    return this.chooses ? entries : entries.filter(entry => names(this.preset.flat(), entry));
  }

  private preselect(list: ChosenServiceSubject[], chosen: ChosenServiceSubject[]) {
    const [first] = this.preset;
    if (this.mode === 'modify') {
      const preset = list.findLast(subject => names([first].flat(), subject));
      return preset ? [preset] : chosen;
    }
    const added = list.filter(subject => names([first ?? []].flat(), subject) && !holds(chosen, subject));
    return [...chosen, ...added];
  }
}

const isSame = (one: ChosenServiceSubject, other: ChosenServiceSubject) =>
  String(one.serviceSubjectId) === String(other.serviceSubjectId);

const holds = (list: ChosenServiceSubject[], subject: ChosenServiceSubject) =>
  list.some(one => isSame(one, subject));

/** Some screens know a service subject only by its name. */
const names = (ids: (Id | undefined)[], { serviceSubjectId, serviceSubjectName }: ChosenServiceSubject) =>
  ids.some(id => String(id) === String(serviceSubjectId) || id === serviceSubjectName);
