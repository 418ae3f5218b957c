import { Pipe, PipeTransform } from '@angular/core';
import { activityStatusName } from '@api/marketing.constants';

/** How far an activity has come, in words. */
@Pipe({ name: 'activityStatus' })
export class ActivityStatusPipe implements PipeTransform {
  transform(status: number | string | null | undefined) {
    return activityStatusName(status);
  }
}
