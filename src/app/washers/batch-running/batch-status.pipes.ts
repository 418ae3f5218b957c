import { Pipe, PipeTransform } from '@angular/core';
import { names } from '@api/names';
import { batchStartStates } from '@api/washer.constants';

/** How far a batch start has come. */
@Pipe({ name: 'sendStatus' })
export class SendStatusPipe implements PipeTransform {
  readonly transform = names(batchStartStates);
}

/** How the command to one of its washers went. */
@Pipe({ name: 'runningStatus' })
export class RunningStatusPipe implements PipeTransform {
  readonly transform = names({ 1: '指令下发成功', 2: '指令下发失败', 3: '指令下发中' });
}
