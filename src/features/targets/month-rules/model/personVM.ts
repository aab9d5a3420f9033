/*
 * Describes one person's month, both as a row in a list and as the employee's own page. personVM
 * runs the person's rules through metricVM, splits them into those that apply and the rest, and
 * draws the pill and the reason from that split. verdictVM writes the longer message for the
 * employee alone, and tallyOf counts people by colour. All three take their colour from
 * toneOfStatus, so row, verdict and tally agree.
 */
import { isolate } from '@/core/format/bidi';
import { joined } from '@/core/format/joined';
import { initials, run } from '@/core/format/names';
import { formatNumber } from '@/core/format/numbers';
import type { ViewContext } from '@/core/format/viewContext';
import type { TextKey } from '@/core/lang/i18n';

import type { MonthRulesPerson, MonthStatus } from '../data/monthRules';
import { rulesText } from './counted';
import { isFiring, metricVM, monthOf } from './metricVM';

export type StatusTone = 'red' | 'amber' | 'green';

/**
 * Amber covers both 'warning' and 'close', so those two are also counted together in the tally.
 */
function toneOfStatus(status: MonthStatus): StatusTone {
  if (status === 'deduct') return 'red';
  return status === 'safe' ? 'green' : 'amber';
}

/**
 * Termination counts as a notice here, and only rules that fire are looked at: a skipped rule with
 * a notice leaves the person at a plain warning.
 */
const hasNotice = ({ metrics }: MonthRulesPerson): boolean =>
  metrics.some((rule) => isFiring(rule) && (rule.result === 'notice' || rule.result === 'termination'));

function statusKey(person: MonthRulesPerson, final: boolean): TextKey {
  // Only a deduction and the default case have a separate wording for a closed month. A warning
  // reads the same before and after.
  switch (person.status) {
    case 'deduct':
      return final ? 'monthRules.status_deduct_final' : 'monthRules.status_deduct';
    case 'warning':
      return hasNotice(person) ? 'monthRules.status_notice' : 'monthRules.status_warning';
    case 'close':
      return 'monthRules.status_close';
    default:
      return final ? 'monthRules.status_safe_final' : 'monthRules.status_safe';
  }
}

const statusLabel = (ctx: ViewContext, person: MonthRulesPerson, final: boolean): string =>
  ctx.t(statusKey(person, final));

function trialText(ctx: ViewContext, month: number | null, start: TextKey, later: TextKey): string | null {
  // Null means that the person isn't on trial, and 0 is a real value with a text of its own, so
  // the test is against null and not for truth.
  return month === null ? null : ctx.t(month === 0 ? start : later, { n: formatNumber(month, ctx.lang) });
}

function workdayText(ctx: ViewContext, { days_so_far: n, days_total: m }: MonthRulesPerson): string | null {
  // Both numbers are needed, and a total of zero or less would make "day n of m" meaningless.
  if (n === null || m === null || m <= 0) return null;
  return ctx.t('monthRules.workday', { n: formatNumber(n, ctx.lang), m: formatNumber(m, ctx.lang) });
}

interface Options {
  readonly final: boolean;
  /** Among many people a row counts the rules in place of naming the verdict. */
  readonly wide?: boolean;
}

/** One person's month. */
export function personVM(ctx: ViewContext, person: MonthRulesPerson, { final, wide = false }: Options) {
  const { lang } = ctx;
  const { name, code, role, team, status, trial_month: trial } = person;
  const rules = person.metrics.map((rule) => metricVM(ctx, rule, person, final));
  // Every rule lands in exactly one of the two lists and keeps its order. `safe` means only that
  // the rule doesn't apply: skipped and nearly reached rules are in it too.
  const applied = rules.filter(({ applies }) => applies);
  const safe = rules.filter(({ applies }) => !applies);
  const label = statusLabel(ctx, person, final);
  // Among rules that don't apply, amber comes only from `close`, so this finds the first rule that
  // is nearly reached.
  const nearest = safe.find(({ tone }) => tone === 'amber');
  // The reason names all rules that apply; without any it falls back to the nearest one, and then
  // to the text that all is within limits. With visits and sales both close, only visits, the
  // first, is named. A name that comes out empty gives way to the person's code. `workday` is
  // dropped once the month is final.
  return {
    id: person.employee_id,
    name: run(name, lang) || (code ? isolate(code) : ''),
    initials: initials(name, lang),
    sub: joined(role && isolate(role), run(team, lang)) ?? '',
    team: run(team, lang),
    tone: toneOfStatus(status),
    status,
    statusLabel: label,
    rowPill: wide && status === 'deduct' && applied.length > 0 ? rulesText(ctx, applied.length) : label,
    appliedCount: applied.length,
    trialChip: trialText(ctx, trial, 'monthRules.trial_chip_start', 'monthRules.trial_chip'),
    trialShort: trialText(ctx, trial, 'monthRules.trial_short_start', 'monthRules.trial_short'),
    reason: joined(...applied.map(({ reason }) => reason)) ?? nearest?.reason ?? ctx.t('monthRules.all_within'),
    applied,
    safe,
    noVisitDates: person.no_visit_dates,
    workday: final ? null : workdayText(ctx, person),
  };
}

export type PersonView = ReturnType<typeof personVM>;

export type Tally = Readonly<Record<StatusTone, number>>;

export function tallyOf(people: readonly MonthRulesPerson[]): Tally {
  // Counted by tone and not by status, so the three numbers add up to the number of people.
  const count = (tone: StatusTone) => people.filter(({ status }) => toneOfStatus(status) === tone).length;
  return { red: count('red'), amber: count('amber'), green: count('green') };
}

/**
 * Each pair holds the wording for an open month first and for a closed one second; verdictVM takes
 * them apart in that order.
 */
const WARNED = {
  warning: ['monthRules.verdict_warning', 'monthRules.verdict_warning_final'],
  notice: ['monthRules.verdict_notice', 'monthRules.verdict_notice_final'],
} as const;

/** What the employee's own month comes to. */
export function verdictVM(
  ctx: ViewContext,
  person: MonthRulesPerson,
  { final, month: period }: { readonly final: boolean; readonly month: string },
): { readonly tone: StatusTone; readonly title: string; readonly body: string } {
  const { t } = ctx;
  const { status, metrics, days_total: total, days_so_far: soFar } = person;
  const month = monthOf(ctx, period);
  const tone = toneOfStatus(status);
  switch (status) {
    case 'deduct': {
      // The same test that fills `applied` in personVM, so the number here matches the list of
      // rules shown.
      const rules = rulesText(ctx, metrics.filter(isFiring).length);
      if (final)
        return {
          tone,
          title: t('monthRules.verdict_deduct_final', { month }),
          body: t('monthRules.verdict_deduct_final_body', { rules }),
        };
      // Work days left, 26 - 20 = 6 for instance. An unknown count becomes 0, and 0 or less leaves
      // the sentence out. A final month has returned before this point.
      const left = total === null || soFar === null ? 0 : total - soFar;
      const rest = left > 0 ? ` ${t('monthRules.verdict_days_left', { n: formatNumber(left, ctx.lang) })}` : '';
      return {
        tone,
        title: t('monthRules.verdict_deduct'),
        body: t('monthRules.verdict_deduct_body', { rules }) + rest,
      };
    }
    case 'warning': {
      const [open, closed] = WARNED[hasNotice(person) ? 'notice' : 'warning'];
      return { tone, title: t(final ? closed : open, { month }), body: t('monthRules.verdict_warning_body') };
    }
    case 'close':
      return { tone, title: t('monthRules.verdict_close'), body: t('monthRules.verdict_close_body') };
    default:
      return {
        tone,
        title: t(final ? 'monthRules.verdict_safe_final' : 'monthRules.verdict_safe', { month }),
        body: '',
      };
  }
}
