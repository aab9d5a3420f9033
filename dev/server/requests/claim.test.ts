import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { setGraceSessionKind, writeGrace } from '@/core/session/grace';
import { INITIAL_VAULT_STATUS, useVaultStatus } from '@/core/session/vaultStatus';
import { getOutbox, listOutbox, updateOutboxFields } from '@/core/sync/outbox/outbox';
import { drainOutbox } from '@/core/sync/syncEngine';
import { useSyncStore } from '@/core/sync/syncStore';
import { checkClaim, type ClaimDraft, claimFromLocal, EMPTY_CLAIM, sendClaim } from '@/features/requests/data/claim';
import { newFile, withUsableFiles } from '@/features/requests/data/formFiles';
import { localRows } from '@/features/requests/data/localRequests';
import { createSender } from '@/features/requests/data/requestSender';
import { realOutboxPorts } from '@/features/requests/servicesEnv';
import { files } from '@/platform/files/files';

import { idOf } from '../people';
import { baghdadDay } from '../sampleTime';
import { signedInApp } from '../signedInApp';

const ME = idOf(1003);
const DAY_MS = 86_400_000;
let server: Awaited<ReturnType<typeof signedInApp>>;
const ports = { ...realOutboxPorts, drainSoon: () => undefined };

beforeEach(async () => {
  vi.spyOn(console, 'warn').mockReturnValue();
  server = await signedInApp(ME);
  const now = Date.now();
  writeGrace({ until: now + DAY_MS, lenMs: DAY_MS, maxServerTime: now });
  setGraceSessionKind('card');
});
afterEach(async () => {
  setGraceSessionKind('legacy');
  useVaultStatus.setState(INITIAL_VAULT_STATUS);
  useSyncStore.setState(useSyncStore.getInitialState());
  await server.stop();
});

function receipt(name: string) {
  files.write(`cache/${name}`, new TextEncoder().encode(name));
  return newFile({ uri: files.uri(`cache/${name}`), mime: 'image/jpeg' });
}
const taxi = (...receipts: string[]): ClaimDraft => ({
  ...EMPTY_CLAIM,
  category: 'travel',
  amountDigits: '45000',
  incurredOn: baghdadDay(Date.now()),
  details: { destination: 'Hilla', purpose: 'Visits' },
  receipts: receipts.map(receipt),
});

const rowOf = (id: string) => {
  const row = localRows(listOutbox()).find((each) => each.id === id);
  if (!row) throw new Error(`no row ${id}`);
  return row;
};
function send(draft: ClaimDraft, edited?: string): string {
  const edit = edited ? { rowId: edited, status: rowOf(edited).status } : null;
  const result = sendClaim(createSender(ports), draft, edit);
  if (!result.ok) throw new Error(result.error);
  return result.rowId;
}
/** The claims that the server has taken, each with the number of its receipts. */
const filed = () =>
  server.controls.writes().map(({ type, payload }) => [type, (payload['receipt_file_ids'] as unknown[]).length]);

test('a claim whose answer was lost is filed once, with all its receipts', async () => {
  server.controls.fail({ path: '/mutations', drop: 'after' });
  const id = send(taxi('a', 'b'));
  await drainOutbox();
  expect(getOutbox(id)?.status).toBe('pending');
  updateOutboxFields(id, { next_attempt_at: null });
  await drainOutbox();
  expect([getOutbox(id)?.status, filed()]).toEqual(['done', [['reimbursement.create', 2]]]);
});

test('correcting a claim whose answer was lost does not file a second one', async () => {
  server.controls.fail({ path: '/mutations', drop: 'after' });
  const id = send(taxi('a'));
  await drainOutbox();
  send({ ...taxi('b'), amountDigits: '50000' }, id);
  await drainOutbox();
  expect(filed()).toEqual([['reimbursement.create', 1]]);
});

test('a claim waits for its receipts, and asks for one that cannot be sent', async () => {
  server.controls.fail({ path: '/files', status: 422, body: { error: 'file_type', details: {} } });
  const id = send(taxi('a', 'b'));
  await drainOutbox();
  expect([getOutbox(id)?.status, filed()]).toEqual(['failed', []]);

  const draft = claimFromLocal(withUsableFiles(rowOf(id), ports.statusOf));
  expect(draft.receipts).toHaveLength(1);
  const again = send({ ...draft, receipts: [...draft.receipts, receipt('c')] }, id);
  await drainOutbox();
  expect([getOutbox(again)?.status, filed()]).toEqual(['done', [['reimbursement.create', 2]]]);
  expect(checkClaim({ ...draft, receipts: [] }, Date.now())).toEqual([{ field: 'receipts', code: 'required' }]);
});

test.each<[string, Partial<ClaimDraft>, object]>([
  ['no receipts', { receipts: [] }, { fields: [{ field: 'receipts', code: 'required' }] }],
  ['too much money', { amountDigits: '6000000' }, { amount: 6_000_000, limit: 5_000_000 }],
  ['an unknown client', { category: 'client_gift' }, { fields: [{ field: 'client_id', code: 'not_found' }] }],
])('the server refuses a claim with %s, and it can be corrected', async (_, part, refusal) => {
  const id = send({ ...taxi('a'), ...part });
  await drainOutbox();
  expect(rowOf(id)).toMatchObject({ status: 'failed', conflict: refusal });
  expect(filed()).toEqual([]);
});
