/** Customers who never gave their number have a made-up one. */
const MADE_UP = '9';

/** What stands in place of a made-up number; nothing for a real one. */
export function customerName(mobile: string | null | undefined) {
  return mobile?.startsWith(MADE_UP) ? `用户${mobile.slice(-4)}` : '';
}
