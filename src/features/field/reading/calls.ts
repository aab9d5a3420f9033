/*
 * Turns loosely typed visit records into checked facts, and those facts into the labels and pills
 * that the reports show. `visitFacts` reads a record field by field and leaves null where a value
 * is missing or of the wrong kind. Its `open`, `counted` and `flagged` make up a `Verdict`, from
 * which `verdictPills` picks the pills. The other helpers shape names, clock times, marks and
 * comment counts.
 */
import { dayOf, type JsonRecord, numberOf, textOf, trimmedOf } from '@/core/feature/parse';
import { isolate } from '@/core/format/bidi';
import { baghdadDay, clock } from '@/core/format/days';
import type { BilingualName } from '@/core/format/names';
import type { ViewContext } from '@/core/format/viewContext';
import type { PillRecord } from '@/ui/status/Pill';

/**
 * `Mark` is derived from this list. A new entry also needs a tone in `MARK_TONES` and a text under
 * `field.mymark_` with its name.
 */
export const MARKS = ['good', 'follow_up', 'problem'] as const;
export type Mark = (typeof MARKS)[number];
const MARK_TONES = { good: 'green', follow_up: 'amber', problem: 'red' } as const;

export interface Verdict {
  readonly open: boolean;
  /** Null while the server has not judged it. */
  readonly counted: boolean | null;
  readonly flagged: boolean;
}

/** Day reports, client files and threads send a name as `name` and `name_ar`. */
export const namesOf = (record: JsonRecord): BilingualName => ({
  ar: trimmedOf(record['name_ar']) ?? '',
  en: trimmedOf(record['name']) ?? '',
});

/**
 * An empty answer from `clock` becomes null too, so callers have one kind of nothing to test for.
 */
export const clockOf = (instant: string | null): string | null => (instant && clock(instant)) || null;

/** The server's own day, else Baghdad's of the instant. */
export function dayOrOf(day: unknown, instant: unknown): string | null {
  const at = textOf(instant);
  // The instant is turned into a day only if it also gives a clock time; otherwise the result is
  // empty like a missing one.
  return dayOf(day) ?? (clockOf(at) && baghdadDay(at));
}

/** "09:10–09:25"; the start alone without an end. */
export function clockRange(start: string | null, end: string | null, dash = '–'): string | null {
  // An end without a start gives null, since `from` is then null and is what gets returned.
  const [from, to] = [clockOf(start), clockOf(end)];
  return from && to ? from + dash + to : from;
}

/** What the day reports and a client's file say alike of a visit. */
export function visitFacts(visit: JsonRecord) {
  // `counted` keeps three states: true, false, and null for anything that is not a boolean. `open`
  // and `flagged` have two, and hold only for a literal true.
  const [id, counted] = [textOf(visit['visit_id']), visit['counted']];
  // Without a readable id the whole visit is null, so callers have to drop it.
  if (!id) return null;
  return {
    visit_id: id,
    employee_id: textOf(visit['employee_id']),
    start_at: textOf(visit['start_at']),
    end_at: textOf(visit['end_at']),
    duration_min: numberOf(visit['duration_min']),
    open: visit['open'] === true,
    counted: typeof counted === 'boolean' ? counted : null,
    flagged: visit['flagged'] === true,
    not_counted_rule: textOf(visit['not_counted_rule']),
  };
}

/** A server's text, ready to stand in a line. */
export const isolated = (text: string | null): string | null => (text ? isolate(text) : null);

export function kindLabel(ctx: ViewContext, kind: string | null): string | null {
  if (kind === 'pharmacy') return ctx.t('field.pharmacy');
  return kind === 'doctor' ? ctx.t('field.daily_kind_doctor') : null;
}

/**
 * The order decides. An open visit has no pills yet, whatever else it says. One that is not
 * counted shows that alone, even when flagged. After that flagged and counted may stand together,
 * amber first; a visit not yet judged and not flagged ends with an empty list.
 */
export function verdictPills(ctx: ViewContext, { open, counted, flagged }: Verdict): PillRecord[] {
  if (open) return [];
  if (counted === false) return [{ tone: 'amber', label: ctx.t('field.flagged_not_counted') }];
  return [
    ...(flagged ? [{ tone: 'amber', label: ctx.t('field.daily_flagged') } as const] : []),
    ...(counted ? [{ tone: 'green', label: ctx.t('field.daily_counted') } as const] : []),
  ];
}

export const markLabel = (ctx: ViewContext, mark: Mark): string => ctx.t(`field.mymark_${mark}`);

export const markPills = (ctx: ViewContext, mark: Mark | null): PillRecord[] =>
  mark ? [{ tone: MARK_TONES[mark], label: markLabel(ctx, mark) }] : [];

/**
 * Null and zero both give the invitation to add a comment, so an unknown count looks like none.
 */
export const commentsLinkLabel = (ctx: ViewContext, count: number | null): string =>
  count && count > 0 ? ctx.t('field.visitcomments_n1', { n1: String(count) }) : ctx.t('field.visitcomments_add');
