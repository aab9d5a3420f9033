/*
 * Turns the evidence behind an alert into copy that a screen can draw: figures by store, listed
 * items, the spell without stock and the cost. The input has already been split into store records
 * and the raw remainder, but single values are still unchecked and are read here. What cannot be
 * read becomes null or is left out, so a bad value costs one figure and not the whole alert. The
 * functions are pure and share only the tables of metrics and codes.
 */
import { lookUp } from '@/core/feature/lookUp';
import { numberOf, recordOrNull, recordsOf, trimmedOf } from '@/core/feature/parse';
import { isolateRuns } from '@/core/format/bidi';
import { dayDiff } from '@/core/format/days';
import { formatNumber, formatPercent, formatPieces } from '@/core/format/numbers';
import { isRuleCode } from '@/features/field/flagReason';

import { counted, figureCopy, moneyCopy, whole } from '../copy/amounts';
import { type FoundersCopy, joinCopy, msg, text } from '../copy/copy';
import { shortDate } from '../copy/dates';
import { ruleCopy } from '../copy/ruleCopy';
import type { AlertKind } from '../data/alertKinds';
import { idOf, type PerStore, type Store, STORES } from '../data/readers';
import type { AlertEvidence } from './alert';

/** A figure of both stores, or one value across them. */
export interface EvidenceRow {
  /**
   * The metric's name, or 'next_po' for the shipment.
   */
  readonly key: string;
  readonly label: FoundersCopy;
  /**
   * Empty when `span` holds the value instead.
   */
  readonly values: PerStore<FoundersCopy | null>;
  readonly span: FoundersCopy | null;
  /** The stores whose value is alarming. */
  readonly alarm: readonly Store[];
}

export interface EvidenceItem {
  readonly title: FoundersCopy;
  readonly value: FoundersCopy | null;
  readonly sub: FoundersCopy | null;
}

/**
 * 'int', 'pcs' and 'dec' are all written as plain numbers; of these only 'dec' can keep a decimal.
 */
type Format = 'int' | 'dec' | 'pcs' | 'pct' | 'iqd' | 'date';

/**
 * The order here is the order of the rows. A key is both the field read from a store and the end
 * of its `ev_` label, so a new metric needs a text as well.
 */
const METRICS = [
  ['on_hand', 'pcs'],
  ['daily_sales', 'dec'],
  ['days_left', 'int'],
  ['qty_left', 'pcs'],
  ['expected_sales', 'pcs'],
  ['sell_by', 'date'],
  ['amount_iqd', 'iqd'],
  ['days_overdue', 'int'],
  ['achieved_iqd', 'iqd'],
  ['target_iqd', 'iqd'],
  ['pct', 'pct'],
  ['pace', 'pct'],
  ['reps', 'int'],
  ['visits', 'int'],
  ['pharmacies', 'int'],
] as const satisfies readonly (readonly [string, Format])[];

/** With fewer days of stock no ordinary shipment comes in time. */
const ALARM_DAYS = 14;

/**
 * Null means that the value could not be read, which is not the same as 0: a 0 is formatted like
 * any other number.
 */
function fmtValue(lang: string, format: Format, value: unknown): FoundersCopy | null {
  if (format === 'date') {
    const date = shortDate(lang, trimmedOf(value));
    return date ? text(date) : null;
  }
  const number = numberOf(value);
  if (number === null) return null;
  if (format === 'iqd') return figureCopy(lang, number);
  if (format === 'pct') return text(formatPercent(Math.round(number), lang));
  // Small fractions keep one decimal and the rest are rounded: 5.72 gives 5.7, 6 gives 6 and 123.4
  // gives 123.
  const hasTenths = format === 'dec' && !Number.isInteger(number) && Math.abs(number) < 100;
  return text(formatNumber(hasTenths ? number : Math.round(number), lang, { fractionDigits: hasTenths ? 1 : 0 }));
}

export function evidenceRows(kind: AlertKind, { stores, raw }: AlertEvidence, lang: string): EvidenceRow[] {
  const figures = METRICS.flatMap(([key, format]): EvidenceRow[] => {
    // One store with a value is enough for a row, and 0 is a value. The other store then shows
    // null.
    if (!STORES.some((store) => (stores[store]?.[key] ?? null) !== null)) return [];
    // An unreadable number counts as Infinity, so missing data raises no alarm. The limit is
    // included: 14 days alarm, 15 do not.
    const isAlarming = (store: Store) =>
      kind === 'stock_runout' && key === 'days_left' && (numberOf(stores[store]?.[key]) ?? Infinity) <= ALARM_DAYS;
    const values = STORES.map((store) => [store, fmtValue(lang, format, stores[store]?.[key])]);
    return [
      {
        key,
        label: msg(`ev_${key}`),
        values: Object.fromEntries(values) as EvidenceRow['values'],
        span: null,
        alarm: STORES.filter(isAlarming),
      },
    ];
  });
  // The shipment belongs to no single store, so it is not among the metrics and follows them.
  const shipment = nextShipment(raw['next_po'], lang);
  return shipment ? [...figures, shipment] : figures;
}

function nextShipment(value: unknown, lang: string): EvidenceRow | null {
  const po = recordOrNull(value);
  const [date, qty, no] = [shortDate(lang, trimmedOf(po?.['date'])), whole(po?.['qty']), idOf(po?.['no'])];
  // The date and the quantity decide whether there is a row, as in '9 Mar · 800 pcs', and either
  // may be missing. The shipment's number only changes the label.
  const span = joinCopy([date ? text(date) : null, qty === null ? null : text(formatPieces(qty, lang))]);
  if (!span) return null;
  const label = no ? msg('ev_next_po_no', { no: isolateRuns(`#${no}`, lang) }) : msg('ev_next_po');
  return { key: 'next_po', label, values: {}, span, alarm: [] };
}

/**
 * Three of the codes borrow the labels of the inbox filters, so a change to those texts shows here
 * too.
 */
const APPROVAL_CODE_KEY = {
  leave: { key: 'inbox.filter_leave' },
  reimbursement: { key: 'inbox.filter_claims' },
  hr_request: { key: 'inbox.filter_hr_requests' },
  bonus: msg('code_bonus'),
} as const satisfies Readonly<Record<string, FoundersCopy>>;

/**
 * An item without a code is told by its name. One with a code is kept only where the kind of alert
 * gives the code a meaning; otherwise it is dropped, so that a bare code never reaches the reader.
 */
export function evidenceItems(kind: AlertKind, { raw }: AlertEvidence, lang: string): EvidenceItem[] {
  return recordsOf(raw['items'], (item) => {
    const [name, code, sub] = [trimmedOf(item['name']), trimmedOf(item['code']), trimmedOf(item['sub'])];
    const [amount, figure] = [numberOf(item['value_iqd']), numberOf(item['value'])];
    const plain = figure === null ? null : text(formatNumber(figure, lang));
    // An amount in `value_iqd` wins over a plain `value` when both are there.
    const value = amount === null ? plain : moneyCopy(lang, amount);
    if (!code) return name ? { title: text(name), value, sub: sub ? text(sub) : null } : null;
    if (kind === 'approvals_pending') {
      const title = lookUp(APPROVAL_CODE_KEY, code);
      return title ? { title, value, sub: null } : null;
    }
    // Here the name is the title and the code explains it, so both are required, and the code must
    // be a known rule.
    return kind === 'visit_flags' && name && isRuleCode(code)
      ? { title: text(name), value, sub: ruleCopy(code) }
      : null;
  });
}

export interface EmptySpell {
  readonly days: FoundersCopy;
  readonly range: FoundersCopy;
}

/** How long a store will have nothing to sell. */
export function emptySpell({ raw }: AlertEvidence, lang: string, rtl: boolean): EmptySpell | null {
  const [from, to] = [trimmedOf(raw['empty_from']), trimmedOf(raw['empty_to'])];
  const [first, last] = [shortDate(lang, from), shortDate(lang, to)];
  if (!from || !to || !first || !last) return null;
  // Cutting to the first ten characters drops a time of day, so 2026-03-06 to 2026-03-09T00:00:00Z
  // makes 3 days.
  const days = dayDiff(from.slice(0, 10), to.slice(0, 10));
  // Written this way round it also refuses NaN, which `days <= 0` would let through.
  if (!(days > 0)) return null;
  // The arrow follows the reading direction, so it points from the first day to the last in either
  // script.
  return { days: counted(lang, 'n_days', days), range: text([first, last].join(rtl ? ' ← ' : ' → ')) };
}

/**
 * A cost of zero or less is not worth a line and gives null, like a missing one.
 */
export const costCopy = ({ cost_iqd: cost }: AlertEvidence, lang: string): FoundersCopy | null =>
  cost !== null && cost > 0 ? msg('approx', { amount: moneyCopy(lang, cost) }) : null;
