import { joined } from '@/core/format/joined';

import { collectAccountPath, collectInvoicePath } from '../links';
import type { AttentionItem } from './homeReads';
import { isolateWritten, type Say } from './sayer';

export interface AttentionView {
  readonly title: string;
  readonly meta: string;
  readonly amount: number | null;
  readonly path: string | null;
  readonly danger: boolean;
}

/** Where a row about an invoice or an account leads. */
export function pathToDebt({ inv_key, cust_acc }: Pick<AttentionItem, 'inv_key' | 'cust_acc'>): string | null {
  if (inv_key) return collectInvoicePath(inv_key);
  return cust_acc && collectAccountPath(cust_acc);
}

/** `age` is that of the answer, in days. */
export function attentionView(item: AttentionItem, t: Say, age = 0): AttentionView {
  const { kind, name, cust_acc, count, no, note } = item;
  const days = item.days_left - age;
  const row = {
    title: name ?? '',
    amount: item.amount_iqd,
    path: cust_acc && collectAccountPath(cust_acc),
    danger: false,
  };
  if (kind === 'near_end')
    return { ...row, meta: t(days > 0 ? 'collect.att_near_end' : 'collect.att_near_end_today', { count, days }) };
  if (kind === 'due_today') return { ...row, meta: t('collect.att_due_today', { no }) };
  if (note !== undefined) {
    const what = t(kind === 'promise' ? 'collect.att_promise' : 'collect.att_reminder');
    return {
      ...row,
      title: name ?? note ?? '',
      meta: joined(what, name && note && isolateWritten(note)) ?? what,
      path: pathToDebt(item),
    };
  }
  return {
    ...row,
    meta: t(kind === 'confirmed' ? 'collect.att_confirmed' : 'collect.att_reverted'),
    danger: kind === 'reverted',
  };
}
