import { Component, computed, DestroyRef, inject, input, linkedSignal, OnInit, signal } from '@angular/core';
import type { CreateRouterRequest, Router, RouterProgress } from '@api/shower.records';
import { ShowerService } from '@api/shower.service';
import { EventsBusService } from '@core/events-bus.service';
import { LogService } from '@core/log.service';
import type { Reply, RequestOptions } from '@core/request.service';
import { ToastService } from '@core/toast.service';
import { IonContent, NavController } from '@ionic/angular';
import { type ButtonStyle, NorvubuttonComponent } from '@ui/buttons/norvubutton.component';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { LoadStateComponent } from '@ui/empty/load-state.component';
import { command } from '@ui/flow/command';
import { draft } from '@ui/flow/draft';
import { latest } from '@ui/flow/latest';
import { leavePage } from '@ui/flow/leave-page';
import { uponNewest } from '@ui/flow/upon-newest';
import { addIcons, IconComponent } from '@ui/icons/icon.component';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { AlertCustomedComponent } from '@ui/popups/alert-customed.component';
import { eyeOffOutline, eyeOutline } from 'ionicons/icons';
import { catchError, map, of, retry, switchMap, timer } from 'rxjs';

addIcons({ eyeOffOutline, eyeOutline });

/** So long the platform gives the devices to learn the new settings. */
const ROLL_OUT_MS = 30_000;
const SHORTEST_PASSWORD = 8;
/** More than anybody has. */
const ALL_ROUTERS = 9999;

function wrong({ name, password, position }: CreateRouterRequest) {
  if (!name) return '请填写路由器名称';
  if (!password) return '请填写路由器密码';
  if ([...password].length < SHORTEST_PASSWORD) return '路由器密码至少8位';
  return position ? '' : '请填写路由器位置';
}

const rowsOf = ({ routers }: { routers: Router[] | null }) => routers ?? [];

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
  private readonly leave = leavePage();
  private readonly uponNewest = uponNewest();
  private readonly page = inject(DestroyRef);

  /** None creates a router. */
  readonly id = input('');
  readonly deviceCount = input('');

  protected readonly isNew = computed(() => !this.id());
  protected readonly devices = linkedSignal(() => Number(this.deviceCount()) || 0);
  protected readonly router = latest((id: number) => this.client.getRouterDetailReq({ id }));
  protected readonly form = draft((): CreateRouterRequest => {
    const { name = '', password = '', position = '' }: Partial<Router> = this.router.value() ?? {};
    return { name, password, position };
  });
  protected readonly showing = signal(false);
  protected readonly warning = signal(false);
  protected readonly outcome = signal<RouterProgress | undefined>(undefined);
  protected readonly deleteStyle = computed((): ButtonStyle => ({
    backgroundColor: 'var(--danger)',
    borderColor: 'var(--danger)',
    opacity: this.devices() ? 0.5 : 1,
  }));

  constructor() {
    // He may have left while he was saving, and be back here before it has gone through.
    this.page.onDestroy(this.events.$on('refreshRouterList', () => this.router.reload()));
  }

  ngOnInit() {
    if (!this.isNew()) void this.router.load(Number(this.id()));
  }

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
    if (!this.isNew() && !this.router.value()) return void this.router.reload();
    const problem = wrong(this.form());
    if (problem) return void this.toast.showToast(problem);
    if (this.isNew()) return this.create();
    return this.devices() ? this.warning.set(true) : this.update();
  }

  private readonly create = command(() => {
    const router = this.form();
    return {
      busy: 'loading...',
      send: () => this.client.createRouterReq(router),
      reload: () => this.refreshList(),
      said: () => '创建成功！',
      done: () => this.leave(),
    };
  });

  private allRouters() {
    return this.client.getRouterListReq({ skip: 0, limit: ALL_ROUTERS });
  }

  protected readonly update = command<void, Partial<RouterProgress> | undefined>(() => {
    const devices = this.devices();
    return {
      busy: 'loading...',
      // An old password would take every device off the network.
      send: () =>
        this.onceWarned(() =>
          this.uponNewest(this.router, stored => {
            const wanted = this.form();
            return this.client.updateRouterReq({ ...stored, ...wanted });
          }).pipe(
            switchMap(({ code, data }) => {
              const total = data?.total ?? devices;
              if (code === 0) this.warning.set(false);
              return code === 0 && total > 0 ? this.progressOf(total) : of({ code });
            }),
          ),
        ),
      reload: () => this.refreshList(),
      changed: ({ total, completed } = {}) =>
        this.outcome.set(total && completed !== undefined ? { total, completed } : undefined),
      said: ({ total, completed } = {}) => {
        if (!total) return '修改成功！';
        // He must not change the real router before its devices know.
        if (completed === undefined) return '已修改，未查询到设备的执行结果';
        // The page itself has an alert for it, which words would cover.
        return this.page.destroyed ? `执行完毕，成功${completed}台，失败${total - completed}台` : '';
      },
      done: progress => (progress?.total ? undefined : this.leave()),
    };
  });

  /** The list may have known of no devices: those that a colleague has bound since must not go offline unwarned either. */
  private onceWarned<Data>(send: () => Reply<Data>): Reply<Data> {
    if (this.devices()) return send();
    return this.client.getRelatedDevicesReq({ id: Number(this.id()) }).pipe(
      switchMap(({ code, data }) => {
        if (code !== 0) return of({ code });
        const count = data?.devices?.length;
        if (!count) return send();
        this.devices.set(count);
        this.warning.set(true);
        if (this.page.destroyed) void this.toast.showToast('已有设备关联此路由器，修改未保存');
        return of({ code: -1 });
      }),
    );
  }

  /** The devices leave the network one after the other; then the platform knows how many have the new settings. */
  private progressOf(total: number): Reply<Partial<RouterProgress>> {
    this.refreshList();
    const progress = this.client.getRouterStatusReq({ routerId: Number(this.id()) }).pipe(
      retry({ count: 2, delay: 5000 }),
      map(reply => ({ ...reply, data: { total, ...reply.data } })),
    );
    return timer(ROLL_OUT_MS).pipe(
      switchMap(() => progress),
      // The change itself is made, whatever becomes of this question.
      catchError(() => of({ code: 0, data: { total } })),
    );
  }

  protected readonly remove = command(() => {
    if (this.devices()) return '存在设备关联此路由器，无法删除';
    const id = Number(this.id());
    return {
      ask: { header: '谨慎操作', message: '是否删除该路由器及其相关信息', confirm: '删除' },
      busy: 'loading...',
      send: () => this.client.deleteRouterReq({ id }),
      reload: () => this.refreshList(),
      said: () => '删除成功！',
      done: () => this.leave(),
    };
  });
}
