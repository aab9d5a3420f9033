import {
  dayOf,
  isRecord,
  type JsonRecord,
  listOf,
  moneyOf,
  numberOf,
  oneOf,
  recordOf,
  textOf,
  trimmedOf,
  wordsOf,
} from '@/core/feature/parse';
import type { BilingualName } from '@/core/format/names';

import { parseOwnerDetail } from './data/ownerDetail';

/** Why a request takes the way that it takes. */
export const ROUTE_REASONS = [
  'short_rule_within',
  'short_rule_over',
  'unpaid_manager_final',
  'unpaid_needs_hr',
  'kind_needs_hr',
  'special_country_manager',
  'activity_country_manager',
  'activity_auto',
  'day_off',
  'long_needs_hr',
  'no_manager',
  'over_balance',
  'signed_paper',
  'cm_blocked_day',
  'cm_day_full',
  'personal_route',
] as const;

const TEXTS = [
  'leave_type',
  'reason',
  'description',
  'special_reason',
  'long_reason',
  'medical_report_file_id',
  'incurred_on',
  'body',
  'addressed_to',
  'starts_on',
  'occasion',
  'start_month',
  'last_day',
  'cm_comment',
  'owner_comment',
  'client_name',
  'invoice_no',
  'invoice_date',
  'reject_reason',
  'pharmacy_id',
  'requested_by_date',
  'hold_until',
] as const;
const NUMBERS = [
  'paid_days',
  'unpaid_days',
  'credit_days',
  'current_bonus_pct',
  'proposed_bonus_pct',
  'amount_iqd',
  'new_salary_iqd',
  'total_pieces',
  'points',
] as const;
/** Some servers send them in one language, some in both. */
const WORDS = ['subject_job_title', 'new_title', 'design_title', 'standin_for'] as const;
const FLAGS = ['signed_authorisation_required', 'include_salary', 'hr_done'] as const;

const read = <Name extends string, Value>(
  raw: JsonRecord,
  names: readonly Name[],
  parse: (value: unknown) => Value,
): Readonly<Record<Name, Value>> =>
  Object.fromEntries(names.map((name) => [name, parse(raw[name])])) as Record<Name, Value>;

const flagOf = (value: unknown): boolean | null => (typeof value === 'boolean' ? value : null);
/** The name of something that may have come with more than its name. */
const nameOf = (value: unknown): BilingualName | null =>
  wordsOf(isRecord(value) && 'name' in value ? value['name'] : value);

interface Requester {
  readonly name: BilingualName;
  readonly job_title: BilingualName | null;
  readonly team: BilingualName | null;
  readonly employee_id: string | null;
  /** Of the photo; null without one. */
  readonly photo_v: number | null;
}

function personOf(value: unknown): Requester | null {
  const { name, job_title: job, team, employee_id: id, photo_v: photo } = recordOf(value);
  const words = wordsOf(name);
  return (
    words && {
      name: words,
      job_title: wordsOf(job),
      team: nameOf(team),
      employee_id: textOf(id),
      photo_v: numberOf(photo),
    }
  );
}

interface TakenLeave {
  readonly id: string;
  readonly kind: string | null;
  readonly from: string | null;
  readonly to: string | null;
  readonly days: number | null;
  readonly description: string | null;
}

function takenOf(value: unknown): TakenLeave | null {
  const { id, kind, from, to, days, description } = recordOf(value);
  const [key] = [textOf(id)];
  return key
    ? {
        id: key,
        kind: textOf(kind),
        from: dayOf(from),
        to: dayOf(to),
        days: numberOf(days),
        description: textOf(description),
      }
    : null;
}

/** The leave that the requester has taken in the same month. */
function monthTakenOf(value: unknown) {
  const { month, days, items } = recordOf(value);
  const period = textOf(month);
  return period && { month: period, days: numberOf(days) ?? 0, items: listOf(items, takenOf) };
}

const balanceOf = (value: unknown) => (isRecord(value) ? read(value, ['year', 'before', 'after'], numberOf) : null);

function linkedPartOf(value: unknown) {
  if (!isRecord(value)) return null;
  return {
    ...read(value, ['from', 'to'], dayOf),
    ...read(value, ['working_days', 'year', 'before', 'after'], numberOf),
  };
}

/** What an invoice says beside what the ordering channel has of the same day. */
export interface VendaroMatch {
  readonly day: string | null;
  readonly delegate_name: string | null;
  readonly product: string;
  readonly vendaro_pieces: number;
  readonly invoice_pieces: number;
  readonly same_pieces: boolean;
}

export const parseVendaroMatches = (raw: unknown): readonly VendaroMatch[] =>
  listOf(raw, (entry) => {
    const match = recordOf(entry);
    const product = textOf(match['product_name']) ?? textOf(match['sku_code']);
    const vendaro = numberOf(match['vendaro_pieces']);
    const invoice = numberOf(match['invoice_pieces']);
    if (!product || vendaro === null || invoice === null) return null;
    return {
      day: dayOf(match['day']),
      delegate_name: textOf(match['delegate_name']),
      product,
      vendaro_pieces: vendaro,
      invoice_pieces: invoice,
      same_pieces: flagOf(match['same_pieces']) ?? vendaro === invoice,
    };
  });

const lineOf = (entry: unknown) => {
  const line = recordOf(entry);
  const sku = textOf(line['sku_code']) ?? '';
  const name = textOf(line['product_name']) ?? sku;
  return name
    ? { brand_id: textOf(line['brand_id']), sku_code: sku, name, pieces: numberOf(line['pieces']) ?? 0 }
    : null;
};

/** The answers of a form with questions of its own, in the order of the form. */
const answersOf = (raw: unknown) =>
  Object.entries(recordOf(raw)).flatMap(([key, answer]) => {
    const value = trimmedOf(answer);
    return value ? [{ key, value }] : [];
  });

function categoryOf({ category, claim_type: claimType }: JsonRecord) {
  const label = isRecord(category) ? wordsOf(category['label']) : null;
  return { category: textOf(category) ?? textOf(claimType), category_label: label };
}

/** The facts of a request, whatever its type: those of other types are null or empty. */
export function normaliseDetail(value: unknown) {
  const raw = recordOf(value);
  const { route_reasons: reasons, subject, step } = raw;
  return {
    owner: parseOwnerDetail(raw),
    requester: personOf(raw['requester']),
    ...read(raw, TEXTS, textOf),
    ...read(raw, NUMBERS, numberOf),
    ...read(raw, WORDS, wordsOf),
    ...read(raw, FLAGS, flagOf),
    ...categoryOf(raw),
    from: dayOf(raw['from'] ?? raw['from_date']),
    to: dayOf(raw['to'] ?? raw['to_date']),
    working_days: numberOf(raw['working_days'] ?? raw['days']),
    month_taken: monthTakenOf(raw['month_taken']),
    requester_balance: balanceOf(raw['requester_balance']),
    linked_part: linkedPartOf(raw['linked_part']),
    route_reasons: Array.isArray(reasons) ? listOf(reasons, (code) => oneOf(code, ROUTE_REASONS)) : null,
    amount: moneyOf(raw['amount']),
    receipt_file_ids: listOf(raw['receipt_file_ids'], textOf),
    details: answersOf(raw['details']),
    photo_file_ids: listOf(raw['photos'], (photo) => textOf(recordOf(photo)['file_id'])),
    kind: textOf(raw['kind'] ?? raw['hr_request_type']),
    letter_language: oneOf(raw['letter_language'], ['ar', 'en']),
    brand_name: nameOf(raw['brand']),
    item_name: wordsOf(raw['item_name'] ?? raw['sku_id']),
    applies_on: oneOf(raw['applies_on'], ['invoice', 'vendaro', 'mix']),
    osi_step: oneOf(step, ['supervisor', 'country_manager']),
    team_step: oneOf(step, ['country_manager', 'owner']),
    subject: isRecord(subject) ? personOf(subject) : personOf({ name: subject }),
    has_voice_note: raw['has_voice_note'] === true,
    vendaro_flag: oneOf(raw['vendaro_flag'], ['likely', 'possible']),
    vendaro_matches: parseVendaroMatches(raw['vendaro_matches']),
    lines: listOf(raw['lines'], lineOf),
  };
}

export type ApprovalDetail = ReturnType<typeof normaliseDetail>;
