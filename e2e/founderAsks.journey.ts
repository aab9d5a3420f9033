import { expect, test } from 'vitest';

import { enter, press } from './enter';
import { testPhone } from './phone';

const phone = testPhone();
const asked = () => phone.server.controls.requests({ path: '/founders/ask' }).filter(({ method }) => method === 'POST');

test('a question whose answer was lost is asked once, shows its answer, and a reload asks nothing', async () => {
  const { page } = await phone.open();
  await enter(page, '07701000190');
  await page.getByRole('tab', { name: 'اسأل' }).click();
  const answer = page.getByRole('button', { name: 'هذا الجواب' });

  phone.server.controls.fail({ path: '/founders/ask', method: 'POST', applied: true, status: 500 });
  await page
    .getByRole('button', { name: /قارن بين بغداد وأربيل/ })
    .first()
    .dblclick();
  await press(page, 'دزه مرة ثانية');
  await answer.waitFor();
  await page.getByText(/^.?بغداد.? مقابل .?أربيل/).waitFor();
  const uuids = asked().map(({ body }) => (body as { client_uuid: string }).client_uuid);
  expect([uuids.length, new Set(uuids).size]).toEqual([2, 1]);

  await page.reload();
  await answer.waitFor();
  expect([await answer.count(), asked().length]).toEqual([1, 2]);

  // a link from outside may write a question, but not spend money on it
  await page.goto(`${new URL(page.url()).origin}/founders/ask/new?ask=${encodeURIComponent('شلون المبيعات؟')}&n=1`);
  const composer = page.getByRole('textbox', { name: 'اكتب سؤالك' });
  await composer.waitFor();
  expect([await composer.inputValue(), asked().length]).toEqual(['شلون المبيعات؟', 2]);
});
