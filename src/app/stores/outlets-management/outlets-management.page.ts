import { Component, computed, inject, input, linkedSignal, OnInit, signal } from '@angular/core';
import { type CreateStoresRequest, type ListedStore, NO_BUSINESS } from '@api/sales-points.records';
import { SalesPointsService } from '@api/sales-points.service';
import type { Id } from '@api/values';
import { PermissionService } from '@core/permission.service';
import type { RequestOptions } from '@core/request.service';
import { StorageService } from '@core/storage.service';
import { ToastService } from '@core/toast.service';
import { IonContent, IonFooter, NavController } from '@ionic/angular';
import { NorvubuttonComponent } from '@ui/buttons/norvubutton.component';
import { LoadStateComponent } from '@ui/empty/load-state.component';
import { command, type CommandSteps } from '@ui/flow/command';
import { draft } from '@ui/flow/draft';
import { latest } from '@ui/flow/latest';
import { leavePage } from '@ui/flow/leave-page';
import { uponNewest } from '@ui/flow/upon-newest';
import { addIcons, IconComponent } from '@ui/icons/icon.component';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { PickerService } from '@ui/pickers/picker.service';
import { PopupCustomComponent } from '@ui/popups/popup-custom.component';
import { chevronForward, createOutline, trashOutline } from 'ionicons/icons';
import { BUSINESSES } from '../parts/businesses';
import { refreshSubjects } from '../parts/refresh-subjects';
import { LAST_MOBILE, NewStoreSettingsComponent } from './new-store-settings.component';
import { OutletsCategorySelectComponent } from './outlets-category-select.component';
import { OutletsPointInfoComponent } from './outlets-point-info.component';
import {
  createRequest,
  formOf,
  formProblem,
  isTooLong,
  MOST_NAMES,
  needsRouter,
  NEW_STORE,
  newSettings,
  settingsOf,
  settingsProblem,
  type AllSettings,
  type StoreForm,
  type StoreName,
  TOO_LONG,
  updateRequest,
} from './store-form';
import { type BusinessChange, StoreSettingsComponent } from './store-settings.component';

addIcons({ chevronForward, createOutline, trashOutline });

interface StoreList {
  /** A service subject without any may come without a list. */
  stores: ListedStore[] | null;
}

/** Creates the stores of a building, or shows, changes and deletes one. */
@Component({
  selector: 'app-outlets-management',
  imports: [
    IonContent,
    IonFooter,
    IconComponent,
    LoadStateComponent,
    NavHeaderComponent,
    NewStoreSettingsComponent,
    NorvubuttonComponent,
    OutletsCategorySelectComponent,
    OutletsPointInfoComponent,
    PopupCustomComponent,
    StoreSettingsComponent,
  ],
  templateUrl: './outlets-management.page.html',
  styleUrl: './outlets-management.page.css',
})
export class OutletsManagementPage implements OnInit {
  private readonly salesPoints = inject(SalesPointsService);
  private readonly pickers = inject(PickerService);
  private readonly permissions = inject(PermissionService);
  private readonly storage = inject(StorageService);
  private readonly toast = inject(ToastService);
  private readonly nav = inject(NavController);
  private readonly leave = leavePage();
  private readonly uponNewest = uponNewest();
  private readonly refreshList = refreshSubjects(() => this.stored.reload());

  /** "add" or "detail". */
  readonly type = input.required<string>();
  readonly serviceSubjectId = input<string>();
  readonly serviceSubjectName = input<string>();
  /** The businesses that a new store begins with, as JSON. */
  readonly businessType = input<string>();
  readonly storeId = input<string>();
  readonly storeName = input<string>();
  readonly approvedStatus = input<string>();

  protected readonly isNew = computed(() => this.type() !== 'detail');
  protected readonly mayUpdate = computed(() => this.permissions.checkPermission('storeUpdate'));
  protected readonly nameIsFixed = computed(() => this.approvedStatus() === '02');

  protected readonly stored = latest((storeId: Id) => this.salesPoints.getStoreDetail(storeId));
  protected readonly subject = linkedSignal(() => ({
    serviceSubjectId: this.serviceSubjectId() ?? '',
    serviceSubjectName: this.serviceSubjectName() ?? '',
  }));
  /** Drafts of their own, as are the settings of each business: what a colleague changes beside his own changes stays. */
  protected readonly businesses = draft(() =>
    this.isNew() ? readFlags(this.businessType()) : (this.stored.value()?.businessType ?? NO_BUSINESS),
  );
  private readonly details = draft(() => {
    if (this.isNew()) return NEW_STORE;
    const stored = this.stored.value();
    return stored && formOf(stored);
  });
  /** Absent until there is something to fill in: a record that has not come must not be written over. */
  protected readonly form = computed((): StoreForm | undefined => {
    const details = this.details();
    return details && { ...details, businessType: this.businesses() };
  });
  /** What the businesses of new stores begin with. */
  protected readonly common = signal(newSettings('washer'));
  private readonly drafts = BUSINESSES.map(({ code }) =>
    draft(() => settingsOf(this.stored.value() ?? NO_STORE)[code]),
  );
  protected readonly settings = computed(
    () => Object.fromEntries(this.drafts.map(draft => [draft().category, draft()])) as AllSettings,
  );
  protected readonly deviceCounts = computed(() => this.stored.value()?.businessDeviceCount ?? {});

  protected readonly mayAddName = computed(() => this.isNew() && this.form()!.names.length < MOST_NAMES);
  protected readonly needsRouter = computed(() => needsRouter(this.form()?.businessType ?? NO_BUSINESS));
  protected readonly deviceTiles = computed(() => {
    const counts = this.deviceCounts();
    const showers = (counts.showerRoom ?? 0) + (counts.showerPublic ?? 0);
    return [
      { name: '洗烘', count: counts.washer ?? 0, route: '/washer-home/device-list/0' },
      { name: '饮用水', count: counts.water ?? 0, route: '/clearwater-home/devices-list/0' },
      { name: '淋浴', count: showers, route: '/shower-home/device-list/0' },
      { name: '电源', count: counts.controlBox ?? 0, route: '' },
    ];
  });

  /** The name in the dialog of an approved store. */
  protected readonly renamed = signal<StoreName | undefined>(undefined);

  protected readonly save = command(() => {
    const problem = this.problem();
    if (problem) return problem;
    const { mobile = '' } = this.common();
    return {
      busy: '正在保存',
      send: this.isNew()
        ? this.create(createRequest(this.form()!, this.common(), this.subject().serviceSubjectId))
        : this.update(this.storeId()!),
      reload: this.refreshList,
      changed: () => {
        if (this.isNew()) this.storage.setItem(LAST_MOBILE, mobile);
      },
      said: () => '操作成功',
      done: () => this.leave(),
    };
  });

  protected readonly remove = command(() => {
    const storeId = String(this.storeId());
    const isThere = ({ stores }: StoreList) => !!stores?.some(store => String(store.storeId) === storeId);
    return {
      ask: { header: '温馨提示', message: '请确认，是否删除该营业点？', confirm: '确定' },
      busy: '正在删除',
      send: () => this.salesPoints.deleteStore({ storeId }),
      reload: this.refreshList,
      said: () => '营业点已删除',
      done: () => this.leave(),
    };
  });

  ngOnInit() {
    const storeId = this.storeId();
    if (!this.isNew() && storeId) this.stored.load(storeId);
  }

  /** On the way back: what he has removed meanwhile no longer keeps a business open. */
  ionViewWillEnter() {
    if (this.stored.value()) void this.stored.reload();
  }

  protected change(change: Partial<StoreForm>) {
    this.details.update(details => details && { ...details, ...change });
  }

  protected changeSettings({ category, ...change }: BusinessChange) {
    const settings = this.drafts.find(draft => draft().category === category);
    settings?.update(before => ({ ...before, ...change }));
  }

  protected async chooseSubject() {
    if (!this.isNew()) return;
    const { serviceSubjectId } = this.subject();
    const [chosen] =
      (await this.pickers.pickServiceSubject(serviceSubjectId ? [serviceSubjectId] : [])) ?? [];
    if (!chosen) return;
    const { serviceSubjectName } = chosen;
    this.subject.set({ serviceSubjectId: String(chosen.serviceSubjectId), serviceSubjectName });
  }

  protected setName(index: number, change: Partial<StoreName>) {
    this.setNames(names => names.map((name, at) => (at === index ? { ...name, ...change } : name)));
  }

  protected addName() {
    this.setNames(names => [...names, { buildingName: names[0].buildingName, floor: '' }]);
  }

  protected removeName(index: number) {
    this.setNames(names => names.filter((_, at) => at !== index));
  }

  protected rename() {
    if (this.mayUpdate()) this.renamed.set(this.form()?.names[0]);
  }

  protected editRenamed(change: Partial<StoreName>) {
    this.renamed.update(name => name && { ...name, ...change });
  }

  protected confirmRenamed() {
    const name = this.renamed();
    if (!name) return;
    const problem = renameProblem(name);
    if (problem) {
      this.toast.showToast(problem);
      return;
    }
    this.change({ names: [name] });
    this.renamed.set(undefined);
  }

  protected viewDevices(route: string) {
    if (!route) {
      this.toast.showToast('敬请期待');
      return;
    }
    const queryParams = { serviceSubjectId: this.serviceSubjectId(), storeId: this.storeId() };
    this.nav.navigateForward(route, { queryParams });
  }

  protected viewRooms() {
    const queryParams = {
      serviceSubjectId: this.serviceSubjectId(),
      storeId: this.storeId(),
      storeName: this.storeName(),
    };
    this.nav.navigateForward('/room-management', { queryParams });
  }

  private create(request: CreateStoresRequest): CommandSteps<unknown>['send'] {
    const areThere = ({ stores }: StoreList) =>
      request.name.every(name => stores?.some(store => store.name === name));
    const create = this.salesPoints.createStoreDetail(request);
    // Without one there is no list to look into: the platform says what is missing.
    if (!request.serviceSubjectId) return () => create;
    return () => create;
  }

  private update(storeId: Id): CommandSteps<unknown>['send'] {
    return () =>
      this.uponNewest(this.stored, () => {
        const request = updateRequest(storeId, this.form()!, this.settings());
        return this.salesPoints.updateStoreDetail(request);
      });
  }

  private storesOf(serviceSubjectId: Id) {
    return this.salesPoints.getSalesPoints({
      keyword: '',
      serviceSubjectId,
      approvedStatus: -1,
      storeIds: [],
    });
  }

  private setNames(change: (names: StoreName[]) => StoreName[]) {
    this.details.update(details => details && { ...details, names: change(details.names) });
  }

  private problem() {
    const form = this.form()!;
    const problem = formProblem(form, this.isNew());
    if (problem) return problem;
    if (this.isNew()) return settingsProblem([{ name: '', settings: this.common() }]);
    const open = BUSINESSES.filter(({ code }) => form.businessType[code] === 1);
    return settingsProblem(open.map(({ code, tab }) => ({ name: tab, settings: this.settings()[code] })));
  }
}

const NO_STORE = { name: '', address: '', coordinate: ['', ''] as [string, string], businessType: {} };

/** A page that leads here names the businesses it needs. What can't be read counts as none. */
function readFlags(json?: string): StoreForm['businessType'] {
  try {
    return { ...NO_BUSINESS, ...JSON.parse(json ?? '{}') };
  } catch {
    return NO_BUSINESS;
  }
}

function renameProblem(name: StoreName) {
  if (isTooLong(name)) return TOO_LONG;
  if (!name.buildingName || name.buildingName.includes(' ')) return '楼名不能为空或包含空格';
  if (!name.floor || name.floor.includes(' ')) return '楼层不能为空或包含空格';
  return undefined;
}
