import { Component, computed, DestroyRef, inject, input, signal } from '@angular/core';
import type { Room } from '@api/sales-points.records';
import { SalesPointsService } from '@api/sales-points.service';
import type { Id } from '@api/values';
import { PermissionService } from '@core/permission.service';
import type { RequestOptions } from '@core/request.service';
import { ToastService } from '@core/toast.service';
import { ActionSheetController, AlertController, IonContent, IonFooter, NavController } from '@ionic/angular';
import { QUIET_BUTTON, RED_BUTTON } from '@ui/buttons/button-styles';
import { NorvubuttonComponent } from '@ui/buttons/norvubutton.component';
import { EmptyDataComponent } from '@ui/empty/empty-data.component';
import { LoadStateComponent } from '@ui/empty/load-state.component';
import { command } from '@ui/flow/command';
import { latest } from '@ui/flow/latest';
import { addIcons, IconComponent } from '@ui/icons/icon.component';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { PopupCustomComponent } from '@ui/popups/popup-custom.component';
import { showOnce } from '@ui/popups/show-once';
import { bedOutline, checkmarkCircle, ellipseOutline } from 'ionicons/icons';
import { refreshSubjects } from '../parts/refresh-subjects';
import { toggled } from '../parts/toggled';

addIcons({ bedOutline, checkmarkCircle, ellipseOutline });

/** What is bound in a room that can take one more device lies below this. */
const FULL = 3;
const isEmpty = ({ categoryType }: Room) => categoryType === 0;

/** The rooms of a store: adds them one by one, deletes those without a device, and leads to binding a shower in one. */
@Component({
  selector: 'app-room-management',
  imports: [
    EmptyDataComponent,
    IonContent,
    IonFooter,
    IconComponent,
    LoadStateComponent,
    NavHeaderComponent,
    NorvubuttonComponent,
    PopupCustomComponent,
  ],
  templateUrl: './room-management.page.html',
  styleUrl: './room-management.page.css',
})
export class RoomManagementPage {
  private readonly salesPoints = inject(SalesPointsService);
  private readonly permissions = inject(PermissionService);
  private readonly toast = inject(ToastService);
  private readonly alerts = inject(AlertController);
  private readonly sheets = inject(ActionSheetController);
  private readonly nav = inject(NavController);
  private readonly screen = inject(DestroyRef);
  private readonly refreshList = refreshSubjects(() => this.rooms.reload());

  readonly storeId = input<string>();
  readonly storeName = input<string>();
  readonly serviceSubjectId = input<string>();

  protected readonly quiet = QUIET_BUTTON;
  protected readonly danger = RED_BUTTON;
  protected readonly mayManage = computed(() => this.permissions.checkPermission('roomManage'));
  private readonly store = latest((storeId: Id) => this.salesPoints.getStoreDetail(storeId));
  protected readonly rooms = latest((storeId: Id) =>
    this.salesPoints.getRoomList({ storeId, page: 1, size: 9999 }),
  );
  protected readonly count = computed(() => this.rooms.value()?.length ?? 0);

  protected readonly deleting = signal(false);
  private readonly marked = signal<ReadonlySet<Id>>(new Set());
  /** Without those where a colleague has bound a device meanwhile: they have lost their mark. */
  protected readonly deleteList = computed(() =>
    (this.rooms.value() ?? [])
      .filter(room => isEmpty(room) && this.marked().has(room.id))
      .map(({ id }) => id),
  );

  protected readonly create = command((name: string) => ({
    busy: '请稍后...',
    send: () => this.salesPoints.createRoom({ ...this.place(), name }),
    reload: () => this.renew(),
    said: () => this.toWhoLeft('房间已新建'),
  }));

  protected readonly createNext = command(() => ({
    busy: '请稍后...',
    send: () => this.salesPoints.createNextRoom(this.place()),
    reload: () => this.renew(),
    said: () => this.toWhoLeft('房间已新建'),
  }));

  protected readonly remove = command(() => {
    const roomIds = this.deleteList();
    if (!roomIds.length) return '请选择需要删除的房间';
    return {
      busy: '请稍后...',
      send: () => this.salesPoints.deleteRoom({ storeId: this.place().storeId, roomIds }),
      reload: () => this.renew(),
      changed: () => this.setDeleting(false),
      said: () => this.toWhoLeft('房间已删除'),
    };
  });

  /** A store that has not come is asked for again. */
  private readonly offerBinding = command(async (room: Room, given) => {
    const { businessType, businessDeviceCount } = this.store.value() ?? (await given(this.store.reload()));
    const takesDevices = businessType.airConditioner || businessType.showerRoom;
    if (takesDevices && room.categoryType < FULL) {
      void this.showDevicesFor(room, !!businessType.showerRoom && !businessDeviceCount?.showerRoom);
    }
    return undefined;
  });

  /** Also on the way back from binding a shower. */
  ionViewWillEnter() {
    const storeId = this.storeId();
    if (!storeId || !this.serviceSubjectId()) return;
    this.store.load(storeId);
    this.rooms.load(storeId);
  }

  protected setDeleting(deleting: boolean) {
    this.deleting.set(deleting);
    this.marked.set(new Set());
  }

  protected isMarked(room: Room) {
    return this.marked().has(room.id);
  }

  protected choose(room: Room) {
    if (!this.deleting()) this.offerBinding(room);
    else if (isEmpty(room)) this.marked.update(marked => toggled(marked, room.id));
  }

  protected addRoom() {
    void showOnce(this.alerts, {
      header: '新建房间',
      inputs: [{ name: 'room', type: 'tel', placeholder: '输入房间号' }],
      buttons: [
        { text: '取消', role: 'cancel' },
        { text: '新建', handler: ({ room }: { room: string }) => this.accept(room) },
      ],
    });
  }

  /** False keeps the dialog open for a correction. */
  private accept(room: string) {
    const problem = !room ? '房间号不得为空' : /^\d{1,6}$/.test(room) ? '' : '请输入1-6位数字';
    if (problem) this.toast.showToast(problem);
    else this.create(room);
    return !problem;
  }

  private async showDevicesFor(room: Room, takesShower: boolean) {
    const { role } = await showOnce(this.sheets, {
      header: `${this.storeName()}-${room.name}`,
      subHeader: '快速绑定房间设备',
      buttons: takesShower ? [{ text: '+ 添加淋浴蓝牙水控', role: 'shower' }] : [],
    });
    if (role !== 'shower') return;
    this.nav.navigateForward('/shower-home/ble-bind', {
      queryParams: { ...this.place(), storeName: this.storeName(), roomId: room.id, roomName: room.name },
    });
  }

  /** Who has left may be back already, on another page that counts the rooms. */
  private renew() {
    if (this.screen.destroyed) this.refreshList();
    else void this.rooms.reload();
  }

  /** The list itself shows it to whoever is still here. */
  private toWhoLeft(words: string) {
    return this.screen.destroyed ? words : '';
  }

  private place() {
    return { storeId: this.storeId()!, serviceSubjectId: this.serviceSubjectId()! };
  }
}
