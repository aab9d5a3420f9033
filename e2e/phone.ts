import { type Browser, type BrowserContext, chromium, type Page } from 'playwright-core';
import { afterAll, afterEach, beforeAll } from 'vitest';

import { startServer } from '../dev/server/createServer';
import { MOVE_DATE } from '../dev/testTime';
import { LAUNCH, PHONE_ENGINE, SCREEN } from './device';
import { serveApp } from './serveApp';

type StandIn = Awaited<ReturnType<typeof startServer>>;

export interface Phone {
  /** A new phone: nothing is stored on it, and it speaks Arabic. */
  open(path?: string): Promise<{ page: Page; context: BrowserContext }>;
  readonly server: StandIn;
  readonly url: string;
}

/** A browser, the app's build and a server of their own for the journeys of one file. */
export function testPhone(): Phone {
  let browser: Browser;
  let server: StandIn;
  let app: Awaited<ReturnType<typeof serveApp>>;
  const contexts: BrowserContext[] = [];

  beforeAll(async () => {
    server = await startServer({ port: 0 });
    app = await serveApp(server.url);
    browser = await chromium.launch(LAUNCH);
  });
  afterEach(async ({ task }) => {
    for (const context of contexts.splice(0)) {
      for (const page of task.result?.state === 'fail' ? context.pages() : []) {
        const shown = page.locator('body').ariaSnapshot({ timeout: 2000 });
        console.log(`${page.url()} showed:\n${await shown.catch(() => 'nothing')}`);
      }
      await context.close();
    }
    server.controls.reset();
  });
  afterAll(async () => {
    await browser.close();
    await app.close();
    await server.close();
  });

  return {
    get server() {
      return server;
    },
    get url() {
      return app.url;
    },
    async open(path = '/') {
      const context = await browser.newContext(SCREEN);
      await context.addInitScript(MOVE_DATE + PHONE_ENGINE);
      contexts.push(context);
      const page = await context.newPage();
      await page.goto(app.url + path);
      return { page, context };
    },
  };
}
