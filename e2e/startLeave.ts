import type { Page } from 'playwright-core';

import { press } from './enter';

export async function openLeavePage(page: Page): Promise<void> {
  await page.getByRole('tab', { name: 'الخدمات' }).click();
  await page.getByRole('button', { name: /^الإجازات/ }).click();
}

/** From the leave page: the form with a kind and the last such weekday of next month, ready to be sent. */
export async function startLeave(page: Page, kind: RegExp, weekday: RegExp): Promise<void> {
  await press(page, 'اطلب إجازة');
  await page.getByRole('radio', { name: kind }).click();
  await press(page, /^تاريخ الإجازة/);
  const calendar = page.getByRole('dialog');
  await calendar.getByRole('button', { name: 'الشهر التالي' }).click();
  await calendar.getByRole('radio', { name: weekday }).last().click();
}
