/*
 * Loads a store's record and its rooms each time the page is entered, and keeps both for the
 * actions on it. Adding, adding the next and deleting are commands that reload the rooms, which in
 * turn empties the marks for deletion. A tap on a room goes through `choose`, which either marks
 * it or offers to bind a device, depending on `deleting`. The store record is needed only for that
 * offer, to tell which devices the store may have.
 */
import { Component, computed, inject, input, linkedSignal, signal } from '@angular/core';
import type { Room } from '@api/sales-points.records';
import { SalesPointsService } from '@api/sales-points.service';
import type { Id } from '@api/values';
import { PermissionService } from '@core/permission.service';
import { ToastService } from '@core/toast.service';
import { ActionSheetController, AlertController, IonContent, IonFooter, NavController } from '@ionic/angular';
import { QUIET_BUTTON, RED_BUTTON } from '@ui/buttons/button-styles';
import { NorvubuttonComponent } from '@ui/buttons/norvubutton.component';
import { toggled } from '@ui/choosers/toggled';
import { LoadStateComponent } from '@ui/empty/load-state.component';
import { command } from '@ui/flow/command';
import { latest } from '@ui/flow/latest';
import { IconComponent } from '@ui/icons/icon.component';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { PopupCustomComponent } from '@ui/popups/popup-custom.component';
import { promptText } from '@ui/popups/prompt-text';
import { showOnce } from '@ui/popups/show-once';

/** What `categoryType` says of a room that can take no more devices. */
const FULL = 3;
const isEmpty = ({ categoryType }: Room) => categoryType === 0;

/** The rooms of a store: adds them one by one, deletes those without a device, and leads to binding a shower in one. */
@Component({
  selector: 'app-room-management',
  imports: [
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

  readonly storeId = input<string>();
  readonly storeName = input<string>();
  readonly serviceSubjectId = input<string>();

  protected readonly quiet = QUIET_BUTTON;
  protected readonly danger = RED_BUTTON;
  protected readonly mayManage = computed(() => this.permissions.checkPermission('roomManage'));
  private readonly store = latest((storeId: Id) => this.salesPoints.getStoreDetail(storeId));
  /**
   * The rooms are asked for as one page of up to 9999, so no further pages are ever loaded.
   */
  protected readonly rooms = latest((storeId: Id) =>
    this.salesPoints.getRoomList({ storeId, page: 1, size: 9999 }),
  );
  protected readonly count = computed(() => this.rooms.value()?.length ?? 0);

  protected readonly deleting = signal(false);
  /**
   * The marks hold the room objects themselves, not their ids. A reloaded list brings other
   * objects that the old marks would never match, so a new value of `rooms` starts an empty set.
   */
  protected readonly marked = linkedSignal<unknown, ReadonlySet<Room>>({
    source: this.rooms.value,
    computation: () => new Set(),
  });

  protected readonly addRoom = command(async (_, given) => {
    const name = await given(
      promptText(this.alerts, {
        header: '新建房间',
        placeholder: '输入房间号',
        digits: true,
        confirm: '新建',
        // `accepts` shows its own message and answers whether the text will do.
        accepts: room => this.accepts(room),
      }),
    );
    return {
      send: () => this.salesPoints.createRoom({ ...this.place(), name }),
      reload: () => this.rooms.reload(),
    };
  });

  protected readonly createNext = command(() => ({
    busy: 'loading...',
    // Sends no name, unlike `addRoom`; only the store and service subject go along.
    send: () => this.salesPoints.createNextRoom(this.place()),
    reload: () => this.rooms.reload(),
  }));

  protected readonly remove = command(() => {
    // Going through the loaded list and not the set gives the ids in list order and leaves out
    // marks that are no longer in it. With rooms 5, 6 and 7 and marks on 7 and 5, it sends [5, 7].
    const roomIds = (this.rooms.value() ?? []).filter(room => this.marked().has(room)).map(({ id }) => id);
    if (!roomIds.length) return '请选择需要删除的房间';
    return {
      busy: 'loading...',
      send: () => this.salesPoints.deleteRoom({ storeId: this.storeId()!, roomIds }),
      // Ends the deleting mode, which also clears the marks.
      done: () => this.setDeleting(false),
      reload: () => this.rooms.reload(),
    };
  });

  /** Also on the way back from binding a shower. */
  ionViewWillEnter() {
    const storeId = this.storeId();
    // Both ids are optional inputs, and `place` and `remove` assert that they are there. Without
    // either one nothing is loaded.
    if (!storeId || !this.serviceSubjectId()) return;
    this.store.load(storeId);
    this.rooms.load(storeId);
  }

  protected setDeleting(deleting: boolean) {
    this.deleting.set(deleting);
    // Marks are dropped on entering the mode as well as on leaving it, so a cancelled choice can't
    // come back with the next deletion.
    this.marked.set(new Set());
  }

  protected choose(room: Room) {
    // In deleting mode a room that isn't empty ignores the tap, so only rooms with `categoryType`
    // 0 can get into the marks.
    if (!this.deleting()) this.offerBinding(room);
    else if (isEmpty(room)) this.marked.update(marked => toggled(marked, room));
  }

  private accepts(room: string) {
    // Checks for emptiness first to give it its own message. "012" passes, as leading zeros are
    // allowed; "1234567" and "12a" don't.
    const wrong = !room ? '房间号不得为空' : /^\d{1,6}$/.test(room) ? '' : '请输入1-6位数字';
    if (wrong) this.toast.showToast(wrong);
    return !wrong;
  }

  private async offerBinding(room: Room) {
    const { businessType, businessDeviceCount } = this.store.value() ?? {};
    // While the store record is still loading, `businessType` is undefined and the tap has no
    // effect. The same holds for a full room and for a store with neither of the two businesses.
    if (room.categoryType >= FULL || !(businessType?.airConditioner || businessType?.showerRoom)) return;
    // A shower can be added only if the store has that business and counts no shower device yet; a
    // missing count is taken as zero. Otherwise the sheet still opens, but without a button.
    const takesShower = businessType.showerRoom && !businessDeviceCount?.showerRoom;
    const { role } = await showOnce(this.sheets, {
      header: `${this.storeName()}-${room.name}`,
      subHeader: '快速绑定房间设备',
      buttons: takesShower ? [{ text: '+ 添加淋浴蓝牙水控', role: 'shower' }] : [],
    });
    // Closing the sheet in another way gives a different role and ends here.
    if (role !== 'shower') return;
    this.nav.navigateForward('/shower-home/ble-bind', {
      queryParams: { ...this.place(), storeName: this.storeName(), roomId: room.id, roomName: room.name },
    });
  }

  private place() {
    return { storeId: this.storeId()!, serviceSubjectId: this.serviceSubjectId()! };
  }
}
