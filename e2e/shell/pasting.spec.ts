/*
 * Pastes mobiles as phones and call logs write them and checks what each field makes of them.
 * Fields for a mobile keep the bare eleven digits, while free text and passwords stay as copied.
 * spaced and unseen build the awkward forms, and paste sends them through the real clipboard, so
 * the page gets a true paste event.
 */
import type { Locator } from '@playwright/test';
import { Washers } from '../../sandbox/washers/washers';
import { expect, test } from '../fixtures';
import { type } from '../hands';

/** An iPhone's address book puts signs around a number that nobody sees. */
const unseen = (text: string) => `\u202D${text}\u202C`;

/** A mobile as call logs write it. */
const spaced = (mobile: string) => mobile.replace(/^(...)(....)/, '+86 $1 $2 ');

async function paste(field: Locator, text: string) {
  const page = field.page();
  await page.context().grantPermissions(['clipboard-read', 'clipboard-write']);
  await field.tap();
  await page.evaluate(copied => navigator.clipboard.writeText(copied), text);
  await page.keyboard.press('ControlOrMeta+V');
}

test('a copied mobile finds its orders, is given to its customer alone, and can be dialled', async ({
  page,
  sandbox,
  signIn,
  open,
  top,
}) => {
  await signIn('owner');
  await open('/washer-home/order');
  const { mobile } = sandbox.world.the(Washers).orders[5];
  await top.getByText('搜索手机号、设备id、订单号').click();
  await paste(page.getByLabel('搜索内容'), spaced(mobile));
  await page.keyboard.press('Enter');
  await expect(top.locator('app-order-card').first()).toContainText(mobile);

  await open('/marketing-home/gift-ticket');
  const customer = top.getByPlaceholder('请输入手机号');
  await type(customer, '139');
  // The field already holds 139. The pasted number replaces it instead of being added to it.
  await paste(customer, '138-1069-1798');
  await expect(customer).toHaveValue('13810691798');
  // The keyboard offers what was copied last.
  await page.keyboard.insertText(unseen('139 1234 0001'));
  await expect(customer).toHaveValue('13912340001');

  await open('/set-service-phone/1/batch');
  const servicePhone = top.getByLabel('客服号码');
  // Both forms at once: 13810691798 becomes +86 138 1069 1798 with an invisible sign at either
  // end, and only the eleven digits may remain.
  await paste(servicePhone, unseen(spaced('13810691798')));
  await expect(servicePhone).toHaveValue('13810691798');

  // Words and several numbers come as they are, and so does a password, which nobody sees.
  await open('/washer-home/order');
  await top.getByText('搜索手机号、设备id、订单号').click();
  const search = page.getByLabel('搜索内容');
  // Invisible joiners hold the family emoji together, so removing unseen characters from ordinary
  // text would break it apart.
  for (const words of ['13810691798 - 13912340001 👨‍👩‍👧', '1001 1002 103']) {
    await type(search, '');
    await paste(search, words);
    await expect(search).toHaveValue(words);
  }
  await open('/changepassword');
  await paste(top.getByLabel('旧密码'), '138-1069-1798');
  await expect(top.getByLabel('旧密码')).toHaveValue('138-1069-1798');
});
