/*
 * Creates a router when no `id` is given, and otherwise loads one to change or delete. The
 * template edits `form`, a copy apart from the loaded `router`, and `save` checks it before it
 * picks `create`, `update` or the warning about linked devices. Creating and deleting are
 * confirmed against the router list, while an update that reaches devices asks for their progress
 * and puts it in `outcome`. Each change emits an event so that the list can load again.
 */
import { Component, computed, inject, input, OnInit, signal } from '@angular/core';
import type { CreateRouterRequest, Router, RouterProgress } from '@api/shower.records';
import { ShowerService } from '@api/shower.service';
import { EventsBusService } from '@core/events-bus.service';
import { LogService } from '@core/log.service';
import type { Reply } from '@core/request.service';
import { ToastService } from '@core/toast.service';
import { IonContent, NavController } from '@ionic/angular';
import { type ButtonStyle, NorvubuttonComponent } from '@ui/buttons/norvubutton.component';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { LoadStateComponent } from '@ui/empty/load-state.component';
import { certainlyDone } from '@ui/flow/certainly';
import { command } from '@ui/flow/command';
import { latest } from '@ui/flow/latest';
import { leavePage } from '@ui/flow/leave-page';
import { ownLoading } from '@ui/flow/own-loading';
import { pollUntil } from '@ui/flow/poll-until';
import { addIcons, IconComponent } from '@ui/icons/icon.component';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { AlertCustomedComponent } from '@ui/popups/alert-customed.component';
import { eyeOffOutline, eyeOutline } from 'ionicons/icons';

addIcons({ eyeOffOutline, eyeOutline });

/** So long the platform gives the devices to learn the new settings. */
const ROLL_OUT_MS = 30_000;
const SHORTEST_PASSWORD = 8;
/** More than anybody has. */
const ALL_ROUTERS = 9999;

/**
 * The first problem wins, in the order of the checks, and an empty text means that the form can be
 * sent.
 */
function wrong({ name, password, position }: CreateRouterRequest) {
  if (!name) return '请填写路由器名称';
  if (!password) return '请填写路由器密码';
  // Spreading counts whole code points, so an emoji is one character here where `length` would say
  // two.
  if ([...password].length < SHORTEST_PASSWORD) return '路由器密码至少8位';
  return position ? '' : '请填写路由器位置';
}

/** A router as the operator has set it up: a new one, or one to look at, change and delete. */
@Component({
  selector: 'app-router-detail',
  imports: [
    AlertCustomedComponent,
    DataBuriedPointDirective,
    IconComponent,
    IonContent,
    LoadStateComponent,
    NavHeaderComponent,
    NorvubuttonComponent,
  ],
  templateUrl: './router-detail.page.html',
  styles: `
    i {
      color: var(--danger);
      font-style: normal;
    }
    .tips {
      font-size: var(--note);
    }
  `,
})
export class RouterDetailPage implements OnInit {
  private readonly client = inject(ShowerService);
  private readonly events = inject(EventsBusService);
  private readonly log = inject(LogService);
  private readonly toast = inject(ToastService);
  private readonly nav = inject(NavController);
  private readonly loading = ownLoading();
  private readonly leave = leavePage();

  /** None creates a router. */
  readonly id = input('');
  readonly deviceCount = input('');

  protected readonly isNew = computed(() => !this.id());
  /**
   * The count comes as text: "3" gives 3, while an empty text or one that is no number gives 0,
   * which means no linked devices.
   */
  protected readonly devices = computed(() => Number(this.deviceCount()) || 0);
  protected readonly router = latest((id: number) => this.client.getRouterDetailReq({ id }));
  protected readonly form = signal<CreateRouterRequest>({ name: '', password: '', position: '' });
  protected readonly showing = signal(false);
  protected readonly warning = signal(false);
  protected readonly outcome = signal<RouterProgress | undefined>(undefined);
  /**
   * The button only looks faded when devices are linked. The refusal itself is in `remove`.
   */
  protected readonly deleteStyle = computed((): ButtonStyle => ({
    backgroundColor: 'var(--danger)',
    borderColor: 'var(--danger)',
    opacity: this.devices() ? 0.5 : 1,
  }));

  /**
   * Inputs have their values here but not yet in the constructor, so `isNew` can be trusted from
   * this point.
   */
  ngOnInit() {
    if (!this.isNew()) void this.load();
  }

  private async load() {
    const found = await this.router.load(Number(this.id()));
    // Without an answer the form stays empty, and the next `save` loads again in place of sending
    // it.
    if (!found) return;
    // Just the three editable fields are copied; `update` takes the rest from the loaded router.
    const { name, password, position } = found;
    this.form.set({ name, password, position });
  }

  /**
   * A new object is made each time, because a signal given the same object back would not tell its
   * readers.
   */
  protected change(part: Partial<CreateRouterRequest>) {
    this.form.update(form => ({ ...form, ...part }));
  }

  protected openDevices() {
    this.log.franchiseeEvent('点击按钮', { name: '查看路由器-关联设备' });
    const queryParams = { id: this.id() };
    this.nav.navigateForward('/shower-home/router-related-devicelist', { queryParams });
  }

  // Saving

  private refreshList() {
    this.events.$emit('refreshRouterList');
  }

  protected save() {
    // Nothing is saved over a router that has not come.
    if (!this.isNew() && !this.router.value()) return void this.load();
    const problem = wrong(this.form());
    if (problem) return void this.toast.showToast(problem);
    if (this.isNew()) return this.create();
    // Linked devices would be affected by new settings, so the warning opens first and `update`
    // does not run from here. With none linked it runs at once.
    return this.devices() ? this.warning.set(true) : this.update();
  }

  private readonly create = command(() => {
    // Read once, so that the check below looks for what was sent even if the form changes
    // meanwhile.
    const router = this.form();
    // The form holds no id to look for, so name and position decide whether the router is there.
    const isThis = ({ name, position }: Router) => name === router.name && position === router.position;
    return {
      busy: 'loading...',
      send: () => this.certainly(this.client.createRouterReq(router), routers => routers.some(isThis)),
      reload: () => this.refreshList(),
      done: () => this.leave('创建成功！'),
      away: () => this.toast.showToast('创建成功！'),
    };
  });

  /**
   * Gives `certainlyDone` the request, a way to read the whole list and the test to run on it. A
   * reply without `routers` counts as an empty list.
   */
  private certainly(send: Reply, isDone: (routers: Router[]) => boolean) {
    return certainlyDone(
      send,
      how => this.client.getRouterListReq({ skip: 0, limit: ALL_ROUTERS }, how),
      ({ routers }) => isDone(routers ?? []),
    );
  }

  protected readonly update = command(() => {
    // The order matters: the form is laid over the loaded router, so its three fields win and the
    // others stay as they came. `save` turns back before this when the router has not loaded.
    const router = { ...this.router.value()!, ...this.form() };
    return {
      busy: 'loading...',
      send: () => this.client.updateRouterReq(router),
      reload: () => this.refreshList(),
      done: answer => {
        this.warning.set(false);
        // A `total` above 0 keeps the page open to wait for devices. Zero or a missing total
        // leaves at once.
        return (answer?.total ?? 0) > 0 ? this.awaitDevices() : this.leave('修改成功！');
      },
      away: () => this.toast.showToast('修改成功！'),
    };
  });

  /**
   * There is a single try, and `reached` accepts whatever it brings. The result is therefore the
   * state at that moment and not a promise that every device has finished.
   */
  private readonly askProgress = pollUntil((routerId: number) => ({
    every: ROLL_OUT_MS,
    tries: 1,
    ask: () => this.client.getRouterStatusReq({ routerId }),
    reached: () => true,
  }));

  /** The devices leave the network one after the other; then the operator hears how many have the new settings. */
  private async awaitDevices() {
    void this.loading.show();
    const progress = await this.askProgress(Number(this.id()));
    this.loading.hide();
    this.refreshList();
    // Set after the loading sign is gone. The page is not left here, so the operator can read the
    // result on it.
    this.outcome.set(progress);
  }

  protected readonly remove = command(() => {
    // Returning the reason in place of a request ends the command before anything is asked or
    // sent.
    if (this.devices()) return '存在设备关联此路由器，无法删除';
    const id = Number(this.id());
    return {
      ask: { header: '谨慎操作', message: '是否删除该路由器及其相关信息', confirm: '删除' },
      busy: 'loading...',
      // Deleted means that no router in the list has this id. `every` is true for an empty list,
      // so deleting the last router passes too.
      send: () =>
        this.certainly(this.client.deleteRouterReq({ id }), routers => routers.every(it => it.id !== id)),
      reload: () => this.refreshList(),
      done: () => this.leave('删除成功！'),
      away: () => this.toast.showToast('删除成功！'),
    };
  });
}
