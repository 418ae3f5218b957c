import dayjs from 'dayjs';

/** A whole mobile number. */
export const PHONE_REG = /^1\d{10}$/;

const hex = (length: number) =>
  Array.from(crypto.getRandomValues(new Uint8Array(length)), byte => (byte & 15).toString(16));

/** A random id of 32 hexadecimal digits. Uploaded files and price groups are named by it. */
export function createUuid(): string {
  const digits = hex(32);
  digits[14] = '4';
  digits[19] = (8 + ((Number(digits[19]) || 0) & 3)).toString(16);
  digits[8] = digits[13] = digits[18] = digits[23];
  return digits.join('');
}

/** The two ids under which the collectors join the records of one run. */
export function createTraceInfo() {
  return { traceId: hex(32).join(''), spanId: hex(16).join('') };
}

/** Local date, and in mode "s" the time to the second: "2024-03-05 08:07:09". */
export function formatDate(time: dayjs.ConfigType, separator = '-', mode = 's'): string {
  const moment = dayjs(time);
  const date = moment.format('YYYY MM DD').replaceAll(' ', separator);
  return mode === 's' ? `${date} ${moment.format('HH:mm:ss')}` : date;
}

/**
 * Local date and time of a time stamp in seconds, or in milliseconds with any other unit; empty without one. Some records
 * tell the moment as a text, which is read as such.
 */
export function formatTimestamp(time: number | string | null | undefined, unit = 's'): string {
  const stamp = Number(time ?? 0);
  const moment = dayjs(Number.isNaN(stamp) ? time : unit === 's' ? stamp * 1000 : stamp);
  return stamp !== 0 && moment.isValid() ? moment.format('YYYY-MM-DD HH:mm:ss') : '';
}

/** The "MM-DD" labels of the `count` days before a date, oldest first. */
export function lastDaysLabels(count: number, date: dayjs.ConfigType): string[] {
  return Array.from({ length: count }, (_, index) =>
    dayjs(date)
      .subtract(count - index, 'day')
      .format('MM-DD'),
  );
}

/** Whether a record has no field. A field without a name doesn't count. */
export function isEmptyObject(record: object): boolean {
  return Object.keys(record).every(key => key === '');
}

/** Whether a value is absent or a text of white space only. */
export function isBlank(value: unknown): boolean {
  return value === undefined || value === null || (typeof value === 'string' && value.trim() === '');
}

/** What a Chinese keyboard writes, "１。5", in the signs of a number. */
export const halfWidth = (typed: string) => typed.normalize('NFKC').replaceAll('。', '.');

/** Turns what was typed into an amount field into an amount with at most two decimals. */
export function formatMoneyInput(value: string | number | null | undefined): string {
  const typed = String(value ?? '')
    .replace(/[^\d.]/g, '')
    .replace(/\.{2,}/g, '.')
    .replace(/^(0+\.|\.(?=\d))/, '0.')
    .replace(/^0+(?=\d)/, '');
  return /^\d+(\.\d{0,2})?/.exec(typed)?.[0] ?? '';
}

/** The number in a typed amount; NaN when there is none. */
export function readAmount(text: string | number | null | undefined): number {
  const typed = String(text ?? '').trim();
  return /^(\d+\.?\d*|\.\d+)$/.test(typed) ? Number(typed) : NaN;
}

/** A price as the platform takes it: what was typed, without a point that nothing follows. */
export function sentPrice<Price extends string | number | undefined>(price: Price) {
  return typeof price === 'string' ? price.replace(/\.$/, '') : price;
}

/**
 * Yuan in fen: "0.29" is 29. A minus stays, so that a page can say what is wrong with it; NaN when no number was typed, as
 * in a field that holds only ".".
 */
export function toFen(yuan: string | number | null | undefined): number {
  const typed = String(yuan ?? '');
  const fen = Math.round(readAmount(typed.replace(/^-/, '')) * 100);
  return typed.startsWith('-') ? -fen : fen;
}

/** Fen in yuan with two decimals: 1250 is "12.50". */
export const inYuan = (fen: string | number | null | undefined, missing = '0.00') =>
  isBlank(fen) ? missing : (Number(fen) / 100).toFixed(2);

/** Whether a page was told yes: "true" in its address, where a 0 is a text like any other, or the flag itself. */
export function isTrue(parameter: unknown): boolean {
  return String(parameter) === 'true';
}

/** The decoded value of a parameter in a text's query, as scanned codes carry it; null when there is none. */
export function getUrlParam(text: string, key: string): string | null {
  const query = text.replace(/<[^>]*>|\s/g, '').split('?')[1] ?? '';
  const value = query
    .split('&')
    .find(pair => key && pair.startsWith(`${key}=`))
    ?.slice(key.length + 1);
  try {
    return value === undefined ? null : decodeURIComponent(value);
  } catch {
    return null;
  }
}

/** A card number in groups of two, each followed by a blank. */
export function spaceEveryTwoChars(text: string | null | undefined): string {
  return (text ?? '').replace(/../gs, '$& ');
}

/** Whether bit 15 of a hexadecimal configuration word is set. */
export function hexBit15Set(text: string | null | undefined): boolean {
  return ((parseInt(text ?? '', 16) >> 15) & 1) === 1;
}

/** "2.0.34" of "2.0.34-beta"; a text that begins otherwise comes back whole. */
export function versionPrefix(version: string): string {
  return /^\d+\.\d+\.\d+/.exec(version)?.[0] ?? version;
}

/** Converts a position of the BD-09 map to GCJ-02, which most other maps use. */
export function bd09ToGcj02(longitude: number, latitude: number): { lng: number; lat: number } {
  const step = (3000 * Math.PI) / 180;
  const x = longitude - 0.0065;
  const y = latitude - 0.006;
  const z = Math.hypot(x, y) - 0.00002 * Math.sin(y * step);
  const angle = Math.atan2(y, x) - 0.000003 * Math.cos(x * step);
  return { lng: z * Math.cos(angle), lat: z * Math.sin(angle) };
}
