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

test('a second subject has a conversation of its own, though nothing was asked about the first', async () => {
  const { page } = await phone.open();
  await enter(page, '07701000190');
  const composer = page.getByRole('textbox', { name: 'اكتب سؤالك' });
  const askAbout = async (report: RegExp) => {
    await page.getByRole('button', { name: report }).click();
    await press(page, 'اسأل عن هذا');
    await composer.waitFor();
  };
  await page.getByRole('tab', { name: 'التقارير' }).click();
  await askAbout(/^المبيعات/);
  await composer.fill('شلون');
  await press(page, 'التقارير'); // back to the report
  await press(page, 'التقارير');
  await askAbout(/^الديون/);
  expect(await composer.inputValue()).toBe('');
  await composer.fill('شكد المتأخر؟');
  await press(page, 'إرسال');
  await page.getByRole('button', { name: 'هذا الجواب' }).waitFor();
  expect(asked().at(-1)?.body).toMatchObject({ context: { key: 'debts' } });

  // the assistant's own page is still there, below what was opened from outside
  await page.getByRole('tab', { name: 'المهام' }).click();
  await page.getByRole('tab', { name: 'اسأل' }).click();
  await page.getByText('آخر الأسئلة').waitFor();
});
