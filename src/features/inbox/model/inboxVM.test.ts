import { expect, test } from 'vitest';

import type { ViewContext } from '@/core/format/viewContext';
import type { OutboxRow } from '@/core/sync/outbox/outbox';
import { parseApprovalRow } from '@/features/requests/approvalRows';

import { parseInboxBootstrap } from '../data/inboxBootstrap';
import { parseInboxItem } from '../data/inboxItems';
import { type InboxVM, inboxVM } from './inboxVM';

const NOW = Date.parse('2026-03-05T07:00:00Z');
const ctx: ViewContext = {
  t: (key, values) => [key, ...Object.values(values ?? {})].join(' '),
  has: () => true,
  lang: 'en',
  now: NOW,
};
const tapper = {
  crmActive: true,
  isFounder: false,
  sessionKind: 'card',
  serves: () => true,
  resolves: () => true,
} as const;

const at = (daysAgo: number) => new Date(NOW - daysAgo * 86_400_000).toISOString();
const item = (id: string, data: unknown) => ({ id, version: 1, updated_at: null, data });

/** `w` waits, `d` is decided; the first is the oldest. */
const requests = (states: string) =>
  states.split('').flatMap((state, n) => {
    const status = state === 'w' ? 'pending_manager' : 'approved';
    const data = { id: `a${n}`, type: 'leave', status, submitted_at: at(20 - n), detail: {} };
    return parseApprovalRow(item(`a${n}`, data)) ?? [];
  });
const notice = (id: string, daysAgo: number, more: object = {}) =>
  parseInboxItem(item(id, { id, kind: 'x', created_at: at(daysAgo), category: 'hr', ...more })) ?? [];

const BOOT = { employee: { is_manager: true }, served_collections: ['inbox', 'approvals'] };

function show(given: Partial<Parameters<typeof inboxVM>[1]> & { boot?: object } = {}): InboxVM {
  const data = parseInboxBootstrap({ ...BOOT, ...given.boot });
  if (!data) throw new Error('no bootstrap');
  return inboxVM(ctx, { data, approvals: [], inbox: [], outbox: [], chip: 'all', tapper, ...given });
}

/** `!` begins a card, `.` ends one. */
const outline = ({ cells }: InboxVM) =>
  cells
    .map((cell) => ('first' in cell ? `${cell.first ? '!' : ''}${cell.key}${cell.last ? '.' : ''}` : cell.key))
    .join(' ');
const chipsOf = ({ chips }: InboxVM) => chips?.map(({ id, count, selected }) => `${id} ${count}${selected ? '*' : ''}`);

test('the oldest requests come first, and the rest of them behind a link', () => {
  const approvals = requests('dwdwdwd');
  const inbox = [notice('n1', 0), notice('n2', 3, { category: 'approvals' }), notice('n3', 8)].flat();
  const all = show({ approvals, inbox });
  expect(outline(all)).toBe(
    'g:waiting !waiting:leave:a0 waiting:leave:a1 waiting:leave:a2 waiting:leave:a3 waiting:leave:a4. all-requests ' +
      'g:today !item:n1. g:week !item:n2. g:earlier !item:n3.',
  );
  expect(chipsOf(all)).toEqual(['all 10*', 'approvals 3', 'hr 2']);
  expect([all.waitingCount, all.cells[0]]).toMatchObject([3, { label: 'inbox.waiting_for_you_n 3' }]);

  const onlyApprovals = show({ approvals, inbox, chip: 'approvals' });
  expect(outline(onlyApprovals)).toBe(
    'g:waiting !waiting:leave:a1 waiting:leave:a3 waiting:leave:a5. ' +
      'g:done !waiting:leave:a0 waiting:leave:a2 waiting:leave:a4 waiting:leave:a6 item:n2.',
  );
  expect(onlyApprovals.unreadIds).toEqual(['n2']);
});

test('a request that is listed needs no notification, and one for other roles gets none', () => {
  const inbox = [
    notice('n1', 0, { entity_ref: 'leave:a0' }),
    notice('n2', 0, { entity_ref: 'reimbursement:9', kind: 'approval.waiting' }),
    notice('n3', 0, { entity_ref: 'leave:9', kind: 'approval.waiting' }),
  ].flat();
  const leader = { employee: { role_code: 'team_leader' } };
  expect(outline(show({ approvals: requests('w'), inbox, boot: leader }))).toBe(
    'g:waiting !waiting:leave:a0. g:today !item:n3.',
  );
  expect(outline(show({ inbox }))).toBe('g:today !item:n1 item:n2 item:n3.');
});

test('a chip without rows leads to all, and an empty inbox has no chips', () => {
  const inbox = [notice('n1', 0), notice('n2', 1, { kind: 'design.done' })].flat();
  expect(chipsOf(show({ inbox, chip: 'payroll' }))).toEqual(['all 2*', 'design 1', 'hr 1']);
  expect(outline(show({ inbox, chip: 'design' }))).toBe('g:week !item:n2.');
  const empty = show();
  expect([empty.chips, empty.cells[0]]).toMatchObject([null, { kind: 'empty', tone: 'stone' }]);
  const approvalsOnly = show({ approvals: requests('w'), inbox, boot: { served_collections: ['approvals'] } });
  expect([approvalsOnly.chips, outline(approvalsOnly)]).toEqual([null, 'g:waiting !waiting:leave:a0.']);
});

test('what was read on the phone is not unread, queued or not', () => {
  const inbox = [notice('n1', 0), notice('n2', 0), notice('n3', 0, { read_at: at(0) }), notice('n4', 0)].flat();
  const outbox = [
    { entity: 'inbox.mark_read', status: 'pending', payload: { body: { ids: ['n1'] } } },
  ] as unknown as OutboxRow[];
  expect(show({ inbox, outbox, readHere: new Set(['n2']) }).unreadIds).toEqual(['n4']);
});

test('only what is asked for is written, and a row stays the same until it says something else', () => {
  const inbox = Array.from({ length: 50 }, (_, n) => notice(`n${n}`, n)).flat();
  const [few, again, more] = [show({ inbox, limit: 10 }), show({ inbox, limit: 10 }), show({ inbox, limit: 90 })];
  const rows = ({ cells }: InboxVM) => cells.flatMap((cell) => (cell.kind === 'item' ? [cell.row] : []));
  expect([rows(few).length, few.more, few.unreadIds.length, rows(more).length, more.more]).toEqual([
    10,
    true,
    50,
    50,
    false,
  ]);
  expect(chipsOf(few)).toEqual(['all 50*', 'hr 50']);
  const boot = parseInboxBootstrap(BOOT);
  if (!boot) throw new Error('no bootstrap');
  const input = { data: boot, approvals: [], inbox, outbox: [], chip: 'all', tapper, limit: 10 };
  const [first, second] = [inboxVM(ctx, input), inboxVM(ctx, { ...input, readHere: new Set(['n1']) })].map(rows);
  expect(first?.map((row, n) => row === second?.[n])).toEqual(Array.from({ length: 10 }, (_, n) => n !== 1));
  expect(rows(again)).toEqual(rows(few));
});
