/*
 * Offers the service subjects as a filter chip: the list is loaded once when the chip is created,
 * reduced to ids and names, and the choice is passed on through the two-way `chosen`.
 */
import { Component, computed, inject, input, model } from '@angular/core';
import { SalesPointsService } from '@api/sales-points.service';
import { FilterChipComponent } from '@devices/statistics/filter-chip.component';
import type { ChecklistEntry } from '@ui/choosers/checklist';
import { latest } from '@ui/flow/latest';

/** The filter "主体": several service subjects, or all. */
@Component({
  selector: 'app-subject-chip',
  imports: [FilterChipComponent],
  template: `
    <app-filter-chip
      all="主体"
      [reported]="reported()"
      [options]="options()"
      [chosen]="chosen()"
      (chosenChange)="chosen.set($event)"
      (click)="retry()"
    />
  `,
})
export class SubjectChipComponent {
  private readonly salesPoints = inject(SalesPointsService);

  readonly chosen = model<ChecklistEntry[]>([]);
  readonly reported = input('');

  private readonly places = latest(() => this.salesPoints.getFiltrateServiceSubjectAndStores());
  /**
   * Without a loaded value the chip gets an empty list.
   */
  protected readonly options = computed(() =>
    (this.places.value() ?? []).map(({ serviceSubjectId: id, serviceSubjectName: name }): ChecklistEntry => ({
      id,
      name,
    })),
  );

  constructor() {
    this.places.load(undefined);
  }

  /**
   * Each click on the chip arrives here, but only a load that has missed is repeated, so opening a
   * filled list costs no request.
   */
  protected retry() {
    if (this.places.missed()) this.places.reload();
  }
}
