/*
 * Runs the saving of targets from the app's source through to the server's state, signed in as a
 * team leader. It first tries a series of saves that must be refused and shows that the figure
 * hasn't moved, then makes one that counts and takes it back. The hooks start a fresh signed-in
 * app for each test and reset the session kind and boot signal, which outlive a single app.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';

import { bootDecided } from '@/core/nav/signals';
import { setGraceSessionKind } from '@/core/session/grace';
import { fetchBootstrap } from '@/core/sync/pull/fetchBootstrap';
import { salesPaths } from '@/features/sales/apiPaths';
import { salesSource } from '@/features/sales/source';

import { targetOf } from '../company/targets';
import { idOf, personOf } from '../people';
import { monthAt } from '../sampleTime';
import { signedInApp } from '../signedInApp';

const YASIR = 1005;
const [MURTADHA, SARA] = [1008, 1003];
let app: Awaited<ReturnType<typeof signedInApp>>;

beforeEach(async () => {
  bootDecided.fire();
  setGraceSessionKind('card');
  app = await signedInApp(YASIR);
  await fetchBootstrap();
});
afterEach(async () => {
  await app.stop();
  setGraceSessionKind('legacy');
  bootDecided.reset();
});

/**
 * The extra fields come last, so a test can replace the scope and period set here.
 */
const save = (who: number, skus: readonly object[], more: object = {}) =>
  salesSource.write('POST', salesPaths.saveTargets, {
    employee_id: idOf(who),
    scope: 'month',
    period: monthAt(app.state),
    skus,
    ...more,
  });

test('a leader sets the targets of the own team alone, never below the floor, and all or none of them', async () => {
  // Read from the server's state, not through the app, so it shows what was really stored.
  const now = () => targetOf(app.state, personOf(app.state, MURTADHA), 'CARD-5', monthAt(app.state));
  const before = now();
  const figure = { sku_code: 'CARD-5', pieces: 300 };
  expect(await save(YASIR, [figure])).toMatchObject({ kind: 'forbidden' });
  expect(await save(SARA, [figure])).toMatchObject({ kind: 'not_found' });
  // The first row is fine by itself. It must not be saved either, and the index points at the
  // second.
  expect(await save(MURTADHA, [figure, { sku_code: 'DERM-15', pieces: 1 }])).toMatchObject({
    kind: 'invalid',
    fields: [{ index: 1, code: 'sku_not_in_your_brands' }],
  });
  // One piece of each keeps the month's value above zero but below the floor. A value of exactly
  // zero would be let through.
  const nearlyNone = ['CARD-5', 'CARD-10', 'CARD-20', 'CARD-PLUS', 'CARD-XR', 'GAST-20', 'GAST-40'];
  const low = await save(
    MURTADHA,
    nearlyNone.map((sku_code) => ({ sku_code, pieces: 1 })),
  );
  expect(low).toMatchObject({ kind: 'invalid', details: { floor: [{ employee_id: idOf(MURTADHA) }] } });
  expect(await save(MURTADHA, [figure], { scope: 'standing', period: '2026-10' })).toMatchObject({ kind: 'invalid' });
  // None of the five refused saves may have left a trace.
  expect(now()).toEqual(before);

  expect(await save(MURTADHA, [figure])).toMatchObject({ kind: 'ok' });
  expect(now()).toEqual({ pieces: 300, source: 'override' });
  // Null takes the own figure away, so whatever applied before is in force again.
  await save(MURTADHA, [{ ...figure, pieces: null }]);
  expect(now()).toEqual(before);
});
