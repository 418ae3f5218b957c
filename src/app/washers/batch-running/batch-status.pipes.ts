import { Pipe, PipeTransform } from '@angular/core';
import { names } from '@api/names';

/** How far a batch start has come. */
@Pipe({ name: 'sendStatus' })
export class SendStatusPipe implements PipeTransform {
  readonly transform = names({ 1: '已创建', 2: '已完成', 3: '进行中' });
}

/** How the command to one of its washers went. */
@Pipe({ name: 'runningStatus' })
export class RunningStatusPipe implements PipeTransform {
  readonly transform = names({ 1: '指令下发成功', 2: '指令下发失败', 3: '指令下发中' });
}
