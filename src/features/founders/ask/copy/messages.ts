/*
 * Words what surrounds the answers: the budget line, the lines under past questions, the reasons a
 * question could not be sent, and the start of a question asked from a row. Most functions return
 * copy for the caller to render, and null where there is nothing to say. Days are counted in
 * Baghdad time, and budget amounts share one dollar format.
 */
import { isolateFigure, stripIsolates } from '@/core/format/bidi';
import { baghdadDay, dayDiff } from '@/core/format/days';
import { formatNumber, plain } from '@/core/format/numbers';

import { counted } from '../../copy/amounts';
import { type FoundersCopy, joinCopy, msg, text } from '../../copy/copy';
import { shortDate } from '../../copy/dates';
import { clock } from '../../copy/figures';
import { reportTitle } from '../../report-wire/reportCopy';
import { isReportKey } from '../../report-wire/reportKeys';
import type { AskBudget } from '../data/question';
import type { SendFailure } from '../data/sendFailure';
import { type AskContext, MAX_QUESTION } from '../wire';

// What the assistant's screens say around the answers.

export const usdText = (amount: number, lang: string): string => isolateFigure(`$${plain(amount, 2)}`, lang);

/**
 * Without a budget or a readable reset date it says that the budget is used up, but not until
 * when.
 */
const usedUp = (budget: AskBudget | null, lang: string): FoundersCopy => {
  const date = shortDate(lang, budget?.resets_at);
  return date ? msg('ask_budget_until', { date }) : msg('ask_budget_used');
};
const budgetRefusedCopy = usedUp;

/** From this share of the month's budget on it is worth a word. */
const NEAR = 0.8;

export function budgetLineCopy(budget: AskBudget | null, lang: string): FoundersCopy | null {
  if (!budget) return null;
  // Asked before the amounts, so a blocked budget is reported even when its figures are missing.
  if (budget.blocked) return usedUp(budget, lang);
  const { spent_usd: spent, cap_usd: cap } = budget;
  // With a cap of 50 the line appears from 40 on. Unknown spending or a cap of zero or null has no
  // share to measure, so nothing is said.
  if (spent === null || !cap || spent < cap * NEAR) return null;
  return msg('ask_budget_near', { spent: usdText(spent, lang), cap: usdText(cap, lang) });
}

/** Today, yesterday or the date. */
function dayCopy(at: string | null, lang: string, now: number): FoundersCopy | null {
  if (!at) return null;
  // Compares calendar days, not hours: 20:30 and 21:30 UTC are an hour apart, but are 23:30 and
  // 00:30 in Baghdad, and so yesterday and today.
  const days = dayDiff(baghdadDay(at), baghdadDay(now));
  if (days === 0) return msg('ask_day_today');
  if (days === 1) return msg('ask_day_yesterday');
  const date = shortDate(lang, at);
  return date ? text(date) : null;
}

interface LogSub {
  readonly at: string | null;
  readonly sources: number | null;
  readonly cost: number | null;
}

export function logSubCopy({ at, sources, cost }: LogSub, lang: string, now: number): FoundersCopy | null {
  const [day, time] = [dayCopy(at, lang, now), at && clock(at, lang)];
  // The time stands just beside a day, never by itself. Null means unknown and leaves its part
  // out, while 0 sources or a cost of 0 is still said.
  return joinCopy([
    day && time ? { join: [day, text(time)], sep: ' ' } : day,
    sources === null ? null : counted(lang, 'ask_sources_n', sources),
    cost === null ? null : text(usdText(cost, lang)),
  ]);
}

interface RecentSub {
  readonly who: string | null;
  readonly at: string | null;
  readonly files: number;
}

/**
 * Unlike the sources above, files are a plain count, and 0 leaves the part out.
 */
export const recentSubCopy = ({ who, at, files }: RecentSub, lang: string, now: number): FoundersCopy | null =>
  joinCopy([who ? text(who) : null, dayCopy(at, lang, now), files > 0 ? counted(lang, 'ask_files_n', files) : null]);

/**
 * A refusal for budget reads the same as the budget line of a blocked one. Kinds without a case
 * here get the general failure text.
 */
export function sendFailureCopy(failure: SendFailure, lang: string): FoundersCopy {
  switch (failure.kind) {
    case 'budget':
      return budgetRefusedCopy(failure.budget, lang);
    case 'too_long':
      return msg('ask_too_long', { max: formatNumber(MAX_QUESTION, lang) });
    case 'unavailable':
      return msg('ask_unavailable');
    case 'offline':
      return msg('ask_offline');
    default:
      return msg('ask_send_failed');
  }
}

/** The server learns which report a question is about, but not which row of it: so the question begins with the row. */
export function rowToAskAbout(
  context: AskContext | null,
  label: string | null,
  r: (copy: FoundersCopy) => string,
): string {
  if (!label || context?.kind !== 'report' || !isReportKey(context.key)) return '';
  // A label that is just the report's title would repeat the context. The rendered title loses its
  // direction marks first, or equal words would not match. On the hr report, "Karkh" gives "Karkh:
  // ".
  return label === stripIsolates(r(reportTitle(context.key))) ? '' : `${label}: `;
}
