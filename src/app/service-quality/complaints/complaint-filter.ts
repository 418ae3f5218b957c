import { computed, inject, signal } from '@angular/core';
import { UserComplainService } from '@api/user-complain.service';
import type { Id } from '@api/values';
import { codesOf, type FilterBoxConfig, type FilterResult } from '@ui/filter-box/filter-box.records';
import { latest } from '@ui/flow/latest';
import type { Dayjs } from 'dayjs';
import { feedbackCategories, feedbackCategory } from '../categories';
import { feedbackQuery } from '../feedback-query';

/** The filter box over a list of complaints. It offers the question types of the chosen category. */
export class ComplaintFilter {
  private readonly client = inject(UserComplainService);
  private readonly types = latest((category: Id) => this.client.complainTypesReq({ category }));
  private readonly categories = feedbackCategories.map(({ code, name }) => ({ code, name }));
  private readonly questions = computed(() =>
    (this.types.value() ?? []).map(({ id, name }) => ({ code: Number(id), name })),
  );
  private marks: Partial<FilterResult> = {};
  private typesOf?: Id;

  readonly config;
  /** The chosen category, or 0. A screen may look at another one for a while. */
  readonly category = signal(0);

  constructor(config: FilterBoxConfig) {
    this.config = computed<FilterBoxConfig>(() => ({
      showSubject: true,
      isSubjectMultiple: true,
      showSalesPoint: true,
      showTimeRange: true,
      ...config,
      customOptions: [
        { code: 'category', name: '品类', type: 1, list: this.categories },
        { code: 'questionTypeId', name: '问题类型', type: 1, list: this.questions() },
      ],
    }));
  }

  take(marks: FilterResult) {
    this.marks = marks;
    this.lookBack();
    const [category] = codesOf(marks, 'category');
    if (category && (category !== this.typesOf || this.types.missed())) this.types.load(category);
    this.typesOf = category ?? this.typesOf;
  }

  /** Goes back to the category that the filter box shows. */
  lookBack() {
    const [category] = codesOf(this.marks, 'category');
    this.category.set(feedbackCategory(category)?.code ?? 0);
  }

  query(since: Dayjs) {
    const [marked] = codesOf(this.marks, 'category');
    const isMarked = this.category() === (feedbackCategory(marked)?.code ?? 0);
    return {
      ...feedbackQuery(this.marks, since),
      orderType: this.category(),
      // Another category has other types of question.
      questionTypeId: isMarked ? codesOf(this.marks, 'questionTypeId').map(Number) : [],
    };
  }
}
