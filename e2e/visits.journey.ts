import { expect, test } from 'vitest';

import { clientIdOf } from '../dev/server/company/clientId';
import type { Visit } from '../dev/server/company/records';
import { enter, press } from './enter';
import { testPhone } from './phone';

const phone = testPhone();
const CLIENT = clientIdOf(27);
const NOTES = 'طلب ملخص الدراسة';

async function visitsAtServer(): Promise<Visit[]> {
  const answer = await fetch(`${phone.server.url}/__control/field/visits`, { method: 'POST', body: '{}' });
  return ((await answer.json()) as Visit[]).filter(({ client_id }) => client_id === CLIENT);
}

test('a visit outlasts a reload, ends offline after its checks, and arrives once although an answer is lost', async () => {
  const { page, context } = await phone.open();
  const refusesWith = async (words: string) => {
    await press(page, 'أنهِ الزيارة');
    await page.getByText(words).first().waitFor();
  };
  await enter(page, '07701000103');
  await page.evaluate(`tarvoRouter.push('/crm/call/${CLIENT}')`);
  await press(page, 'ابدأ الزيارة');
  await page.getByText('تكدر تنهي الزيارة بعد').waitFor();
  await press(page, 'اختر منتجات');
  await page.getByRole('dialog').getByRole('checkbox').first().click();
  await press(page, 'تم');
  await page.getByRole('dialog').waitFor({ state: 'detached' });
  await press(page, /^زيد نموذج/);
  await page.getByRole('textbox', { name: 'شنو صار بالزيارة؟' }).fill(NOTES);

  await page.clock.setSystemTime(Date.now() + 125_000);
  phone.server.controls.setClock({ offsetMs: 125_000 });
  await page.reload();
  expect(await page.getByRole('textbox', { name: 'شنو صار بالزيارة؟' }).inputValue()).toBe(NOTES);
  await page.getByRole('checkbox', { name: /Cardeva/ }).waitFor();
  await context.setOffline(true);
  await refusesWith('صوّر اللوحة قبل');
  await press(page, 'افتح الكاميرا');
  await press(page, 'صوّر');
  await page.getByText('انحفظت ويا الزيارة').waitFor();
  await refusesWith('أشّر مهام الزبون قبل ما تنهي الزيارة.');
  await page.getByRole('checkbox', { name: /Cardeva/ }).click();
  await refusesWith('جاوب على المؤشّر بالأحمر');
  await page.getByText('إيجابي').click();
  await press(page, 'أنهِ الزيارة');
  await page.getByRole('dialog').getByRole('radio').first().click();
  await page.getByRole('button', { name: 'احفظ وأنهِ' }).dblclick();
  await press(page, 'افتح الزيارة');
  await page.getByText('بانتظار الإرسال', { exact: true }).waitFor();

  phone.server.controls.fail({ path: '/field/visits', method: 'POST', drop: 'after' });
  await context.setOffline(false);
  await page.getByText('مكتملة', { exact: true }).waitFor({ timeout: 45_000 });
  const visits = await visitsAtServer();
  expect(visits).toMatchObject([{ status: 'completed', notes: NOTES, doctor_reaction: 5 }]);
  expect(Object.values(visits[0]?.samples_given ?? {})).toEqual([1]);
  expect(visits[0]?.next_visit_at).not.toBeNull();
});
