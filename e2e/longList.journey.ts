import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';

import { enter } from './enter';
import { testPhone } from './phone';

const phone = testPhone();

const open = (page: Page, path: string) => page.evaluate(`tarvoRouter.push('${path}')`);
const listOn = (page: Page) =>
  page.evaluate(() => {
    const scrolls = (box: Element) => getComputedStyle(box).overflowY === 'auto' && box.scrollHeight > 2000;
    const list = [...document.querySelectorAll('div')].find(scrolls);
    return { top: list?.scrollTop ?? 0, height: list?.scrollHeight ?? 0 };
  });

test('a long list gets page after page, and is as it was after another page has covered it', async () => {
  const { page } = await phone.open();
  await enter(page, '07701000103');
  await open(page, '/dev/list?rows=2000&page=30');
  await page.mouse.move(195, 400);
  const readOn = async () => {
    await page.mouse.wheel(0, 2000);
    return (await listOn(page)).top;
  };
  await expect.poll(readOn, { interval: 200, timeout: 20_000 }).toBeGreaterThan(12_000);
  await page.waitForTimeout(1000);
  const before = await listOn(page);

  await open(page, '/dev/kit');
  await page.getByRole('button', { name: 'extremes' }).waitFor();
  await page.waitForTimeout(500);
  await page.goBack();
  await expect.poll(() => listOn(page)).toEqual(before);
});
