import { stripIsolates } from '@/core/format/bidi';
import type { ViewContext } from '@/core/format/viewContext';
import { type ApprovalRow, parseApprovalRow } from '@/features/requests/approvalRows';

import type { InboxBootstrap } from '../data/inboxBootstrap';

const NOW = '2026-03-10T09:00:00Z';

/** Tests: writes the key of each text and the values in it. `missing` has no text. */
export const keyContext = (missing?: string): ViewContext => ({
  t: (key, values = {}) => stripIsolates([key, ...Object.values(values)].join(' ')),
  lang: 'en',
  now: Date.parse(NOW),
  has: (key) => key !== '' && key !== missing,
});

export const step = (name: string, changes: object = {}) => ({
  step: name,
  approver_name: name === 'hr' ? null : { ar: '', en: name.toUpperCase() },
  decided_at: null,
  decided_by: null,
  reason: null,
  ...changes,
});

export const decidedStep = (name: string, by: string, reason: string | null = null) =>
  step(name, {
    decided_at: '2026-03-09T06:05:00Z',
    decided_by: { name: { ar: '', en: by }, employee_id: by === 'HR' ? null : '7' },
    reason,
  });

/** Tests: a leave of three days that waits for the manager. `detail` is put over its own. */
export function sampleApproval({ detail = {}, ...changes }: Record<string, unknown> = {}): ApprovalRow {
  const { id = '7', version = 3 } = changes;
  const data = {
    id,
    type: 'leave',
    status: 'pending_manager',
    submitted_at: '2026-03-09T05:00:00Z',
    route: [step('manager'), step('hr')],
    actions: { approve: true, reject: true, reapprove: false },
    ...changes,
    detail: {
      leave_type: 'annual',
      from: '2026-03-20',
      to: '2026-03-22',
      working_days: 3,
      requester: { name: { ar: '', en: 'Ali Fadhil' }, job_title: 'Representative', employee_id: '1007' },
      ...(detail as object),
    },
  };
  return parseApprovalRow({ id: String(id), version: Number(version), updated_at: null, data }) as ApprovalRow;
}

export const managerBoot: InboxBootstrap = {
  served_collections: ['approvals', 'inbox'],
  supported_mutations: ['approval.decide'],
  served_capabilities: [],
  variant: 'manager',
  unread: 0,
  waiting: 0,
};
