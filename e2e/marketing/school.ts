/*
 * Lets the marketing tests share one way to pick a school, which ends only when the picker is gone
 * from the page.
 */
import type { Locator } from '@playwright/test';

/** Chooses the school in the form on top. */
export async function chooseSchool(top: Locator) {
  await top.locator('app-store-row').first().click();
  const picker = top.page().locator('app-service-subject-select');
  await picker.getByRole('button', { name: '江淮理工学院-龙山校区' }).click();
  await picker.getByRole('button', { name: '确认' }).click();
  await picker.waitFor({ state: 'detached' });
}
