import { Pipe, PipeTransform } from '@angular/core';

/** What tells one account from another also where the platform masks the rest of its number. */
export const lastDigits = (number: string | null | undefined) =>
  String(number ?? '')
    .replace(/\s/g, '')
    .slice(-4);

/** A bank account as people tell it from others: "中国工商银行(4021)". */
@Pipe({ name: 'bankName' })
export class BankNamePipe implements PipeTransform {
  transform(number: string | null | undefined, bank: string | null | undefined) {
    return `${bank || '开户行未知'}(${lastDigits(number)})`;
  }
}
