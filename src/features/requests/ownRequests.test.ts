/*
 * Tests how stored data is read: server requests from the vault, rows from the outbox, and links
 * to files. The first three tests feed in incomplete, older or broken values and check that what
 * is usable survives. The last one drives the link cache with a clock, an owner and a connection
 * that the test changes by hand.
 */
import { expect, test } from 'vitest';

import { createFileUrls, FILE_URL_TTL_MS } from '@/ui/files/fileUrls';

import { localRows } from './data/localRequests';
import { parseOwnRequests } from './ownRequests';

/**
 * The version of the item is 7 while `base` carries 2 inside its data, which shows that the outer
 * one wins.
 */
const item = (data: object, version = 7) => ({ id: '1', version, updated_at: null, data: data as never });

test('one odd request does not take the others with it, and only a claim has an amount', () => {
  const amount = { amount: 85000, currency: 'IQD' };
  const base = { id: '1', status: 'approved', version: 2, detail: { amount } };
  const rows = parseOwnRequests([
    item({ ...base, type: 'leave' }),
    item({ ...base, type: 'reimbursement' }),
    item({ ...base, type: 'leave', status: 'lost' }),
    item({ type: 'leave' }),
  ]);
  // Two of the four are dropped: `lost` is not a known status, and the last has neither id nor
  // status in its data. The leave also carried an amount, but only the claim keeps it.
  expect(rows.map(({ type, version, detail }) => [type, version, detail?.amount])).toEqual([
    ['leave', 7, null],
    ['reimbursement', 7, amount],
  ]);
});

// Each pair is a raw detail and the part of the result that matters. Older field names end up
// under the current ones, values outside a known set become null or are left out of a list, and 0
// pieces stays different from an unknown number.
test.each<[object, object]>([
  [
    { from_date: '2026-05-01', to_date: '2026-05-02', days: 2 },
    { from: '2026-05-01', to: '2026-05-02', working_days: 2 },
  ],
  [
    { claim_type: 'travel', hr_request_type: 'other' },
    { category: 'travel', kind: 'other' },
  ],
  [{ step: 'country_manager' }, { osi_step: 'country_manager', team_step: 'country_manager' }],
  [
    { step: 'owner', letter_language: 'fr' },
    { osi_step: null, team_step: 'owner', letter_language: null },
  ],
  [{ brand: { arabic_name: 'كارديفا' } }, { brand_name: { ar: 'كارديفا', en: '' } }],
  [
    { brand: { name: '' }, route_reasons: ['day_off', 'x'] },
    { brand_name: null, route_reasons: ['day_off'] },
  ],
  [
    { lines: [{ pieces: 0 }, { sku_code: 'A' }] },
    {
      lines: [
        { name: '—', pieces: 0 },
        { name: 'A', pieces: null },
      ],
    },
  ],
])('%j is read as %j', (raw, expected) => {
  const [request] = parseOwnRequests([item({ id: '1', type: 'hr_request', status: 'approved', detail: raw })]);
  expect(request?.detail).toMatchObject(expected);
});

test('what the phone has done about requests comes newest first, without what was replaced', () => {
  const row = (id: string, more: object) => ({ id, entity: 'leave.create', kind: 'bff', created_at: id, ...more });
  const rows = [
    row('2026-05-01', { status: 'done', result_json: '{"id":"9"}', payload: { body: { from: 'x' } } }),
    row('2026-05-03', { status: 'failed', last_error: 'transient:timeout', conflict_json: '{', payload: 'broken' }),
    row('2026-05-02', { status: 'superseded' }),
    row('2026-05-04', { entity: 'visit', status: 'pending' }),
  ];
  // The ids double as creation times. The replaced row and the visit are gone, and 3 May comes
  // before 1 May. Broken JSON costs a row its body and conflict, not its place in the list.
  expect(localRows(rows as never)).toMatchObject([
    { id: '2026-05-03', body: {}, error: 'timeout', conflict: null, serverId: null },
    { id: '2026-05-01', body: { from: 'x' }, serverId: '9' },
  ]);
});

test('the link of a file is asked for once, until it grows old or somebody else signs in', async () => {
  // `asked` counts the fetches that succeed and ends up in the link, so an unchanged number proves
  // that the cached link was used.
  const state = { now: 0, owner: '1003', asked: 0, isOnline: true };
  const urlOf = createFileUrls({
    fetchFileUrl: async () => (state.isOnline ? `https://files/${++state.asked}` : null),
    owner: () => state.owner,
    now: () => state.now,
  });
  // A failed fetch gives null and must not be remembered: the next call has to ask again.
  state.isOnline = false;
  expect(await urlOf('a')).toBeNull();
  state.isOnline = true;
  expect([await urlOf('a'), await urlOf('a')]).toEqual(['https://files/1', 'https://files/1']);
  // The first link was fetched at 0, so it is now exactly as old as the limit, and that is already
  // too old.
  state.now = FILE_URL_TTL_MS;
  expect(await urlOf('a')).toBe('https://files/2');
  state.owner = '1004';
  expect(await urlOf('a')).toBe('https://files/3');
});
