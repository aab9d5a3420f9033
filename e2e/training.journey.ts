import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';

import { enter, press } from './enter';
import { testPhone } from './phone';

const phone = testPhone();
const sent = () => phone.server.controls.writes().filter(({ type }) => type.startsWith('training.'));

const choose = (page: Page, name: string | RegExp) => page.getByRole('radio', { name }).click();

async function check(page: Page, verdict: string): Promise<void> {
  await press(page, 'شوف الجواب');
  // the phone tries a lost answer again after five seconds
  await page.getByText(verdict).waitFor({ timeout: 15_000 });
  await press(page, 'كمّل');
}

test('the last lesson of a course, of which one answer is lost, earns the certificate', async () => {
  const { page } = await phone.open();
  await enter(page, '07701000103');
  await page.getByRole('tab', { name: 'الخدمات' }).click();
  await press(page, /^التدريب/);
  await press(page, /كارديفا من الألف للياء.*فات موعد/);
  await press(page, /كارديفا بدقيقة/);

  await press(page, 'التالي');
  await press(page, 'شغّل الفيديو'); // once watched, it leads on by itself
  const drawers = page.frameLocator('iframe').getByRole('button');
  for (const name of ['لمن؟', 'شكد؟', 'شنو الفرق؟']) await drawers.filter({ hasText: name }).click({ timeout: 20_000 });
  await press(page, 'ابدأ الأسئلة');

  phone.server.controls.fail({ path: '/mutations', drop: 'after' });
  await choose(page, /^.?5.? ملغ$/);
  await check(page, 'عاشت ايدك');
  await choose(page, 'صح');
  await check(page, 'عاشت ايدك');
  for (const [patient, dose] of [
    ['أول مرة ياخذه', /كارديفا .?5/],
    ['ضغطه بعده عالي بعد شهر', /كارديفا .?10/],
    ['ينسى الحباية الثانية', 'كارديفا إكس آر'],
  ] as const) {
    await press(page, patient);
    await press(page, dose);
  }
  await check(page, 'عاشت ايدك');
  await press(page, /^صعّد.*بأي جرعة/);
  await check(page, 'عاشت ايدك');
  await press(page, 'التالي'); // a question that this version does not know
  await choose(page, /دينار للعلبة/);
  await check(page, 'عاشت ايدك');

  await page.getByText('كمّلت الدورة').waitFor({ timeout: 15_000 });
  expect(sent().map(({ type }) => type.slice('training.'.length))).toEqual([
    'attempt_start',
    ...Array.from({ length: 6 }, () => 'answer'),
    'attempt_finish',
  ]);
  await press(page, 'شهادة');
  await press(page, /PDF/); // it lies among her documents at once
  await page.getByText('على التلفون').first().waitFor();
  for (const place of ['certificate', 'course']) {
    await press(page, 'رجوع');
    await page.waitForURL(`**/training/${place}/**`);
  }
  // the path and the home know of it without a pull
  await page.getByRole('button', { name: /^شهادة/ }).waitFor();
  await press(page, 'رجوع');
  await page.getByText('أول شهادة').waitFor();
  await expect.poll(() => page.getByRole('button', { name: /كارديفا من الألف للياء/ }).count()).toBe(0);
});

test('a team leader gives his team a course, and everybody has it once', async () => {
  const { page } = await phone.open();
  await enter(page, '07701000102');
  await page.evaluate("tarvoRouter.push('/training/team')");
  await press(page, 'كلّف بدورة');
  await choose(page, /^غاستيرا: الأساسيات/);
  await press(page, 'التالي: الأشخاص');
  await page.getByRole('checkbox', { name: /^كل اللي ما عدهم الدورة/ }).click();
  await press(page, /^التالي: الموعد/);
  await press(page, 'كلّفهم');
  await page.getByText(/^انطلبت من/).waitFor();
  expect(sent().filter(({ type }) => type === 'training.assign')).toHaveLength(1);
});
