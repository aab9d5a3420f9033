import { stripIsolates } from '@/core/format/bidi';
import type { ViewContext } from '@/core/format/viewContext';
import type { OutboxRow } from '@/core/sync/outbox/outbox';

/** Tests and the preview: 08:30 in Baghdad on a Tuesday. */
export const NOW = Date.parse('2026-03-10T05:30:00Z');

/** Texts are their keys, with what was set into them. */
export const keyCtx: ViewContext = {
  t: (key, options = {}) => [key, ...Object.values(options)].join(' '),
  has: () => true,
  lang: 'en',
  now: NOW,
};

/** What the server sends of a representative, unless `employee` says otherwise. */
export const bootstrapOf = (today: object = {}, employee: object = {}) => ({
  employee: { employee_id: '1003', name: { ar: 'سارة حسن', en: 'Sara Hassan' }, role_code: 'medical_rep', ...employee },
  permissions: { flags: ['events.view'] },
  today,
});

export const outboxRow = (given: Partial<OutboxRow> & { readonly body?: object }): OutboxRow => {
  const { body = {}, ...row } = given;
  return {
    id: 'row',
    entity: 'leave.create',
    operation: 'bff.mutation',
    client_uuid: 'u',
    depends_on: null,
    payload: { type: row.entity ?? 'leave.create', expected_version: null, body },
    status: 'pending',
    attempt_count: 0,
    last_error: null,
    created_at: '2026-03-10T05:00:00Z',
    updated_at: '2026-03-10T05:00:00Z',
    kind: 'bff',
    expires_at: null,
    seq: 1,
    next_attempt_at: null,
    conflict_json: null,
    result_json: null,
    superseded_by: null,
    ...row,
  };
};

/** A view-model without the marks around names and figures. */
export const plainly = (value: unknown): unknown => JSON.parse(stripIsolates(JSON.stringify(value ?? null)));
