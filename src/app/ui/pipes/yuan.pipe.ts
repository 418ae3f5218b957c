import { Pipe, PipeTransform } from '@angular/core';
import type { Fen } from '@api/values';
import { inYuan } from '@core/common-utils';

/** An amount in fen as yuan with two decimals: 1250 is "12.50". Nothing is "0.00", or what is given in its place. */
@Pipe({ name: 'yuan' })
export class YuanPipe implements PipeTransform {
  transform(amount: Fen | null | undefined, missing?: string) {
    return inYuan(amount, missing);
  }
}
