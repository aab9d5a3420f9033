// `npm run android -- [area …]`: builds the Android bundle and runs it. BUILD names a build that is there already.
import '../testTime'; // before anything keeps the clock
import { execFileSync, fork } from 'node:child_process';
import { readFileSync } from 'node:fs';
import { availableParallelism } from 'node:os';
import path from 'node:path';

import { loadPages, shareOut } from '../../e2e/areaPages';
import { startServer } from '../server/createServer';
import { readInstalled } from './installed';
import { STORIES } from './stories';
import type { Job, Order, Outcome } from './worker';

/** Pages to a phone. Each stays mounted below the next, and a new phone costs about as much as twenty of them. */
const SHARE = 40;
/** An endless loop in the app stops its process's own time limits too. */
const JOB_MS = 300_000;
const PHONES = Number(process.env['PHONES'] ?? Math.min(8, availableParallelism() + 2));

function bundleOf(folder: string): string {
  const { fileMetadata } = JSON.parse(readFileSync(path.join(folder, 'metadata.json'), 'utf8')) as {
    fileMetadata: { android: { bundle: string } };
  };
  return path.join(folder, fileMetadata.android.bundle);
}

function build(): string {
  execFileSync(process.execPath, ['dev/android-run/build.mjs'], { stdio: 'inherit' });
  return 'dist/android-run';
}

/** The longest first, so that all processes end at about the same time. */
async function plan(areas: string[]): Promise<Job[]> {
  const planner = await startServer({ port: 0 });
  const shares = shareOut(await loadPages(areas), planner.state).flatMap(({ employee, sorts }) =>
    Array.from({ length: Math.ceil(sorts.length / SHARE) }, (_, at) =>
      sorts.slice(at * SHARE, (at + 1) * SHARE),
    ).flatMap((share) => (['ar', 'en'] as const).map((language) => ({ employee, language, sorts: share }))),
  );
  await planner.close();
  const stories = areas.length > 0 ? [] : (Object.keys(STORIES) as (keyof typeof STORIES)[]);
  return [...stories.map((story) => ({ story })), ...shares.toSorted((a, b) => b.sorts.length - a.sorts.length)];
}

const count = { passed: 0, failed: 0 };
const warned = new Set<string>();

function print({ who, results, warnings }: Outcome): void {
  for (const { name, faults } of results) {
    count[faults.length > 0 ? 'failed' : 'passed']++;
    console.log(`${faults.length > 0 ? 'FAIL' : 'ok  '} ${who} ${name}`);
    for (const fault of faults) console.log(fault.slice(0, 1500).replaceAll(/^/gm, '       '));
  }
  for (const warning of warnings) warned.add(warning);
}

/** Ends when no job is left. */
const work = (jobs: Job[], shared: Omit<Order, 'job'>) =>
  new Promise<void>((resolve, reject) => {
    const worker = fork('dev/android-run/worker.ts');
    const watchdog = setTimeout(() => worker.kill('SIGKILL'), JOB_MS).unref();
    function next(): void {
      watchdog.refresh();
      const job = jobs.shift();
      if (job) worker.send({ ...shared, job } satisfies Order);
      else worker.disconnect();
    }
    worker.on('message', (outcome: Outcome) => {
      print(outcome);
      next();
    });
    worker.on('exit', (code) => (code === 0 ? resolve() : reject(new Error('A phone’s process has died or hung.'))));
    next();
  });

async function run(areas: string[]): Promise<boolean> {
  const jobs = await plan(areas);
  const shared = { bundle: bundleOf(process.env['BUILD'] ?? build()), installed: readInstalled(), areas };
  const start = Date.now();
  await Promise.all(Array.from({ length: Math.min(PHONES, jobs.length) }, () => work(jobs, shared)));
  for (const warning of warned) console.log(`note ${warning}`);
  console.log(`${count.passed} passed, ${count.failed} failed, in ${Math.round((Date.now() - start) / 1000)} s`);
  return count.failed === 0 && count.passed > 0;
}

run(process.argv.slice(2)).then(
  (passed) => process.exit(passed ? 0 : 1),
  (error: unknown) => {
    console.error(error);
    process.exit(1);
  },
);
