/*
 * Checks the sales answers of the server through the app's own schemas: that totals agree between
 * pages, that a supervisor sees no money, and that wrong callers or dates are refused. The tests
 * only read, so they share one server.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';

import { sumOf } from '@/core/format/sumOf';
import { ChannelSummarySchema, parseRepBody } from '@/features/sales/channel/data/channelSchemas';
import { VENDARO_TAB_SCHEMAS } from '@/features/sales/channelTabs';

import { startServer } from '../../createServer';
import { idOf } from '../../people';
import { testPhone } from '../../testPhone';

let server: Awaited<ReturnType<typeof startServer>>;
// void keeps the hook from returning a value, since vitest takes a function returned here for a
// teardown.
beforeAll(async () => void (server = await startServer()));
afterAll(() => server.close());

const get = (employee: number, path: string) => testPhone(server, employee).ask('GET', `/sales/${path}`);
/**
 * Last year's third quarter is over on whatever day the tests run, so its figures don't depend on
 * today.
 */
const LAST_YEAR = `?bi=1&period=${new Date().getUTCFullYear() - 1}-Q3`;
const TABS = ['reps', 'products', 'regions'] as const;

test("the tabs and the progress line add up to the head, and a representative's lists to her page", async () => {
  const summary = ChannelSummarySchema.parse((await get(1001, `summary${LAST_YEAR}`)).body);
  const tabs = await Promise.all(
    TABS.map(async (tab) =>
      sumOf<{ pieces: number | null }>(
        VENDARO_TAB_SCHEMAS[tab].parse((await get(1001, `vendaro/${tab}${LAST_YEAR}`)).body).rows,
        (row) => row.pieces,
      ),
    ),
  );
  // Needed because sums that are all zero would agree as well.
  expect(summary.vendaro?.pieces).toBeGreaterThan(0);
  // Equal sets mean that the three tabs and the last point of the progress line all give the one
  // number of the head.
  expect(new Set([...tabs, summary.cumulative?.points.at(-1)?.cum_pieces])).toEqual(new Set([summary.vendaro?.pieces]));
  const rep = parseRepBody((await get(1001, `delegate/${idOf(1003)}${LAST_YEAR}`)).body);
  const lists = [rep?.skus, rep?.pharmacies, rep?.regions, rep?.orders].map((list) =>
    sumOf<{ pieces: number | null }>(list ?? [], (row) => row.pieces),
  );
  expect(new Set(lists)).toEqual(new Set([rep?.summary?.pieces]));
});

test('a supervisor is sent no money', async () => {
  const paths = ['summary', 'product/CARD-10', 'region/BG', `delegate/${idOf(1009)}`].flatMap((path) => [
    path,
    `${path}?bi=1`,
  ]);
  const more = [...TABS, 'monthly', 'pharmacies'].map((tab) => `vendaro/${tab}?bi=1`);
  const answers = await Promise.all(
    [...paths, ...more, 'late-cancellations', 'supplier-stock', 'vendaro-alerts'].map((path) => get(1002, path)),
  );
  // Checked first, as an error answer would hold no money either.
  expect(answers.map(({ status }) => status)).toEqual(answers.map(() => 200));
  // The quote before the name matters: pieces_share_pct and pieces_growth_pct may be sent,
  // share_pct and growth_pct may not.
  expect(JSON.stringify(answers.map(({ body }) => body))).not.toMatch(/IQD|"(share|growth)_pct"/);
});

test.each([
  [1004, `delegate/${idOf(1003)}`, 404],
  [1004, 'summary?bi=1', 404],
  [1002, 'depots?scope=platform', 403],
  [1001, 'depots?from=2026-02-31', 422],
])('%i is refused %s', async (employee, path, status) => expect((await get(employee, path)).status).toBe(status));
