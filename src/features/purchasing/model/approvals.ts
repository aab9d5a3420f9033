/*
 * Turns an approval into what its screen shows and what a decision sends back. Free text from the
 * server is first narrowed to known kinds, states and currencies, so that translation keys are
 * built from known words. The decision form and the approval together go through one obstacle
 * check, which drives the buttons; the body builders then shape the request. Nothing here keeps
 * state: language and the current time come in with the view context.
 */
import { oneOf } from '@/core/feature/parse';
import { isolate } from '@/core/format/bidi';
import { joined } from '@/core/format/joined';
import { daysSince } from '@/core/format/timeLabel';
import type { ViewContext } from '@/core/format/viewContext';

import type { PoApproval, PoApprovalCheck } from '../data/approval';
import type { PoTodayApproval, Readiness } from '../data/today';
import { brandLabel } from './brand';
import { dateText } from './dayMath';
import { isolated, pickName } from './names';
import type { Toned } from './tone';

/**
 * An unknown kind counts as a plain order, so the title key built from it is one of four.
 */
export const approvalKind = (kind: string) => oneOf(kind, ['payment', 'cancel', 'lab_failed'] as const) ?? 'order';

export const approvalTitle = ({ t, lang }: ViewContext, approval: PoApproval | PoTodayApproval): string =>
  t(`po.ap_title_${approvalKind(approval.kind)}`, {
    brand: isolate(brandLabel(approval, lang)),
    n: approval.installment_no ?? 1,
  });

export function approvalBadge({ t }: ViewContext, { status }: PoApproval): Toned {
  const shown = oneOf(status, ['approved', 'rejected', 'sent_back'] as const) ?? 'pending';
  return {
    tone: status === 'approved' ? 'green' : status === 'pending' ? 'amber' : 'red',
    text: t(`po.ap_st_${shown}`),
  };
}

/** Who decided, when and why; while it waits, when it was asked. */
export const decisionLine = (
  { lang }: ViewContext,
  { status, decided_by_name, decided_by_name_ar, decided_at, requested_at, note }: PoApproval,
) =>
  joined(
    isolated(pickName(decided_by_name, decided_by_name_ar, lang)),
    dateText(status === 'pending' ? requested_at : decided_at, lang),
    note && `«${isolate(note)}»`,
  );

export function sinceText({ t, now }: ViewContext, date: string | null): string | null {
  // A null count means there is no usable date and gives no text, while 0 is a real answer with
  // its own "today" wording.
  const count = daysSince(date, now);
  return count === null ? null : t(count === 0 ? 'po.since_today' : 'po.since', { count });
}

export const checkText = ({ en, ar }: PoApprovalCheck, lang: string): string => pickName(en, ar, lang);

/**
 * One blocking check outweighs any number of warnings, and an empty list is ready.
 */
export function approvalReadiness(checks: readonly PoApprovalCheck[]): Readiness {
  if (checks.some(({ state }) => state === 'block')) return 'blocked';
  return checks.some(({ state }) => state === 'warn') ? 'review' : 'ready';
}

export const CURRENCIES = ['USD', 'EUR', 'IQD'] as const;

/**
 * A code outside the list is shown as it came, and null stays null.
 */
export function currencyText({ t }: ViewContext, code: string | null): string | null {
  const known = oneOf(code, CURRENCIES);
  return known ? t(`po.cur_${known}`) : code;
}

export interface DecisionForm {
  readonly note: string;
  readonly bankId: string | null;
  readonly currency: string | null;
}
type Obstacle =
  | { readonly kind: 'decided' | 'bank' | 'currency' }
  | { readonly kind: 'check'; readonly check: PoApprovalCheck };

/**
 * The order decides which reason is shown: already decided or not permitted, then a blocking
 * check, then the bank, then the currency. Bank and currency matter for a payment only, so other
 * kinds stop before them.
 */
function obstacleOf({ status, can_decide, checks, kind }: PoApproval, form: DecisionForm): Obstacle | null {
  if (status !== 'pending' || !can_decide) return { kind: 'decided' };
  const check = checks.find(({ state }) => state === 'block');
  if (check) return { kind: 'check', check };
  if (kind !== 'payment') return null;
  return form.bankId ? (form.currency ? null : { kind: 'currency' }) : { kind: 'bank' };
}

export function approvalButtons(approval: PoApproval, form: DecisionForm) {
  const approveWhy = obstacleOf(approval, form);
  // The secondary actions need a written note but not a clear path: a blocking check stops
  // approval and still leaves them open. Only a "decided" obstacle closes them too.
  return { approve: !approveWhy, approveWhy, secondary: approveWhy?.kind !== 'decided' && form.note.trim() !== '' };
}

export type Decision = 'approve' | 'reject' | 'send_back';

/**
 * A blank note is left out of the body, and bank and currency go along only when a payment is
 * approved. Rejecting a payment therefore sends no bank, even if one was picked.
 */
export const decisionBody = ({ kind }: PoApproval, decision: Decision, { note, bankId, currency }: DecisionForm) => ({
  decision,
  ...(note.trim() && { note: note.trim() }),
  ...(decision === 'approve' && kind === 'payment' && { bank_id: bankId, currency }),
});

export const INVOICE_ITEMS = ['supplier', 'products', 'quantities', 'prices', 'total', 'bank'] as const;
export type InvoiceItem = (typeof INVOICE_ITEMS)[number];

/**
 * Unticked items are sent as false, so the body names the whole list whatever was ticked.
 */
export const invoiceItemsBody = (ticked: readonly InvoiceItem[]) =>
  Object.fromEntries(INVOICE_ITEMS.map((item) => [item, ticked.includes(item)]));

/**
 * Reads the number from text: "3" gives 3, while a missing text, "0", "2.5" or "abc" gives 1.
 */
export function installmentOf(text: string | undefined): number {
  const n = Number(text);
  return Number.isSafeInteger(n) && n >= 1 ? n : 1;
}
