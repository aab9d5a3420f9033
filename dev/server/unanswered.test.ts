import { afterEach, beforeEach, expect, test } from 'vitest';

import { realReadPorts } from '@/core/feature/readPorts';
import { realWritePorts } from '@/core/feature/writePorts';
import type { MutationType } from '@/core/sync/outbox/mutationQueue';
import { getOutbox, updateOutboxFields } from '@/core/sync/outbox/outbox';
import { decisionFor, latestByRef } from '@/features/inbox/data/decisionState';
import { lastPrefsChange } from '@/features/me/model/usePrefsWriter';
import { queueVM } from '@/features/me/queue/queueVM';
import { keyContext } from '@/features/me/testing/keyContext';
import { localRows } from '@/features/requests/data/localRequests';
import { mergeRows } from '@/features/requests/model/myRequestsVM';

import { signedInApp } from './signedInApp';

let app: Awaited<ReturnType<typeof signedInApp>>;
beforeEach(async () => {
  app = await signedInApp('1003');
});
afterEach(() => app.stop());

/** Ten tries, and no answer to any of them. */
function unanswered(type: MutationType, payload: object): string {
  const { id } = realWritePorts.enqueue({ type, payload });
  updateOutboxFields(id, { status: 'failed', last_error: 'transient:http_504', attempt_count: 10 });
  return id;
}

test('what nobody has refused waits on every page, and is corrected under its key', () => {
  const leave = unanswered('leave.create', { from: '2026-05-01', to: '2026-05-02' });
  unanswered('approval.decide', { entity_ref: 'leave:9', decision: 'approve' });
  unanswered('prefs.update', { push_enabled: false });
  const rows = realReadPorts.listOutbox();
  const ctx = keyContext();
  const label = 'sync.status_unsure';
  const status = { label };
  expect(queueVM(ctx, rows)).toMatchObject([{ key: 'waiting', rows: [{ status }, { status }, { status }] }]);
  expect(mergeRows(ctx, [], localRows(rows))).toMatchObject([{ group: 'progress', pill: { label } }]);
  expect(decisionFor('leave:9', null, latestByRef(rows))).toMatchObject({ kind: 'queued', undo: false });
  expect(lastPrefsChange(rows)).toEqual({ pending: true, failed: false });

  const key = getOutbox(leave)?.client_uuid;
  const corrected = realWritePorts.enqueue({ type: 'leave.create', payload: {}, replaces: leave });
  expect(corrected.client_uuid).toBe(key);
  expect(queueVM(ctx, [getOutbox(corrected.id)!])).toMatchObject([{ rows: [{ status }] }]); // the office may have the first
});
