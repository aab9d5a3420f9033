import { expect, test } from 'vitest';

import { enter, press } from './enter';
import { testPhone } from './phone';

const phone = testPhone();

const decisions = () => phone.server.controls.writes().filter(({ type }) => type === 'approval.decide');

test('a decision without a network can be taken back, survives a reload, and reaches the server once', async () => {
  const { page, context } = await phone.open();
  await enter(page, '07701000102');
  await page.getByRole('tab', { name: /^الوارد/ }).click();
  const requests = page.getByRole('button', { name: /علي فاضل.*إجازة سنوية/ });
  await requests.first().click(); // below it there is news of an older one
  await context.setOffline(true);

  const isKept = page.getByText('موافقتك محفوظة بتلفونك');
  await press(page, 'موافقة, علي فاضل');
  await press(page, 'موافقة');
  await isKept.waitFor();
  await page.waitForTimeout(700); // a faster tap counts as the second one of a double tap
  await press(page, 'تراجع');
  await isKept.waitFor({ state: 'detached' });

  await press(page, 'موافقة, علي فاضل');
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
  expect(decisions()).toMatchObject([{ payload: { entity_ref: 'leave:9102', decision: 'approve' } }]);
});
