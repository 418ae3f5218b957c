/*
 * Configures the filter box for complaints and fetches the question types to offer. loadTypes()
 * starts the request, and because config is computed from its result, the options follow by
 * themselves. It injects its client, so it has to be called in an injection context such as a
 * field initialiser.
 */
import { computed, inject } from '@angular/core';
import { UserComplainService } from '@api/user-complain.service';
import type { Id } from '@api/values';
import { codesOf, type FilterBoxConfig, type FilterResult } from '@ui/filter-box/filter-box.records';
import { latest } from '@ui/flow/latest';
import { feedbackCategories } from '../categories';

/** The filter box over a list of complaints. It offers the question types of the chosen category. */
export function complaintFilter(config: FilterBoxConfig) {
  const client = inject(UserComplainService);
  const types = latest((category: Id) => client.complainTypesReq({ category }));
  const categories = feedbackCategories.map(({ code, name }) => ({ code, name }));
  let typesOf: Id | undefined;

  // The caller's settings override the defaults above them, but not customOptions, which come
  // last.
  return {
    config: computed<FilterBoxConfig>(() => ({
      showSubject: true,
      isSubjectMultiple: true,
      showSalesPoint: true,
      showTimeRange: true,
      ...config,
      customOptions: [
        { code: 'category', name: '品类', type: 1, list: categories },
        {
          code: 'questionTypeId',
          name: '问题类型',
          type: 1,
          list: (types.value() ?? []).map(({ id, name }) => ({ code: Number(id), name })),
        },
      ],
    })),

    /** To be called with each choice of the filter box. */
    loadTypes(marks: FilterResult) {
      const [category] = codesOf(marks, 'category');
      // Choosing the same category again sends nothing, unless the last load was missed. Without a
      // category the earlier types stay.
      if (!category || (category === typesOf && !types.missed())) return;
      typesOf = category;
      types.load(category);
    },
  };
}
