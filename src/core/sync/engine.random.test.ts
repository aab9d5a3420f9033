import { beforeEach, expect, test, vi } from 'vitest';

import { BFF_MUTATION_OP, type MutationType, RESUBMITTABLE } from './outbox/mutationQueue';
import type { OutboxRow } from './outbox/outbox';
import { createFieldLife } from './testing/fieldLife';
import { type Change, createModelServer } from './testing/modelServer';
import { createMortalPhone, type Fault, FAULTS, type Moment } from './testing/mortalPhone';
import { createRandom } from './testing/random';
import { FILE_UPLOAD_OP } from './uploads/uploadQueue';

/** `TARVO_SEED=123 npx vitest run engine.random` tells the story of that number again. */
const SEED = process.env['TARVO_SEED'];
/** For how long new stories are told. `TARVO_SECONDS=3600` is for the night after a change of the engine. */
const SECONDS = Number(process.env['TARVO_SECONDS'] ?? 4);
/** At least so many are told, however long that takes. */
const STORIES = Number(process.env['TARVO_STORIES'] ?? 1);
const STEPS = 80;
const MINUTE = 60_000;
const DAY = 24 * 60 * MINUTE;

const TYPES: readonly MutationType[] = [
  'leave.create',
  'leave.create',
  'news.create', // which the server does not know at first
  'reimbursement.create',
  'inbox.mark_read',
  'inbox.mark_read',
  'prefs.update',
];
const GOES_BESIDE_OTHERS = new Set<string>(['inbox.mark_read', 'prefs.update']);

/** Changes that `sent` has overtaken although nothing held them back. */
function overtakenBy(sent: OutboxRow, rows: readonly OutboxRow[]): readonly OutboxRow[] {
  return rows.filter((row) => {
    if (row.seq >= sent.seq || row.operation !== BFF_MUTATION_OP) return false;
    if (GOES_BESIDE_OTHERS.has(row.entity) && GOES_BESIDE_OTHERS.has(sent.entity)) return false;
    const wasTried = row.updated_at > row.created_at;
    // what it has waited for, be it a file or an older setting, may have come or gone a moment after its turn
    const hasWaited = row.depends_on !== null || row.entity === 'prefs.update';
    return row.status === 'inflight' || (row.status === 'pending' && !wasTried && !hasWaited);
  });
}

/**
 * An employee in the field and in the office, with a phone that is killed at any moment, a bad network, and a server that
 * remembers what was done to it.
 */
function createStory(seed: number) {
  const { chance, upTo, pick, find } = createRandom(seed);
  const wishes = new Map<number, Change>();
  const withdrawn = new Set<number>();
  const cameTrue = new Set<number>();
  let lastSetting = '';
  let isCalm = false;
  // an error that the server throws would only be one more that the engine gets over
  const wrongs: string[] = [];
  const must = (isRight: boolean, wrong: string) => void (isRight || wrongs.push(wrong));

  const server = createModelServer(
    ({ wish, after }, { client_uuid: uuid, type }) => {
      must(!cameTrue.has(wish), `wish ${wish} came true twice`);
      const missing = after.filter((other) => !cameTrue.has(other) && !withdrawn.has(other));
      must(missing.length === 0, `wish ${wish} came before ${missing.join()}`);
      cameTrue.add(wish);
      const row = phone.listOutbox('inflight').find((each) => each.client_uuid === uuid);
      if (!row) return must(false, `wish ${wish} was sent without a row`);
      const overtaken = overtakenBy(row, phone.listOutbox());
      must(overtaken.length === 0, `wish ${wish} has overtaken ${JSON.stringify(overtaken)}`);
      if (type !== 'prefs.update') return undefined;
      const place = row.created_at + String(row.seq).padStart(6, '0'); // numbers of deleted rows are given again
      must(place > lastSetting, `wish ${wish} is an old setting over a new one`);
      lastSetting = place;
    },
    (path, body) => field.answerTo(path, body),
  );
  const field = createFieldLife({ pick, must, bytesOf: server.bytesOf });

  const surroundings = {
    server,
    fault: () => (isCalm || chance(0.6) ? undefined : pick(Object.keys(FAULTS) as Fault[])),
    delay: () => 50 + upTo(chance(0.05) ? 40_000 : 2000),
  };
  let phone = createMortalPhone(null, Date.UTC(2026, 3, 5, 6), surroundings);
  field.install(phone);

  async function restartIfKilled(): Promise<void> {
    const image = phone.remains();
    if (!image) return;
    await phone.close();
    phone = createMortalPhone(image, phone.clock.now() + upTo(30) * 1000, surroundings);
    field.install(phone);
  }

  const changes = () => phone.listOutbox().filter((row) => row.operation === BFF_MUTATION_OP);
  const wishOf = (row: OutboxRow) => (row.payload as { body: Change }).body.wish;

  function makeWish(): void {
    const wish = wishes.size + 1;
    const type = pick(TYPES);
    const isSmall = GOES_BESIDE_OTHERS.has(type);
    const needed = !isSmall && chance(0.2) ? find(changes().filter((row) => row.status === 'pending')) : undefined;
    const photos = type === 'reimbursement.create' ? Array.from({ length: upTo(2) }, (_, n) => `${wish}-${n}`) : [];
    const fate = isSmall || chance(0.7) ? 'taken' : pick(['conflict', 'invalid', 'forbidden', 'gone'] as const);
    const change: Change = { wish, edit: 0, fate, after: needed ? [wishOf(needed)] : [], photos };
    const files = photos.map((name) => ({ uri: phone.photo(name), mime: 'image/jpeg', purpose: 'receipt' }) as const);
    phone.enqueueMutation({ type, payload: change, files, dependsOn: needed ? [needed.id] : [] });
    wishes.set(wish, change);
  }

  /** As a rule something recent, which may be on its way already. */
  const recent = () => phone.listOutbox().filter(({ status }) => status !== 'done' && status !== 'superseded');
  function withdraw(row = find(recent().slice(-6))): void {
    if (!row) return;
    phone.discard(row.id);
    if (row.operation === BFF_MUTATION_OP && !phone.getOutbox(row.id)) withdrawn.add(wishOf(row));
  }

  function correct(): void {
    const row = find(changes().filter(({ status }) => RESUBMITTABLE.includes(status)));
    const before = row && wishes.get(wishOf(row));
    if (!before) return;
    // the server has an earlier version of it: nothing is left to correct
    if (row.last_error === 'final:client_uuid_reused') return withdraw(row);
    const change: Change = { ...before, edit: before.edit + 1, fate: chance(0.8) ? 'taken' : before.fate, after: [] };
    const isUpload = (id: string) => phone.getOutbox(id)?.operation === FILE_UPLOAD_OP;
    phone.resubmit(row.id, change, null, { keepDependsOn: row.depends_on?.filter(isUpload) });
    wishes.set(change.wish, change);
  }

  async function leaveFor(ms: number): Promise<void> {
    phone.appState.move('background');
    await phone.clock.advance(ms);
    phone.vaultStatus.setState({ signInNeeded: false }); // signs in where that is asked for
    phone.appState.move('active');
  }

  const acts: readonly (readonly [weight: number, act: () => unknown])[] = [
    [30, makeWish],
    [30, () => field.act(phone)],
    [30, () => phone.clock.advance(upTo(upTo(MINUTE)))],
    [6, withdraw],
    [10, correct],
    [6, () => leaveFor(upTo(10 * MINUTE))],
    [1, () => leaveFor(upTo(40) * DAY)],
    [4, () => phone.setOnline(false)],
    [8, () => phone.setOnline(true)],
    [3, () => phone.die()],
    [8, () => phone.dieAt(pick<Moment>(['commit', 'request', 'applied']), 1 + upTo(8))],
    [1, () => server.serveAll()],
  ];
  const deck = acts.flatMap(([weight, act]) => Array<() => unknown>(weight).fill(act));

  /** How a wish ended, as far as the phone knows. */
  function endOf(wish: number): string {
    const row = changes().findLast((each) => wishOf(each) === wish && each.status !== 'superseded');
    if (!row) return withdrawn.has(wish) ? 'withdrawn' : 'gone';
    return row.status === 'expired' ? row.status : `${row.status} ${row.last_error?.replace(/=.*/, '') ?? ''}`.trim();
  }

  return {
    async live(): Promise<void> {
      for (let step = 0; step < STEPS && wrongs.length === 0; step++) {
        await pick(deck)();
        await restartIfKilled();
      }
    },
    /** Better weather, and time enough for everything that can still happen by itself. */
    async settle(): Promise<void> {
      isCalm = true;
      phone.dieAt('commit', Number.POSITIVE_INFINITY);
      server.serveAll();
      phone.setOnline(true);
      for (let visit = 0; visit < 3; visit++) {
        await leaveFor(MINUTE);
        phone.retryParkedMutations(true);
        await phone.clock.advance(60 * MINUTE);
      }
    },
    wrongs: () => [...wrongs, ...field.differences(phone)],
    ends: () => [...wishes.keys()].map((wish) => ({ end: endOf(wish), cameTrue: cameTrue.has(wish) })),
    close: () => phone.close(),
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

test(
  'whatever happens, every change arrives once, in order, and shows what came of it',
  async () => {
    const first = Number(SEED ?? Date.now() % 1_000_000);
    const end = SEED ? 0 : Date.now() + SECONDS * 1000;
    console.log(`stories from TARVO_SEED=${first} on`);
    for (let seed = first; seed < first + STORIES || Date.now() < end; seed++) {
      const story = createStory(seed);
      await story.live();
      await story.settle();
      const wrongEnds = story.ends().filter((each) => !ENDS[each.end]?.includes(each.cameTrue));
      expect([...story.wrongs(), ...wrongEnds], `TARVO_SEED=${seed}`).toEqual([]);
      await story.close();
    }
  },
  (SECONDS + STORIES + 15) * 1000,
);
