import { Component, computed, inject, linkedSignal, signal } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import type { ServiceSubjectStores, StoreEntry } from '@api/sales-points.records';
import { SalesPointsService } from '@api/sales-points.service';
import type { Id } from '@api/values';
import { ToastService } from '@core/toast.service';
import { IonContent, NavController } from '@ionic/angular';
import { ToggleComponent } from '@ui/buttons/toggle.component';
import { CheckPermissionDirective } from '@ui/directives/check-permission.directive';
import { LoadStateComponent } from '@ui/empty/load-state.component';
import { latest } from '@ui/flow/latest';
import {
  type SelectorPreset,
  type StaffScopePreset,
  StoresSelectorService,
} from '@ui/holders/stores-selector.service';
import { IconComponent } from '@ui/icons/icon.component';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { leaveWith } from '@ui/pickers/leave-with';
import { PopupCustomComponent } from '@ui/popups/popup-custom.component';
import { PickerFooterComponent } from '../parts/picker-footer.component';
import { SearchRowComponent } from '../parts/search-row.component';
import { SubjectCardComponent } from '../parts/subject-card.component';

interface StoreRow extends StoreEntry {
  isChosen: boolean;
}

interface SubjectRow extends ServiceSubjectStores {
  stores: StoreRow[];
  showChild: boolean;
  /** Whether the staff member is given the new stores of this service subject, too. */
  enable?: boolean;
}

/** Where every other screen lets the operator choose one store or any number of them. */
@Component({
  selector: 'app-stores-selector',
  imports: [
    CheckPermissionDirective,
    IonContent,
    IconComponent,
    LoadStateComponent,
    NavHeaderComponent,
    PickerFooterComponent,
    PopupCustomComponent,
    SearchRowComponent,
    SubjectCardComponent,
    ToggleComponent,
  ],
  templateUrl: './stores-selector.page.html',
  styleUrl: '../parts/store-line.css',
})
export class StoresSelectorPage {
  private readonly salesPoints = inject(SalesPointsService);
  private readonly toast = inject(ToastService);
  private readonly nav = inject(NavController);
  private readonly opening = inject(StoresSelectorService).stores.enter();
  private readonly leave = leaveWith(this.opening);

  // The route and its query both have a "type", so neither can be an input.
  private readonly route = inject(ActivatedRoute).snapshot;
  protected readonly mode = this.route.paramMap.get('type');
  private readonly business = this.route.queryParamMap.get('type') ?? '';
  /** A staff member's scope is chosen: whole service subjects can be handed over, with the stores to come. */
  protected readonly isSpecial = this.route.queryParamMap.get('isSpecial') === '1';

  private readonly preset = this.presetOf(this.opening.preset);

  protected readonly searchKey = signal('');
  protected readonly explaining = signal(false);

  protected readonly listed = latest((query: { name: string; type: string }) =>
    this.salesPoints.getFiltrateServiceSubjectAndStores(query),
  );
  /** The newest list with its marks. A list that doesn't come leaves the one in hand. */
  protected readonly subjects = linkedSignal<ServiceSubjectStores[] | undefined, SubjectRow[] | undefined>({
    source: this.listed.value,
    computation: (list, before) => list?.map(subject => this.preselect(subject)) ?? before?.value,
  });
  protected readonly chosen = computed(() =>
    (this.subjects() ?? []).flatMap(({ serviceSubjectId, serviceSubjectName, enable, stores }) =>
      stores
        .filter(store => store.isChosen)
        .map(store => ({ ...store, serviceSubjectId, serviceSubjectName, enable })),
    ),
  );

  /** Also on the way back from a search or from adding a store: the list is asked anew. */
  ionViewWillEnter() {
    this.load();
  }

  protected search(text: string) {
    this.searchKey.set(text.slice(text.lastIndexOf('_') + 1));
    this.load();
  }

  private load() {
    this.listed.load({ name: this.searchKey(), type: this.business });
  }

  protected fold(subject: SubjectRow) {
    this.change(subject, { showChild: !subject.showChild });
  }

  protected choose(store: StoreRow, subject: SubjectRow) {
    if (this.mode === 'readonly') return;
    if (this.isSpecial && subject.enable) {
      this.toast.showToast('您已开启‘自动更新营业点’，无法修改营业点范围');
      return;
    }
    const others = this.mode === 'multiple';
    this.mark(row => (row === store ? !row.isChosen : others && row.isChosen));
  }

  /** Also one without stores: there is nothing left to choose in it. */
  protected isWhole({ stores }: SubjectRow) {
    return stores.every(store => store.isChosen);
  }

  protected chooseAll(subject: SubjectRow) {
    const whole = this.isWhole(subject);
    this.change(subject, { stores: marked(subject, !whole), showChild: subject.showChild || !whole });
  }

  protected handOver(subject: SubjectRow) {
    const enable = !subject.enable;
    this.change(subject, { enable, stores: marked(subject, enable) });
  }

  protected clear() {
    this.mark(() => false);
  }

  protected confirm() {
    // Before a list has come, nobody knows what is chosen: an empty answer would undo the asker's choice.
    if (this.subjects()) this.leave(this.chosen());
  }

  protected addStore({ serviceSubjectId, serviceSubjectName }: SubjectRow) {
    this.nav.navigateForward('/outlets-management/add', {
      queryParams: { serviceSubjectId, serviceSubjectName },
    });
  }

  private presetOf(preset: SelectorPreset = []): Partial<StaffScopePreset> {
    if (!Array.isArray(preset)) return preset;
    return this.isSpecial ? {} : { storeIds: preset.flat() };
  }

  private preselect(subject: ServiceSubjectStores): SubjectRow {
    const { storeIds, serviceSubjectId } = this.preset;
    const enable = holds(serviceSubjectId, subject.serviceSubjectId);
    const stores = subject.stores.map(store => ({ ...store, isChosen: holds(storeIds, store.storeId) }));
    const row = { ...subject, stores, showChild: stores.some(store => store.isChosen) };
    return this.isSpecial && stores.length ? { ...row, enable } : row;
  }

  private mark(isChosen: (store: StoreRow) => boolean) {
    this.subjects.update(list =>
      list?.map(subject => ({
        ...subject,
        stores: subject.stores.map(store => ({ ...store, isChosen: isChosen(store) })),
      })),
    );
  }

  private change(subject: SubjectRow, change: Partial<SubjectRow>) {
    this.subjects.update(list => list?.map(row => (row === subject ? { ...row, ...change } : row)));
  }
}

const marked = ({ stores }: SubjectRow, isChosen: boolean) => stores.map(store => ({ ...store, isChosen }));

/** Ids are compared as texts: a route carries them as text, a reply as numbers. */
const holds = (ids: Id[] = [], id: Id) => ids.some(one => String(one) === String(id));
