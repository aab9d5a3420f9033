import { expect, test } from 'vitest';

import { idOf } from '../dev/server/people';
import { enter, press } from './enter';
import { testPhone } from './phone';

const phone = testPhone();

test('a manager follows the month of her people, also when it does not load at first', async () => {
  const { page } = await phone.open();
  await enter(page, '07701000101');
  await page.goto(`${phone.url}/services`);
  phone.server.controls.fail({ path: '/functions/v1/app-hr/attendance', status: 400 });
  await press(page, 'الدوام');
  await press(page, 'جرّب مرة ثانية');
  await page.getByText('سارة حسن').first().waitFor();
  // on the first of a month nobody has a day in it yet
  await press(page, 'الشهر السابق');
  await press(page, /سارة حسن.*دوام/);
  await page
    .getByText(/\d\d:\d\d – \d\d:\d\d/)
    .first()
    .waitFor();

  await page.goto(`${phone.url}/hr/monitoring`);
  await page.getByText(/الزيارات: .*من 200/).waitFor();
});

test('the pages of older sessions and the administration open for nobody; without field work there is no month', async () => {
  const { page } = await phone.open();
  await enter(page, '07701000130');
  for (const path of [`/hr/payroll/${idOf(1003)}`, '/admin/users', '/hr/attendance']) {
    await page.goto(phone.url + path);
    await page.waitForURL(`${phone.url}/`);
  }
  const asked = phone.server.controls.requests({}).filter(({ path }) => /app-hr|\/reps/.test(path));
  expect(asked).toEqual([]);
});
