import { beforeEach, expect, test, vi } from 'vitest';

import { BffError } from '@/core/net/BffError';
import { keepStatements } from '@/core/storage/keepStatements';
import { runMigrations } from '@/core/storage/schema';
import { createFakeClock } from '@/platform/clock/fakeClock';
import { createDatabases } from '@/platform/db/wasm/engine';
import { createFile, type MemoryFiles } from '@/platform/db/wasm/memory-files';
import { createFiles } from '@/platform/files/memoryFiles';

import { createMemoryEngine } from './memoryEngine';
import { createMemoryQueue } from './memoryQueue';
import { type Change, createModelServer } from './modelServer';
import { BFF_MUTATION_OP, type MutationType, RESUBMITTABLE } from './mutationQueue';
import type { OutboxRow } from './outbox';
import { FILE_UPLOAD_OP } from './uploadQueue';

/** `TARVO_SEED=123 npx vitest run engine.random` tells the story of that number again. */
const SEED = process.env['TARVO_SEED'];
const STORIES = SEED ? 1 : Number(process.env['TARVO_STORIES'] ?? 60);
const STEPS = 80;
const MINUTE = 60_000;
const DAY = 24 * 60 * MINUTE;

function createRandom(seed: number) {
  let state = seed;
  function next(): number {
    state = (state + 0x6d2b79f5) | 0;
    let mixed = Math.imul(state ^ (state >>> 15), 1 | state);
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed;
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32;
  }
  return {
    chance: (probability: number) => next() < probability,
    upTo: (most: number) => Math.floor(next() * (most + 1)),
    pick: <T>(from: readonly T[]): T | undefined => from[Math.floor(next() * from.length)],
  };
}

type Moment = 'commit' | 'request' | 'applied';

const disk: MemoryFiles = new Map();
let onCommit = () => {};
const databases = await createDatabases(disk, () => onCommit());
let lives = 0;

const never = () => new Promise<never>(() => undefined);
const noAnswer = () => new BffError({ code: 'network', kind: 'network' });
const refusal = (status: number, code: string, details = {}) => new BffError({ status, code, details, kind: 'http' });
const FAULTS = {
  lost: noAnswer,
  busy: () => refusal(503, 'busy'),
  slow_down: () => refusal(429, 'slow_down', { retry_after_s: 20 }),
  expired: () => refusal(401, 'token_expired'),
  signed_out: () => refusal(401, 'not_authenticated'),
  answer_lost: noAnswer,
  broke_after: () => refusal(500, 'broke'),
  late: () => new BffError({ code: 'timeout', kind: 'timeout' }),
};
type Fault = keyof typeof FAULTS;
/** The server has done what it was asked for, and only the phone does not know. */
const AFTER: readonly Fault[] = ['answer_lost', 'broke_after', 'late'];

/** An employee, a phone that is killed at any moment, a bad network, and a server that remembers what was done to it. */
function createStory(seed: number) {
  const { chance, upTo, pick } = createRandom(seed);
  const wishes = new Map<number, Change>();
  const withdrawn = new Set<number>();
  const cameTrue = new Set<number>();
  let lastSetting = '';
  let isCalm = false;
  let life = boot(null, Date.UTC(2026, 3, 5, 6));

  /** Rows that `sent` has overtaken although nothing held them back. */
  function overtakenBy(sent: OutboxRow): readonly OutboxRow[] {
    const rows = life.phone.listOutbox();
    const isLane = (row: OutboxRow) => row.entity === 'inbox.mark_read' || row.entity === 'prefs.update';
    const earlier = rows.filter((row) => row.seq < sent.seq);
    const settingWaits = earlier.some((row) => row.entity === 'prefs.update' && row.updated_at > row.created_at);
    // what it needs may have come a moment after its turn
    const waits = (row: OutboxRow) => row.depends_on !== null || (row.entity === 'prefs.update' && settingWaits);
    return earlier.filter((row) => {
      if (row.operation !== BFF_MUTATION_OP || (isLane(row) && isLane(sent))) return false;
      if (row.status === 'inflight') return true;
      return row.status === 'pending' && row.updated_at === row.created_at && !waits(row);
    });
  }

  // an error thrown here would only be one more that the engine gets over
  const wrongs: string[] = [];
  const must = (isRight: boolean, wrong: string) => void (isRight || wrongs.push(wrong));

  const server = createModelServer(({ wish, after }, { client_uuid: uuid, type }) => {
    must(!cameTrue.has(wish), `wish ${wish} came true twice`);
    must(
      after.every((other) => cameTrue.has(other) || withdrawn.has(other)),
      `wish ${wish} came before ${after.join()}`,
    );
    cameTrue.add(wish);
    const row = life.phone.listOutbox('inflight').find((each) => each.client_uuid === uuid);
    if (!row) return must(false, `wish ${wish} was sent without a row`);
    const overtaken = overtakenBy(row);
    must(overtaken.length === 0, `wish ${wish} has overtaken ${JSON.stringify(overtaken)}`);
    if (type !== 'prefs.update') return undefined;
    const place = row.created_at + String(row.seq).padStart(6, '0'); // numbers of deleted rows are given again
    must(place > lastSetting, `wish ${wish} is an old setting over a new one`);
    lastSetting = place;
  });

  /** The app from its start until it is killed. Whatever it does later reaches neither the disk nor the server. */
  function boot(image: Uint8Array | null, now: number) {
    const name = `life-${++lives}`;
    if (image) disk.set(name, createFile(image.slice()));
    const clock = createFakeClock(now);
    let undone = {};
    const db = keepStatements(databases.open(name), () => {
      undone = {};
    });
    runMigrations(db);
    let left: Uint8Array | null = null;
    let fuse: { readonly at: Moment; count: number } | null = null;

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
    const pause = (ms: number) => new Promise<void>((resolve) => void clock.after(ms, resolve));

    async function ask<Answer>(work: () => Answer): Promise<Answer> {
      await pause(50 + upTo(2000));
      pass('request');
      if (left) return never();
      if (!isOnline) throw noAnswer();
      const fault = isCalm || chance(0.6) ? undefined : pick(Object.keys(FAULTS) as Fault[]);
      if (fault && !AFTER.includes(fault)) throw FAULTS[fault]();
      const answer = work();
      pass('applied');
      if (left) return never();
      if (fault === 'late') await pause(15_000);
      if (fault) throw FAULTS[fault]();
      return answer;
    }

    const files = createFiles(new Map(), () => undefined);
    const vault = { getDb: () => db, vaultWritable: () => true, databaseState: () => undone, owner: () => '7' };
    const queue = createMemoryQueue({
      phone: { vault: { ...vault, now: clock.now }, db, clock, files, state: { owner: '7', isOpen: true } },
      bffFetch: (path, options = {}) => ask(() => server.post(path, options)),
    });
    queue.setUploadPort(async (url, uri) => {
      const bytes = new TextDecoder().decode(files.readUriNow(uri));
      if (chance(0.1)) await pause(40_000);
      return ask(() => server.put(url, bytes));
    });
    let isOnline = true;
    const phone = createMemoryEngine({ queue });
    queue.setEnqueueNotifier(() => phone.scheduleDrain());
    queue.setDrainRequester(() => phone.scheduleDrain());
    phone.initSyncEngine();
    return {
      phone,
      die,
      dieAt(at: Moment, count: number): void {
        fuse = { at, count };
      },
      setOnline(next: boolean): void {
        isOnline = next;
        phone.setOnline(next);
      },
      /** What a killed app leaves on the disk. */
      remains: () => left,
      close(): void {
        db.close();
        disk.delete(name);
      },
    };
  }

  async function bury(): Promise<void> {
    const image = life.remains();
    if (!image) return;
    await new Promise<void>((resolve) => setImmediate(resolve)); // whatever it was in the middle of
    life.close();
    life = boot(image, life.phone.clock.now() + upTo(30) * 1000);
  }

  const changeRows = () => life.phone.listOutbox().filter((row) => row.operation === BFF_MUTATION_OP);
  const wishOf = (row: OutboxRow) => (row.payload as { body: Change }).body.wish;

  function wish(): void {
    const number = wishes.size + 1;
    const type = pick<MutationType>(['leave.create', 'leave.create', 'reimbursement.create', 'inbox.mark_read', 'inbox.mark_read', 'prefs.update', 'news.create']) ?? 'leave.create';
    const isSmall = type === 'inbox.mark_read' || type === 'prefs.update';
    const needed = !isSmall && chance(0.2) ? pick(changeRows().filter((row) => row.status === 'pending')) : undefined;
    const photos = type === 'reimbursement.create' ? Array.from({ length: upTo(2) }, (_, n) => `${number}-${n}`) : [];
    const fate = isSmall || chance(0.7) ? 'taken' : pick<Change['fate']>(['conflict', 'invalid', 'forbidden', 'gone']);
    const change: Change = { wish: number, edit: 0, fate: fate ?? 'taken', after: needed ? [wishOf(needed)] : [], photos };
    const files = photos.map((name) => ({ uri: life.phone.photo(name), mime: 'image/jpeg', purpose: 'receipt' }) as const);
    life.phone.enqueueMutation({ type, payload: change, files, dependsOn: needed ? [needed.id] : [] });
    wishes.set(number, change);
  }

  function withdraw(row = pick(changeRows().filter(({ status }) => status !== 'superseded'))): void {
    if (!row) return;
    life.phone.discard(row.id);
    if (!life.phone.getOutbox(row.id)) withdrawn.add(wishOf(row));
  }

  function correct(): void {
    const row = pick(changeRows().filter(({ status }) => RESUBMITTABLE.includes(status)));
    const before = row && wishes.get(wishOf(row));
    if (!before) return;
    // the server has an earlier version of it: nothing is left to correct
    if (row.last_error === 'final:client_uuid_reused') return withdraw(row);
    const change: Change = { ...before, edit: before.edit + 1, fate: chance(0.8) ? 'taken' : before.fate, after: [] };
    const isUpload = (id: string) => life.phone.getOutbox(id)?.operation === FILE_UPLOAD_OP;
    life.phone.resubmit(row.id, change, null, { keepDependsOn: row.depends_on?.filter(isUpload) });
    wishes.set(change.wish, change);
  }

  async function comeBack(after: number): Promise<void> {
    life.phone.appState.move('background');
    await life.phone.clock.advance(after);
    life.phone.vaultStatus.setState({ signInNeeded: false }); // signs in where that is asked for
    life.phone.appState.move('active');
  }

  const wait = () => life.phone.clock.advance(upTo(upTo(60_000)));
  const acts: readonly (readonly [weight: number, act: () => unknown])[] = [
    [30, wish],
    [30, wait],
    [6, withdraw],
    [10, correct],
    [6, () => comeBack(upTo(10 * MINUTE))],
    [1, () => comeBack(upTo(40) * DAY)],
    [4, () => life.setOnline(false)],
    [8, () => life.setOnline(true)],
    [3, () => life.die()],
    [8, () => life.dieAt(pick<Moment>(['commit', 'request', 'applied']) ?? 'commit', 1 + upTo(8))],
    [1, () => server.serveAll()],
  ];
  const deck = acts.flatMap(([weight, act]) => Array<() => unknown>(weight).fill(act));

  /** How a wish ended, as far as the phone knows. */
  function endOf(number: number): string {
    const row = changeRows().findLast((each) => wishOf(each) === number && each.status !== 'superseded');
    if (!row) return withdrawn.has(number) ? 'withdrawn' : 'gone';
    return row.status === 'expired' ? row.status : `${row.status} ${row.last_error?.replace(/=.*/, '') ?? ''}`.trim();
  }

  return {
    async live(): Promise<void> {
      for (let step = 0; step < STEPS; step++) {
        await pick(deck)?.();
        await bury();
        expect(wrongs).toEqual([]);
      }
    },
    /** Better weather, and time enough for everything that can still happen by itself. */
    async settle(): Promise<void> {
      isCalm = true;
      life.dieAt('commit', Number.POSITIVE_INFINITY);
      server.serveAll();
      life.setOnline(true);
      for (let day = 0; day < 3; day++) {
        await comeBack(MINUTE);
        life.phone.retryParkedMutations(true);
        await life.phone.clock.advance(60 * MINUTE);
      }
      expect(wrongs).toEqual([]);
    },
    ends: () => [...wishes.keys()].map((number) => ({ end: endOf(number), cameTrue: cameTrue.has(number) })),
    close: () => life.close(),
  };
}

/** Every end that the rules allow, and whether the server may have the change then. */
const ENDS: Readonly<Record<string, readonly boolean[]>> = {
  done: [true],
  gone: [true], // sent, and forgotten after a week
  withdrawn: [true, false], // perhaps too late
  'conflict final:conflict': [false],
  'conflict final:invalid': [false],
  'failed final:invalid': [false],
  'failed final:forbidden': [false],
  'failed final:not_found': [false],
  'failed final:client_uuid_reused': [true], // an earlier version of it
  'failed dependency_unresolvable:failed': [false],
  expired: [true, false],
};

beforeEach(() => void vi.spyOn(console, 'warn').mockReturnValue());

test('whatever happens, every change arrives once, in order, and shows what came of it', async () => {
  const first = Number(SEED ?? Date.now() % 1_000_000);
  console.log(`stories ${first} to ${first + STORIES - 1}`);
  const seen = new Map<string, number>();
  for (let seed = first; seed < first + STORIES; seed++) {
    try {
      const story = createStory(seed);
      await story.live();
      await story.settle();
      for (const { end, cameTrue } of story.ends()) {
        expect(ENDS[end] ?? [], `${end}, and the server ${cameTrue ? 'has' : 'lacks'} it`).toContain(cameTrue);
        seen.set(end, (seen.get(end) ?? 0) + 1);
      }
      story.close();
    } catch (error) {
      throw new Error(`TARVO_SEED=${seed}: ${error instanceof Error ? error.message : String(error)}`, { cause: error });
    }
  }
  console.log(seen);
}, 60_000);
