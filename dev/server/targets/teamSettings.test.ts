/*
 * Checks team settings and the targets overview against a running, signed-in app. Changes go
 * through the client's own salesSource, while their effects are read directly from the server
 * state, so a test covers the request path and the rule behind it. Each test gets a fresh app
 * signed in as Layla, and the teardown puts the session kind and the boot signal back.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';

import { bootDecided } from '@/core/nav/signals';
import { setGraceSessionKind } from '@/core/session/grace';
import { fetchBootstrap } from '@/core/sync/pull/fetchBootstrap';
import { salesPaths } from '@/features/sales/apiPaths';
import { salesSource } from '@/features/sales/source';
import { parseTargetsOverview } from '@/features/targets/overview';

import { sum } from '../company/by';
import { serves } from '../http/served';
import { BRANDS, CARDEVA, idOf, personOf } from '../people';
import { monthAt } from '../sampleTime';
import { signedInApp } from '../signedInApp';
import { overviewOf } from './overview';
import { piecesOf, rosterOf } from './roster';

const [BASIM, LAYLA, ZAINAB, YASIR, NOOR, DINA] = [1000, 1001, 1004, 1005, 1011, 1025];
let app: Awaited<ReturnType<typeof signedInApp>>;

beforeEach(async () => {
  bootDecided.fire();
  setGraceSessionKind('card');
  app = await signedInApp(LAYLA);
  await fetchBootstrap();
});
afterEach(async () => {
  await app.stop();
  setGraceSessionKind('legacy');
  bootDecided.reset();
});

/**
 * The counter isn't reset between tests, so each put has its own client_uuid. The route hands that
 * id to once, and a shared one could make two changes look like one.
 */
let uuid = 0;
const put = (who: number, change: object) =>
  salesSource.write('PUT', salesPaths.teamSettings, {
    scope: 'person',
    employee_id: idOf(who),
    client_uuid: `change-${uuid++}`,
    ...change,
  });

test('a setting decides who sets targets and who has one, and what makes no sense is refused', async () => {
  const { state } = app;
  // The cast to never lets these people fit any parameter type.
  const [layla, zainab, yasir] = [LAYLA, ZAINAB, YASIR].map((no) => personOf(state, no)) as [never, never, never];
  expect(serves(state, zainab, 'targets.edit')).toBe(false);
  expect(await put(ZAINAB, { key: 'targets_edit', value: true })).toMatchObject({ kind: 'ok' });
  expect(serves(state, zainab, 'targets.edit')).toBe(true);

  // A function, not a value, so the roster is built again after the change.
  const managers = () => rosterOf(state, layla, CARDEVA, monthAt(state)).managers;
  expect(managers()).toEqual([]);
  const own = { key: 'target_mode', brand_id: CARDEVA.id, value: 'individual' };
  expect(await put(YASIR, own)).toMatchObject({ kind: 'ok' });
  expect(managers()).toEqual([yasir]);

  // Each case passes the earlier checks and stops at a different one: no province to credit, a
  // brand Noor doesn't carry, and a representative left without an own target.
  for (const [change, field, code] of [
    [{ key: 'achievement_source', value: 'alpha_province' }, 'value', 'no_province'],
    [{ ...own, brand_id: CARDEVA.id }, 'employee_id', 'not_allowed'],
    [{ key: 'target_mode', brand_id: 'b-dermalin', value: 'none' }, 'value', 'rep_always_own'],
  ] as const)
    expect(await put(NOOR, change)).toMatchObject({ kind: 'invalid', fields: [{ field, code }] });
});

test('the overview is the sum of the boards, and each sees the own brands', () => {
  const { state } = app;
  const month = monthAt(state);
  // The answer goes through the client's parser, so a shape the client can't read fails here too.
  const seenBy = (no: number) => parseTargetsOverview(overviewOf(state, personOf(state, no), month));
  const all = seenBy(BASIM);
  // The expected figures come from the rosters, brand by brand. A null board stays null in the
  // brand list but adds 0 to the total.
  const board = BRANDS.map((brand) => {
    const roster = rosterOf(state, personOf(state, LAYLA), brand, month);
    return piecesOf(state, roster.reps, roster);
  });
  expect(all?.brands.map(({ target_pieces: target }) => target)).toEqual(board);
  expect(all?.total.target_pieces).toBe(sum(board, (pieces) => pieces ?? 0));
  // The two empty objects match any content, but the list must hold exactly two brands.
  expect(seenBy(DINA)).toMatchObject({ scope: 'assigned', brands: [{}, {}] });
});
