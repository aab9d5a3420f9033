import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';

import { press, signIn } from './enter';
import { testPhone } from './phone';

const phone = testPhone();
const SARA = '07701000103';

const step = (page: Page, name: string) => page.waitForURL(`**/setup/${name}`);

/** What was chosen is sent in the background. */
const arrived = (preferences: object) =>
  expect
    .poll(() => phone.server.controls.writes().map(({ payload }) => payload), { timeout: 20_000 })
    .toContainEqual(expect.objectContaining(preferences));

test('a new employee passes the first set-up once, and goes on where it stopped', async () => {
  const { page } = await phone.open();
  await signIn(page, SARA);
  await step(page, 'language');
  await press(page, 'كمّل');
  await step(page, 'notifications');
  await page.getByRole('switch', { name: 'الرواتب' }).click();
  await press(page, 'كمّل');
  await step(page, 'biometrics');

  await page.goto(phone.url); // the app was closed
  await step(page, 'biometrics');
  await press(page, 'رجوع');
  await step(page, 'notifications');
  expect(await page.getByRole('switch', { name: 'الرواتب' }).getAttribute('aria-checked')).toBe('false');
  await press(page, 'كمّل');
  await step(page, 'biometrics');
  await press(page, 'فعّل البصمة');
  await step(page, 'library');
  await press(page, 'كمّل');
  await step(page, 'tour');
  await press(page, 'يلّا نبدأ');
  await page.waitForURL((url) => !url.pathname.startsWith('/setup'));

  await arrived({ categories: expect.objectContaining({ payroll: false, announcements: true }) });

  await page.goto(`${phone.url}/setup/tour`);
  await page.waitForURL((url) => !url.pathname.startsWith('/setup'));
});

test('another language restarts the app in its direction, at the next step', async () => {
  const { page } = await phone.open();
  await signIn(page, SARA);
  await step(page, 'language');
  await page.getByRole('radio', { name: /^English/ }).click();
  await press(page, 'كمّل');
  await page.getByRole('heading', { name: 'What should we tell you about?' }).waitFor();
  await page.locator('[dir=ltr]').first().waitFor();
  expect(new URL(page.url()).pathname).toBe('/setup/notifications');
  await arrived({ language: 'en' });

  await press(page, 'Back');
  await step(page, 'language');
  await page.getByRole('radio', { name: /^English/, checked: true }).waitFor();
});
