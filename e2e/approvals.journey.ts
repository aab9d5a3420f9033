import { expect, test } from 'vitest';

import { idOf } from '../dev/server/people';
import { enter, press, pressNext, readFirst } from './enter';
import { testPhone } from './phone';

const phone = testPhone();

const decisions = () => phone.server.controls.writes().filter(({ type }) => type === 'approval.decide');

test('a manager approves without a network, takes it back, approves again, and rejects the next with a reason', async () => {
  const { page, context } = await phone.open();
  await enter(page, '07701000102');
  await page.getByRole('tab', { name: /^الوارد/ }).click();
  const requests = page.getByRole('button', { name: /علي فاضل.*إجازة سنوية/ });
  await requests.first().click(); // below it there is news of an older one
  await context.setOffline(true);

  const isKept = page.getByText('موافقتك محفوظة بتلفونك');
  await press(page, 'موافقة، علي فاضل');
  await pressNext(page, 'موافقة');
  await isKept.waitFor();
  await pressNext(page, 'تراجع');
  await isKept.waitFor({ state: 'detached' });

  await press(page, 'موافقة، علي فاضل');
  await (await readFirst(page, 'موافقة')).dblclick();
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
  expect(decisions()).toMatchObject([{ employee: idOf(1002), payload: { decision: 'approve' }, expected_version: 1 }]);

  await pressNext(page, /^التالي/);
  await pressNext(page, 'رفض، سارة حسن');
  await page.getByRole('radio', { name: 'ماكو بديل بالفريق' }).click();
  await page.getByRole('textbox', { name: 'التفاصيل' }).fill('علي بإجازة بنفس الأسبوع');
  await pressNext(page, 'رفض');
  await page
    .getByText(/رفض.*عمر ناصر/)
    .first()
    .waitFor();
  await expect
    .poll(() => decisions()[1]?.payload, { timeout: 10_000 })
    .toMatchObject({ decision: 'reject', reason: expect.stringContaining('بنفس الأسبوع') });
});

async function openLetter(mobile: string) {
  const opened = await phone.open();
  await enter(opened.page, mobile);
  await opened.page.getByRole('tab', { name: /^الوارد/ }).click();
  await opened.page.getByRole('button', { name: /حيدر كاظم.*تأييد راتب/ }).click();
  return opened;
}

test('a decision that comes after a colleague’s does not count, and says whose did', async () => {
  const [{ page, context }, { page: colleague }] = await Promise.all([
    openLetter('07701000130'),
    openLetter('07701000131'),
  ]);
  await context.setOffline(true);
  await pressNext(page, /^موافقة، /);
  await pressNext(page, 'موافقة');
  await page.getByText('موافقتك محفوظة بتلفونك').waitFor();

  await press(colleague, /^رفض، /);
  await colleague.getByRole('dialog').getByRole('radio').first().click();
  await pressNext(colleague, 'رفض');
  await expect.poll(decisions, { timeout: 20_000 }).toHaveLength(1);

  await context.setOffline(false);
  await page.getByText(/قرار .رنا مهدي. وصل قبلك/).waitFor();
  await page.getByText(/انرفض الطلب.*قرارك وصل بعده وما انحسب/).waitFor();
  await pressNext(page, 'تمام');
  await page.getByText('قرارك وصل بعده').waitFor({ state: 'detached' });
  expect(decisions()).toMatchObject([{ employee: idOf(1031), payload: { decision: 'reject' } }]);
});
