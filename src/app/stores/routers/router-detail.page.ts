/*
 * Edits a copy of the router's data in `form` and sends it by one of the commands. `save` checks
 * the form and then creates, updates at once, or first raises a warning when devices depend on the
 * router. An update that affects devices goes on to `awaitDevices`, which waits and then asks how
 * the change went; the others leave the page. The list of routers is told after each change, for a
 * delayed update only once that later answer is in.
 */
import { Component, computed, inject, input, linkedSignal, OnInit, signal } from '@angular/core';
import type { CreateRouterRequest, RouterProgress } from '@api/shower.records';
import { ShowerService } from '@api/shower.service';
import { tellsList } from '@ui/flow/tells-list';
import { LogService } from '@core/log.service';
import { ToastService } from '@core/toast.service';
import { IonContent, NavController } from '@ionic/angular';
import { type ButtonStyle, NorvubuttonComponent } from '@ui/buttons/norvubutton.component';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { LoadStateComponent } from '@ui/empty/load-state.component';
import { command } from '@ui/flow/command';
import { latest } from '@ui/flow/latest';
import { leavePage } from '@ui/flow/leave-page';
import { IconComponent } from '@ui/icons/icon.component';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { AlertCustomedComponent } from '@ui/popups/alert-customed.component';
import { switchMap, tap, timer } from 'rxjs';

/** So long the platform gives the devices to learn the new settings. */
const ROLL_OUT_MS = 30_000;
const SHORTEST_PASSWORD = 8;

/**
 * Gives the first problem in the order name, password, position, or an empty text when there is
 * none. The password is counted by code points, so an emoji of one code point counts as one and
 * not two; "1234567" has 7 and is refused.
 */
function wrong({ name, password, position }: CreateRouterRequest) {
  if (!name) return '请填写路由器名称';
  if (!password) return '请填写路由器密码';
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
  private readonly news = tellsList('refreshRouterList');
  private readonly log = inject(LogService);
  private readonly toast = inject(ToastService);
  private readonly nav = inject(NavController);
  private readonly leave = leavePage();

  /** None creates a router. */
  readonly id = input('');
  readonly deviceCount = input('');

  protected readonly isNew = computed(() => !this.id());
  /**
   * The count comes as text. An empty one becomes 0 and anything that isn't a number becomes NaN,
   * and both mean no devices.
   */
  protected readonly hasDevices = computed(() => Number(this.deviceCount()) > 0);
  protected readonly router = latest((id: number) => this.client.getRouterDetailReq({ id }));
  /**
   * Starts blank and takes over the router once it is loaded. Edits live only here, and a newly
   * loaded router replaces them.
   */
  protected readonly form = linkedSignal(
    (): CreateRouterRequest => this.router.value() ?? { name: '', password: '', position: '' },
  );
  protected readonly showing = signal(false);
  /**
   * Raised by `save` in place of sending; lowered when the update has gone through.
   */
  protected readonly warning = signal(false);
  protected readonly outcome = signal<RouterProgress | undefined>(undefined);
  /**
   * Only looks disabled at half opacity: a tap still reaches `remove`, which answers with the
   * reason.
   */
  protected readonly deleteStyle = computed((): ButtonStyle => ({
    backgroundColor: 'var(--danger)',
    borderColor: 'var(--danger)',
    opacity: this.hasDevices() ? 0.5 : 1,
  }));

  private readonly create = command(() => ({
    send: () => this.client.createRouterReq(this.form()),
    ...this.news,
    said: () => '创建成功！',
    done: () => this.leave(),
  }));

  protected readonly update = command(() => ({
    // The form is spread last, so that edits win over the loaded values.
    send: () => this.client.updateRouterReq({ ...this.router.value()!, ...this.form() }),
    // `total` decides how the update ends. With 0 or none, the list is told, success is shown and
    // the page is left. With 3, say, all of that is held back and `awaitDevices` takes over.
    changed: answer => {
      if (!answer?.total) this.news.changed();
    },
    said: answer => (answer?.total ? '' : '修改成功！'),
    done: answer => {
      this.warning.set(false);
      return answer?.total ? this.awaitDevices() : this.leave();
    },
  }));

  /** The devices leave the network one after the other; then the platform knows how many have the new settings. */
  private readonly awaitDevices = command(() => ({
    busy: 'loading...',
    // The status is asked for once, 30 seconds after the start, and the list is told when that
    // answer arrives. Asking at once would come before the devices have had their time.
    send: () =>
      timer(ROLL_OUT_MS).pipe(
        switchMap(() => this.client.getRouterStatusReq({ routerId: Number(this.id()) })),
        tap(() => this.news.changed()),
      ),
    done: outcome => this.outcome.set(outcome),
  }));

  protected readonly remove = command(() => {
    // Refuses before the confirmation is put, so the operator isn't asked about something that
    // can't be done.
    if (this.hasDevices()) return '存在设备关联此路由器，无法删除';
    return {
      ask: { header: '谨慎操作', message: '是否删除该路由器及其相关信息', confirm: '删除' },
      busy: 'loading...',
      send: () => this.client.deleteRouterReq({ id: Number(this.id()) }),
      ...this.news,
      said: () => '删除成功！',
      done: () => this.leave(),
    };
  });

  ngOnInit() {
    // The inputs are set by now, which they aren't yet in the constructor. A new router has
    // nothing to load and keeps the blank form.
    if (!this.isNew()) this.router.load(Number(this.id()));
  }

  protected change(part: Partial<CreateRouterRequest>) {
    // Makes a new object for each edit: the signal notices the change, and the loaded router that
    // the form began with stays untouched.
    this.form.update(form => ({ ...form, ...part }));
  }

  protected save() {
    const problem = wrong(this.form());
    if (problem) this.toast.showToast(problem);
    else if (this.isNew()) this.create();
    else if (this.hasDevices()) this.warning.set(true);
    else this.update();
  }

  protected openDevices() {
    this.log.franchiseeEvent('点击按钮', { name: '查看路由器-关联设备' });
    const queryParams = { id: this.id() };
    this.nav.navigateForward('/shower-home/router-related-devicelist', { queryParams });
  }
}
