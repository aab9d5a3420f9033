import { defineConfig } from 'vitest/config';

/** Journeys through the browser build in `dist/journeys`, each in a browser profile of its own. */
export default defineConfig({
  test: {
    include: ['e2e/*.journey.ts'],
    testTimeout: 120_000,
    hookTimeout: 60_000,
    maxWorkers: 4,
    retry: process.env['CI'] ? 1 : 0,
  },
});
