// What an operator does on any page.
import type { Locator, Page } from '@playwright/test';

export const button = (place: Page | Locator, name: string) =>
  place.getByRole('button', { name, exact: true });
export const tap = (place: Page | Locator, name: string) => button(place, name).click();

/** Taps these stores in the picker: each is chosen, or no longer chosen. */
export async function chooseStores(top: Locator, subject: string, ...names: string[]) {
  await top.locator('app-store-row').click();
  const picker = top.page().locator('app-stores-selector');
  const first = picker.getByRole('button', { name: names[0], exact: true });
  await picker.getByRole('button', { name: subject }).waitFor();
  if (!(await first.isVisible())) await picker.getByRole('button', { name: subject }).click();
  for (const name of names) await picker.getByRole('button', { name, exact: true }).click();
  await picker.getByRole('button', { name: '确认' }).click();
  await picker.waitFor({ state: 'detached' });
}
