import type { Locator, Page } from '@playwright/test';
import type { Sandbox } from '../sandbox/server';
import type { World } from '../sandbox/world';
import { button, tapTwice, type } from './hands';
import type { Phone } from './phone';

/** The owner's mobile, where codes come. */
export const OWNER = '13800000001';

export interface Hands {
  top: Locator;
  page: Page;
  phone: Phone;
  sandbox: Sandbox;
}

/** A tap after which the platform writes. Each area lists its own, and `double-taps.spec.ts` taps them all twice. */
export interface Write {
  at: string | ((world: World) => string);
  /** Ends with the tap after which the request goes out. */
  act: (hands: Hands) => Promise<unknown>;
  path: string;
  /** What the operator hears in the end. */
  says?: string;
  /** It pays or makes something: also after leaving and coming back before the answer, the same is sent once. */
  isDear?: true;
}

/** As a finger does: the second tap meets what the first has brought up. */
export const twice = (place: Page | Locator, name: string) => tapTwice(button(place, name));
/** Without animations a dialog is gone at once, so both taps come in the same moment. The app goes on when it has gone. */
export const confirmTwice = async (page: Page, name: string) => {
  const answer = button(page.locator('ion-alert'), name);
  await answer.evaluate((element: HTMLElement) => {
    element.click();
    element.click();
  });
  await answer.waitFor({ state: 'hidden' });
};

/** Writes one after the other into the fields of a form. */
export const fill = async (form: Locator, ...texts: string[]) => {
  for (const [index, text] of texts.entries()) await type(form.locator('input').nth(index), text);
};

export const save = ({ top }: Hands) => twice(top, '保存');
/** Taps a button, and answers its question. */
export const asked =
  (name: string, answer = '确定') =>
  async ({ top, page }: Hands) => {
    await twice(top, name);
    await confirmTwice(page, answer);
  };
