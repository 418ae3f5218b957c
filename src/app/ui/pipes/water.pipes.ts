/*
 * Gives templates the names of a water filter's category and status. Each pipe has a lookup
 * function as its `transform`; a missing category reads "未知" in the full name.
 */
import { Pipe, PipeTransform } from '@angular/core';
import { filterCategoryName, filterCategoryShortName, filterStatusName } from '@api/water-filter.constants';

@Pipe({ name: 'filterCategory2ShortName' })
export class FilterCategory2ShortNamePipe implements PipeTransform {
  readonly transform = filterCategoryShortName;
}

@Pipe({ name: 'filterCategory2Name' })
export class FilterCategory2NamePipe implements PipeTransform {
  readonly transform = filterCategoryName;
}

@Pipe({ name: 'filterStatus2Name' })
export class FilterStatus2NamePipe implements PipeTransform {
  readonly transform = filterStatusName;
}
