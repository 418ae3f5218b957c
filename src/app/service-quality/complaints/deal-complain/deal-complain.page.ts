import { Component, computed, DestroyRef, effect, inject, input, OnInit, signal } from '@angular/core';
import { ComplaintStatus } from '@api/complaint.records';
import { UserComplainService } from '@api/user-complain.service';
import type { Id } from '@api/values';
import { EventsBusService } from '@core/events-bus.service';
import { ToastService } from '@core/toast.service';
import { DeviceOpenerService } from '@devices/device-opener.service';
import { IonContent, NavController } from '@ionic/angular';
import { NorvubuttonComponent } from '@ui/buttons/norvubutton.component';
import { CallDirective } from '@ui/directives/call.directive';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { LoadStateComponent } from '@ui/empty/load-state.component';
import { command } from '@ui/flow/command';
import { draft } from '@ui/flow/draft';
import { latest } from '@ui/flow/latest';
import { leavePage } from '@ui/flow/leave-page';
import { addIcons, IconComponent } from '@ui/icons/icon.component';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { MobilePipe } from '@ui/pipes/text.pipes';
import { MsFormatPipe, TimeFormatPipe } from '@ui/pipes/time.pipes';
import { InfoRowComponent } from '@ui/rows/info-row.component';
import { callOutline, documentTextOutline, hardwareChipOutline, walletOutline } from 'ionicons/icons';
import { feedbackCategory } from '../../categories';
import { ImgModalComponent } from './img-modal.component';

addIcons({ callOutline, documentTextOutline, hardwareChipOutline, walletOutline });

const MINUTE_MS = 60_000;

/** One complaint: to be answered, or as it was answered. Order, device and customer are a tap away. */
@Component({
  selector: 'app-deal-complain',
  imports: [
    CallDirective,
    DataBuriedPointDirective,
    IconComponent,
    ImgModalComponent,
    InfoRowComponent,
    IonContent,
    LoadStateComponent,
    MobilePipe,
    MsFormatPipe,
    NavHeaderComponent,
    NorvubuttonComponent,
    TimeFormatPipe,
  ],
  templateUrl: './deal-complain.page.html',
  styleUrl: './deal-complain.page.css',
})
export class DealComplainPage implements OnInit {
  private readonly client = inject(UserComplainService);
  private readonly devices = inject(DeviceOpenerService);
  private readonly events = inject(EventsBusService);
  private readonly toast = inject(ToastService);
  private readonly nav = inject(NavController);
  private readonly leave = leavePage();

  readonly type = input('');
  readonly id = input('');

  protected readonly complaint = latest((id: string) =>
    this.type() === 'dealed'
      ? this.client.complainDetailAuthReq({ id })
      : this.client.complainDetailReq({ id }),
  );
  /** A colleague may have answered it since the list was loaded. */
  protected readonly isAnswered = computed(
    () => this.type() === 'dealed' || this.complaint.value()?.status === ComplaintStatus.handled,
  );
  protected readonly quickAnswers = latest((category: Id) => this.client.complainAnswersReq({ category }));
  /** The reply as it is being written. */
  protected readonly answer = draft(() => this.complaint.value()?.answer ?? '');
  protected readonly pictures = computed(() =>
    (this.complaint.value()?.questionImg ?? '').split(',').filter(Boolean),
  );
  protected readonly picture = signal('');

  private readonly now = signal(Date.now());
  protected readonly waitingMs = computed(() => {
    const complaint = this.complaint.value();
    return complaint && Math.max(0, this.now() - complaint.createdTimestamp);
  });
  protected readonly handlingMs = computed(() => {
    const { answerTimestamp, createdTimestamp } = this.complaint.value() ?? {};
    return answerTimestamp && createdTimestamp ? answerTimestamp - createdTimestamp : undefined;
  });

  constructor() {
    // The complaint may come only when he asks for it again.
    effect(() => {
      const complaint = this.complaint.value();
      if (complaint?.status === ComplaintStatus.pending) this.quickAnswers.load(complaint.orderType);
    });
    const clock = setInterval(() => this.now.set(Date.now()), MINUTE_MS);
    const screen = inject(DestroyRef);
    screen.onDestroy(() => clearInterval(clock));
    // He may have left while his answer was on its way, and be back here before it has gone through.
    const renew = () => void this.complaint.reload();
    screen.onDestroy(this.events.$on('refreshComplainList', renew));
  }

  ngOnInit() {
    if (this.id()) this.complaint.load(this.id());
  }

  protected readonly submit = command(() => {
    const questionAnswer = this.answer();
    if (!questionAnswer) return '请填写处理回复';
    if (!this.complaint.value()) return undefined;
    return {
      busy: '正在提交',
      send: () => this.client.complainAnswerSubmitReq({ questionId: Number(this.id()), questionAnswer }),
      reload: () => this.events.$emit('refreshComplainList'),
      said: () => '提交成功！',
      done: () => this.leave(),
      // A colleague may have been first: then his answer stands there.
      failed: () => this.complaint.reload(),
    };
  });

  protected openOrder() {
    const { orderType, orderId: id } = this.complaint.value() ?? {};
    const category = feedbackCategory(orderType);
    if (category) this.nav.navigateForward(category.orderRoute, { queryParams: { id } });
  }

  protected openLog() {
    const { orderType, orderId: id, orderNo } = this.complaint.value() ?? {};
    if (!orderType) return;
    const route = feedbackCategory(orderType)?.logRoute;
    if (!route) return void this.toast.showToast('敬请期待');
    this.nav.navigateForward(route, { queryParams: { id, orderNo, wpOrderNo: orderNo } });
  }

  protected readonly openDevice = command(async (_, given) => {
    const { orderType, deviceId } = this.complaint.value() ?? {};
    const category = feedbackCategory(orderType);
    if (category && deviceId) await given(this.devices.openIfThere(category.kind, deviceId));
    return undefined;
  });
}
