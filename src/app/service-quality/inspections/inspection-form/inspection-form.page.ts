/*
 * Lets the operator write a new inspection plan or change a stored one. The form signal holds the
 * whole draft: it starts from a new plan, is replaced when the stored one arrives, and is changed
 * through the functions of plan-form. Sheets for category, period and staff keep their marked row
 * in signals of their own and write to the form on taking it. Stores must be chosen before staff,
 * and the category before stores, as each request needs the earlier choice. Saving checks the
 * form, sends it and leaves the page.
 */
import {
  Component,
  computed,
  inject,
  input,
  linkedSignal,
  numberAttribute,
  OnInit,
  signal,
} from '@angular/core';
import { CheckItemType, inspectionPeriods } from '@api/inspection.constants';
import type { CheckItem } from '@api/inspection.records';
import { InspectionService } from '@api/inspection.service';
import { RoleApiService } from '@api/role-api.service';
import type { Id } from '@api/values';
import { ToastService } from '@core/toast.service';
import { UserInfoService } from '@core/user-info.service';
import { IonContent, NavController } from '@ionic/angular';
import { NorvubuttonComponent } from '@ui/buttons/norvubutton.component';
import { ToggleComponent } from '@ui/buttons/toggle.component';
import { ChoiceSheetComponent } from '@ui/choosers/choice-sheet.component';
import { DateFieldComponent } from '@ui/dates/date-field.component';
import { dateText } from '@ui/dates/day-bounds';
import { LoadStateComponent } from '@ui/empty/load-state.component';
import { command } from '@ui/flow/command';
import { latest } from '@ui/flow/latest';
import { leavePage } from '@ui/flow/leave-page';
import { IconComponent } from '@ui/icons/icon.component';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { PickerService } from '@ui/pickers/picker.service';
import { PopupCustomComponent } from '@ui/popups/popup-custom.component';
import { InfoRowComponent } from '@ui/rows/info-row.component';
import { ConfigFormComponent, type DraftItem } from './config-form.component';
import {
  formOf,
  newPlan,
  type PlanForm,
  requestOf,
  withItem,
  withoutItem,
  withStores,
  wrongPlan,
} from './plan-form';

/** Who may see plans, and who may inspect. */
const INSPECTORS = [7000, 7004];
const LAST_DAY = '2099-12-31';
/**
 * Has more names than the page offers as choices, so a stored plan of another category can still
 * be shown by name.
 */
const CATEGORY_NAMES: Record<number, string> = { 1: '洗烘', 2: '吹风', 3: '饮水', 4: '淋浴' };

/** A new inspection plan, or changes to one. */
@Component({
  selector: 'app-inspection-form',
  imports: [
    ChoiceSheetComponent,
    ConfigFormComponent,
    DateFieldComponent,
    IconComponent,
    InfoRowComponent,
    IonContent,
    LoadStateComponent,
    NavHeaderComponent,
    NorvubuttonComponent,
    PopupCustomComponent,
    ToggleComponent,
  ],
  templateUrl: './inspection-form.page.html',
  styles: `
    .item {
      align-items: center;
    }
    .frequency {
      display: flex;
      align-items: center;
      justify-content: flex-end;
      gap: var(--s8);
    }
  `,
})
export class InspectionFormPage implements OnInit {
  private readonly client = inject(InspectionService);
  private readonly roles = inject(RoleApiService);
  private readonly users = inject(UserInfoService);
  private readonly pickers = inject(PickerService);
  private readonly toast = inject(ToastService);
  private readonly leave = leavePage();
  protected readonly nav = inject(NavController);

  /** 0 for a new plan. */
  readonly inspectionId = input(0, { transform: numberAttribute });

  protected readonly record = latest((id: number) => this.client.getInspectionDetail({ id }));
  /**
   * With id 0 nothing is loaded and this stays a new plan. The form and the marked rows are linked
   * to it, so a plan that arrives resets them all.
   */
  private readonly stored = computed(() => {
    const plan = this.record.value();
    return plan ? formOf(plan) : newPlan();
  });
  /** The page shows it, and saves it, only once the plan has come. */
  protected readonly form = linkedSignal(this.stored);

  protected readonly today = dateText(Date.now());
  protected readonly lastDay = LAST_DAY;
  protected readonly categories = [{ code: 3, name: '饮水' }];
  /**
   * Period 0, for a plan that runs once, is not among the choices; repeat() switches to and from
   * it.
   */
  protected readonly periods = [1, 2, 3, 4].map(code => ({ code, name: inspectionPeriods[code] }));
  protected readonly staff = signal<{ id: Id; name: string }[]>([]);
  /**
   * The sheet that is open, one at a time; '' when none is.
   */
  protected readonly sheet = signal<'category' | 'period' | 'staff' | ''>('');
  // The rows marked in the sheets. They stay marked when a sheet closes without "确定".
  protected readonly category = linkedSignal(() =>
    this.categories.find(({ code }) => code === this.stored().category),
  );
  /**
   * A plan that runs once finds no row here, so nothing is marked.
   */
  protected readonly period = linkedSignal(() =>
    this.periods.find(({ code }) => code === this.stored().period),
  );
  protected readonly assignee = signal<{ id: Id; name: string } | undefined>(undefined);
  /**
   * The check item in the popup, undefined while none is being edited.
   */
  protected readonly item = signal<DraftItem | undefined>(undefined);

  protected readonly save = command(() => {
    // Has to come before requestOf, which takes the category, the period and the assignee for
    // granted.
    const wrong = wrongPlan(this.form());
    if (wrong) return wrong;
    // Read once, so the request and the message agree on whether the plan is new.
    const id = this.inspectionId();
    const plan = requestOf(this.form());
    return {
      send: () =>
        id ? this.client.updateInspectionPlan({ ...plan, id }) : this.client.createInspectionPlan(plan),
      said: () => (id ? '修改成功' : '保存成功'),
      done: () => this.leave(),
    };
  });

  protected readonly chooseStaff = command(() => {
    const { storeId } = this.form();
    // The staff are looked up by the chosen stores, so without stores there is nothing to ask for.
    if (!storeId.length) return '请先选择巡检范围';
    return {
      send: () => this.roles.getStaffListByPermissionId({ permissionId: INSPECTORS, storeId }),
      done: data => {
        const self = this.users.getUserInfo()?.managerId;
        this.staff.set(
          (data?.managerList ?? []).map(({ id, name, mobile }) => ({
            id,
            name: `${name}(${String(id) === String(self) ? '本人' : mobile})`,
          })),
        );
        // A mark from an earlier list might name someone who is not in this one.
        this.assignee.set(undefined);
        this.sheet.set('staff');
      },
    };
  });

  ngOnInit() {
    // The id is an input and can be read from here on. 0 means a new plan, for which nothing is
    // loaded.
    if (this.inspectionId()) this.record.load(this.inspectionId());
  }

  protected categoryName(category?: number) {
    // No category looks up 0, which has no name, and falls back to the prompt.
    return CATEGORY_NAMES[category ?? 0] ?? '请选择';
  }

  protected periodName(period: number) {
    return inspectionPeriods[period];
  }

  /**
   * Merges the change into the draft and closes whichever sheet is open.
   */
  protected set(change: Partial<PlanForm>) {
    this.form.update(form => ({ ...form, ...change }));
    this.sheet.set('');
  }

  /**
   * Switching on starts with period 1, switching off sets 0. The mark in the sheet is cleared
   * either way, as it may belong to an earlier choice.
   */
  protected repeat(isPeriodic: boolean) {
    this.set({ period: isPeriodic ? 1 : 0 });
    this.period.set(undefined);
  }

  protected takeCategory(category?: { code: number }) {
    // Without a marked row the sheet stays open and the operator is told to choose.
    if (category) this.set({ category: category.code });
    else this.toast.showToast('请选择品类');
  }

  protected takePeriod(period?: { code: number }) {
    if (period) this.set({ period: period.code });
    else this.toast.showToast('请选择巡检周期');
  }

  protected async chooseStores() {
    const { category, storeId } = this.form();
    if (!category) return void this.toast.showToast('请先选择品类');
    // The category narrows the stores on offer, and the present choice is passed along to be shown
    // as chosen.
    const stores = await this.pickers.pickStores({ mode: 'multiple', type: category, chosen: storeId });
    // Nothing comes back when the operator leaves without choosing, and the form then stays. It is
    // read afresh here, as time has passed since the picker opened.
    if (stores) this.form.update(form => withStores(form, stores));
  }

  protected canEdit({ type }: CheckItem) {
    return type !== CheckItemType.Location;
  }

  protected addItem() {
    // Has no index, by which withItem knows to put it at the end.
    this.item.set({ type: CheckItemType.Input, title: '' });
  }

  protected takeItem(item: DraftItem) {
    this.form.update(form => withItem(form, item));
    this.item.set(undefined);
  }

  protected removeItem(item: CheckItem) {
    // The items left are numbered anew, so an index read before this may mean another item
    // afterwards.
    this.form.update(form => withoutItem(form, item));
  }
}
