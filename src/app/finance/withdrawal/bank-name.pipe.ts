import { Pipe, PipeTransform } from '@angular/core';

/** A bank account as people tell it from others: "中国工商银行(4021)". */
@Pipe({ name: 'bankName' })
export class BankNamePipe implements PipeTransform {
  transform(number: string | null | undefined, bank: string | null | undefined) {
    return `${bank || '开户行未知'}(${(number ?? '').slice(-4)})`;
  }
}
