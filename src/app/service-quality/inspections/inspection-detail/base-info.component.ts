/*
 * Draws the facts of an inspection plan as rows of label and value, with buttons below for what
 * its status and the operator's rights allow. It carries nothing out itself: a tap emits the name
 * of the act and leaves the work to the parent. Rows and buttons are computed from the plan passed
 * in, so a new plan updates both.
 */
import { Component, computed, inject, input, output } from '@angular/core';
import { inspectionPeriodName } from '@api/inspection.constants';
import type { InspectionPlan } from '@api/inspection.records';
import { PermissionService } from '@core/permission.service';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { InfoRowComponent } from '@ui/rows/info-row.component';
import dayjs from 'dayjs';

/**
 * The detail page has a branch for 'edit', tests for 'disable' and takes whatever is left as the
 * early end, so a further act would need a branch of its own there.
 */
export type PlanAct = 'edit' | 'disable' | 'ealyEnd';

/**
 * A category without an entry gives undefined, which the template shows as '-'.
 */
const CATEGORIES: Record<number, string> = { 1: '洗烘', 2: '电源控制盒', 3: '饮水', 4: '淋浴', 5: '空调' };

/** What can be done with a plan, and in which states. */
const ACTS: { act: PlanAct; name: string; right: string; look: string; states: number[] }[] = [
  { act: 'edit', name: '修改计划', right: 'inspectUpdate', look: '', states: [0] },
  { act: 'disable', name: '作废计划', right: 'inspectDisable', look: 'is-danger', states: [0, 1, 2] },
  { act: 'ealyEnd', name: '提前结束', right: 'inspectFinish', look: 'is-plain', states: [0, 1] },
];

/**
 * Plan times are in seconds while dayjs takes milliseconds: 1700000000 becomes 1700000000000, a
 * day in November 2023. A missing time or 0 gives an empty text instead of a day in 1970.
 */
const day = (seconds?: number) => (seconds ? dayjs(seconds * 1000).format('YYYY.MM.DD') : '');

/** What a plan is about, and what can be done with it as a whole. */
@Component({
  selector: 'app-base-info',
  imports: [DataBuriedPointDirective, InfoRowComponent],
  host: { class: 'card' },
  template: `
    <header class="section-title"><h2>巡检计划信息</h2></header>
    @for (row of rows(); track row[0]) {
      <app-info-row [label]="row[0]" [value]="row[1] || '-'" />
    }
    @if (acts().length) {
      <div class="line">
        @for (one of acts(); track one.act) {
          <button
            type="button"
            class="btn is-quiet {{ one.look }}"
            [appDataBuriedPoint]="'巡检管理-' + one.name"
            (click)="changePlanStatus.emit(one.act)"
          >
            {{ one.name }}
          </button>
        }
      </div>
    }
  `,
  styles: `
    .line {
      padding-block: var(--s12);
    }
    .btn {
      inline-size: auto;
    }
    .is-plain {
      --tone: var(--ink-2);
    }
  `,
})
export class BaseInfoComponent {
  private readonly permissions = inject(PermissionService);

  readonly baseInfo = input.required<InspectionPlan>();
  readonly changePlanStatus = output<PlanAct>();

  /**
   * Status and right must both fit. With all rights, a plan of status 1 offers 'disable' and
   * 'ealyEnd' but not 'edit', and one of status 2 only 'disable'.
   */
  protected readonly acts = computed(() =>
    ACTS.filter(
      ({ states, right }) =>
        states.includes(this.baseInfo().status) && this.permissions.checkPermission(right),
    ),
  );
  /**
   * The template tracks the rows by their labels, so no two may share one.
   */
  protected readonly rows = computed(() => {
    const { name, category, period, deviceScope, assignTo, createTime, startTime, endTime } = this.baseInfo();
    // Needs both ends, otherwise the row shows '-'. It is used for a plan with a period; one
    // without shows its start day alone.
    const span = startTime && endTime ? `${day(startTime)}-${day(endTime)}` : '';
    return [
      ['巡检任务', name],
      ['设备类型', CATEGORIES[category]],
      // Here the quarter has a word of its own.
      ['巡检频率', period === 3 ? '每季度一次' : inspectionPeriodName(period)],
      ['巡检范围', deviceScope],
      ['巡检指派', assignTo?.name],
      ['创建时间', day(createTime)],
      period ? ['开始结束时间', span] : ['开始时间', day(startTime)],
    ] as [string, string | undefined][];
  });
}
