/*
 * Turns the untyped JSON of a request into an object whose fields have known types, so that
 * readers need not check the raw answer again. briefDetail takes the few fields that tell a
 * request from another; normaliseDetail starts from that result and adds the rest. Flat fields are
 * read in bulk, by lists of names that each go with one parser, while nested records and lists
 * have a small function of their own. A part that lacks what identifies it becomes null or drops
 * out of its list, so one bad part does not lose the request.
 */
import {
  dayOf,
  flagOf,
  isRecord,
  type JsonRecord,
  listOf,
  membersOf,
  moneyOf,
  numberOf,
  numberOrZero,
  oneOf,
  recordOf,
  textOf,
  textOrEmpty,
  trimmedOf,
  wordsOf,
  yesNoOf,
} from '@/core/feature/parse';
import type { BilingualName } from '@/core/format/names';

import { parseOwnerDetail } from './data/ownerDetail';

/** Why a request takes the way that it takes. */
const ROUTE_REASONS = [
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

/**
 * Read with textOf and passed on as text. That includes start_month, last_day, invoice_date and
 * hold_until, which are not parsed as days the way incurred_on and starts_on are.
 */
const TEXTS = [
  'reason',
  'description',
  'long_reason',
  'brand_id',
  'medical_report_file_id',
  'signed_copy_file_id',
  'body',
  'addressed_to',
  'sku_id',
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
/**
 * Read with yesNoOf, which can also give no answer, so a reader has to tell a missing answer from
 * a no.
 */
const ANSWERS = ['signed_authorisation_required', 'include_salary', 'hr_done'] as const;
const FLAGS = ['photos_required', 'photos_due', 'photos_missing', 'has_voice_note'] as const;

/** The name of something that may have come with more than its name. */
function nameOf(value: unknown): BilingualName | null {
  // The two languages may lie side by side: name 'A' with arabic_name 'B' is joined to ar 'B' and
  // en 'A' below.
  const { name, arabic_name: arabic } = recordOf(value);
  if (textOf(arabic)) return wordsOf({ ar: arabic, en: name });
  // Only a record that has the key name is opened; a bare text, or a record that is itself the
  // pair of languages, goes to wordsOf whole. isRecord has to come first, since 'in' throws on a
  // string or null.
  return wordsOf(isRecord(value) && 'name' in value ? name : value);
}

interface Requester {
  readonly name: BilingualName;
  readonly job_title: BilingualName | null;
  readonly team: BilingualName | null;
  readonly employee_id: string | null;
  /** Of the photo; null without one. */
  readonly photo_v: number | null;
}

/**
 * Without a usable name the whole person is null, even when an employee_id or a photo came along.
 * A subject that is sent as a bare name passes through here too, wrapped as { name: subject }.
 */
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
  // The id is what makes an entry count: without one the entry is left out of the list, while a
  // missing kind or day only leaves that field null.
  const key = textOf(id);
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
  // The month decides about the whole block: without it the days and items are dropped too.
  // Missing days become 0, so 0 can also mean that no number was sent.
  const period = textOf(month);
  return period && { month: period, days: numberOrZero(days), items: listOf(items, takenOf) };
}

const balanceOf = (value: unknown) =>
  isRecord(value) ? membersOf(value, numberOf, ['year', 'before', 'after']) : null;

/**
 * One record is read twice, once for its days and once for its numbers. Null means that there is
 * no linked part, which differs from a part whose fields are null.
 */
function linkedPartOf(value: unknown) {
  if (!isRecord(value)) return null;
  return {
    ...membersOf(value, dayOf, ['from', 'to']),
    ...membersOf(value, numberOf, ['working_days', 'year', 'before', 'after']),
  };
}

/** What an invoice says beside what the ordering channel has of the same day. */
export interface VendaroMatch {
  readonly day: string | null;
  readonly delegate_name: string | null;
  readonly product: string;
  readonly vendaro_pieces: number;
  readonly invoice_pieces: number;
  /**
   * The server's own verdict goes first; without one the counts are compared, so 12 against 12 is
   * true and 12 against 10 is false.
   */
  readonly same_pieces: boolean;
}

export const parseVendaroMatches = (raw: unknown): readonly VendaroMatch[] =>
  listOf(raw, (entry) => {
    const match = recordOf(entry);
    const product = textOf(match['product_name']) ?? textOf(match['sku_code']);
    const vendaro = numberOf(match['vendaro_pieces']);
    const invoice = numberOf(match['invoice_pieces']);
    // The counts are compared with null because 0 pieces is a real count: 0 against 5 stays in the
    // list, while a missing count drops the match.
    if (!product || vendaro === null || invoice === null) return null;
    return {
      day: dayOf(match['day']),
      delegate_name: textOf(match['delegate_name']),
      product,
      vendaro_pieces: vendaro,
      invoice_pieces: invoice,
      same_pieces: yesNoOf(match['same_pieces']) ?? vendaro === invoice,
    };
  });

/**
 * The name falls back to the code, and a line with neither is left out. Missing pieces become 0
 * here and do not drop the line.
 */
const lineOf = (entry: unknown) => {
  const line = recordOf(entry);
  const sku = textOrEmpty(line['sku_code']);
  const name = textOf(line['product_name']) ?? sku;
  return name
    ? { brand_id: textOf(line['brand_id']), sku_code: sku, name, pieces: numberOrZero(line['pieces']) }
    : null;
};

/** The answers of a form with questions of its own, in the order of the form. */
const answersOf = (raw: unknown) =>
  Object.entries(recordOf(raw)).flatMap(([key, answer]) => {
    const value = trimmedOf(answer);
    return value ? [{ key, value }] : [];
  });

/** Of a category that came with its name. */
const labelOf = (category: unknown) => (isRecord(category) ? wordsOf(category['label']) : null);

/**
 * A photo without a position gets 0 and is therefore sorted ahead of those at 1 or more; photos at
 * the same position keep the order in which they came.
 */
function photoOf(photo: unknown) {
  const { file_id: file, position } = recordOf(photo);
  const fileId = textOf(file);
  return fileId ? { file_id: fileId, position: numberOrZero(position) } : null;
}

function brandDayOffOf(value: unknown) {
  return isRecord(value) ? { reason: textOf(value['reason']), setBy: wordsOf(value['set_by']) } : null;
}

/** The facts by which one recognises a request: Today has no time for more before its first frame. */
export const briefDetail = (raw: JsonRecord) => ({
  from: dayOf(raw['from'] ?? raw['from_date']),
  to: dayOf(raw['to'] ?? raw['to_date']),
  working_days: numberOf(raw['working_days'] ?? raw['days']),
  leave_type: textOf(raw['leave_type']),
  special_reason: textOf(raw['special_reason']),
  category: textOf(raw['category']) ?? textOf(raw['claim_type']),
  kind: textOf(raw['kind'] ?? raw['hr_request_type']),
  bonus_type: textOf(raw['bonus_type']),
  amount: moneyOf(raw['amount']),
  requester: personOf(raw['requester']),
  brand_name: nameOf(raw['brand']),
  requested_by_date: dayOf(raw['requested_by_date']),
});

export type BriefDetail = ReturnType<typeof briefDetail>;

/** All facts of a request, whatever its type: those of other types are null or empty. Older answers have other names. */
export function normaliseDetail(raw: JsonRecord) {
  // step is checked against two lists below: 'country_manager' fills both osi_step and team_step,
  // 'supervisor' only the first and 'owner' only the second. A reader has to know the type of the
  // request before using either.
  const { photos, route_reasons: reasons, subject, step } = raw;
  // Later spreads win over earlier ones, so a name added to a list must not repeat one that
  // briefDetail or the owner part already gives. route_reasons is null when no list came, and
  // empty when a list came without a known code.
  return {
    ...briefDetail(raw),
    owner: parseOwnerDetail(raw),
    ...membersOf(raw, textOf, TEXTS),
    ...membersOf(raw, numberOf, NUMBERS),
    ...membersOf(raw, wordsOf, WORDS),
    ...membersOf(raw, yesNoOf, ANSWERS),
    ...membersOf(raw, flagOf, FLAGS),
    ...membersOf(raw, dayOf, ['incurred_on', 'starts_on']),
    category_label: labelOf(raw['category']),
    month_taken: monthTakenOf(raw['month_taken']),
    requester_balance: balanceOf(raw['requester_balance']),
    linked_part: linkedPartOf(raw['linked_part']),
    brand_day_off: brandDayOffOf(raw['brand_day_off']),
    route_reasons: Array.isArray(reasons) ? listOf(reasons, (code) => oneOf(code, ROUTE_REASONS)) : null,
    receipt_file_ids: listOf(raw['receipt_file_ids'], textOf),
    details: answersOf(raw['details']),
    photos: listOf(photos, photoOf).toSorted((a, b) => a.position - b.position),
    photo_file_ids: listOf(photos, (photo) => textOf(recordOf(photo)['file_id'])),
    letter_language: oneOf(raw['letter_language'], ['ar', 'en']),
    item_name: wordsOf(raw['item_name'] ?? raw['sku_id']),
    applies_on: oneOf(raw['applies_on'], ['invoice', 'vendaro', 'mix']),
    osi_step: oneOf(step, ['supervisor', 'country_manager']),
    team_step: oneOf(step, ['country_manager', 'owner']),
    subject: isRecord(subject) ? personOf(subject) : personOf({ name: subject }),
    vendaro_flag: oneOf(raw['vendaro_flag'], ['likely', 'possible']),
    vendaro_matches: parseVendaroMatches(raw['vendaro_matches']),
    lines: listOf(raw['lines'], lineOf),
  };
}

export type RequestDetail = ReturnType<typeof normaliseDetail>;
