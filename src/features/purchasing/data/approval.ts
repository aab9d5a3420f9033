import { type JsonRecord, listOf, oneOf, recordOf } from '@/core/feature/parse';

import { brandOf, flags, numbers, type Read, rowsOf, texts, textsOrEmpty, withIds } from './fields';

const readCheck = withIds(['key'], (wire) => ({
  // a state that this build does not know is never shown as fine
  state: oneOf(wire['state'], ['ok', 'block'] as const) ?? ('warn' as const),
  ...textsOrEmpty(wire, 'en', 'ar'),
}));
export type PoApprovalCheck = Read<typeof readCheck>;

/** What an approval has in every list. */
export const approvalHead = (wire: JsonRecord) => ({
  ...textsOrEmpty(wire, 'kind', 'po_id'),
  ...texts(wire, 'po_number', 'currency', 'requested_at', 'requested_by_name', 'requested_by_name_ar'),
  ...numbers(wire, 'installment_no', 'amount'),
  ...brandOf(wire),
});

const readApproval = withIds(['id', 'po_id'], (wire) => ({
  ...approvalHead(wire),
  ...textsOrEmpty(wire, 'status'),
  ...texts(wire, 'brand_id', 'bank_id', 'bank_name', 'request_note', 'note', 'task_id'),
  ...texts(wire, 'decided_by_name', 'decided_by_name_ar', 'decided_at'),
  ...flags(wire, 'can_decide'),
  checks: listOf(wire['checks'], readCheck),
}));
export type PoApproval = Read<typeof readApproval>;
export const readApprovals = (value: unknown): PoApproval[] => rowsOf(value, readApproval);

const readInvoiceCheck = withIds(['id'], (wire) => ({
  ...numbers(wire, 'installment_no'),
  ...textsOrEmpty(wire, 'result'),
  ...texts(wire, 'note', 'checked_by_name', 'checked_at'),
  items: Object.fromEntries(Object.entries(recordOf(wire['items'])).map(([item, value]) => [item, value === true])),
}));
export type PoInvoiceCheck = Read<typeof readInvoiceCheck>;
export const readInvoiceChecks = (value: unknown): PoInvoiceCheck[] =>
  listOf(recordOf(value)['checks'], readInvoiceCheck);
