import type { Locator, Page } from 'playwright-core';

/** One video of the guide, which is shown once; founders are in their own area by then. */
export const FIRST_PAGE = /\/(guide\/27|founders.*)$/;

export const press = (page: Page, name: string | RegExp): Promise<void> =>
  page.getByRole('button', { name, exact: true }).last().click();

/** A button that has only just come takes no press, which may be the second half of a double tap. */
export async function readFirst(page: Page, name: string | RegExp): Promise<Locator> {
  const button = page.getByRole('button', { name, exact: true }).last();
  await button.waitFor();
  await page.evaluate('new Promise((done) => setTimeout(done, 1000))'); // by the page's time, which may lag behind
  return button;
}

export const pressNext = async (page: Page, name: string | RegExp): Promise<void> =>
  (await readFirst(page, name)).click();

export async function signIn(page: Page, mobile: string): Promise<void> {
  await page.getByRole('textbox', { name: 'رقم الهاتف' }).fill(mobile);
  await page.getByRole('textbox', { name: 'كلمة المرور' }).fill('tarvo-2026');
  await press(page, 'دخول');
}

/** Signs in on a new phone and goes through the first set-up as quickly as it can be done. */
export async function enter(page: Page, mobile: string): Promise<void> {
  await signIn(page, mobile);
  for (const [step, go] of [
    ['language', 'كمّل'],
    ['notifications', 'كمّل'],
    ['biometrics', 'فعّل البصمة'],
    ['library', 'كمّل'],
    ['tour', 'يلّا نبدأ'],
  ] as const) {
    await page.waitForURL(`**/setup/${step}`);
    await press(page, go);
  }
  await page.waitForURL(FIRST_PAGE);
  if (page.url().endsWith('/guide/27')) await page.goBack();
}
