import { expect, test } from 'vitest';

import { asTold } from '@/core/feature/queued';
import type { OutboxRow } from '@/core/sync/outbox/outbox';

import { keyContext } from '../testing/keyContext';
import { QUEUE_ITEM_FALLBACK, queueItemLabel } from './queueItemLabel';
import { fmtDateTime, payloadPreview, queueVM } from './queueVM';

test.each([
  ['bff.mutation', 'leave.create', null, 'leave_create'],
  ['bff.mutation', 'news.mark_read', null, 'other'],
  ['bff.file_upload', 'file.upload', null, 'file_upload'],
  ['crm_submit_visit_bundle', 'visit_photo', null, 'visit_photo_attach'],
  ['crm_submit_visit_bundle', 'visit', null, 'visit_report'],
  ['upload_file', 'visit_audio', null, 'voice_note'],
  ['upload_file', 'visit_photo', null, 'visit_photo'],
  ['upload_file', 'other', null, 'file_upload'],
  ['rpc', 'visit', { rpcName: 'crm_save_voice_notes' }, 'visit_notes'],
  ['rpc', 'visit', null, 'other'],
  ['crm_cancel_visit', 'visit', null, 'visit_cancel'],
] as const)('%s of %s %j is "%s"', (operation, entity, payload, kind) => {
  const { key, fallback } = queueItemLabel({ operation, entity, payload });
  expect([key, fallback]).toEqual([
    `sync.item_${kind}`,
    kind === 'visit_cancel' ? QUEUE_ITEM_FALLBACK.other : QUEUE_ITEM_FALLBACK[kind],
  ]);
});

const row = (id: string, status: OutboxRow['status'], given: Partial<OutboxRow> = {}) =>
  ({
    id,
    status,
    kind: 'bff',
    entity: 'leave.create',
    operation: 'bff.mutation',
    created_at: '2026-03-05T06:00:00Z',
    updated_at: '2026-03-05T06:00:00Z',
    attempt_count: 0,
    payload: { body: { days: 2 } },
    depends_on: null,
    ...given,
  }) as OutboxRow;

test('a lost answer is no refusal', () => {
  const lost = { last_error: 'transient:http_504', attempt_count: 10 };
  const groups = queueVM(keyContext(), [
    asTold(row('lost', 'failed', lost)),
    row('corrected', 'failed', { last_error: 'final:client_uuid_reused' }),
    row('refused', 'conflict', { last_error: 'final:validation_failed' }),
  ]);
  const told = groups.flatMap(({ key, rows }) =>
    rows.map(({ id, status, editPath, discardText }) => [key, id, status.label, editPath !== null, discardText]),
  );
  expect(told).toEqual([
    ['returned', 'corrected', 'sync.status_filed_earlier', false, 'sync.filed_earlier'],
    ['returned', 'refused', 'sync.status_conflict', true, 'sync.queue_discard_body'],
    ['waiting', 'lost', 'sync.status_unsure', true, 'sync.queue_discard_unsure'],
  ]);
});

test('what came back stands first, and only whole changes can be deleted', () => {
  const upload = { operation: 'bff.file_upload', payload: { upload_url: 'https://secret', mime: 'image/png' } };
  const groups = queueVM(keyContext(), [
    row('sent', 'done'),
    row('replaced', 'superseded'),
    row('waits', 'pending', { depends_on: ['file'] }),
    row('file', 'pending', upload),
    row('begun', 'pending'),
    row('answer', 'pending', { depends_on: ['begun'] }),
    row('visit', 'pending', { kind: 'legacy' }),
    row('goes', 'inflight'),
    row('refused', 'failed'),
  ]);
  expect(groups.map(({ key, rows }) => [key, ...rows.map(({ id, canDiscard }) => `${id} ${canDiscard}`)])).toEqual([
    ['returned', 'refused true'],
    ['waiting', 'waits true', 'file false', 'begun false', 'answer true', 'visit false', 'goes false'],
  ]);
  expect(groups[1]?.rows[0]?.discardText).toBe('sync.queue_discard_body_with_files');
  expect(JSON.stringify(groups)).not.toContain('secret');
});

test('times and contents are written for people', () => {
  expect(fmtDateTime('soon', 'ar')).toBe('soon');
  expect(fmtDateTime('2026-03-05T12:00:00Z', 'ar')).toMatch(/^5 مارس، \d\d:00 [صم]$/);
  expect([payloadPreview(undefined), payloadPreview(null)]).toEqual(['—', 'null']);
  expect(payloadPreview('x'.repeat(598))).toHaveLength(600);
  expect(payloadPreview('x'.repeat(599))).toHaveLength(601);
});
