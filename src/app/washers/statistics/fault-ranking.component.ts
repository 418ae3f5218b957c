/*
 * Turns a period, stores, a washer type and a fault code into one computed query, and loads the
 * fault statistics anew whenever that query changes. The subjects given from outside feed the
 * period and the store choices, and the chosen type decides which codes are on offer. A reply goes
 * from the loader through answer to figures, so what is shown disappears once the query is
 * undefined, even if the loader still holds a value.
 */
import { Component, computed, effect, inject, input } from '@angular/core';
import { washerFaultLists, washerFaultTips } from '@api/washer.constants';
import type { WasherFaultQuery } from '@api/washer.records';
import { WasherService } from '@api/washer.service';
import { ExplainedTitleComponent } from '@devices/statistics/explained-title.component';
import { FilterChipComponent } from '@devices/statistics/filter-chip.component';
import { noneOf, storesOf } from '@devices/statistics/filters';
import { Period } from '@devices/statistics/period';
import { PeriodChoiceComponent } from '@devices/statistics/period-choice.component';
import { tapNames } from '@devices/tap-names';
import type { SubjectEntry } from '@ui/choosers/fix-multiple-subject.component';
import { LoadStateComponent } from '@ui/empty/load-state.component';
import { latest } from '@ui/flow/latest';
import { faultFigures } from './fault-ranking';

/** The washers that fail most, for a time and with filters of its own. Other service subjects take all filters off. */
@Component({
  selector: 'app-fault-ranking',
  imports: [ExplainedTitleComponent, FilterChipComponent, LoadStateComponent, PeriodChoiceComponent],
  host: { class: 'card' },
  templateUrl: './fault-ranking.component.html',
  styles: `
    /* It ends the page: a shorter list would let the filters slide away under the thumb that has set one. */
    :host {
      min-block-size: 90vh;
    }
    .line {
      flex-wrap: wrap;
    }
    .alarm {
      flex: none;
    }
    /* The platform sends all at once, a thousand and more. */
    .entry {
      content-visibility: auto;
      contain-intrinsic-block-size: auto 6rem;
    }
    .end-line {
      padding-block: var(--s12);
      text-align: center;
    }
  `,
})
export class FaultRankingComponent {
  private readonly client = inject(WasherService);

  readonly subjects = input.required<SubjectEntry[]>();

  protected readonly tips = washerFaultTips;
  protected readonly period = new Period(this.subjects);
  protected readonly storeOptions = computed(() => storesOf(this.subjects()));
  protected readonly stores = noneOf(this.storeOptions);
  /**
   * The subjects are read only to make this depend on them: new subjects give a new list. The
   * clone keeps the shared constant apart from whatever is done with the options.
   */
  protected readonly typeOptions = computed(() => this.subjects() && structuredClone(washerFaultLists));
  protected readonly types = noneOf(this.typeOptions);
  /**
   * Codes belong to a type, so without a chosen type this list is empty and no code can be picked.
   */
  protected readonly codeOptions = computed(() => structuredClone(this.types()[0]?.errorList ?? []));
  protected readonly codes = noneOf(this.codeOptions);

  /**
   * Undefined while the period gives no query, which also keeps the effect below from loading.
   * Nothing chosen means empty lists and an empty errorCode. The period is spread last, so its
   * fields would win over others of the same name.
   */
  private readonly query = computed((): WasherFaultQuery | undefined => {
    const period = this.period.query();
    return (
      period && {
        deviceType: 'washer',
        serviceSubjectIds: this.subjects().map(({ id }) => id),
        storeIds: this.stores().map(({ id }) => id),
        subCategories: this.types().map(({ id }) => id),
        errorCode: this.codes()[0]?.name ?? '',
        ...period,
      }
    );
  });
  protected readonly faults = latest((query: WasherFaultQuery) => this.client.getStatisticsFault(query));
  /** The faults of the filters as they stand. */
  protected readonly answer = computed(() => (this.query() ? this.faults.value() : undefined));
  /**
   * The id of the chosen type goes along because one code can mean different faults in different
   * types.
   */
  protected readonly figures = computed(() => {
    const answer = this.answer();
    return answer ? faultFigures(answer, this.types()[0]?.id) : [];
  });

  constructor() {
    // Reading the query here is what ties loading to the filters: each new query starts a load, an
    // undefined one starts none.
    effect(() => {
      const query = this.query();
      if (query) void this.faults.load(query);
    });
  }

  protected readonly reported = tapNames('洗烘报表-故障排行榜', {
    时间筛选: '洗烘报表-故障排行榜-日期筛选',
  });

  /**
   * A ratio of 0.1234 becomes 12.34, and a missing one becomes 0.00.
   */
  protected percent(ratio = 0) {
    return (ratio * 100).toFixed(2);
  }
}
