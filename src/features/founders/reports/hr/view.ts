/*
 * Turns the parsed HR report into texts, icons and tones. hrVM serves both screen and paper, while
 * hrHeadline gives the short summary with its own tiles. Both are pure functions of report and
 * language; whatever is still copy is turned into text by the caller.
 */
import { formatNumber } from '@/core/format/numbers';
import { sumOf } from '@/core/format/sumOf';
import type { IconName } from '@/ui/icon/glyphs';

import { counted } from '../../copy/amounts';
import { type FoundersCopy, joinCopy, msg, text } from '../../copy/copy';
import { compactIqdCopy, numText } from '../../copy/figures';
import type { HeadlineVM } from '../frame/headline';
import type { HrReport, HrWaiting } from './parse';

/**
 * A code added to the parser's list fails the type check here until it has an icon.
 */
const ICON = {
  leave: 'clock',
  reimbursement: 'doc',
  hr_request: 'doc',
  bonus: 'cash',
} as const satisfies Readonly<Record<HrWaiting['code'], IconName>>;

export interface HrVM {
  readonly staff: number | null;
  readonly tiles: { readonly staff: string; readonly working: string; readonly onLeave: string };
  readonly waiting: readonly {
    readonly code: HrWaiting['code'];
    readonly icon: IconName;
    readonly title: FoundersCopy;
    /**
     * Made of the age of the oldest request and the sum in dinars, each only if it is known.
     */
    readonly sub: FoundersCopy | null;
    readonly count: string;
  }[];
  readonly teams: readonly {
    /**
     * The name with its place in the list, because names can repeat: two teams called A become A-0
     * and A-1.
     */
    readonly key: string;
    readonly team: string;
    readonly people: string;
    /**
     * Rounded for display, whereas `tone` comes from the unrounded score. Both are null when there
     * is no score.
     */
    readonly score: string | null;
    readonly tone: ScoreTone | null;
  }[];
  readonly missing: { readonly title: FoundersCopy; readonly sub: FoundersCopy | null } | null;
}

type ScoreTone = 'ok' | 'warn' | 'bad';

/** By the score as it is, not as it shows: 84.6 reads as 85 and is no good one yet. */
export function scoreTone(score: number | null): ScoreTone | null {
  if (score === null) return null;
  if (score >= 85) return 'ok';
  // 70 is still 'warn', 69.9 is already 'bad'.
  return score >= 70 ? 'warn' : 'bad';
}

/**
 * Missing roles lead and missing phones follow. With 3 and 4, the title counts 3 roles and the sub
 * 4 phones; with 0 and 4, the phones move up to the title and there is no sub. An unknown number
 * counts as 0, and when both are 0 the result is null, which removes the section.
 */
function missingOf({ missing }: HrReport, lang: string): HrVM['missing'] {
  const [noRole, noPhone] = [missing?.no_role ?? 0, missing?.no_phone ?? 0];
  if (noRole === 0) return noPhone === 0 ? null : { title: counted(lang, 'no_phone', noPhone), sub: null };
  return {
    title: counted(lang, 'no_role', noRole),
    sub: noPhone > 0 ? counted(lang, 'no_phone_also', noPhone) : null,
  };
}

export function hrVM(report: HrReport, lang: string): HrVM {
  const { today, waiting, teams } = report;
  return {
    staff: today?.staff ?? null,
    tiles: {
      staff: numText(today?.staff, lang),
      working: numText(today?.working, lang),
      onLeave: numText(today?.on_leave, lang),
    },
    waiting: waiting.map(({ code, count, oldest_days: days, sum_iqd: sum }) => ({
      code,
      icon: ICON[code],
      title: counted(lang, `wait_${code}`, count),
      sub: joinCopy([
        days === null ? null : msg('oldest_waiting', { days: counted(lang, 'n_days', days) }),
        sum === null ? null : compactIqdCopy(lang, sum),
      ]),
      count: formatNumber(count, lang),
    })),
    teams: teams.map(({ team, people, visit_score: score }, at) => ({
      key: `${team}-${at}`,
      team,
      people: numText(people, lang),
      score: score === null ? null : formatNumber(Math.round(score), lang),
      tone: scoreTone(score),
    })),
    missing: missingOf(report, lang),
  };
}

export function hrHeadline({ today, waiting }: HrReport, lang: string): HeadlineVM {
  const staff = today?.staff ?? null;
  // Counts requests, not kinds of request: 2 for leave and 3 for bonus give 5. Any open request
  // turns the tile to 'warn'.
  const open = sumOf(waiting, ({ count }) => count);
  return {
    label: msg('hl_hr'),
    value: text(numText(today?.working, lang)),
    sub: staff === null ? null : msg('hl_of_staff', { n: formatNumber(staff, lang) }),
    tiles: [
      { label: msg('hl_on_leave'), value: text(numText(today?.on_leave, lang)) },
      { label: msg('hl_waiting'), value: text(formatNumber(open, lang)), tone: open > 0 ? 'warn' : null },
    ],
  };
}
