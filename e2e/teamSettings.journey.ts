import { expect, test } from 'vitest';

import { enter, press } from './enter';
import { testPhone } from './phone';

const phone = testPhone();

test('a right whose answer was lost shows as it stands, and a refused change goes back with its reason', async () => {
  const { page } = await phone.open();
  const { controls } = phone.server;
  await enter(page, '07701000101');
  await page.goto(`${phone.url}/team-settings`);
  const addTo = async (section: 'first' | 'last', name: RegExp, choice: RegExp) => {
    await page.getByRole('button', { name: 'أضف شخص' })[section]().click();
    await press(page, name);
    await page.getByRole('radio', { name: choice }).click();
    await press(page, 'احفظ');
  };

  controls.fail({ path: '/sales/team-settings', method: 'PUT', cut: true, times: 2 });
  await addTo('first', /زينب عباس/, /^مسموح/);
  await page.getByText(/ما وصل رد/).waitFor();
  await page.getByRole('button', { name: /زينب عباس.*مسموح/ }).waitFor();

  await addTo('last', /نور علي/, /مبيعات ألفا/);
  await page.getByText(/ما عنده محافظة/).waitFor();
  expect(await page.getByRole('button', { name: /نور علي/ }).count()).toBe(0);

  const zainab = await phone.open();
  await enter(zainab.page, '07701000104');
  await zainab.page.goto(`${phone.url}/targets`);
  await zainab.page.getByText(/هدفك يحدده مديرك/).waitFor();
});
