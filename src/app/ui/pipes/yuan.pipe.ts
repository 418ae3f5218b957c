import { Pipe, PipeTransform } from '@angular/core';
import type { Fen } from '@api/values';

/** An amount in fen as yuan with two decimals: 1250 is "12.50", nothing is "0.00". */
@Pipe({ name: 'yuan' })
export class YuanPipe implements PipeTransform {
  transform(amount: Fen | null | undefined) {
    return ((amount ?? 0) / 100).toFixed(2);
  }
}
