/*
 * Checks which items the home holds and in which order, by comparing their keys as one string.
 * Each case changes a few fields of a shared input, and the summary is expected first in all of
 * them.
 */
import { beforeAll, expect, test } from 'vitest';

import { viewContext } from '@/core/format/viewContext';
import { lendTexts } from '@/core/lang/testing/lendTexts';

import { OverviewSchema, RequestsPageSchema } from '../desk/requestSchemas';
import { type HomeInput, homeItems } from './homeItems';

beforeAll(() => lendTexts());

/**
 * Ids count from r0 and the dates rise with them, so r5 is the newest. Four rows are done: r5, r4,
 * r2 and r0. The first case expects three of them, newest first, which proves both the order and
 * the cut that drops r0.
 */
const items = ['closed', 'delivered', 'closed', 'in_design', 'posted', 'cancelled'].map((status, at) => ({
  id: `r${at}`,
  status,
  needs_you: status === 'delivered' ? 'approve' : null,
  is_ready_post: status === 'posted',
  created_at: `2026-03-0${at + 1}`,
}));
const input: HomeInput = {
  overview: OverviewSchema.parse({ account: {} }),
  list: RequestsPageSchema.parse({ items }).items,
  campaigns: null,
  boosts: null,
  statuses: {},
  local: [{ id: 'q', refused: false, unsure: false, sent: false, sentId: null, payload: {}, fields: [], uploads: [] }],
  namesOf: () => ({}),
  viewerId: null,
  kind: 'all',
  doneAll: false,
  mayFile: false,
};

test.each<[Partial<HomeInput>, string]>([
  [{}, 'filters sec:need need:r1 sec:open open:q open:r3 sec:done done:r5 done:r4 done:r2'],
  [{ kind: 'ready' }, 'filters sec:done done:r4'],
  [{ kind: 'boosts' }, 'filters kind-empty'],
  [{ list: [], local: [] }, 'empty'],
  // a list that failed is neither loading nor empty, and hides nothing that waits on the phone
  [{ list: null, statuses: { all: 'error' } }, 'filters unread sec:open open:q'],
  [{ list: null, kind: 'ready', statuses: { ready: 'error' } }, 'filters unread'],
])('the home with %j', (change, keys) => {
  expect(
    homeItems(viewContext(0), { ...input, ...change })
      .map(({ key }) => key)
      .join(' '),
  ).toBe(`summary ${keys}`);
});
