import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';

import { listOf } from '../dev/server/company/clients';
import { payOf } from '../dev/server/payroll/pay';
import { idOf, personOf } from '../dev/server/people';
import { monthAt } from '../dev/server/sampleTime';
import { enter, press, signIn } from './enter';
import { testPhone } from './phone';
import { putAway } from './putAway';
import { readPhone } from './readPhone';
import { openLeavePage, startLeave } from './startLeave';
import { useEverything } from './useEverything';

const phone = testPhone();

async function fileLeave(page: Page): Promise<void> {
  await openLeavePage(page);
  await startLeave(page, /^سنوية/, /^الأحد/);
  await press(page, 'إرسال الطلب');
  await page.getByRole('button', { name: /^إجازة سنوية.*(ينتظر الإرسال|ما وصل رد بعد)/ }).waitFor();
}

test('a phone that was put down keeps what was half written, and goes clean to a colleague', async () => {
  const { page } = await phone.open();
  await enter(page, '07701000103');
  await page.evaluate("tarvoBiometrics.answer = 'user_cancel'");
  await page.getByRole('tab', { name: 'أنا' }).click();
  await page.getByRole('button', { name: /^عندك فكرة/ }).click();
  const idea = page.getByRole('textbox', { name: 'احچيلنا عنها' });
  await idea.fill('الخريطة تتأخر من');

  await putAway(page, 5);
  await page.waitForURL('**/lock');
  await press(page, 'استخدم كلمة المرور');
  await page.getByRole('textbox', { name: 'كلمة المرور' }).fill('tarvo-2026');
  await press(page, 'افتح');
  await page.waitForURL('**/me/feedback');
  expect(await idea.inputValue()).toBe('الخريطة تتأخر من');

  phone.server.controls.fail({ path: '/mutations', drop: 'before', times: 0 });
  await fileLeave(page);
  await putAway(page, 5);
  await page.getByRole('button', { name: /^مو .سارة/ }).click();
  await page.waitForURL('**/login?mode=switch');
  await signIn(page, '07701000102');
  await page.getByText('باقي إجراء واحد ما انرسل، وراح يضيع').waitFor();
  await press(page, 'كمّل بحسابي');
  await page.waitForURL('**/setup/language');
  expect(await page.evaluate(() => JSON.stringify(localStorage))).not.toMatch(/سارة|07701000103|\W1003\W/);

  phone.server.controls.clearFaults();
  await press(page, 'كمّل');
  await page.waitForURL('**/setup/notifications');
  await press(page, 'كمّل');
  // a slow phone sends the choices of the first set-up one by one
  const writes = () => phone.server.controls.writes().map(({ employee, type }) => `${employee} ${type}`);
  const authors = () => [...new Set(writes())];
  await expect.poll(authors, { timeout: 20_000 }).toEqual([1003, 1002].map((no) => `${idOf(no)} prefs.update`));
});

/** The places on the phone that name Sara, one of her clients, or what she earns. */
async function placesWithSara(page: Page): Promise<string[]> {
  const { state } = phone.server;
  const sara = personOf(state, 1003);
  const words = [
    ...listOf(state, sara.id).flatMap(({ name, arabic_name }) => [name, arabic_name ?? name]),
    sara.id,
    sara.phone,
    sara.name.ar,
    sara.name.en,
    String(payOf(state, sara, monthAt(state, -1))?.net),
  ];
  const places = Object.entries(await readPhone(page));
  return places.flatMap(([place, text]) => (words.some((word) => text.includes(word)) ? [place] : []));
}

test.each([
  [
    'a colleague signs in',
    async (page: Page) => {
      await page.evaluate("tarvoBiometrics.answer = 'user_cancel'");
      await putAway(page, 5);
      await page.getByRole('button', { name: /^مو .سارة/ }).click();
      await page.waitForURL('**/login?mode=switch');
      await signIn(page, '07701000170');
      const isIn = page.waitForURL('**/setup/language');
      // asked only when something of hers still waits to be sent
      await Promise.race([isIn, press(page, 'كمّل بحسابي').catch(() => undefined)]);
      await isIn;
    },
  ],
  [
    'the office empties it',
    async (page: Page) => {
      phone.server.controls.revoke({ employee: 1003, reason: 'terminated', wipe: 'all_local_data' });
      await page.evaluate("tarvoRouter.navigate('/inbox')");
      await putAway(page, 1);
      await page.getByText('بيانات تارفو انحذفت من هذا التلفون').waitFor();
      await expect.poll(phone.server.controls.wiped).toHaveLength(1);
    },
  ],
])('after its employee has used every area, nothing of hers is left on a phone when %s', async (_, handOver) => {
  const { page } = await phone.open();
  const reminders = () => page.evaluate<object[]>('tarvoNotifications.scheduled');
  await enter(page, '07701000103');
  await useEverything(page, phone.server.state, 1003);
  expect(await placesWithSara(page)).toEqual(['own', 'rows']);
  await expect.poll(reminders).not.toEqual([]);

  await handOver(page);
  await expect.poll(reminders).toEqual([]);
  await expect.poll(() => placesWithSara(page)).toEqual([]);
});

test('an owner who looks at the app as somebody else sends no change from any page', async () => {
  const { page } = await phone.open();
  const { controls, state } = phone.server;
  await enter(page, '07701000100');
  const openTab = (name: string) => page.getByRole('tab', { name }).click();
  await openTab('الخدمات');
  await page.evaluate("tarvoRouter.navigate('/register')");
  await page.waitForURL('**/register');
  await page.evaluate("tarvoRouter.navigate('/me/view-as')");
  await page.getByRole('textbox').last().fill('سارة');
  await page.getByRole('button', { name: /سارة حسن/ }).click();
  await page.getByText(/سارة/).first().waitFor();
  await page.waitForURL((url) => url.pathname === '/');
  // no tab still holds the page that the owner left there
  await openTab('الخدمات');
  await page.waitForURL('**/services');
  await page.evaluate("tarvoRouter.navigate('/payroll')");
  await page.waitForURL('**/payroll');
  await page
    .getByText(/^هسه تشوف تطبيق/)
    .and(page.locator(':visible'))
    .waitFor();
  controls.forgetRequests();
  await useEverything(page, state, 1003);
  const asked = controls.requests().map(({ method, path }) => `${method} ${path}`);
  expect(asked.length).toBeGreaterThan(50);
  // a paper is drawn by the server, which keeps nothing of it; the debts are asked for with a list of clients
  expect(asked.filter((each) => !/^GET |^POST (.print|.collect.debts)$/.test(each))).toEqual([]);
});
