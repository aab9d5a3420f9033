import {
  flagOf,
  type JsonRecord,
  listOf,
  membersOf,
  numberOf,
  oneOf,
  recordOf,
  textOf,
  textOrEmpty,
} from '@/core/feature/parse';

import { brandOf, type Read, rowsOf, withIds } from './fields';

const readCheck = withIds(['key'], (wire) => ({
  // a state that this build does not know is never shown as fine
  state: oneOf(wire['state'], ['ok', 'block'] as const) ?? ('warn' as const),
  ...membersOf(wire, textOrEmpty, ['en', 'ar']),
}));
export type PoApprovalCheck = Read<typeof readCheck>;

/** What an approval has in every list. */
export const approvalHead = (wire: JsonRecord) => ({
  ...membersOf(wire, textOrEmpty, ['kind', 'po_id']),
  ...membersOf(wire, textOf, ['po_number', 'currency', 'requested_at', 'requested_by_name', 'requested_by_name_ar']),
  ...membersOf(wire, numberOf, ['installment_no', 'amount']),
  ...brandOf(wire),
});

const readApproval = withIds(['id', 'po_id'], (wire) => ({
  ...approvalHead(wire),
  status: textOrEmpty(wire['status']),
  ...membersOf(wire, textOf, ['brand_id', 'bank_id', 'bank_name', 'request_note', 'note', 'task_id']),
  ...membersOf(wire, textOf, ['decided_by_name', 'decided_by_name_ar', 'decided_at']),
  can_decide: flagOf(wire['can_decide']),
  checks: listOf(wire['checks'], readCheck),
}));
export type PoApproval = Read<typeof readApproval>;
export const readApprovals = (value: unknown): PoApproval[] => rowsOf(value, readApproval);

const readInvoiceCheck = withIds(['id'], (wire) => ({
  installment_no: numberOf(wire['installment_no']),
  result: textOrEmpty(wire['result']),
  ...membersOf(wire, textOf, ['note', 'checked_by_name', 'checked_at']),
  items: Object.fromEntries(Object.entries(recordOf(wire['items'])).map(([item, value]) => [item, value === true])),
}));
export type PoInvoiceCheck = Read<typeof readInvoiceCheck>;
export const readInvoiceChecks = (value: unknown): PoInvoiceCheck[] =>
  listOf(recordOf(value)['checks'], readInvoiceCheck);
