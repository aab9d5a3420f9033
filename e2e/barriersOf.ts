import { createRequire } from 'node:module';

import type Axe from 'axe-core';
import type { Page } from 'playwright-core';

declare const axe: typeof Axe;
const SCRIPT = createRequire(import.meta.url).resolve('axe-core/axe.min.js');

/** What axe-core finds critical or serious on the page as it stands, in words; nothing for a sound one. */
export async function barriersOf(page: Page): Promise<string[]> {
  if (!(await page.evaluate(() => 'axe' in window))) await page.addScriptTag({ path: SCRIPT });
  return page.evaluate(async () => {
    const rules = {
      // never more than moderate, and one of the slowest
      region: { enabled: false },
      // it glues a row's title to the line below and then misses that "word" in the label: `unspokenOf` does its work
      'label-content-name-mismatch': { enabled: false },
    };
    const { violations } = await axe.run(document, { rules, resultTypes: ['violations'], iframes: false });
    return violations
      .filter(({ impact }) => impact === 'critical' || impact === 'serious')
      .flatMap(({ id, nodes }) =>
        nodes.map(({ html, failureSummary }) => `${id}: ${html.slice(0, 200)} ${failureSummary}`),
      );
  });
}

/** The texts that a control shows and its label leaves out. */
export const unspokenOf = (page: Page): Promise<string[]> =>
  page.evaluate(() => {
    const CONTROL = ':is([role=button], [role=link], [role=radio], [role=switch], [role=checkbox], [role=tab])';
    const WORD = /[\p{L}\p{N}]+/gu;
    const unspoken: string[] = [];
    const walker = document.createTreeWalker(document.body, NodeFilter.SHOW_TEXT);
    for (let node = walker.nextNode(); node; node = walker.nextNode()) {
      const element = node.parentElement;
      const label = element?.closest(CONTROL)?.ariaLabel;
      if (!label || !element.checkVisibility() || element.closest('[aria-hidden=true]')) continue;
      const words = node.textContent?.toLowerCase().match(WORD) ?? [];
      if (words.some((word) => !label.toLowerCase().includes(word)))
        unspoken.push(`«${node.textContent}» not in «${label}»`);
    }
    return unspoken;
  });
