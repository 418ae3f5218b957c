/*
 * Shows one complaint and, while it is pending, takes the reply to it. The record is loaded once
 * from the type and id inputs, and the rest follows from its value: the reply text, the pictures
 * and, through an effect, the suggested answers. A submitted reply tells ComplainListPage to
 * refresh and leaves the page. The ways to the order, its log and the device all go through
 * feedbackCategory().
 */
import { Component, computed, effect, inject, input, linkedSignal, OnInit, signal } from '@angular/core';
import { type Complaint, ComplaintStatus } from '@api/complaint.records';
import { AnyDeviceService } from '@api/device-kind.service';
import { UserComplainService } from '@api/user-complain.service';
import type { Id } from '@api/values';
import { EventsBusService } from '@core/events-bus.service';
import { ToastService } from '@core/toast.service';
import { DETAILS, DeviceOpenerService } from '@devices/device-opener.service';
import { IonContent, IonFooter, NavController } from '@ionic/angular';
import { NorvubuttonComponent } from '@ui/buttons/norvubutton.component';
import { CallDirective } from '@ui/directives/call.directive';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { LoadStateComponent } from '@ui/empty/load-state.component';
import { command } from '@ui/flow/command';
import { latest } from '@ui/flow/latest';
import { leavePage } from '@ui/flow/leave-page';
import { IconComponent } from '@ui/icons/icon.component';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { MobilePipe } from '@ui/pipes/text.pipes';
import { MsFormatPipe, TimeFormatPipe } from '@ui/pipes/time.pipes';
import { InfoRowComponent } from '@ui/rows/info-row.component';
import { feedbackCategory } from '../../categories';
import { minuteClock } from '../../minute-clock';
import { ImgModalComponent } from './img-modal.component';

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
    IonFooter,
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
  private readonly devices = inject(AnyDeviceService);
  private readonly opener = inject(DeviceOpenerService);
  private readonly events = inject(EventsBusService);
  private readonly toast = inject(ToastService);
  private readonly nav = inject(NavController);
  private readonly leave = leavePage();

  readonly type = input('');
  readonly id = input('');

  protected readonly isAnswered = computed(() => this.type() === 'dealed');
  /**
   * The type is read when the load runs and picks the request. Anything but 'dealed', an empty
   * type included, asks for a complaint still to be answered.
   */
  protected readonly complaint = latest((id: string) =>
    this.isAnswered() ? this.client.complainDetailAuthReq({ id }) : this.client.complainDetailReq({ id }),
  );
  protected readonly quickAnswers = latest((category: Id) => this.client.complainAnswersReq({ category }));
  /** The reply as it is being written. */
  protected readonly answer = linkedSignal(() => this.complaint.value()?.answer ?? '');
  /**
   * The pictures come as one text with commas. Splitting an empty text gives one empty entry,
   * which would become a picture without a source, so empty entries are dropped: 'a,,b' gives two.
   */
  protected readonly pictures = computed(() =>
    (this.complaint.value()?.questionImg ?? '').split(',').filter(Boolean),
  );
  protected readonly picture = signal('');

  protected readonly now = minuteClock();

  constructor() {
    // It may come only when the operator asks for it again.
    effect(() => {
      // The first run finds no value yet and does nothing. Only a pending complaint needs
      // suggestions, and its orderType, known from the record alone, selects them.
      const complaint = this.complaint.value();
      if (complaint?.status === ComplaintStatus.pending) this.quickAnswers.load(complaint.orderType);
    });
  }

  ngOnInit() {
    // Inputs are not set yet in the constructor: loading there would ask with an empty id, and
    // take an answered complaint for a pending one.
    this.complaint.load(this.id());
  }

  /**
   * An empty reply returns a message in place of the steps, so there is nothing to send. The reply
   * is read once, up front, so what goes out is the text as it stood when submit was called.
   */
  protected readonly submit = command(() => {
    const questionAnswer = this.answer();
    if (!questionAnswer) return '请填写处理回复';
    return {
      send: () => this.client.complainAnswerSubmitReq({ questionId: Number(this.id()), questionAnswer }),
      changed: () => this.events.$emit('refreshComplainList'),
      said: () => '提交成功！',
      done: () => this.leave(),
    };
  });

  /**
   * An order type that is in no category has no route, so the tap does nothing.
   */
  protected openOrder({ orderType, orderId: id }: Complaint) {
    const category = feedbackCategory(orderType);
    if (category) this.nav.navigateForward(category.orderRoute, { queryParams: { id } });
  }

  /**
   * Showers and drinking water have no logRoute, and an unknown type has no category; these get a
   * notice instead. The same query serves each log route, so the order number travels under both
   * names.
   */
  protected openLog({ orderType, orderId: id, orderNo }: Complaint) {
    const route = feedbackCategory(orderType)?.logRoute;
    if (!route) return void this.toast.showToast('敬请期待');
    this.nav.navigateForward(route, { queryParams: { id, orderNo, wpOrderNo: orderNo } });
  }

  /**
   * The device is looked up before anything opens, because it may have been removed since the
   * complaint was made. Either flag is enough to stay here with a message.
   */
  protected readonly openDevice = command(async ({ orderType, deviceId: virtualId }: Complaint, given) => {
    // For an unknown order type this stays undefined. The lookup then falls back to 'shower', but
    // the branches below test kind itself, so no page opens.
    const kind = feedbackCategory(orderType)?.kind;
    const { device } = await given(this.devices.getDeviceDetail(kind ?? 'shower', { virtualId }));
    if (device.deviceIsRemoved || device.isRemoved) return '设备不存在！';
    // The water page also needs the brand, which the complaint does not supply here; it comes from
    // the device just fetched. Other kinds find their route in DETAILS.
    if (kind === 'water') this.opener.waterDetail({ virtualId, brandId: device.brandId });
    else if (kind) this.nav.navigateForward([DETAILS[kind].route, virtualId]);
    return undefined;
  });
}
