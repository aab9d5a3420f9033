/*
 * Tests the rules behind the field reports: who the viewer is, which flag guards a path, when
 * money is stripped from an answer, and how a range of visits is loaded page by page. The first
 * three are tables of inputs and expected results. For the last, `walk` plays both the phone's
 * store and the server and turns each state shown into a short line of text.
 */
import { expect, test } from 'vitest';

import type { ReadOutcome } from '@/core/sync/pull/readState';

import { parseFieldBootstrap } from './fieldBootstrap';
import { fieldServed, NOTHING_SERVED, pathServed } from './fieldServed';
import { viewerOf } from './fieldViewer';
import { scrubFieldRead } from './scrubFieldRead';
import { type AllVisits, walkVisits } from './walkVisits';

// The expected values are scope, money, reviewer and rep manager. A team leader of level `rep` is
// no rep manager, because the role already leads; a medical rep with the scope `team` is one. The
// scope word `cm` is not one that the server's field may carry to effect, so it falls to `self`.
test.each([
  [{ role_code: 'country_manager' }, ['cm', true, true, false]],
  [{ role_code: 'team_leader', level: 'rep' }, ['mgr', false, false, false]],
  [{ role_code: 'medical_rep', level: 'rep', field_scope: 'team' }, ['mgr', false, false, true]],
  [{ role_code: 'supervisor', field_scope: 'cm' }, ['self', false, false, false]],
  [{ is_owner: true }, ['all', true, true, false]],
])('the viewer of %o', (employee, expected) => {
  const { scope, money, reviewer, repManager } = viewerOf(parseFieldBootstrap({ employee }));
  expect([scope, money, reviewer, repManager]).toEqual(expected);
});

// The near misses matter most: `/field/daily/meg` is not one's own page, and
// `/field/opportunities/5` falls back to `visits` because that pattern allows nothing after the
// name.
test.each([
  ['/field/daily/me?from=2024-01-01', 'visits'],
  ['/field/dailyx', 'visits'],
  ['/field/opportunities/5', 'visits'],
  ['/field/daily/meg', 'daily'],
  ['/field/team/export', 'daily'],
  ['/field/opportunities?x=1', 'opportunities'],
  ['/field/clients/7', 'clients'],
  ['/field/pharmacies#a', 'pharmacies'],
])('%s belongs to %s', (path, area) => {
  // Just the expected flag is on, so a true shows that the path hangs on that flag and no other.
  expect([pathServed({ ...NOTHING_SERVED, [area]: true }, path), pathServed(NOTHING_SERVED, path)]).toEqual([
    true,
    false,
  ]);
});

test('flags need the visits and their collection', () => {
  const flags = (served_capabilities: string[], served_collections: string[]) =>
    fieldServed(parseFieldBootstrap({ employee: {}, served_capabilities, served_collections })).flags;
  expect([flags(['field.visits'], ['visit_flags']), flags(['field.visits'], []), flags([], ['visit_flags'])]).toEqual([
    true,
    false,
    false,
  ]);
});

// Being allowed money is not enough: the path must also be one that may carry it. The pharmacies
// list and a single client's file keep it, while `/field/pharmacies/points` and the list of
// clients lose it even then.
test.each([
  ['/field/pharmacies/?a=1', true, true],
  ['/field/clients/7', true, true],
  ['/field/pharmacies', false, false],
  ['/field/pharmacies/points', true, false],
  ['/field/daily/7/route', true, false],
  ['/field/clients', true, false],
])('money on %s, allowed %s, stays: %s', (path, allowed, stays) => {
  // Holds money at the top, inside a list and as an object with a currency, so the stripped result
  // shows that all three go and the name stays.
  const body = { net: 5, items: [{ value: 1, name: 'a', total_iqd: 3, price: { amount: 10, currency: 'IQD' } }] };
  expect(scrubFieldRead(path, body, allowed)).toEqual(stays ? body : { items: [{ name: 'a' }] });
});

/** A range of `total` visits whose first `stored` pages are on the phone, and whose page `failsAt` gets no answer. */
async function walk({ total = 250, stored = 0, failsAt = -1, cancel = false }) {
  // A path without a cursor is page 0.
  const pageOf = (path: string) => Number(/cursor=(\d+)/.exec(path)?.[1] ?? 0);
  // With 250 visits the pages hold 100, 100 and 50 rows, with the cursors "1", "2" and null.
  const answer = (page: number) => ({
    receivedAt: '',
    body: {
      rows: Array.from({ length: Math.min(100, total - page * 100) }, (_, at) => ({ visit_id: `v${page}-${at}` })),
      next_cursor: (page + 1) * 100 < total ? String(page + 1) : null,
    },
  });
  const source = {
    peek: (path: string) => (pageOf(path) < stored ? { ...answer(pageOf(path)), isFresh: false } : null),
    load: async (path: string): Promise<ReadOutcome> =>
      pageOf(path) === failsAt ? { kind: 'offline' } : { kind: 'fresh', ...answer(pageOf(path)) },
  };
  const shown: AllVisits[] = [];
  const stop = walkVisits(source, '2026-03-01', '2026-03-31', (visits) => shown.push(visits));
  if (cancel) stop();
  // The fake loads settle as microtasks, so one turn of the timer lets the walk finish before its
  // states are read.
  await new Promise((resolve) => setTimeout(resolve));
  // A ready state becomes its row count followed by the marks that are on, such as "100
  // refreshing"; any other state is its status word.
  return shown.map(({ status, rows, ...marks }) =>
    [
      status === 'ready' ? rows.length : status,
      ...Object.entries(marks).flatMap(([name, on]) => (on ? name : [])),
    ].join(' '),
  );
}

// Without stored pages the count grows with each page. With some stored, those rows stay up until
// the walk ends, so 100 goes straight to 250. A failed page keeps what was shown and marks it
// incomplete, but a failed first page with nothing stored is an error. The limit is 1500 rows: at
// 1501 a further cursor remains and the result is marked as capped. The cancelled walk shows that
// "loading" is given before `walkVisits` returns.
test.each([
  [{}, ['loading', '100 refreshing', '200 refreshing', '250']],
  [{ stored: 1 }, ['100 refreshing', '250']],
  [{ stored: 3, failsAt: 1 }, ['250 refreshing', '250 incomplete']],
  [{ failsAt: 2 }, ['loading', '100 refreshing', '200 refreshing', '200 incomplete']],
  [{ failsAt: 0 }, ['loading', 'error']],
  [{ total: 0, stored: 1 }, ['0 refreshing', '0']],
  [{ total: 1500, stored: 1 }, ['100 refreshing', '1500']],
  [{ total: 1501, stored: 1 }, ['100 refreshing', '1500 capped']],
  [{ cancel: true }, ['loading']],
])('a walk over %o', async (range, shown) => expect(await walk(range)).toEqual(shown));
