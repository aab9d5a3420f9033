/*
 * Reads the role-dependent figures of the server's answer into one typed union, trusting no field
 * before it is checked. `parsePerformance` picks a reader by `kind`; each reader returns null when
 * a figure it can't do without is missing, and the result is then `NO_PERFORMANCE`. Optional parts
 * become null or stay absent, so the view models can tell unknown from zero or empty.
 * `performanceIssue` runs the same parser again to say why nothing can be shown.
 */
import {
  dayOf,
  isRecord,
  type JsonRecord,
  listOf,
  moneyOf,
  numberOf,
  recordOf,
  textOf,
  wordsOf,
} from '@/core/feature/parse';
import type { Money } from '@/core/format/money';
import type { BilingualName } from '@/core/format/names';
import { type MonthPieces, monthPiecesOf, type TeamPieces, teamPiecesOf } from '@/features/targets/teamPieces';

/** What a representative has sold this month. */
interface RepSales extends MonthPieces {
  readonly period: string | null;
  /** Whether it is known which sales are the employee's. */
  readonly linked: boolean;
}

export interface TeamMember {
  readonly employee_id: string;
  readonly first_name: BilingualName;
}

export interface TeamDay {
  readonly date: string;
  readonly on_leave: readonly (TeamMember & { readonly approved: boolean })[];
  /** Too many are away at once. */
  readonly cover_clash: boolean;
}

export interface TeamStatus {
  readonly period: string | null;
  readonly team_size: number;
  readonly approvals_waiting: number;
  /**
   * Null when the server sent no list, which is not the same as a team without members.
   */
  readonly members: readonly TeamMember[] | null;
  /** The next working days. */
  readonly week: readonly TeamDay[] | null;
  readonly team_pieces: TeamPieces | null;
  readonly net: Money | null;
  readonly target: Money | null;
  readonly achievement_pct: number | null;
}

interface Named {
  readonly name_ar: string | null;
  readonly name_en: string | null;
  readonly name: string | null;
}

export interface PersonOnLeave extends Named {
  readonly employee_id: string;
  readonly kind: string | null;
  /** The last day. */
  readonly to: string | null;
}

export interface NewRequest extends Named {
  readonly id: string;
  readonly type: string;
  readonly status: string | null;
  readonly submitted_at: string | null;
}

/**
 * The two counts stand on their own; the lists of people are extras that may be absent, and users
 * must not expect their lengths to match the counts.
 */
export interface CompanyDay {
  readonly headcount: number;
  readonly on_leave_today: number;
  /** Older servers count and do not name. */
  readonly on_leave_people?: readonly PersonOnLeave[];
  readonly new_requests_today: number;
  readonly new_requests_people?: readonly NewRequest[];
}

export interface CompanySales {
  readonly period: string | null;
  /** Of the month up to today. */
  readonly mtd: Money;
  readonly last_year_mtd: Money | null;
}

/** The figures that go with an employee's role. */
export type Performance =
  | { readonly kind: 'rep_sales'; readonly data: RepSales }
  | { readonly kind: 'team_status'; readonly data: TeamStatus }
  | { readonly kind: 'hr_queue'; readonly data: { readonly company: CompanyDay | null } }
  | { readonly kind: 'owner_sales'; readonly data: CompanySales }
  | { readonly kind: 'none' };

/**
 * One shared value for every case without figures; its fields are readonly, as many callers may
 * hold it.
 */
export const NO_PERFORMANCE: Performance = { kind: 'none' };

function repSalesOf(data: JsonRecord): RepSales | null {
  // A representative's card rests on the pieces sold. Zero is a valid figure and passes; only a
  // value that is no number rejects the card.
  if (numberOf(data['pieces_sold']) === null) return null;
  return { period: textOf(data['period']), linked: data['linked'] === true, ...monthPiecesOf(data) };
}

function memberOf(value: unknown): TeamMember | null {
  const { employee_id: id, first_name: name } = recordOf(value);
  const key = textOf(id);
  // A member can't be told apart without an id and becomes null. A missing name is tolerated and
  // left empty in both languages.
  return key ? { employee_id: key, first_name: wordsOf(name) ?? { ar: '', en: '' } } : null;
}

function dayOfTeam(value: unknown): TeamDay | null {
  const { date, on_leave: away, cover_clash: clash } = recordOf(value);
  const day = dayOf(date);
  // A day without a readable date has no place in the week, so it is given up together with its
  // people.
  if (!day) return null;
  const people = listOf(away, (entry) => {
    const member = memberOf(entry);
    // The entry is read a second time because `memberOf` keeps only id and name. Only a literal
    // true counts as approved, so a missing flag means not yet approved.
    return member && { ...member, approved: recordOf(entry)['approved'] === true };
  });
  return { date: day, on_leave: people, cover_clash: clash === true };
}

function teamStatusOf(data: JsonRecord): TeamStatus | null {
  // Lists and pieces are taken out here because their shape is checked separately; `figures` keeps
  // the single values.
  const { members, week, team_pieces: pieces, ...figures } = data;
  const size = numberOf(figures['team_size']);
  // The size is the one figure a team card needs: 0 passes, while 2.5 or a missing size rejects
  // the whole card. The other values fall back to null, or to 0 for the waiting approvals.
  if (size === null || !Number.isInteger(size)) return null;
  return {
    period: textOf(figures['period']),
    team_size: size,
    approvals_waiting: numberOf(figures['approvals_waiting']) ?? 0,
    members: Array.isArray(members) ? listOf(members, memberOf) : null,
    week: Array.isArray(week) ? listOf(week, dayOfTeam) : null,
    team_pieces: isRecord(pieces) ? teamPiecesOf(pieces) : null,
    net: moneyOf(figures['net']),
    target: moneyOf(figures['target']),
    achievement_pct: numberOf(figures['achievement_pct']),
  };
}

/**
 * All three names are kept as they came, even if all are null; choosing one is left to the view
 * model, which knows the language.
 */
const namesOf = (entry: JsonRecord): Named => ({
  name_ar: textOf(entry['name_ar']),
  name_en: textOf(entry['name_en']),
  name: textOf(entry['name']),
});

function personOnLeaveOf(value: unknown): PersonOnLeave | null {
  const entry = recordOf(value);
  const id = textOf(entry['employee_id']);
  // Only the id is required, since it becomes the key of the row. An unreadable last day turns
  // into null and the person stays listed.
  return id ? { employee_id: id, ...namesOf(entry), kind: textOf(entry['kind']), to: dayOf(entry['to']) } : null;
}

function newRequestOf(value: unknown): NewRequest | null {
  const entry = recordOf(value);
  const id = textOf(entry['id']);
  const type = textOf(entry['type']);
  // Both are needed, because the HR sheet joins them into the reference that identifies and opens
  // the request.
  if (!id || !type) return null;
  return { id, type, ...namesOf(entry), status: textOf(entry['status']), submitted_at: textOf(entry['submitted_at']) };
}

function companyDayOf(data: JsonRecord): CompanyDay | null {
  const { company } = data;
  if (!isRecord(company)) return null;
  const { on_leave_people: away, new_requests_people: asked } = company;
  // Missing counts become 0, but a missing list adds no property at all. `hrTodayVM` relies on
  // this: an empty list opens a sheet that says nobody is there, an absent one gives no sheet.
  return {
    headcount: numberOf(company['headcount']) ?? 0,
    on_leave_today: numberOf(company['on_leave_today']) ?? 0,
    ...(Array.isArray(away) ? { on_leave_people: listOf(away, personOnLeaveOf) } : {}),
    new_requests_today: numberOf(company['new_requests_today']) ?? 0,
    ...(Array.isArray(asked) ? { new_requests_people: listOf(asked, newRequestOf) } : {}),
  };
}

function companySalesOf(data: JsonRecord): CompanySales | null {
  const mtd = moneyOf(data['mtd']);
  // The month's own amount is required. Last year's may be null, and the owner's card then goes
  // without that comparison.
  return mtd && { period: textOf(data['period']), mtd, last_year_mtd: moneyOf(data['last_year_mtd']) };
}

/** What does not fit its kind is left out as a whole: half a card of figures would mislead. */
export function parsePerformance(value: unknown): Performance {
  const { kind, data: raw } = recordOf(value);
  // Checked before the kind, so the readers below can count on a record.
  if (!isRecord(raw)) return NO_PERFORMANCE;
  // `kind` arrives as unknown, and each case narrows it to its literal, which lets it be returned
  // together with the matching data without a cast.
  switch (kind) {
    case 'rep_sales': {
      const data = repSalesOf(raw);
      return data ? { kind, data } : NO_PERFORMANCE;
    }
    case 'team_status': {
      const data = teamStatusOf(raw);
      return data ? { kind, data } : NO_PERFORMANCE;
    }
    case 'hr_queue':
      // This kind has no failing branch: an unreadable company becomes null inside the data, and
      // the kind still reaches the caller.
      return { kind, data: { company: companyDayOf(raw) } };
    case 'owner_sales': {
      const data = companySalesOf(raw);
      return data ? { kind, data } : NO_PERFORMANCE;
    }
    // Catches kinds this app does not know, as a newer server might send, and also a 'none' that
    // carries data.
    default:
      return NO_PERFORMANCE;
  }
}

interface PerformanceIssue {
  readonly reason: 'missing' | 'unparsed' | 'other_kind';
  readonly kind: string | null;
}

/** Why a bootstrap has no figures to show; null when it has. */
export function performanceIssue(bootstrapBody: unknown): PerformanceIssue | null {
  // Reads the path today, performance step by step, so that a missing level in between ends up as
  // 'missing' like a missing block.
  const { performance } = recordOf(recordOf(bootstrapBody)['today']);
  if (!isRecord(performance)) return { reason: 'missing', kind: null };
  // Uses the real parser instead of rules of its own, so the two can't disagree. An HR block whose
  // company is null has a kind and is therefore no issue.
  if (parsePerformance(performance).kind !== 'none') return null;
  const { kind } = performance;
  // The kind is text from outside, so it is cut to 32 characters to keep the report short;
  // anything but a string becomes null.
  return { reason: 'unparsed', kind: typeof kind === 'string' ? kind.slice(0, 32) : null };
}
