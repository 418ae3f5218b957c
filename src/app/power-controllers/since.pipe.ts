import { Pipe, PipeTransform } from '@angular/core';
import type { ListedPort } from '@api/control-box.records';
import { MsFormatPipe } from '@ui/pipes/time.pipes';

/** How long a port has been disabled, or since when it has not started. */
@Pipe({ name: 'since' })
export class SincePipe implements PipeTransform {
  transform({ status, duration }: Pick<ListedPort, 'status' | 'duration'>) {
    const time = new MsFormatPipe().transform(duration, 'custom');
    return `${status === 'disable' ? '已停用' : '距上次启动'}${time}`;
  }
}
