import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';

import { enter, press } from './enter';
import { testPhone } from './phone';

const phone = testPhone();

const decisions = () => phone.server.controls.writes().filter(({ type }) => type === 'approval.decide');

/** Presses like a person: a button that has only just come takes no second tap of a double tap. */
async function pressNext(page: Page, name: string): Promise<void> {
  await page.waitForTimeout(500);
  await press(page, name);
}

test('a decision without a network can be taken back, survives a reload, and reaches the server once', async () => {
  const { page, context } = await phone.open();
  await enter(page, '07701000102');
  await page.getByRole('tab', { name: /^الوارد/ }).click();
  const requests = page.getByRole('button', { name: /علي فاضل.*إجازة سنوية/ });
  await requests.first().click(); // below it there is news of an older one
  await context.setOffline(true);

  const isKept = page.getByText('موافقتك محفوظة بتلفونك');
  await press(page, 'موافقة, علي فاضل');
  await pressNext(page, 'موافقة');
  await isKept.waitFor();
  await pressNext(page, 'تراجع');
  await isKept.waitFor({ state: 'detached' });

  await press(page, 'موافقة, علي فاضل');
  await page.waitForTimeout(500);
  await page.getByRole('button', { name: 'موافقة', exact: true }).dblclick();
  await isKept.waitFor();

  // the app itself can be loaded, its servers cannot be reached
  phone.server.controls.fail({ path: '*', drop: 'before', times: 0 });
  await context.setOffline(false);
  await page.reload();
  await isKept.waitFor();
  expect(decisions()).toEqual([]);

  phone.server.controls.clearFaults();
  await context.setOffline(true);
  await context.setOffline(false);
  await page.getByText(/موافقة .عمر ناصر/).waitFor();
  expect(decisions()).toMatchObject([{ employee: '1002', payload: { decision: 'approve' }, expected_version: 1 }]);
});
