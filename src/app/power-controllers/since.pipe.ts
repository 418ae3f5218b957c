import { Pipe, PipeTransform } from '@angular/core';
import type { ListedPort } from '@api/control-box.records';
import { MsFormatPipe } from '@ui/pipes/time.pipes';

/** How long a port has been disabled, or since when it has not started; nothing when nobody has told, or it never has. */
@Pipe({ name: 'since' })
export class SincePipe implements PipeTransform {
  transform({ status, duration }: Pick<ListedPort, 'status' | 'duration'>) {
    if ((duration ?? undefined) === undefined) return '';
    const time = new MsFormatPipe().transform(duration, 'custom');
    return `${status === 'disable' ? '已停用' : '距上次启动'}${time}`;
  }
}
