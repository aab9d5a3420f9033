/*
 * Turns a FlaggedReport into what the screen, the paper and the headline show. In flaggedVM the
 * visits are picked, of one representative or of all, and each goes through flaggedVisitVM, while
 * title, total and chips describe the whole report. The parsed visit travels along in its row, so
 * that a task title or a column of the paper can be made from it later.
 */
import { isolateRuns } from '@/core/format/bidi';
import { formatNumber } from '@/core/format/numbers';

import { type FoundersCopy, joinWords, msg, text } from '../../copy/copy';
import { shortDate, weekdayLabel } from '../../copy/dates';
import { clock, minutesCopy, numText } from '../../copy/figures';
import { ruleCopy } from '../../copy/ruleCopy';
import { nameIn } from '../../data/readers';
import { type HeadlineVM, prevDelta, withPeriod } from '../frame/headline';
import type { FlaggedReport, FlaggedVisit } from './parse';

/**
 * The limit itself is not far: 500 gives false, 501 gives true.
 */
const FAR_METRES = 500;
const KILOMETRE = 1000;

export interface FlaggedVisitRowVM {
  /** The flag's. */
  readonly id: string;
  readonly title: string;
  readonly sub: string;
  readonly minutes: FoundersCopy | null;
  readonly distance: FoundersCopy | null;
  readonly far: boolean;
  readonly visit: FlaggedVisit;
}

export interface FlaggedVM {
  readonly title: FoundersCopy;
  readonly total: number;
  /** One for each representative, with the number of his visits. */
  readonly chips: readonly { readonly key: string; readonly label: string }[];
  readonly visits: readonly FlaggedVisitRowVM[];
}

/** "Thu 14:05" in Baghdad */
export function visitWhen(at: string | null, lang: string): string | null {
  // Without a clock time the weekday is left out too, and the result is null.
  const time = at && clock(at, lang);
  return time ? `${weekdayLabel(at, lang)} ${time}` : null;
}

function distanceCopy(metres: number, lang: string): FoundersCopy {
  // 999 stays in metres, 1000 is already 1 kilometre, and 1500 gives 1.5.
  return metres < KILOMETRE
    ? msg('dist_m', { n: formatNumber(metres, lang) })
    : msg('dist_km', { n: formatNumber(metres / KILOMETRE, lang, { fractionDigits: 1 }) });
}

function flaggedVisitVM(visit: FlaggedVisit, lang: string): FlaggedVisitRowVM {
  const { flag_id: id, pharmacy, area, at, minutes, distance_m: metres } = visit;
  // Serves as the title too when pharmacy and area are both missing.
  const rep = nameIn(visit.rep, lang);
  return {
    id,
    title: joinWords([pharmacy, area], lang) || rep,
    sub: joinWords([rep, visitWhen(at, lang)], lang),
    minutes: minutes === null ? null : minutesCopy(minutes, lang),
    distance: metres === null ? null : distanceCopy(metres, lang),
    far: (metres ?? 0) > FAR_METRES,
    visit,
  };
}

/** With a representative, only his visits. */
export function flaggedVM(report: FlaggedReport, lang: string, repId: string | null = null): FlaggedVM {
  // Without a total the visits are counted before the choice of a representative: two visits give
  // 2, even when only one of them is his.
  const { rule_code: rule, total, reps, visits } = report;
  return {
    title: ruleCopy(rule),
    total: total ?? visits.length,
    chips: reps.map((rep) => ({
      key: rep.employee_id,
      label: `${nameIn(rep, lang)} ${formatNumber(rep.count, lang)}`,
    })),
    visits: visits
      .filter(({ rep }) => repId === null || rep.employee_id === repId)
      .map((visit) => flaggedVisitVM(visit, lang)),
  };
}

export function managerTaskTitle({ rep, pharmacy, area, at }: FlaggedVisit, lang: string): FoundersCopy {
  // The place is the pharmacy, then the area, then a dash. Without a date the plain wording is
  // used, which is given no time.
  const [when, who] = [shortDate(lang, at), { rep: nameIn(rep, lang), place: pharmacy ?? area ?? '—' }];
  return when ? msg('flag_task_title', { ...who, when }) : msg('flag_task_title_plain', who);
}

export function flaggedHeadline(report: FlaggedReport, lang: string): HeadlineVM {
  const { total, reps, visits } = report;
  // Sorting a copy leaves the readonly report alone and keeps equal counts in their order, so the
  // first of a tie is named. With no representatives this is undefined, and its tile is left out.
  const [most] = reps.toSorted((a, b) => b.count - a.count);
  // The value falls back to the number of visits, but prevDelta gets the report's own total, null
  // included.
  return {
    label: withPeriod(msg('hl_flagged_visits'), report, lang),
    value: text(numText(total ?? visits.length, lang)),
    ...prevDelta(report, total, ['total'], lang),
    tiles: [
      { label: msg('reps'), value: text(formatNumber(reps.length, lang)) },
      ...(most
        ? [
            {
              label: msg('hl_most_flags'),
              value: text(isolateRuns(nameIn(most, lang), lang)),
              sub: text(formatNumber(most.count, lang)),
            },
          ]
        : []),
    ],
  };
}
