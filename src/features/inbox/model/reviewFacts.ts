import { lookUp } from '@/core/feature/lookUp';
import { isolate, isolateNumber } from '@/core/format/bidi';
import { dateRange } from '@/core/format/days';
import { monthYear, num, pcs, pct } from '@/core/format/figures';
import { run } from '@/core/format/names';
import { moneyText, shortDate } from '@/core/format/timeLabel';
import { tx, type ViewContext } from '@/core/format/viewContext';
import type { TextKey } from '@/core/lang/i18n';
import type { ApprovalRow } from '@/features/requests/approvalRows';
import type { RequestDetail } from '@/features/requests/requestDetail';
import { CLAIM_CATEGORIES, LONG_REASONS } from '@/features/requests/requestKinds';

import { type Fact, fact } from './fact';
import { itemNoun } from './itemNoun';
import { dayCount, linkedPartNote, monthTaken, requesterBalance } from './leaveFacts';
import { vendaroWarning, type Warning } from './vendaroWarning';

/** Something that was sent along. */
export interface ReviewFile {
  readonly key: string;
  readonly fileId: string;
  readonly label: string;
}

interface Facts {
  readonly facts: readonly Fact[];
  readonly notes: readonly string[];
  readonly files: readonly ReviewFile[];
  readonly warning?: Warning;
}

type Given = Partial<Facts>;
type Builder = (ctx: ViewContext, detail: RequestDetail, item: ApprovalRow) => Given;

/** Numbered, since people speak of "the second receipt". */
function filesOf(ctx: ViewContext, labelKey: TextKey, ids: readonly (string | null)[]): readonly ReviewFile[] {
  return ids.flatMap((fileId, at) => {
    const label = fileId && tx(ctx, labelKey, { n: at + 1 });
    return label ? [{ key: `${labelKey}-${at}`, fileId, label }] : [];
  });
}

const notesOf = (...notes: readonly (string | null)[]): readonly string[] => notes.filter((note) => note !== null);

/** What somebody else on the way has said about the request. */
const commentOf = (ctx: ViewContext, key: TextKey, text: string | null): string | null =>
  text?.trim() ? tx(ctx, key, { text: isolate(text.trim()) }) : null;

const leave: Builder = (ctx, detail, item) => {
  const { from, to, working_days: days, unpaid_days: unpaid, credit_days: credit, owner } = detail;
  const count = (value: number | null) => (value ? dayCount(ctx, value) : null);
  const reasonKey = lookUp(LONG_REASONS, detail.long_reason);
  return {
    facts: [
      ...fact(ctx, 'kind', 'inbox.fact_kind', itemNoun(ctx, item)),
      ...fact(ctx, 'dates', 'inbox.fact_dates', dateRange(ctx.t, from, to)),
      ...fact(ctx, 'days', 'inbox.fact_working_days', count(days)),
      ...fact(ctx, 'unpaid', 'inbox.fact_unpaid_days', owner.ownerStep ? null : count(unpaid)),
      ...fact(ctx, 'credit', 'inbox.fact_credit_days', count(credit)),
      ...fact(ctx, 'long_reason', 'inbox.fact_reason', reasonKey && tx(ctx, reasonKey)),
      ...monthTaken(ctx, detail),
      ...requesterBalance(ctx, detail),
    ],
    notes: notesOf(linkedPartNote(ctx, detail)),
    files: filesOf(ctx, 'inbox.file_medical_report', [detail.medical_report_file_id]),
  };
};

/** The answers to the questions that some claims ask. */
const ANSWERS = {
  destination: 'inbox.claim_detail_destination',
  companions: 'inbox.claim_detail_companions',
  purpose: 'inbox.claim_detail_purpose',
  client: 'inbox.claim_detail_client',
  item: 'inbox.claim_detail_item',
  quantity: 'inbox.claim_detail_quantity',
  reason: 'inbox.claim_detail_reason',
} as const;

const claim: Builder = (ctx, detail) => {
  const { category, category_label: label, amount, incurred_on: day, details, brand_name: brand } = detail;
  const categoryKey = lookUp(CLAIM_CATEGORIES, category);
  const answers = details.map(({ key, value }) => ({ key, value, labelKey: lookUp(ANSWERS, key) }));
  return {
    facts: [
      ...fact(ctx, 'amount', 'inbox.fact_amount', moneyText(ctx, amount)),
      ...fact(ctx, 'day', 'inbox.fact_date', shortDate(ctx, day)),
      ...fact(ctx, 'category', 'inbox.fact_kind', run(label, ctx.lang) || (categoryKey && tx(ctx, categoryKey))),
      ...fact(ctx, 'brand', 'inbox.fact_brand', run(brand, ctx.lang)),
      ...answers.flatMap(({ key, value, labelKey }) =>
        labelKey ? fact(ctx, key, labelKey, isolate(value), true) : [],
      ),
    ],
    // a question that this version does not know still has an answer
    notes: answers.filter(({ labelKey }) => !labelKey).map(({ value }) => isolate(value)),
    files: filesOf(ctx, 'inbox.file_receipt', detail.receipt_file_ids),
  };
};

const APPLIES_ON = {
  invoice: 'inbox.bonus_on_invoice',
  vendaro: 'inbox.bonus_on_vendaro',
  mix: 'inbox.bonus_on_both',
} as const;
const LETTER_IN = { ar: 'inbox.letter_in_arabic', en: 'inbox.letter_in_english' } as const;

const hrRequest: Builder = (ctx, detail) => {
  const { brand_name: brand, item_name: item, applies_on: on, letter_language: language } = detail;
  const [onKey, languageKey] = [lookUp(APPLIES_ON, on), lookUp(LETTER_IN, language)];
  return {
    facts: [
      ...fact(
        ctx,
        'addressed_to',
        'inbox.fact_addressed_to',
        detail.addressed_to && isolate(detail.addressed_to),
        true,
      ),
      ...fact(ctx, 'language', 'inbox.fact_letter', languageKey && tx(ctx, languageKey)),
      ...fact(ctx, 'salary', 'inbox.fact_salary', detail.include_salary ? tx(ctx, 'inbox.salary_is_named') : null),
      ...fact(ctx, 'brand', 'inbox.fact_brand', run(brand, ctx.lang)),
      ...fact(ctx, 'item', 'inbox.fact_product', run(item, ctx.lang)),
      ...fact(ctx, 'bonus_now', 'inbox.fact_bonus_now', pct(ctx, detail.current_bonus_pct)),
      ...fact(ctx, 'bonus_wanted', 'inbox.fact_bonus_wanted', pct(ctx, detail.proposed_bonus_pct)),
      ...fact(ctx, 'applies_on', 'inbox.fact_bonus_on', onKey && tx(ctx, onKey)),
      ...fact(ctx, 'starts_on', 'inbox.fact_starts_on', shortDate(ctx, detail.starts_on)),
    ],
  };
};

const designRequest: Builder = (ctx, detail) => {
  const { design_title: title, brand_name: brand, standin_for: standsInFor } = detail;
  const name = run(standsInFor, ctx.lang);
  return {
    facts: [
      ...fact(ctx, 'title', 'inbox.fact_design', run(title, ctx.lang), true),
      ...fact(ctx, 'brand', 'inbox.fact_brand', run(brand, ctx.lang)),
      ...fact(ctx, 'wanted_by', 'inbox.fact_wanted_by', shortDate(ctx, detail.requested_by_date)),
      ...fact(ctx, 'points', 'inbox.fact_points', num(ctx, detail.points)),
      ...fact(ctx, 'hold_until', 'inbox.fact_on_hold_until', shortDate(ctx, detail.hold_until?.slice(0, 10))),
    ],
    notes: notesOf(name ? tx(ctx, 'inbox.you_stand_in_for_name', { name }) : null),
  };
};

/** The total, with the products behind it. */
function piecesFact(ctx: ViewContext, { total_pieces: total, lines }: RequestDetail): readonly Fact[] {
  const [pieces] = fact(ctx, 'pieces', 'inbox.fact_pieces', pcs(ctx, total));
  const rows = lines.map(({ sku_code: sku, name, pieces: count }, at) => ({
    key: String(at),
    kind: name,
    dates: sku === name ? '' : isolateNumber(sku),
    days: pcs(ctx, count),
    description: null,
  }));
  if (!pieces || rows.length === 0) return pieces ? [pieces] : [];
  const hint = tx(ctx, 'inbox.see_products_a11y') ?? '';
  return [{ ...pieces, details: { title: tx(ctx, 'inbox.invoice_products') ?? pieces.label, a11yHint: hint, rows } }];
}

const outsideInvoice: Builder = (ctx, detail) => ({
  facts: [
    ...fact(ctx, 'client', 'inbox.fact_client', detail.client_name && isolate(detail.client_name), true),
    ...fact(ctx, 'invoice_no', 'inbox.fact_invoice_no', detail.invoice_no && isolateNumber(detail.invoice_no)),
    ...fact(ctx, 'invoice_date', 'inbox.fact_date', shortDate(ctx, detail.invoice_date?.slice(0, 10))),
    ...piecesFact(ctx, detail),
  ],
  files: filesOf(ctx, 'inbox.file_invoice', [...detail.photo_file_ids, ...detail.receipt_file_ids]),
  warning: vendaroWarning(ctx, detail) ?? undefined,
});

const teamRequest: Builder = (ctx, detail, item) => {
  const { subject, subject_job_title: job, occasion, new_title: title } = detail;
  const dinars = (amount: number | null) => (amount === null ? null : moneyText(ctx, { amount, currency: 'IQD' }));
  return {
    facts: [
      ...fact(ctx, 'subject', 'inbox.fact_about', run(subject?.name, ctx.lang)),
      ...fact(ctx, 'job', 'inbox.fact_job', run(job ?? subject?.job_title, ctx.lang)),
      ...fact(ctx, 'kind', 'inbox.fact_kind', itemNoun(ctx, item)),
      ...fact(ctx, 'occasion', 'inbox.fact_occasion', occasion && isolate(occasion)),
      ...fact(ctx, 'amount', 'inbox.fact_amount', dinars(detail.amount_iqd)),
      ...fact(ctx, 'new_title', 'inbox.fact_new_title', run(title, ctx.lang)),
      ...fact(ctx, 'new_salary', 'inbox.fact_new_salary', dinars(detail.new_salary_iqd)),
      ...fact(ctx, 'start_month', 'inbox.fact_start_month', monthYear(ctx, detail.start_month)),
      ...fact(ctx, 'last_day', 'inbox.fact_last_day', shortDate(ctx, detail.last_day)),
    ],
    notes: notesOf(
      commentOf(ctx, 'inbox.country_manager_says', detail.cm_comment),
      commentOf(ctx, 'inbox.owner_says', detail.owner_comment),
    ),
  };
};

const BUILDERS: ReadonlyMap<string, Builder> = new Map([
  ['leave', leave],
  ['reimbursement', claim],
  ['hr_request', hrRequest],
  ['design_request', designRequest],
  ['outside_invoice', outsideInvoice],
  ['team_request', teamRequest],
]);

/** What an approver has to know of a request. Amounts that the role may not see are gone from the row already. */
export function facts(ctx: ViewContext, item: ApprovalRow): Facts {
  const given = item.detail ? BUILDERS.get(item.type)?.(ctx, item.detail, item) : undefined;
  return { facts: [], notes: [], files: [], ...given };
}
