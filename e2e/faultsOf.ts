import type { Page } from 'playwright-core';

/** What is wrong with a page as it stands, in words; nothing for a sound one. */
export const faultsOf = (page: Page): Promise<string[]> =>
  page.evaluate(() => {
    const RAW = /(?<![\w@./-])[a-z]\w+\.(?!pdf|jpe?g|png|xlsx)[a-z][\w.]+(?![\w@./])|\{\{|NaN|undefined|\[object/;
    const width = window.innerWidth;
    const faults: string[] = [];
    const isShown = (element: Element) => element.checkVisibility() && !element.closest('[aria-hidden=true]');

    /** A row of chips may run on past the edge. */
    function scrollsSideways(element: Element | null): boolean {
      if (!element) return false;
      return /auto|scroll/.test(getComputedStyle(element).overflowX) || scrollsSideways(element.parentElement);
    }

    let texts = 0;
    const walker = document.createTreeWalker(document.querySelector('#root') ?? document, NodeFilter.SHOW_TEXT);
    for (let node = walker.nextNode(); node; node = walker.nextNode()) {
      const text = node.textContent?.trim();
      const element = node.parentElement;
      if (!text || !element || !isShown(element)) continue;
      const { left, right, width: wide } = element.getBoundingClientRect();
      if (wide > 1 && !element.closest('[role=tablist]')) texts++;
      if (RAW.test(text)) faults.push(`raw text: ${text}`);
      if ((left < -1 || right > width + 1) && !scrollsSideways(element)) faults.push(`past the edge: ${text}`);
    }
    for (const element of document.querySelectorAll('[aria-label], [placeholder]')) {
      const label = element.getAttribute('aria-label') ?? element.getAttribute('placeholder') ?? '';
      if (isShown(element) && RAW.test(label)) faults.push(`raw label: ${label}`);
    }
    // a title alone is no page
    if (texts < 2 && !document.querySelector('video, iframe')) faults.push('empty');
    if (document.documentElement.scrollWidth > width) faults.push('scrolls sideways');
    if ([...document.querySelectorAll('[role=progressbar]:not([aria-valuenow])')].some(isShown)) faults.push('loading');
    return faults;
  });
