import { BffError } from '@/core/net/BffError';
import { keepStatements } from '@/core/storage/keepStatements';
import { runMigrations } from '@/core/storage/schema';
import { createFakeClock } from '@/platform/clock/fakeClock';
import { createDatabases } from '@/platform/db/wasm/engine';
import { createFile, type MemoryFiles } from '@/platform/db/wasm/memory-files';
import { createFiles } from '@/platform/files/memoryFiles';

import { createMemoryEngine } from './memoryEngine';
import { createMemoryQueue } from './memoryQueue';
import type { createModelServer } from './modelServer';

const noAnswer = () => new BffError({ code: 'network', kind: 'network' });
const refusal = (status: number, code: string, details = {}) => new BffError({ status, code, details, kind: 'http' });

/** What can happen to a request. */
export const FAULTS = {
  lost: noAnswer,
  busy: () => refusal(503, 'busy'),
  slow_down: () => refusal(429, 'slow_down', { retry_after_s: 20 }),
  expired: () => refusal(401, 'token_expired'),
  signed_out: () => refusal(401, 'not_authenticated'),
  answer_lost: noAnswer,
  broke_after: () => refusal(500, 'broke'),
  late: () => new BffError({ code: 'timeout', kind: 'timeout' }),
};
export type Fault = keyof typeof FAULTS;
/** The server has done what it was asked for, and only the phone does not know. */
const AFTER = new Set<Fault>(['answer_lost', 'broke_after', 'late']);

/** When the app is killed: after a write, on the way to the server, or on the way back. */
export type Moment = 'commit' | 'request' | 'applied';

const disk: MemoryFiles = new Map();
let onCommit = () => {};
const databases = await createDatabases(disk, () => onCommit());
let lives = 0;

interface Surroundings {
  readonly server: ReturnType<typeof createModelServer>;
  /** Of the next request. */
  fault(): Fault | undefined;
  /** How long the next request takes, in milliseconds. */
  delay(): number;
}

/**
 * Tests: the app on a phone, from its start until it is killed. What it does after that reaches neither the disk nor the
 * server. `image` is what an earlier life has left.
 */
export function createMortalPhone(image: Uint8Array | null, now: number, { server, fault, delay }: Surroundings) {
  const name = `life-${++lives}`;
  if (image) disk.set(name, createFile(image.slice()));
  const clock = createFakeClock(now);
  const files = createFiles(new Map(), () => undefined);
  let undone = {};
  const db = keepStatements(databases.open(name), () => {
    undone = {};
  });
  runMigrations(db);
  let left: Uint8Array | null = null;
  let fuse: { readonly at: Moment; count: number } | null = null;
  let isOnline = true;

  function die(): void {
    const file = disk.get(name);
    left ??= file?.bytes.slice(0, file.size) ?? null;
  }
  function pass(moment: Moment): void {
    if (fuse?.at === moment && --fuse.count <= 0) die();
  }
  onCommit = () => {
    disk.get(name)?.changed.clear();
    pass('commit');
  };

  const wait = (ms: number) => new Promise<void>((resolve) => void clock.after(ms, resolve));
  const never = () => new Promise<never>(() => undefined);

  async function ask<Answer>(work: () => Answer): Promise<Answer> {
    await wait(delay());
    pass('request');
    if (left) return never();
    if (!isOnline) throw noAnswer();
    const wrong = fault();
    if (wrong && !AFTER.has(wrong)) throw FAULTS[wrong]();
    const answer = work();
    pass('applied');
    if (left) return never();
    if (wrong === 'late') await wait(15_000);
    if (wrong) throw FAULTS[wrong]();
    return answer;
  }

  const vault = { getDb: () => db, vaultWritable: () => true, databaseState: () => undone, owner: () => '7' };
  const queue = createMemoryQueue({
    phone: { vault: { ...vault, now: clock.now }, db, clock, files, state: { owner: '7', isOpen: true } },
    bffFetch: (path, options = {}) => ask(() => server.post(path, options)),
  });
  queue.setUploadPort((url, uri) => {
    const bytes = new TextDecoder().decode(files.readUriNow(uri));
    return ask(() => server.put(url, bytes));
  });
  const engine = createMemoryEngine({ queue });
  queue.setEnqueueNotifier(() => engine.scheduleDrain());
  queue.setDrainRequester(() => engine.scheduleDrain());
  engine.initSyncEngine();

  return {
    ...engine,
    /** A call of a server by a handler of the test's own. */
    request: async (path: string, body: object) => (await ask(() => server.post(path, { body }))).body,
    setOnline(next: boolean): void {
      isOnline = next;
      engine.setOnline(next);
    },
    die,
    /** At the `count`th such moment from now on. */
    dieAt(at: Moment, count: number): void {
      fuse = { at, count };
    },
    /** What is on the disk of an app that was killed; null while it lives. */
    remains: () => left,
    async close(): Promise<void> {
      await new Promise<void>((resolve) => setImmediate(resolve)); // whatever it was in the middle of
      db.close();
      disk.delete(name);
    },
  };
}
