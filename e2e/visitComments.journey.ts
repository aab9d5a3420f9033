import { expect, test } from 'vitest';

import { enter, press } from './enter';
import { testPhone } from './phone';

const phone = testPhone();

test('a supervisor comments on a visit and marks it, a lost answer makes no second comment, and she answers', async () => {
  const omar = await phone.open();
  const { page } = omar;
  await enter(page, '07701000102');
  await page.getByRole('tab', { name: /^الخدمات/ }).click();
  await press(page, /^التقرير اليومي/);
  await page.getByRole('radio', { name: 'أمس', exact: true }).click();
  await press(page, /سارة حسن.?، مندوب علمي/);
  await press(page, 'اكتب تعليق');

  const said = 'زيارة زينة، بس وين الطلبية؟';
  await page.getByRole('textbox', { name: 'اكتب تعليق' }).fill(said);
  phone.server.controls.fail({ path: '/field/visit-comments', method: 'POST', status: 502, applied: true });
  await press(page, 'أرسل');
  const bubbles = page.getByLabel(new RegExp(said.replace('؟', '')));
  await expect.poll(() => bubbles.count()).toBe(1);

  await press(page, 'متابعة');
  await press(page, 'ذكّرني');
  await page.getByRole('radio', { name: 'باجر' }).click();
  await press(page, 'احفظ العلامة');
  await page.getByText(/^انحفظت · التذكير يوم/).waitFor();
  await page.goBack();
  await page.getByRole('button', { name: /التعليقات: .?1/ }).waitFor();
  await page
    .getByRole('button', { name: /متابعة/ })
    .first()
    .waitFor();

  const sara = await phone.open();
  await enter(sara.page, '07701000103');
  await sara.page.getByRole('tab', { name: /^الوارد/ }).click();
  await press(sara.page, /تعليق من عمر ناصر/);
  await sara.page.getByLabel(new RegExp(said.replace('؟', ''))).waitFor();
  expect(await sara.page.getByText('علامتك. بس أنت تشوفها.').count()).toBe(0);
  await sara.page.getByRole('textbox', { name: 'اكتب تعليق' }).fill('باجر توصل.');
  await press(sara.page, 'أرسل');
  await sara.page.getByLabel(/^باجر توصل/).waitFor();
});
