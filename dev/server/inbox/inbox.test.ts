import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { bootDecided } from '@/core/nav/signals';
import { setGraceSessionKind } from '@/core/session/grace';
import { useAuthStore } from '@/core/session/sessionStore';
import { INITIAL_VAULT_STATUS, useVaultStatus } from '@/core/session/vaultStatus';
import { fetchBootstrap } from '@/core/sync/pull/fetchBootstrap';
import { fetchApprovalItem } from '@/features/inbox/data/fetchApprovalItem';
import { type InboxSnapshot, realInboxSource } from '@/features/inbox/data/inboxSource';
import { markInboxReadByRef, markReaderOf } from '@/features/inbox/data/markReader';
import { fetchUnreadCount } from '@/features/inbox/data/useUnreadCount';
import { localReadCount, settleLocalReads } from '@/features/inbox/localReads';

import { idOf } from '../people';
import { signedInApp } from '../signedInApp';

let app: Awaited<ReturnType<typeof signedInApp>>;
beforeEach(() => {
  bootDecided.fire();
  setGraceSessionKind('card');
});
afterEach(async () => {
  await app.stop();
  settleLocalReads(); // nothing is on its way any more
  setGraceSessionKind('legacy');
  useVaultStatus.setState(INITIAL_VAULT_STATUS);
  bootDecided.reset();
});

async function signIn(employee: string): Promise<void> {
  app = await signedInApp(employee);
  await fetchBootstrap(); // a phone that was never online is locked
}
function read(): Extract<InboxSnapshot, { gated: false }> {
  const snapshot = realInboxSource().read();
  if (snapshot.gated) throw new Error('the gate is closed');
  return snapshot;
}
const unreadOf = ({ inbox }: ReturnType<typeof read>) => inbox.filter((item) => item.read_at === null);
const marked = () => app.controls.writes().map(({ payload }) => payload['ids']);

test('what is read on the phone is read at the server, and its count falls', async () => {
  await signIn(idOf(1003));
  expect([read().inbox, await realInboxSource().refresh()]).toEqual([[], 'not_modified']);
  const [first, second] = unreadOf(read());
  const reader = markReaderOf(realInboxSource());
  reader.mark([first?.id ?? '', second?.id ?? '']);
  expect([localReadCount(), marked()]).toEqual([2, []]);
  reader.flush();
  await vi.waitFor(() => expect(marked()).toEqual([[first?.id, second?.id]]), { timeout: 4000 });
  const before = unreadOf(read()).length;
  await realInboxSource().refresh();
  expect(unreadOf(read())).toHaveLength(before - 2);
});

test('a page that is open marks what was said about it', async () => {
  await signIn(idOf(1003));
  await realInboxSource().refresh();
  const payslip = unreadOf(read()).find(({ kind }) => kind === 'payslip.ready');
  for (const ref of [null, 'payslip:other', payslip?.entity_ref]) markInboxReadByRef(ref);
  expect(localReadCount()).toBe(1);
  await vi.waitFor(() => expect(read().outbox).toHaveLength(1), { timeout: 3000 });
});

test.each<[string, readonly string[], boolean]>([
  [idOf(1002), ['leave'], false],
  [idOf(1001), ['design_request', 'leave', 'reimbursement', 'team_request'], true],
  [idOf(1003), [], false],
])('%s gets the requests and the amounts that are theirs', async (employee, types, money) => {
  await signIn(employee);
  await realInboxSource().refresh();
  const { approvals } = read();
  expect([...new Set(approvals.map(({ type }) => type))].toSorted()).toEqual(types);
  expect(/"(amount|new_salary_iqd)":[^n]/.test(JSON.stringify(approvals))).toBe(money);
});

test('a request that is gone is another matter than a server that does not answer', async () => {
  await signIn(idOf(1001));
  const claim = app.state.collections
    .list('approvals', idOf(1001))
    .find(({ data }) => data['type'] === 'reimbursement');
  const load = () => fetchApprovalItem('reimbursement', claim?.id ?? '');
  expect(await load()).toMatchObject({ ref: `reimbursement:${claim?.id}`, version: claim?.version });
  expect(await fetchApprovalItem('leave', claim?.id ?? '')).toBe('gone');
  app.controls.fail({ path: '/approvals/*', status: 500 });
  expect(await load()).toBe('unreachable');
});

test('the older list is only counted, and a refusal counts as nothing', async () => {
  await signIn(idOf(1062));
  expect(await fetchUnreadCount()).toBe(2);
  useAuthStore.setState({ accessToken: null });
  expect(await fetchUnreadCount()).toBe(0);
});
