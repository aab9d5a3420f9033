/*
 * Shapes a parsed FieldReport for display: fieldVM gives the models of the report's body,
 * fieldHeadline those of its headline. Both work from the report and the language alone, and both
 * take the planned line from plannedCopy, so it reads the same in either place. A null figure is
 * not treated as zero: it drops its phrase or goes to a formatter or placeholder that stands for a
 * missing number. ruleLook is exported, so that a rule code can get its icon and tone outside a
 * report too.
 */
import { lookUp } from '@/core/feature/lookUp';
import { addDays } from '@/core/format/days';
import { formatNumber } from '@/core/format/numbers';
import { sumOf } from '@/core/format/sumOf';
import { RULE_TIERS } from '@/features/field/flagReason';
import { lowestIndex } from '@/ui/chart/geometry';
import type { IconName } from '@/ui/icon/glyphs';

import { counted } from '../../copy/amounts';
import { type FoundersCopy, joinCopy, msg, text } from '../../copy/copy';
import { weekdayLabel } from '../../copy/dates';
import { minutesCopy, numText, pctText } from '../../copy/figures';
import { ruleCopy } from '../../copy/ruleCopy';
import { nameIn } from '../../data/readers';
import type { FilledTone } from '../../kit/tones';
import { type HeadlineVM, MISSING, prevDelta, withPeriod } from '../frame/headline';
import type { FieldReport } from './parse';

const MANY_FLAGS = 10;
/**
 * Any Sunday would do, as only the weekday is used: adding a dow of 3 lands on a Wednesday.
 */
const A_SUNDAY = '2026-02-01';

/**
 * A code that is not listed gets the info icon in ruleLook, so a new rule still shows.
 */
const RULE_ICON: Readonly<Record<string, IconName>> = {
  SHORT_VISIT: 'clock',
  MANY_SHORT_DAY: 'clock',
  RAPID_FIRE: 'clock',
  OVERLAP: 'clock',
  OUTSIDE_FIELD_HOURS: 'clock',
  STARTED_FAR: 'globe',
  IMPOSSIBLE_TRAVEL: 'globe',
  CHAIN_ONE_SPOT: 'store',
  MANY_VISITS_DAY: 'store',
  NO_VISITS_DAY: 'walk',
  SHARED_DEVICE: 'users',
  DEVICE_RETURN: 'users',
};
/**
 * Needs an entry for each tier that RULE_TIERS can hold, since ruleLook indexes it without a
 * fallback.
 */
const TIER_TONE = { strong: 'bad', review: 'warn' } as const;

export function ruleLook(code: string): { readonly icon: IconName; readonly tone: FilledTone } {
  const tier = lookUp(RULE_TIERS, code);
  // Icon and tone fall back separately: a code with an icon but no tier keeps its icon and gets
  // the info tone.
  return { icon: lookUp(RULE_ICON, code) ?? 'info', tone: tier ? TIER_TONE[tier] : 'info' };
}

export interface FieldVM {
  readonly done: { readonly big: string; readonly sub: FoundersCopy | null } | null;
  readonly avg: { readonly big: FoundersCopy | null; readonly sub: FoundersCopy | null };
  /**
   * Labels and values share one order, and hi is an index into both.
   */
  readonly days: { readonly labels: readonly string[]; readonly values: readonly number[]; readonly hi: number } | null;
  readonly flags: readonly {
    readonly code: string;
    readonly title: FoundersCopy;
    readonly sub: FoundersCopy | null;
    readonly count: string;
    readonly reps: string;
    readonly tone: FilledTone;
    readonly icon: IconName;
  }[];
  readonly reps: readonly {
    readonly id: string;
    readonly key: string;
    readonly name: string;
    readonly sub: FoundersCopy | null;
    readonly done: string;
    readonly avg: FoundersCopy;
    readonly flags: string;
    readonly many: boolean;
  }[];
}

/** Short visits differ by their tenths, long ones do not. */
function averageCopy(minutes: number, lang: string): FoundersCopy {
  // Rounding comes first, so that a value that rounds to a whole number shows no tenths: 4.25
  // becomes 4.3 and keeps one digit, while 4.04 becomes 4 and 9.97 becomes 10, both without. From
  // 10 minutes on there are no tenths at all.
  const hasTenths = minutes < 10 && !Number.isInteger(Math.round(minutes * 10) / 10);
  return minutesCopy(minutes, lang, hasTenths ? 1 : 0);
}

function daysOf({ per_day: points }: FieldReport, lang: string): FieldVM['days'] {
  // With no day or a single one the whole block is null.
  if (points.length < 2) return null;
  // A copy is sorted, as the report is readonly. Labels and values both come from this order, so
  // index 1 means the same day in each.
  const sorted = points.toSorted((a, b) => a.dow - b.dow);
  const values = sorted.map(({ v }) => v);
  // The index hi marks the low day and not the high one: values of 30, 12 and 25 give 1.
  return {
    labels: sorted.map(({ dow }) => weekdayLabel(addDays(A_SUNDAY, dow), lang)),
    values,
    hi: lowestIndex(values),
  };
}

/**
 * The type check covers a missing visits block and a null plan at once; a plan of 0 still gets its
 * line.
 */
const plannedCopy = ({ visits }: FieldReport, lang: string): FoundersCopy | null =>
  typeof visits?.planned === 'number'
    ? msg('of_planned', { planned: formatNumber(visits.planned, lang), pct: pctText(visits.pct, lang) })
    : null;

export function fieldVM(report: FieldReport, lang: string): FieldVM {
  const { visits, avg_minutes: mean, short_count: short, flags, reps } = report;
  return {
    done: visits && { big: numText(visits.done, lang), sub: plannedCopy(report, lang) },
    avg: {
      big: mean === null ? null : averageCopy(mean, lang),
      sub: short === null ? null : counted(lang, 'n_very_short', short),
    },
    days: daysOf(report, lang),
    flags: flags.map((flag) => {
      const { icon, tone } = ruleLook(flag.rule_code);
      return {
        code: flag.rule_code,
        title: ruleCopy(flag.rule_code),
        sub: joinCopy([
          flag.visits === null ? null : counted(lang, 'n_visits', flag.visits),
          flag.reps === null ? null : counted(lang, 'n_flag_reps', flag.reps),
        ]),
        count: numText(flag.visits, lang),
        reps: numText(flag.reps, lang),
        icon,
        tone,
      };
    }),
    reps: reps.map((rep) => {
      const [done, minutes] = [pctText(rep.done_pct, lang), rep.avg_minutes];
      const avg = minutes === null ? null : averageCopy(minutes, lang);
      // A null average leaves its phrase out of sub but shows MISSING in its own column. Flags of
      // 0 leave their phrase out too, while the column still gets the number. The mark for many
      // starts at 10, so 9 or null gives false.
      return {
        id: rep.employee_id,
        key: rep.key,
        name: nameIn(rep, lang),
        sub: joinCopy([
          rep.done_pct === null ? null : msg('rep_done', { pct: done }),
          avg,
          rep.flags ? counted(lang, 'n_flags', rep.flags) : null,
        ]),
        done,
        avg: avg ?? MISSING,
        flags: numText(rep.flags, lang),
        many: (rep.flags ?? 0) >= MANY_FLAGS,
      };
    }),
  };
}

export function fieldHeadline(report: FieldReport, lang: string): HeadlineVM {
  const { visits, avg_minutes: avg, short_count: short, flags } = report;
  // The same number goes into the value and into prevDelta, so the change belongs to the figure
  // shown.
  const done = visits?.done ?? null;
  // Adds up the rules: 3 visits under one and 4 under another give 7. A sum of 0 leaves the tile
  // without a tone.
  const flagged = sumOf(flags, (flag) => flag.visits);
  return {
    label: withPeriod(msg('hl_field'), report, lang),
    value: text(numText(done, lang)),
    ...prevDelta(report, done, ['visits.done', 'done'], lang),
    sub: plannedCopy(report, lang),
    tiles: [
      { label: msg('avg_visit'), value: avg === null ? MISSING : minutesCopy(avg, lang) },
      { label: msg('hl_very_short'), value: text(numText(short, lang)), tone: short ? 'warn' : null },
      { label: msg('hl_flagged'), value: text(formatNumber(flagged, lang)), tone: flagged > 0 ? 'down' : null },
    ],
  };
}
