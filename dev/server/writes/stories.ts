import { vi } from 'vitest';

import { findingOut } from '@/core/feature/findingOut';
import { createSender, type OnlineWrite, type SendEnd } from '@/core/feature/onlineWrite';
import { isRecord, recordOf } from '@/core/feature/parse';
import { realReadPorts } from '@/core/feature/readPorts';
import { storedJson } from '@/core/feature/storedJson';
import { lastServerTime, serverNow } from '@/core/net/serverTime';
import { cryptoUuid } from '@/core/storage/randomValues';
import { clock } from '@/platform/clock/clock';

import type { Controls } from '../controls';
import type { Who } from '../people';
import type { AnyWrite, Made } from './sample';

export const MINUTE = 60_000;
const HOUR = 60 * MINUTE;
/** Before a form asks by itself. */
const PAUSE_MS = 1500;

type Members = readonly (readonly [name: string, value: unknown])[];
const AMOUNT = /(?:^|_)(?:amount|iqd|usd|pct|price|value)$/;
const INSTANT = /^\d{4}-\d\d-\d\dT\d\d:\d\d/;
const isInstant = (value: unknown) => typeof value === 'string' && INSTANT.test(value);
const members = (change: (all: Members) => Members) => (value: unknown) =>
  isRecord(value) ? Object.fromEntries(change(Object.entries(value))) : value;

/** Other ways to say the same. */
const DIALECTS = {
  'amounts as texts': members((all) =>
    all.map(([name, value]) => [name, typeof value === 'number' && AMOUNT.test(name) ? String(value) : value]),
  ),
  'times to the microsecond': (value: unknown) =>
    isInstant(value) ? String(value).replace(/\.(\d{3})Z$/, '.$1000+00:00') : value,
  'lists in another order': (value: unknown) => (Array.isArray(value) ? value.toReversed() : value),
  'no empty members': members((all) => all.filter(([, value]) => value !== null)),
} satisfies Record<string, (value: unknown) => unknown>;

/** What a read leaves out: then nobody can tell whether something has arrived. */
const GAPS = {
  'without its lists': members((all) => all.filter(([, value]) => !Array.isArray(value))),
  'without times': members((all) => all.filter(([, value]) => !isInstant(value))),
  'without amounts': members((all) => all.filter(([name]) => !AMOUNT.test(name))),
} satisfies Record<string, (value: unknown) => unknown>;

type Rewrite = (value: unknown) => unknown;
function rewritten(value: unknown, rewrite: Rewrite): unknown {
  const now = rewrite(value);
  if (Array.isArray(now)) return now.map((each) => rewritten(each, rewrite));
  return isRecord(now)
    ? Object.fromEntries(Object.entries(now).map(([name, each]) => [name, rewritten(each, rewrite)]))
    : now;
}

/** What stands between the app and its servers. */
interface Line {
  /** Somebody else's session. */
  token?: string;
  answer?: (method: string, url: string, body: unknown) => unknown;
}
let line: Line = {};

/** From then on all answers pass here, until the globals are put back. */
export function listenIn(): void {
  const { fetch } = globalThis;
  vi.stubGlobal('fetch', async (url: string, request: RequestInit = {}) => {
    const { token, answer } = line;
    const { method = 'GET' } = request;
    const headers = new Headers(request.headers);
    if (token) headers.set('authorization', `Bearer ${token}`);
    const response = await fetch(url, { ...request, headers });
    const isJson = /json/.test(response.headers.get('content-type') ?? '');
    if (!answer || !isJson) return response;
    const { status, headers: answered } = response;
    return new Response(JSON.stringify(answer(method, url, await response.json())), { status, headers: answered });
  });
}

/** Sets the servers' clock, and lets the phone hear of it. */
export async function startAt(controls: Controls, offsetMs: number): Promise<void> {
  controls.setClock({ offsetMs });
  await realReadPorts.request('GET', '/time').catch(() => undefined); // any answer tells the time
}

export interface Stage {
  readonly controls: Controls;
  /** When it begins: how far from now, in milliseconds. */
  readonly at: number;
  readonly colleague?: Who;
  readonly isOnce?: true;
  /** Of a new record's answer no more than these members is sure. */
  readonly sure?: readonly string[];
  make(): Promise<Made>;
}
/** Gives what went wrong. */
type Story = (stage: Stage) => Promise<string | undefined>;

const send = async (form: ReturnType<typeof createSender>, write: AnyWrite): Promise<SendEnd> =>
  form(write as OnlineWrite);
/** As another phone sends it, which knows nothing of this one's tries. */
const sendElsewhere = (write: AnyWrite) =>
  send(
    createSender({
      isOnline: () => true,
      now: serverNow,
      heardAt: lastServerTime,
      newKey: cryptoUuid,
      tries: { underway: new Set(), find: () => null, put: () => false, drop: () => undefined },
    }),
    write,
  );
async function sendAs({ controls }: Stage, employee: Who, write: AnyWrite): Promise<void> {
  line = { token: controls.signIn({ employee }).access_token };
  await sendElsewhere(write);
  line = {};
}

/** No answer to the next tries, which were saved or not. One that could wait is not queued for it. */
const lose = ({ controls }: Stage, { method, path }: AnyWrite, applied: boolean, times = 1) =>
  controls.fail({ path: path.replace(/\?.*/s, ''), method, status: 504, applied, times });

/** What `work` has brought: 0 for the first and 1 for the corrected one, each as often as it is there. */
async function brought({ shown, words }: Made, work: () => Promise<unknown>): Promise<string> {
  const textsOf = async () => (await shown()).map((word) => JSON.stringify(word));
  const before = await textsOf();
  await work();
  const known = words.map((word) => JSON.stringify(word));
  const fresh = (await textsOf()).filter((word) => !before.includes(word) || !before.splice(before.indexOf(word), 1));
  return fresh.map((word) => known.indexOf(word)).join('');
}

/** `prepare` leaves something behind that looks the same: a bad line must end as a good one would. */
const despite =
  (prepare: (stage: Stage, first: AnyWrite) => Promise<unknown>, hoursAgo = 0): Story =>
  async (stage) => {
    async function begin(): Promise<Made> {
      await startAt(stage.controls, stage.at - hoursAgo * HOUR);
      const made = await stage.make();
      await prepare(stage, made.first);
      await startAt(stage.controls, stage.at);
      return made;
    }
    if (stage.isOnce) return undefined;
    const good = await begin();
    const wanted = await brought(good, () => sendElsewhere(good.first));
    if (wanted === '') return undefined; // there can be only one

    const made = await begin();
    const form = findingOut(createSender());
    const ends: string[] = [];
    const press = async () => ends.push((await send(form, made.first)).kind);
    lose(stage, made.first, false);
    const first = await brought(made, press);
    if (first === wanted && ends[0] === 'done') return undefined;
    const then = await brought(made, press);
    return /^(?:unsure|earlier),done$/.test(ends.join()) && first + then === wanted
      ? undefined
      : `${ends.join()}: "${first + then}"`;
  };
const twin = (hoursAgo: number) => despite((_, first) => sendElsewhere(first), hoursAgo);

/** A colleague sends one after the try that never arrived, which must not pass for it. */
const meanwhile =
  (theirs: 'first' | 'corrected'): Story =>
  async (stage) => {
    const { colleague } = stage;
    if (!colleague) return undefined;
    const made = await stage.make();
    const form = createSender();
    lose(stage, made.first, false);
    await send(form, made.first);
    await sendAs(stage, colleague, made[theirs]);
    let kind = '';
    const there = await brought(made, async () => ({ kind } = await send(form, made.first)));
    const isThere = async () =>
      (await made.shown()).some((word) => JSON.stringify(word) === JSON.stringify(made.words[0]));
    const isRight = there === '0' || kind !== 'done' || (stage.isOnce && (await isThere()));
    return isRight ? undefined : `${kind}: "${there}"`;
  };

/** The form has gone, and nobody knows what became of its tries. */
const anew =
  (next: (made: Made) => AnyWrite | undefined, tries: 1 | 2): Story =>
  async (stage) => {
    const made = await stage.make();
    const again = next(made);
    if (!again || stage.isOnce || made.first.repeat === 'harmless') return undefined;
    let kind = '';
    const there = await brought(made, async () => {
      const form = createSender();
      lose(stage, made.first, true, tries);
      await send(form, made.first);
      stage.controls.fail({ path: '*', method: 'GET', status: 503, times: 0 });
      if (tries > 1) await send(form, made.corrected);
      stage.controls.clearFaults();
      ({ kind } = await send(createSender(), again));
    });
    // of what people file several, a correction that never went out is another one in a new form
    const isSecond = there === '01' && again === made.corrected && recordOf(again.repeat)['many'] === true;
    return isSecond || /^[01]$/.test(there) ? undefined : `${kind}: "${there}"`;
  };

/** People file several of these: another one is no correction of the one whose answer was lost. */
const another: Story = async (stage) => {
  const made = await stage.make();
  const { first, corrected } = made;
  if (!recordOf(first.repeat)['many']) return undefined;
  let kind = '';
  const there = await brought(made, async () => {
    lose(stage, first, true);
    await send(createSender(), first);
    ({ kind } = await send(createSender(), corrected));
  });
  return kind === 'done' && /^(?:01|10)$/.test(there) ? undefined : `${kind}: "${there}"`;
};

const FATES = {
  'saved, sent again': { isSaved: true, next: 'first', ends: ['done'], there: '0' },
  'saved, corrected': { isSaved: true, next: 'corrected', ends: ['earlier'], there: '0' },
  'never arrived, corrected': { isSaved: false, next: 'corrected', ends: ['done'], there: '1' },
} as const;
/** The server says it in another way, and the form has to understand what became of its last try. */
const said =
  (answer: (stage: Stage) => Line['answer'], fate: keyof typeof FATES): Story =>
  async (stage) => {
    const { isSaved, next, ends, there: wanted } = FATES[fate];
    const made = await stage.make();
    if (made.first.repeat === 'harmless' || JSON.stringify(made.words[0]) === JSON.stringify(made.words[1]))
      return undefined;
    let kind = '';
    const there = await brought(made, async () => {
      const form = createSender();
      lose(stage, made.first, isSaved);
      line = { answer: answer(stage) };
      await send(form, made.first);
      ({ kind } = await send(form, made[next]));
      line = {};
    });
    const isTold = (ends as readonly string[]).includes(kind);
    return isTold && there === wanted ? undefined : `${kind}: "${there}"`;
  };
const sureAlone =
  ({ sure }: Stage): Line['answer'] =>
  (method, _, body) =>
    method === 'GET' || !sure
      ? body
      : rewritten(
          body,
          members((all) => all.filter(([name, value]) => isRecord(value) || sure.includes(name))),
        );

const WAYS: Readonly<Record<string, (stage: Stage) => Line['answer']>> = {
  'what is sure alone': sureAlone,
  ...Object.fromEntries(
    Object.entries(DIALECTS).map(([name, rewrite]) => [
      name,
      // the hosted backend gives each column as it is stored, and in the order that was asked for
      () => (_: string, url: string, body: unknown) => (url.includes('/rest/v1/') ? body : rewritten(body, rewrite)),
    ]),
  ),
};

/** Whatever a read leaves out, no press makes a second one before the employee was asked to look. */
const withGap =
  (rewrite: Rewrite): Story =>
  async (stage) => {
    const made = await stage.make();
    const ends: string[] = [];
    const there = await brought(made, async () => {
      const form = findingOut(createSender());
      lose(stage, made.first, true);
      line = {
        answer: (method, url, body) =>
          method === 'GET' && !url.includes('/rest/v1/') ? rewritten(body, rewrite) : body,
      };
      do {
        const end = await send(form, made.first);
        ends.push('isUntold' in end ? 'untold' : end.kind);
      } while (ends.at(-1) === 'unsure' && ends.length < 3);
      line = {};
    });
    return there.length < 2 && ends.at(-1) !== 'unsure' ? undefined : `${ends.join()}: "${there}"`;
  };

/** The phone's clock was changed, no server has told the time since, and `isPutRight` comes between two presses. */
const wrongClock =
  (minutes: number, isPutRight: boolean): Story =>
  async (stage) => {
    const made = await stage.make();
    if (made.first.repeat === 'harmless') return undefined;
    const { now } = clock;
    const wrong = vi.spyOn(clock, 'now').mockImplementation(() => now() + minutes * MINUTE);
    const ends: string[] = [];
    const there = await brought(made, async () => {
      const form = createSender();
      lose(stage, made.first, true);
      ends.push((await send(form, made.first)).kind);
      if (isPutRight) wrong.mockRestore();
      ends.push((await send(form, made.first)).kind);
    });
    wrong.mockRestore();
    // some areas close while the clock is behind
    return ends[0] === 'refused' || there === '0' ? undefined : `${ends.join()}: "${there}"`;
  };

/** What is harmless leaves the same after a second time: it is no next step, and adds nothing. */
const twice: Story = async (stage) => {
  const made = await stage.make();
  if (made.first.repeat !== 'harmless') return undefined;
  await sendElsewhere(made.first);
  const there = await brought(made, () => sendElsewhere(made.first));
  return there === '' ? undefined : `"${there}"`;
};

export const STORIES: Readonly<Record<string, Story>> = {
  'the same an hour ago': twin(1),
  'the same a day ago': twin(24),
  'a colleague has the same': despite(async (stage, first) => stage.colleague && sendAs(stage, stage.colleague, first)),
  'a colleague has the same since': meanwhile('first'),
  'a colleague has another since': meanwhile('corrected'),
  'two tries, then the first anew': anew(({ first }) => first, 2),
  'two tries, then the second anew': anew(({ corrected }) => corrected, 2),
  'anew with the same file': anew(({ again }) => again?.(), 1),
  'another one anew': another,
  'a clock that is fast': wrongClock(10, false),
  'a clock that was fast': wrongClock(10, true),
  'a clock that is slow': wrongClock(-10, false),
  'a clock that was slow': wrongClock(-10, true),
  twice: twice,
  ...Object.fromEntries(Object.entries(GAPS).map(([name, rewrite]) => [`reads ${name}`, withGap(rewrite)])),
  ...Object.fromEntries(
    (Object.keys(FATES) as (keyof typeof FATES)[]).flatMap((fate) =>
      Object.entries(WAYS).map(([name, way]) => [`${fate}: ${name}`, said(way, fate)]),
    ),
  ),
};

/** They are told a minute apart, or one would look like the next; the last one is told now. */
const beginningOf = (story: Story) =>
  (Object.values(STORIES).indexOf(story) + 1 - Object.keys(STORIES).length) * MINUTE;

/** Tells one, with a subject of its own. Answers what went wrong. */
export async function play(story: Story, subject: Omit<Stage, 'at'>): Promise<string | undefined> {
  const stage = { ...subject, at: beginningOf(story) };
  const { after } = clock;
  const pause = vi.spyOn(clock, 'after').mockImplementation((ms, work) => after(ms === PAUSE_MS ? 0 : ms, work));
  try {
    await startAt(stage.controls, stage.at);
    return await story(stage);
  } finally {
    pause.mockRestore();
    line = {};
    stage.controls.clearFaults();
    stage.controls.setClock({ offsetMs: 0 });
    storedJson('sending.open', () => null).remove();
  }
}
