import { defineConfig } from 'vitest/config';
import type { Reporter } from 'vitest/node';

/** A second try hides a fault that comes and goes, so it is at least named. */
const retried: Reporter = {
  onTestRunEnd(modules) {
    const tests = modules.flatMap((module) => Array.from(module.children.allTests('passed')));
    for (const test of tests) if (test.diagnostic()?.flaky) console.log(`Passed only on its retry: ${test.fullName}`);
  },
};

/** Journeys through the browser build in `dist/journeys`, each in a browser profile of its own. */
export default defineConfig({
  resolve: { alias: { '@': new URL('../src', import.meta.url).pathname } },
  test: {
    include: ['e2e/*.journey.ts'],
    setupFiles: ['dev/testTime.ts'],
    testTimeout: 120_000,
    hookTimeout: 60_000,
    // as long as a press waits for its button; a second is too short for a busy machine
    expect: { poll: { timeout: 30_000 } },
    maxWorkers: 4,
    maxConcurrency: Number(process.env['PHONES'] ?? 8),
    reporters: ['default', retried],
    retry: process.env['CI'] ? 1 : 0,
  },
});
