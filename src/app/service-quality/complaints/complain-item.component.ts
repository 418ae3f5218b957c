/*
 * Shows one complaint as a card and leads to the page where it is answered or read. Whether it is
 * pending decides which time is shown, what the button says and how the page is opened. The host
 * element listens for the tap, so the button has no handler of its own: its click bubbles up to
 * open().
 */
import { Component, computed, inject, input } from '@angular/core';
import { ComplaintStatus, type ListedComplaint } from '@api/complaint.records';
import { PermissionService } from '@core/permission.service';
import { ToastService } from '@core/toast.service';
import { NavController } from '@ionic/angular';
import { TimeFormatPipe } from '@ui/pipes/time.pipes';
import { feedbackCategory } from '../categories';

/** A complaint among others. It opens wherever it is tapped. */
@Component({
  selector: 'app-complain-item',
  imports: [TimeFormatPipe],
  host: { class: 'card', '(click)': 'open()' },
  template: `
    <div>
      <small>{{ item().serviceSubjectName }}</small>
      <p>
        <b>{{ item().storeName }}</b>
        <span class="tag" [class.filled]="color()" [style.--fill]="color()">{{ item().categoryName }}</span>
        @if (item().unprocessedTime) {
          <span class="late">{{ item().unprocessedTime }}</span>
        }
      </p>
      <small>
        @if (isPending()) {
          {{ item().createdTimestamp | timeFormat: 'ms' }}
        } @else {
          处理时间：{{ item().answerTimestamp | timeFormat: 'ms' }}
        }
      </small>
    </div>
    <div class="side">
      <b class="alarm">{{ item().questionType }}</b>
      <button type="button" class="link">{{ isPending() ? '去处理' : '详情' }}</button>
    </div>
  `,
  styles: `
    :host {
      display: flex;
      gap: var(--s12);
      padding-block: var(--s12);
    }
    div {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      align-content: space-between;
      gap: var(--s4);
      min-inline-size: 0;
    }
    div:first-child {
      flex: 1;
    }
    .side {
      flex: none;
      justify-items: end;
      max-inline-size: 40%;
      text-align: end;
    }
    p {
      display: flex;
      flex-wrap: wrap;
      align-items: center;
      gap: var(--s4) var(--s8);
    }
    p > b {
      font-size: var(--title);
      overflow-wrap: anywhere;
    }
    small {
      color: var(--ink-2);
      font-size: var(--note);
    }
    .late {
      color: var(--warn);
      font-size: var(--note);
    }
  `,
})
export class ComplainItemComponent {
  private readonly permissions = inject(PermissionService);
  private readonly toast = inject(ToastService);
  private readonly nav = inject(NavController);

  readonly item = input.required<ListedComplaint>();

  protected readonly isPending = computed(() => this.item().status === ComplaintStatus.pending);
  /**
   * An order type that is in no category gives null. Angular then sets neither the class nor the
   * custom property, and the tag stays plain.
   */
  protected readonly color = computed(() => feedbackCategory(this.item().orderType)?.color ?? null);

  /**
   * Only answering asks for the feedbackAnswer permission. A complaint that is no longer pending
   * opens without that check.
   */
  protected open() {
    if (this.isPending() && !this.permissions.checkPermission('feedbackAnswer'))
      return void this.toast.showToast('暂无权限');
    // DealComplainPage compares type with 'dealed' to choose its request, so the spelling has to
    // agree in both places. Any other value is treated there as a complaint still to be answered.
    const queryParams = { type: this.isPending() ? 'answer' : 'dealed', id: this.item().id };
    this.nav.navigateForward('/complain-list/deal-complain', { queryParams });
  }
}
