import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';

import { clientIdOf } from '../dev/server/company/clientId';
import { idOf } from '../dev/server/people';
import { dayAt, monthAt } from '../dev/server/sampleTime';
import { testPhone as testApi } from '../dev/server/testPhone';
import { enter, press } from './enter';
import { testPhone } from './phone';

const phone = testPhone();
const [BASIM, LAYLA, SARA, HUSSEIN, FARIS] = [1000, 1001, 1003, 1040, 1090];
const PHARMACY = { id: clientIdOf(25), name: 'صيدلية الشفاء', at: { lat: 33.2996, lng: 44.3381 } };
const NOTES = 'يردون طلبية بداية الشهر';
const DEPOT_ACCOUNT = '41020';

/** A figure that a server's answer has, by the path of its members. */
async function figure(employee: number, path: string, ...members: (string | number)[]): Promise<number> {
  const { status, text } = await testApi(phone.server, employee).ask('GET', path);
  expect(status, path).toBe(200);
  return members.reduce<any>((part, member) => part[member], JSON.parse(text)); // eslint-disable-line typescript/no-explicit-any
}

const sales = () =>
  Promise.all([
    figure(LAYLA, '/sales/erp', 'totals', 'sales', 'amount'),
    figure(BASIM, '/bootstrap', 'today', 'performance', 'data', 'mtd', 'amount'),
    figure(FARIS, '/founders/reports/sales', 'stores', 10, 'total_iqd'),
  ]);
const debts = () =>
  Promise.all([
    figure(HUSSEIN, `/collect/accounts/${DEPOT_ACCOUNT}`, 'account', 'open_iqd'),
    figure(LAYLA, '/collect/team', 'members', 0, 'open_iqd'),
    figure(FARIS, '/founders/reports/debts', 'stores', 10, 'owed_iqd'),
  ]);
const added = (before: readonly number[], after: readonly number[]) =>
  after.map((each, at) => each - (before[at] ?? 0));

async function visitPharmacy(page: Page): Promise<void> {
  await page.evaluate(`tarvoLocation.set(${JSON.stringify(PHARMACY.at)})`);
  await page.evaluate(`tarvoRouter.push('/crm/call/${PHARMACY.id}')`);
  await press(page, 'ابدأ الزيارة');
  await page.getByText('تكدر تنهي الزيارة بعد').waitFor();
  await press(page, 'اختر منتجات');
  await page.getByRole('dialog').getByRole('checkbox').first().click();
  await press(page, 'تم');
  await page.getByRole('dialog').waitFor({ state: 'detached' });
  for (const at of [0, 1]) await page.getByRole('button', { name: 'لا', exact: true }).nth(at).click();
  await page.getByRole('textbox', { name: 'شنو صار بالزيارة؟' }).fill(NOTES);
  await page.clock.setSystemTime(Date.now() + 125_000);
  phone.server.controls.setClock({ offsetMs: 125_000 });
  await press(page, 'أنهِ الزيارة');
  await page.getByRole('button', { name: 'احفظ وأنهِ' }).click();
  await press(page, 'افتح الزيارة');
}

test('a visit made offline stands once in the supervisor’s day and in her month', async () => {
  const { state } = phone.server;
  const { page, context } = await phone.open();
  const directory = page.waitForResponse(/client-directory/, { timeout: 60_000 });
  await enter(page, '07701000103');
  await page.getByRole('tab', { name: 'يومي', exact: true }).click();
  await page.getByText('موعده اليوم').waitFor();
  await (await directory).finished();
  await context.setOffline(true);
  await press(page, 'ابدأ اليوم');
  await page.getByText('بعده ما انرسل').waitFor();
  await visitPharmacy(page);
  await page.getByText('بانتظار الإرسال', { exact: true }).waitFor();
  await context.setOffline(false);
  await page.getByText('مكتملة', { exact: true }).waitFor({ timeout: 45_000 });

  const { text } = await testApi(phone.server, SARA).ask(
    'GET',
    `/field/daily/me?from=${monthAt(state)}-01&to=${dayAt(state)}`,
  );
  expect(text.split(NOTES)).toHaveLength(2);
  await context.close();

  const { page: omars } = await phone.open();
  await enter(omars, '07701000102');
  await omars.evaluate(`tarvoRouter.navigate('/field/daily/${idOf(SARA)}')`);
  await omars.getByText(PHARMACY.name).first().waitFor();
  expect(await omars.getByRole('button', { name: new RegExp(PHARMACY.name) }).count()).toBe(1);
});

test('an invoice raises everybody’s sales by the same sum, and its receipt lowers everybody’s debts by it', async () => {
  const before = { sales: await sales(), debts: await debts() };
  const body = { source: 'erp', customer: 'dijla', lines: [{ sku: 'CARD-10', pieces: 100 }] };
  await fetch(`${phone.server.url}/__control/company/invoice`, { method: 'POST', body: JSON.stringify(body) });
  const billed = added(before.sales, await sales());
  const [sum = 0] = billed;
  expect(sum).toBeGreaterThan(0);
  expect([...billed, ...added(before.debts, await debts())]).toEqual(Array(6).fill(sum));

  const { page } = await phone.open();
  await enter(page, '07701000140');
  await page.evaluate(`tarvoRouter.navigate('/collect/account/${DEPOT_ACCOUNT}')`);
  await press(page, 'استلام دفعة');
  await page.getByRole('checkbox', { name: /900001/ }).click();
  await press(page, 'حصّل');
  await press(page, 'احفظ وأصدر الوصل');
  await page.waitForURL('**/collect/receipt/*');
  // the account below has the same sum
  await page.getByText(sum.toLocaleString('en')).filter({ visible: true }).first().waitFor();
  await press(page, 'طابعة الوصولات');
  await press(page, 'دوّر على طابعة');
  await press(page, 'Counter 80');
  await page.getByText(/انربطت/).waitFor();
  await page.goBack();
  await press(page, 'اطبع');
  await expect.poll(() => page.evaluate('tarvoBluetooth.jobs.length'), { timeout: 20_000 }).toBe(1);
  expect(await debts()).toEqual(before.debts);
});
