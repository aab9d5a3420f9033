import { type Browser, type BrowserContext, chromium, type Page } from 'playwright-core';
import { afterAll, beforeAll } from 'vitest';

import { startServer } from '../dev/server/createServer';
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
    browser = await chromium.launch({
      executablePath: process.env['CHROMIUM'] ?? '/usr/bin/chromium',
      args: ['--disable-gpu', '--disable-quic', '--no-first-run', '--disable-background-networking', '--disable-sync'],
    });
  });
  afterAll(async () => {
    for (const context of contexts) await context.close();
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
      const context = await browser.newContext({
        viewport: { width: 390, height: 844 },
        deviceScaleFactor: 2,
        hasTouch: true,
        locale: 'ar-IQ',
        timezoneId: 'Asia/Baghdad',
      });
      contexts.push(context);
      const page = await context.newPage();
      await page.goto(app.url + path);
      return { page, context };
    },
  };
}
