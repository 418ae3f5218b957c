/*
 * Loads the ended plans that belong to one configuration id and opens the detail page of the one
 * that is tapped. The rows drawn here and `MoreRowsComponent` work on the same list object.
 */
import { Component, inject, input, OnInit } from '@angular/core';
import type { ListedInspectionPlan } from '@api/inspection.records';
import { InspectionService } from '@api/inspection.service';
import type { Id } from '@api/values';
import { NavController } from '@ionic/angular';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { PagedList } from '@ui/flow/paged-list';
import { InspectionItemComponent } from '../inspection-item.component';
import { MoreRowsComponent } from './more-rows.component';

/**
 * The detail page draws its line at the same number: a plan can be started only below status 2.
 */
const ENDED = 2;

/** The earlier cycles of a periodic plan. */
@Component({
  selector: 'app-finished-list',
  imports: [DataBuriedPointDirective, InspectionItemComponent, MoreRowsComponent],
  host: { style: 'display: contents' },
  template: `
    @for (plan of plans.drawn(); track plan.id) {
      <app-inspection-item
        appDataBuriedPoint="巡检管理-已结束计划列表"
        [inspection]="plan"
        (click)="open(plan)"
      />
    }
    <app-more-rows [list]="plans" />
  `,
})
export class FinishedListComponent implements OnInit {
  private readonly client = inject(InspectionService);
  private readonly nav = inject(NavController);

  readonly configId = input.required<Id>();
  readonly plans = new PagedList(
    (configId: Id, page) => this.client.getInspectList({ ...page, status: ENDED, configId }),
    ({ list }) => list,
    { countOf: ({ count }) => count, keyOf: ({ id }) => id },
  );

  /**
   * Angular sets a required input after construction, and reading it earlier throws, so the first
   * load waits for this hook. A later change of `configId` loads nothing by itself.
   */
  ngOnInit() {
    this.plans.load(this.configId());
  }

  protected open({ id }: ListedInspectionPlan) {
    this.nav.navigateForward(['/inspection-home/detail', id]);
  }
}
