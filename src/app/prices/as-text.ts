/** What an address says, always as text: fresh from another page it still has its own type. */
export const asText = (value: unknown) => String(value ?? '');
