import { expect, test } from 'vitest';

import { enter, press } from './enter';
import { testPhone } from './phone';

const phone = testPhone();
const daysAtServer = async (): Promise<unknown[]> =>
  (await fetch(`${phone.server.url}/__control/field/days`, { method: 'POST', body: '{}' })).json();

test('without a signal a representative starts her day, keeps her plan and finds a client; the day arrives once', async () => {
  const { page, context } = await phone.open();
  const tab = (name: string) => page.getByRole('tab', { name, exact: true }).click();
  const directory = page.waitForResponse(/client-directory/, { timeout: 60_000 });
  await enter(page, '07701000103');
  await tab('يومي');
  await page.getByText('موعده اليوم').waitFor();
  await (await directory).finished();

  await context.setOffline(true);
  await press(page, 'ابدأ اليوم');
  await page.getByText('بعده ما انرسل').waitFor();
  await tab('الزبائن');
  await page.getByRole('textbox', { name: 'دوّر على أي زبون بالاسم' }).fill('احمد عبدالله جبوري');
  await page.getByText('بهاي القائمة: 1', { exact: true }).waitFor();
  await page.getByText('د. أحمد عبد الله الجبوري').waitFor();
  expect(await daysAtServer()).toEqual([]);

  phone.server.controls.fail({ path: '/field/day/start', drop: 'after' });
  phone.server.controls.fail({ path: '/field/plan', status: 503, times: 20 });
  await context.setOffline(false);
  await page.reload();
  await page.getByText('موعده اليوم').waitFor();
  await page.getByText(/بالدوام من/).waitFor();
  await page.getByText('بعده ما انرسل').waitFor({ state: 'hidden', timeout: 45_000 });
  expect(await daysAtServer()).toHaveLength(1);
});
