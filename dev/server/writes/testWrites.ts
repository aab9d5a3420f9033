import { afterAll, afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';

import { createSender, type OnlineWrite } from '@/core/feature/onlineWrite';
import { bootDecided } from '@/core/nav/signals';
import { setGraceSessionKind } from '@/core/session/grace';
import { fetchBootstrap } from '@/core/sync/pull/fetchBootstrap';

import type { Fault } from '../http/faults';
import type { Who } from '../people';
import { signedInApp } from '../signedInApp';
import type { AreaWrites } from './sample';
import { listenIn, MINUTE, play, startAt, STORIES } from './stories';

const FAULTS = {
  'answer lost': { drop: 'after' },
  '504 after saving': { status: 504, applied: true },
  'never arrived': { drop: 'before' },
} satisfies Record<string, Partial<Fault>>;
const CASES = (Object.keys(FAULTS) as (keyof typeof FAULTS)[]).flatMap((how) =>
  (['sent again', 'corrected', 'begun anew'] as const).map((next) => ({ how, next })),
);

/** About thirty stories each: 2 to 10 s, and many times that on a busy machine. */
const LIMIT = { timeout: 240_000 };

/** What is there now and was not before. */
function added(before: readonly unknown[], after: readonly unknown[]): unknown[] {
  const known = [...before];
  return after.filter((word) => {
    const at = known.indexOf(word);
    if (at !== -1) known.splice(at, 1);
    return at === -1;
  });
}

/** `POST /a/:id` fits "POST /a/7?x=1". */
const patternOf = (name: string) => new RegExp(`^${name.replaceAll(/:\w+\*?/g, '[^?]+')}(\\?|$)`);

let app: (Awaited<ReturnType<typeof signedInApp>> & { readonly who: Who }) | null = null;

/** One phone after the other: a server for each sample would take most of the time. */
async function appOf(who: Who) {
  if (app?.who === who) return app;
  await app?.stop();
  app = { ...(await signedInApp(who)), who };
  listenIn();
  await fetchBootstrap(); // a phone that was never online is locked
  return app;
}

/** Sends each write of an area on a bad line, and then again: as it was, corrected, and from a form that was begun anew. */
export function testWrites({ samples = {} }: AreaWrites): void {
  beforeAll(() => {
    bootDecided.fire();
    setGraceSessionKind('card');
  });
  beforeEach(() => void vi.spyOn(console, 'error').mockReturnValue()); // this fetch prints every request that fails
  afterEach(() => void vi.restoreAllMocks());
  afterAll(async () => {
    await app?.stop();
    app = null;
    setGraceSessionKind('legacy');
    bootDecided.reset();
  });

  test.each(Object.entries(samples))('%s', LIMIT, async (name, { who, canWait, make }) => {
    const { controls, state } = await appOf(who);
    for (const [n, { how, next }] of CASES.entries()) {
      if (canWait && how !== '504 after saving') continue;
      // a minute apart, since nobody sends that fast, and before the stories below begin
      await startAt(controls, (n - CASES.length - Object.keys(STORIES).length) * MINUTE);
      const { first, corrected, shown, words } = await make(n, state);
      const isSetting = first.repeat === 'harmless';
      // it is simply sent once more, whatever has happened and from wherever
      if (isSetting && (how === '504 after saving' || next === 'begun anew')) continue;
      const label = `${how}, then ${next}`;
      expect(`${first.method} ${first.path}`).toMatch(patternOf(name));
      const before = await shown();
      const form = createSender();
      controls.fail({ path: first.path.replace(/\?.*/s, ''), method: first.method, ...FAULTS[how] });
      expect(await form(first as OnlineWrite), label).toMatchObject({ kind: 'unsure' });

      const isCorrected = next === 'corrected';
      const end = await (next === 'begun anew' ? createSender() : form)(
        (isCorrected ? corrected : first) as OnlineWrite,
      );
      const isThere = how !== 'never arrived';
      const isFirst = !isCorrected || (isThere && (!isSetting || end.kind === 'refused'));
      expect(added(before, await shown()), label).toEqual([words[isFirst ? 0 : 1]]);
      // a decision that is made can be refused; a second thing never passes for the first
      if (isSetting) expect(['done', isThere ? 'refused' : 'done'], label).toContain(end.kind);
      else if (next === 'begun anew') expect(['earlier', isThere ? 'earlier' : 'done'], label).toContain(end.kind);
      else expect(end.kind, label).toBe(isCorrected && isThere ? 'earlier' : 'done');
    }
  });

  test.each(Object.entries(samples))('%s, with bad luck', LIMIT, async (_, { who, make, ...more }) => {
    const { controls, state } = await appOf(who);
    let n = CASES.length;
    const wrong: Record<string, string> = {};
    for (const [story, run] of Object.entries(STORIES)) {
      const fault = await play(run, { ...more, controls, make: async () => make(n++, state) });
      if (fault) wrong[story] = fault;
    }
    expect(wrong).toEqual({});
  });
}
