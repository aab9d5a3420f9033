/*
 * Times the inbox from stored items to the texts of its first 30 rows, for phones holding 30 and
 * 3,000 notices. Each phone has its own vault, filled once, while every round puts a new source
 * over it. The first read of that source gives the opening time; then one item is written and the
 * second read gives the update time.
 */
import { fakeReadPorts } from '@/core/feature/testing/fakePorts';
import { viewContext } from '@/core/format/viewContext';
import { createVaultItems } from '@/core/storage/vaultItems';
import { createInboxSource } from '@/features/inbox/data/inboxSource';
import { inboxVM } from '@/features/inbox/model/inboxVM';
import { installAreas } from '@/shell/areas';

import { type Figure, median, openVault, pair, timeOf } from '../measure';

const KINDS = [
  { kind: 'payslip.ready', category: 'payroll', params: { month: '2025-11' } },
  {
    kind: 'news.published',
    category: 'announcements',
    params: { news_kind: 'meeting', title: { ar: 'اجتماع الفريق' } },
  },
  { kind: 'field.daily_summary', category: 'field', params: { to_review: 2, stopped: 1 } },
];
const body = { employee: {}, served_collections: ['inbox'], supported_mutations: ['inbox.mark_read'] };
const tapper = {
  crmActive: true,
  isFounder: false,
  sessionKind: 'card',
  serves: () => true,
  resolves: () => true,
} as const;

/** A phone with so many notifications; `open` reads them as a process does that has just started. */
async function phoneWith(count: number) {
  const vault = await openVault();
  // Notice n is n hours old and takes the kind at n % 3, so 0, 3 and 6 are payslips.
  const notice = (n: number) => {
    const at = new Date(Date.now() - n * 3_600_000).toISOString();
    return { id: `n${n}`, updated_at: at, data: { id: `n${n}`, created_at: at, read_at: null, ...KINDS[n % 3] } };
  };
  createVaultItems(vault).upsertVaultItems(
    'inbox',
    Array.from({ length: count }, (_, n) => notice(n)),
    '7',
  );

  // Reader and writer come from the same createVaultItems call, so the source reads through the
  // instance that later takes the write.
  function start() {
    const { listVaultItems, upsertVaultItems } = createVaultItems(vault);
    const source = createInboxSource(fakeReadPorts({ body, owner: () => '7', listVaultItems }));
    const show = () => {
      const snapshot = source.read();
      // A gated or empty inbox would be quick to show, so it stops the run.
      if (snapshot.gated || !snapshot.data) throw new Error('nothing to show');
      return inboxVM(viewContext(Date.now()), { ...snapshot, data: snapshot.data, chip: 'all', limit: 30, tapper });
    };
    // Writes under the id n0 again with a current time, so repeated rounds do not add new ids.
    return { show, receive: () => upsertVaultItems('inbox', [notice(0)], '7') };
  }
  return { start, opened: [] as number[], updated: [] as number[] };
}

/** From the vault to the texts of the first rows. */
export async function figures(): Promise<Figure[]> {
  installAreas();
  const phones = await Promise.all([30, 3000].map(phoneWith));
  for (let round = 0; round < 40; round++) {
    for (const { start, opened, updated } of phones) {
      const { show, receive } = start();
      opened.push(timeOf(show));
      // Left outside the timer: the figure covers the read after the write, not the write.
      receive();
      updated.push(timeOf(show));
    }
  }
  // Drops the first ten of 40 rounds as warm-up.
  const medians = (name: 'opened' | 'updated') => phones.map((phone) => median(phone[name].slice(10)));
  return [
    ...pair('ms', ['read an inbox of 30', 'read an inbox of 3,000'], medians('opened')),
    ...pair('ms', ['one new item among 30', 'one new item among 3,000'], medians('updated')),
  ];
}
