/*
 * Runs one screen in two modes, chosen by the type input. For an existing store, ngOnInit loads
 * the record into stored, and form and settings are derived from it and then take the operator's
 * edits; a new store starts from defaults and the route's inputs instead. Edits stay in these
 * signals until save, which lets wrong() check them first and then sends a create or an update
 * request. Saving and deleting both leave the page when done.
 */
import { Component, computed, inject, input, linkedSignal, OnInit, signal } from '@angular/core';
import { SalesPointsService } from '@api/sales-points.service';
import type { Id } from '@api/values';
import { tellsList } from '@ui/flow/tells-list';
import { PermissionService } from '@core/permission.service';
import { StorageService } from '@core/storage.service';
import { ToastService } from '@core/toast.service';
import { IonContent, IonFooter, NavController } from '@ionic/angular';
import { NorvubuttonComponent } from '@ui/buttons/norvubutton.component';
import { LoadStateComponent } from '@ui/empty/load-state.component';
import { command } from '@ui/flow/command';
import { latest } from '@ui/flow/latest';
import { leavePage } from '@ui/flow/leave-page';
import type { ChosenServiceSubject } from '@ui/holders/stores-selector.service';
import { IconComponent } from '@ui/icons/icon.component';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { PickerService } from '@ui/pickers/picker.service';
import { PopupCustomComponent } from '@ui/popups/popup-custom.component';
import { BUSINESSES } from '../parts/businesses';
import { LAST_MOBILE, NewStoreSettingsComponent } from './new-store-settings.component';
import { OutletsCategorySelectComponent } from './outlets-category-select.component';
import { OutletsPointInfoComponent } from './outlets-point-info.component';
import {
  createRequest,
  formOf,
  MOST_NAMES,
  needsRouter,
  NEW_STORE,
  newSettings,
  settingsOf,
  type StoreForm,
  type StoreName,
  updateRequest,
  wrongForm,
  wrongNewName,
  wrongSettings,
} from './store-form';
import { StoreSettingsComponent } from './store-settings.component';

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
  private readonly news = tellsList('salesPointsHomeRefresh');
  private readonly nav = inject(NavController);
  private readonly leave = leavePage();

  /** "add" or "detail". */
  readonly type = input.required<string>();
  readonly serviceSubjectId = input<string>();
  readonly serviceSubjectName = input<string>();
  /** The businesses that a new store begins with, as JSON. */
  readonly businessType = input<string>();
  readonly storeId = input<string>();
  readonly storeName = input<string>();
  readonly approvedStatus = input<string>();

  /**
   * Whatever is not exactly "detail" counts as a new store.
   */
  protected readonly isNew = computed(() => this.type() !== 'detail');
  protected readonly mayUpdate = computed(() => this.permissions.checkPermission('storeUpdate'));
  protected readonly nameIsFixed = computed(() => this.approvedStatus() === '02');

  protected readonly stored = latest((storeId: Id) => this.salesPoints.getStoreDetail(storeId));
  /**
   * Starts from the route's inputs and can be overwritten by chooseSubject; a later change of
   * those inputs resets it.
   */
  protected readonly subject = linkedSignal((): Partial<ChosenServiceSubject> => ({
    serviceSubjectId: this.serviceSubjectId(),
    serviceSubjectName: this.serviceSubjectName(),
  }));
  /** Absent until there is something to fill in: a record that has not come must not be written over. */
  protected readonly form = linkedSignal((): StoreForm | undefined => {
    // The form is built anew whenever the stored record changes, which discards edits made up to
    // then.
    const stored = this.stored.value();
    if (!this.isNew()) return stored && formOf(stored);
    // The text has to be valid JSON, since JSON.parse throws on anything else. A missing or empty
    // text leaves the businesses of NEW_STORE.
    const businessType = this.businessType();
    return businessType ? { ...NEW_STORE, businessType: JSON.parse(businessType) } : NEW_STORE;
  });
  /** What all businesses of new stores begin with. */
  protected readonly common = signal(newSettings('washer'));
  /** What each business of an existing store has. */
  protected readonly settings = linkedSignal(() => settingsOf(this.stored.value()?.businessInfos));
  protected readonly deviceCounts = computed(() => this.stored.value()?.businessDeviceCount ?? {});

  /**
   * isNew is tested first, so the form is not read while the record of an existing store is still
   * absent. With 19 names one more may be added, with 20 none.
   */
  protected readonly mayAddName = computed(() => this.isNew() && this.form()!.names.length < MOST_NAMES);
  protected readonly needsRouter = computed(() => needsRouter(this.form()!.businessType));
  /**
   * Missing counts become 0, and both kinds of shower share a tile: 2 in showerRoom and 3 in
   * showerPublic show as 5. An empty route marks a tile without a page, which viewDevices answers
   * with a toast.
   */
  protected readonly deviceTiles = computed(() => {
    const { washer = 0, water = 0, showerRoom = 0, showerPublic = 0, controlBox = 0 } = this.deviceCounts();
    return [
      { name: '洗烘', count: washer, route: '/washer-home/device-list/0' },
      { name: '饮用水', count: water, route: '/clearwater-home/devices-list/0' },
      { name: '淋浴', count: showerRoom + showerPublic, route: '/shower-home/device-list/0' },
      { name: '电源', count: controlBox, route: '' },
    ];
  });

  /** The name in the dialog of an approved store. */
  protected readonly renamed = signal<StoreName | undefined>(undefined);

  /**
   * A problem found by wrong() is returned as text in place of the request, so there is nothing to
   * send. An empty text is falsy and lets the request object through.
   */
  protected readonly save = command(
    () =>
      this.wrong() || {
        send: () => (this.isNew() ? this.create() : this.update()),
        ...this.news,
        // This has to stand after the spread of news, whose own changed it replaces; it calls that
        // one itself so that the list is still told.
        changed: () => {
          // Kept for new stores alone. The phone is present here because wrong() turns away a new
          // store without one.
          if (this.isNew()) this.storage.setItem(LAST_MOBILE, this.common().mobile!);
          this.news.changed();
        },
        said: () => '操作成功',
        done: () => this.leave(),
      },
  );

  protected readonly remove = command(() => ({
    ask: { header: '温馨提示', message: '请确认，是否删除该营业点？', confirm: '确定' },
    busy: 'loading...',
    send: () => this.salesPoints.deleteStore({ storeId: this.storeId()! }),
    ...this.news,
    said: () => '营业点已删除',
    done: () => this.leave(),
  }));

  /**
   * The inputs are not yet set in the constructor, and reading the required type there would
   * throw, so loading waits for this hook.
   */
  ngOnInit() {
    const storeId = this.storeId();
    if (!this.isNew() && storeId) this.stored.load(storeId);
  }

  /**
   * Merges one level deep, so names and place must be passed whole. While there is no form yet,
   * the change is dropped.
   */
  protected change(change: Partial<StoreForm>) {
    this.form.update(form => form && { ...form, ...change });
  }

  /**
   * The subject can be chosen just for a new store; an update request does not carry it. A picker
   * that returns nothing or an empty list leaves the present subject in place.
   */
  protected async chooseSubject() {
    if (!this.isNew()) return;
    const { serviceSubjectId } = this.subject();
    const chosen = await this.pickers.pickServiceSubject(serviceSubjectId ? [serviceSubjectId] : []);
    if (chosen?.length) this.subject.set(chosen[0]);
  }

  /**
   * Copies the list and the changed name, so that the form signal sees new values; the other names
   * are passed on as they are.
   */
  protected setName(index: number, change: Partial<StoreName>) {
    const names = this.form()!.names.map((name, at) => (at === index ? { ...name, ...change } : name));
    this.change({ names });
  }

  /**
   * Needs at least one name, as the new one takes over the first building name: after "A座" and "1"
   * comes "A座" with an empty floor. The limit is worked out in mayAddName, not here.
   */
  protected addName() {
    const { names } = this.form()!;
    this.change({ names: [...names, { buildingName: names[0].buildingName, floor: '' }] });
  }

  protected removeName(index: number) {
    this.change({ names: this.form()!.names.filter((_, at) => at !== index) });
  }

  /**
   * The dialog starts from the form's own name object. That is harmless to the form, because
   * editRenamed replaces the object and does not write into it.
   */
  protected rename() {
    if (this.mayUpdate()) this.renamed.set(this.form()!.names[0]);
  }

  protected editRenamed(change: Partial<StoreName>) {
    this.renamed.update(name => name && { ...name, ...change });
  }

  /**
   * Moves the name from the dialog to the form; the server learns of it with the next save. A
   * wrong name leaves the dialog's text as typed, so that it can be corrected.
   */
  protected confirmRenamed() {
    const name = this.renamed();
    if (!name) return;
    const wrong = wrongNewName(name);
    if (wrong) {
      this.toast.showToast(wrong);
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
    // An existing store's subject comes from the route, as chooseSubject cannot change it.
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

  /**
   * One request covers all the names in the form, with the common settings for every business that
   * is open.
   */
  private create() {
    const { serviceSubjectId } = this.subject();
    return this.salesPoints.createStoreDetail(createRequest(this.form()!, this.common(), serviceSubjectId));
  }

  private update() {
    return this.salesPoints.updateStoreDetail(updateRequest(this.storeId()!, this.form()!, this.settings()));
  }

  /**
   * Needs a form that is filled in. The form's own problems come before those of the settings, and
   * the first one found is returned, or an empty text.
   */
  private wrong() {
    const form = this.form()!;
    const open = BUSINESSES.filter(({ code }) => form.businessType[code] === 1);
    // The common settings have no name, so a missing phone reads "请输入客服电话"; for the water of an
    // existing store it reads "请输入饮用水客服电话". Closed businesses are left out, so their gaps do not
    // block saving.
    const settings = this.isNew()
      ? [{ name: '', settings: this.common() }]
      : open.map(({ code, tab }) => ({ name: tab, settings: this.settings()[code] }));
    return wrongForm(form, this.isNew()) || wrongSettings(settings);
  }
}
