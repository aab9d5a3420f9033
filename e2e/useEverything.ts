import type { Page } from 'playwright-core';

import type { State } from '../dev/server/area';
import { loadPages, visitsOf } from './areaPages';

const areas = await loadPages();

/** Opens a page of every area and sub-area that the employee has, long enough for it to ask and to be answered. */
export async function useEverything(
  page: Page,
  state: State,
  employee: number,
  look?: (path: string) => Promise<void>,
): Promise<void> {
  const paths = visitsOf(areas, state, employee).map(([path]) => path);
  // "/crm/plan" and "/crm/map" are two, "/news/n-33" and "/news/n-34" one
  const sorts = new Map(paths.map((path) => [path.split('?')[0]?.replaceAll(/\/[^/]*\d[^/]*/g, '/*'), path]));
  for (const path of sorts.values()) {
    await page.evaluate('tarvoRouter.canDismiss() && tarvoRouter.dismissAll(); new Promise(requestAnimationFrame)');
    await page.evaluate(`tarvoRouter.navigate(${JSON.stringify(path)})`);
    await page.waitForTimeout(100);
    await look?.(path);
  }
}
