import { Pipe, PipeTransform } from '@angular/core';
import { getUrlParam, spaceEveryTwoChars } from '@core/common-utils';
import { settings } from '@settings';

const LENGTH = 8;

/** The number of a card; the platform may write more behind it. */
export const numberOf = (uid: string) => uid.slice(0, LENGTH);

/** A card number in pairs of characters. What follows it stays as it is. */
@Pipe({ name: 'cardNo' })
export class CardNoPipe implements PipeTransform {
  transform(uid: string | null | undefined) {
    return uid ? spaceEveryTwoChars(numberOf(uid)) + uid.slice(LENGTH) : '';
  }
}

/**
 * The card number in the code on the back of a card: null when the code has none, undefined when it is no such code.
 * There are two forms, each known by its address, whatever stands around it.
 */
export function scannedCard(text: string) {
  const host = new URL(settings.qrHost, document.baseURI);
  const leadsTo = (path: string) => text.includes(new URL(path, host).href.replace(/^[^:]+/, ''));
  const key = [
    ['ed/index.html?ka', 'ka'],
    [settings.cardCodePath, 'cd'],
  ].find(([path]) => leadsTo(path))?.[1];
  return key && (getUrlParam(text, key)?.replace(/<[^>]*>|[\r\n]/g, '') ?? null);
}
