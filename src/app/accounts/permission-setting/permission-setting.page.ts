/*
 * Lets the operator tick permissions and hands the resulting ids back to the screen that opened
 * the editor. The ticks live in the chosen signal, which starts from the ids given by
 * PermissionPickerService; counts, whole parts and the saved ids are all worked out from it.
 * Loading fetches the app's permission list first, notes the starting state, and then fetches the
 * categories to show.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { PermissionEntry, PermissionPart, PermissionService } from '@core/permission.service';
import { IonContent, NavController } from '@ionic/angular';
import { FixConfirmFooterComponent } from '@ui/buttons/fix-confirm-footer.component';
import { toggled } from '@ui/choosers/toggled';
import { LoadFailedComponent } from '@ui/empty/load-failed.component';
import { IconComponent } from '@ui/icons/icon.component';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { leaveWith } from '@ui/pickers/leave-with';
import { AlertService } from '@ui/popups/alert.service';
import { PermissionPickerService } from './permission-picker.service';

type Part = PermissionPart<PermissionEntry>;

interface Category {
  categoryName: string;
  partList: Part[];
}

/** Ticks the permissions of a role or of a staff account, whichever asked. */
@Component({
  selector: 'app-permission-setting',
  imports: [FixConfirmFooterComponent, IonContent, IconComponent, LoadFailedComponent, NavHeaderComponent],
  templateUrl: './permission-setting.page.html',
  styleUrl: './permission-setting.page.css',
})
export class PermissionSettingPage {
  private readonly permissions = inject(PermissionService);
  private readonly alert = inject(AlertService);
  private readonly nav = inject(NavController);
  /**
   * Has to stand above leaveWith and chosen, which both read it while the fields are initialized.
   */
  private readonly opening = inject(PermissionPickerService).enter();
  private readonly leaveWith = leaveWith(this.opening);

  protected readonly categories = signal<Category[]>([]);
  protected readonly chosen = signal<ReadonlySet<number>>(new Set(this.opening.preset));
  /**
   * Holds the part objects themselves, so a part is found only by the same object that stands in
   * categories.
   */
  protected readonly opened = signal<ReadonlySet<Part>>(new Set());
  /** The category on the screen. */
  protected readonly shown = signal(0);
  protected readonly failed = signal(false);
  /** The categories wrap onto several lines. */
  protected readonly showAll = signal(false);

  /** The ids as they are saved: in the order of the app's list, which also drops what it doesn't know. */
  private readonly ids = computed(() =>
    this.permissions.permissionList.map(({ id }) => id).filter(id => this.chosen().has(id)),
  );
  /**
   * The ids at the start, joined as text, so that goBack can tell whether something has changed.
   */
  private before = '';

  constructor() {
    this.load();
  }

  protected countIn(parts: Part[]) {
    return parts.flatMap(part => part.permissionList).filter(({ id }) => this.chosen().has(id)).length;
  }

  /**
   * A part without permissions counts as whole, since 0 equals 0.
   */
  protected isWhole(part: Part) {
    return this.countIn([part]) === part.permissionList.length;
  }

  protected toggle(id: number) {
    this.chosen.update(ids => toggled(ids, id));
  }

  /** Ticks a whole part and opens it, or clears it. */
  protected choosePart(part: Part) {
    const ids = part.permissionList.map(({ id }) => id);
    // A part ticked in places is not whole, so the first tap fills it: with 5 chosen out of 4, 5
    // and 6, all three are ticked, and the next tap clears them. Ticks in other parts stay.
    if (this.isWhole(part)) {
      this.chosen.update(chosen => new Set([...chosen].filter(id => !ids.includes(id))));
    } else {
      // A new set is needed, because a signal compares by identity and would not report a change
      // made inside the old one.
      this.chosen.update(chosen => new Set([...chosen, ...ids]));
      this.opened.update(parts => new Set(parts).add(part));
    }
  }

  protected togglePart(part: Part) {
    this.opened.update(parts => toggled(parts, part));
  }

  protected save() {
    this.leaveWith(this.ids());
  }

  protected goBack() {
    const leave = () => this.nav.pop();
    // Both sides come from ids, in the same order. A permission ticked and cleared again is
    // therefore no change, nor is a preset that came in another order.
    if (String(this.ids()) === this.before) return leave();
    const save = () => this.save();
    return this.alert.commonAlert('温馨提示', '是否保存已修改内容？', false, '保存', '取消', save, leave);
  }

  protected async load() {
    if (!this.permissions.permissionList.length) await this.permissions.intPermissionList();
    // Has to wait for the permission list, because ids is empty without it. A preset of 5, 2, 99
    // against a list of 1, 2, 5 is noted as "2,5".
    this.before = String(this.ids());
    const { category } = await this.permissions.getPermissionConfig();
    // Empty entries are dropped here, because countIn reads the id of each entry and would throw
    // on null.
    this.categories.set(
      category.categoryList.map(({ categoryName, partList }) => ({
        categoryName,
        partList: partList.map(part => ({
          ...part,
          permissionList: part.permissionList.filter(entry => !!entry),
        })),
      })),
    );
    // Taken from the signal and not from the answer: the parts were copied above, and opened has
    // to hold those copies.
    const parts = this.categories().flatMap(({ partList }) => partList);
    // Saved from here, a role would lose what it has.
    this.failed.set(!parts.some(({ permissionList }) => permissionList.length));
    // Parts that already have a tick start open, the others closed.
    this.opened.set(new Set(parts.filter(part => this.countIn([part]) > 0)));
  }
}
