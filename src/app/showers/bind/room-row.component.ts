/*
 * Lets the operator pick a room of the store that the form hands in. A tap on the row opens the
 * popup and loads the rooms of that store; a computed list keeps those that can take a shower, and
 * a tap on one writes it to the two-way room model and closes the popup. The room is not cleared
 * here when the store changes: the parent does that.
 */
import { Component, computed, inject, input, model, signal } from '@angular/core';
import type { Room } from '@api/sales-points.records';
import { SalesPointsService } from '@api/sales-points.service';
import type { Id } from '@api/values';
import { ToastService } from '@core/toast.service';
import { NavController } from '@ionic/angular';
import { ChoiceRowComponent } from '@ui/choosers/choice-row.component';
import { LoadStateComponent } from '@ui/empty/load-state.component';
import { latest } from '@ui/flow/latest';
import { PopupCustomComponent } from '@ui/popups/popup-custom.component';
import { StoreRowComponent } from '@ui/rows/store-row.component';

/** The store of a bind form. */
export interface BindStore {
  storeId: Id;
  storeName: string;
  serviceSubjectId: Id;
}

export type ChosenRoom = Pick<Room, 'id' | 'name'>;

/** A room with nothing in it, or with a device that leaves room for a shower. */
const FREE = [0, 2];

/** The room of a new shower, among those of its store that have none. */
@Component({
  selector: 'app-room-row',
  imports: [ChoiceRowComponent, LoadStateComponent, PopupCustomComponent, StoreRowComponent],
  host: { class: 'rows' },
  template: `
    <app-store-row label="房间号" [value]="room()?.name" (choose)="choose()" />
    <app-popup-custom
      [isShowPopup]="open()"
      [tipText]="store()?.storeName"
      (closePopupClick)="open.set(false)"
    >
      <p class="line">
        <span>请选择房间号</span>
        <button type="button" class="link end" (click)="addRoom()">新增房间</button>
      </p>
      @for (entry of free(); track entry.id) {
        <app-choice-row [name]="entry.name" [chosen]="isChosen(entry)" (click)="take(entry)" />
      } @empty {
        <app-load-state [of]="rooms" />
      }
    </app-popup-custom>
  `,
})
export class RoomRowComponent {
  private readonly salesPoints = inject(SalesPointsService);
  private readonly toast = inject(ToastService);
  private readonly nav = inject(NavController);

  readonly store = input<BindStore | undefined>();
  readonly room = model<ChosenRoom | undefined>();

  protected readonly open = signal(false);
  protected readonly rooms = latest((storeId: Id) =>
    this.salesPoints.getRoomList({ storeId, page: 1, size: 9999 }),
  );
  /**
   * With an answer of categoryTypes 0, 1 and 2, the first and the last are offered. When nothing
   * is left, the load state shows in place of the list, as it does before the first answer.
   */
  protected readonly free = computed(() =>
    (this.rooms.value() ?? []).filter(({ categoryType }) => FREE.includes(categoryType)),
  );

  protected choose() {
    const store = this.store();
    if (!store) return void this.toast.showToast('请先选择营业点');
    this.open.set(true);
    // Loaded at each opening, so that a room added in the meantime is among them.
    void this.rooms.load(store.storeId);
  }

  protected take({ id, name }: Room) {
    this.room.set({ id, name });
    this.open.set(false);
  }

  /** An id that came in an address is text. */
  protected isChosen({ id }: Room) {
    // So 7 and "7" are the same room. Without a chosen room the right side is the text
    // "undefined", which matches no real id.
    return String(id) === String(this.room()?.id);
  }

  protected addRoom() {
    // The button lies in the popup, which choose opens only when there is a store; hence the
    // assertion.
    const { storeId, storeName, serviceSubjectId } = this.store()!;
    this.open.set(false);
    const queryParams = { storeId, storeName, serviceSubjectId };
    this.nav.navigateForward('/room-management', { queryParams });
  }
}
