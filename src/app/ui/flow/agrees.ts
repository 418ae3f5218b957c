/**
 * Whether a record says all that was asked for. The platform answers numbers where texts were sent, and the other way round;
 * what was asked to be empty may be absent.
 */
export function agrees(record: unknown, asked: unknown): boolean {
  if (typeof asked === 'object' && asked) {
    const fields = record as Record<string, unknown> | undefined;
    const isWhole = !Array.isArray(asked) || asked.length === (fields?.['length'] ?? 0);
    return isWhole && Object.entries(asked).every(([name, value]) => agrees(fields?.[name], value));
  }
  if ([record, asked].some(value => typeof value === 'number'))
    return Number(record ?? '') === Number(asked ?? '');
  return String(record ?? '') === String(asked ?? '');
}
