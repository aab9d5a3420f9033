/*
 * Turns one measured rule into what a screen shows: a tone, a status pill, the figure with its
 * limit, and short wordings. metricVM takes the verdict from verdictOf and the figures from
 * figuresOf, then passes the formatted value on to wordsOf, so the figure reads the same in each
 * place. isFiring is shared with the person's view, which uses it to part the rules that apply
 * from the rest.
 */
import { periodMonth, weekdayName, weekdayOf } from '@/core/format/days';
import { joined } from '@/core/format/joined';
import { formatNumber, formatPercent } from '@/core/format/numbers';
import type { ViewContext } from '@/core/format/viewContext';
import type { TextKey } from '@/core/lang/i18n';

import { clampPct } from '../../kpi/kpiTexts';
import type { MetricName, MonthRuleMetric, MonthRulesPerson } from '../data/monthRules';
import { daysText } from './counted';

export type RuleTone = 'red' | 'amber' | 'green' | 'info' | 'grey';

const LABELS: Readonly<Record<MetricName, TextKey>> = {
  visit_pct: 'monthRules.m_visit_pct',
  target_pct: 'monthRules.m_target_pct',
  no_visit_days: 'monthRules.m_no_visit_days',
  strong_findings: 'monthRules.m_strong_findings',
  other_phone_visits: 'monthRules.m_other_phone_visits',
  warning_count: 'monthRules.m_warning_count',
  notice_count: 'monthRules.m_notice_count',
};
/** Those that are shares of a target. */
const SHARES: Readonly<Partial<Record<MetricName, TextKey>>> = {
  visit_pct: 'monthRules.s_visit_pct',
  target_pct: 'monthRules.s_target_pct',
};
/**
 * Results that lower pay. They all lead to the same red verdict, so the kind of deduction can't be
 * told from the pill.
 */
const DEDUCTIONS: ReadonlySet<string> = new Set(['deduct_pct', 'deduct_days', 'deduct_day_pay', 'deduct_amount']);

const isDeduction = (result: string | null): boolean => result !== null && DEDUCTIONS.has(result);
/**
 * A skipped rule doesn't fire, even when it carries a result.
 */
export const isFiring = ({ result, skip }: MonthRuleMetric): boolean => result !== null && !skip;

/** The month's name, of a day too. */
export const monthOf = (ctx: ViewContext, period: string): string => periodMonth(ctx.t, period.slice(0, 7), ctx.now);

function verdictOf({ skip, result, close }: MonthRuleMetric, final: boolean): readonly [RuleTone, TextKey] {
  // Skip is looked at before the result, so a person on trial reads as exempt even where the rule
  // has a result. `close` comes last and matters only for a rule with no result.
  if (skip) return skip === 'trial' ? ['info', 'monthRules.status_exempt'] : ['grey', 'monthRules.status_not_measured'];
  if (isDeduction(result)) return ['red', final ? 'monthRules.status_deduct_final' : 'monthRules.status_deduct'];
  if (result === 'termination') return ['red', 'monthRules.status_termination'];
  if (result) return ['amber', result === 'notice' ? 'monthRules.status_notice' : 'monthRules.status_warning'];
  if (close) return ['amber', 'monthRules.status_close_short'];
  return ['green', final ? 'monthRules.status_safe_final' : 'monthRules.status_safe'];
}

/** The figure and its limit, each as the rule counts. */
function figuresOf(ctx: ViewContext, { metric, value, limit, operator }: MonthRuleMetric) {
  const { t, lang } = ctx;
  const plain = value === null ? null : formatNumber(value, lang);
  switch (metric) {
    case 'visit_pct':
    case 'target_pct': {
      // With 'lt' or 'lte' the rule fires below its limit, so the limit is worded as the least to
      // reach: 'lt' and 70 give "at least 70%". Any other operator makes it a maximum.
      const least = operator === 'lt' || operator === 'lte';
      const bound = limit === null ? null : formatPercent(limit, lang);
      return {
        value: value === null ? null : formatPercent(value, lang),
        limit: bound && `${t(least ? 'monthRules.min_limit' : 'monthRules.max_limit')} ${bound}`,
      };
    }
    case 'no_visit_days':
      return { value: value === null ? null : daysText(ctx, value), limit: null };
    case 'warning_count':
    case 'notice_count':
      // The limit goes into the value itself, as in "2 of 3", and is returned as null so that it
      // isn't shown twice.
      return {
        value:
          plain !== null && limit !== null
            ? t('monthRules.value_of_limit', { value: plain, limit: formatNumber(limit, lang) })
            : plain,
        limit: null,
      };
    default:
      // A limit of zero is left out, as is a missing one.
      return {
        value: plain,
        limit: limit && limit > 0 ? `${t('monthRules.limit')} ${formatNumber(limit, lang)}` : null,
      };
  }
}

/** The rule in a few words; `chip` has no room for the limit. */
function wordsOf(ctx: ViewContext, { metric, value, limit }: MonthRuleMetric, label: string, shown: string | null) {
  const { t, lang } = ctx;
  const share = SHARES[metric];
  if (share) {
    // The chip stops at the figure, as in "Sales 50%", and the reason goes on to "Sales 50% ·
    // limit 70%". `trim` removes the space left over when there is no figure.
    const chip = `${t(share)} ${shown ?? ''}`.trim();
    const bound = limit === null ? '' : ` · ${t('monthRules.limit')} ${formatPercent(limit, lang)}`;
    return { chip, reason: chip + bound };
  }
  // The general wording, replaced below for two kinds of rule: days without visits have a sentence
  // that holds the count, with a missing value read as 0, and warnings and notices put the figure
  // right after the label.
  let reason = joined(label, shown) ?? '';
  if (metric === 'no_visit_days') reason = t('monthRules.s_no_visit_days', { days: daysText(ctx, value ?? 0) });
  if (metric === 'warning_count' || metric === 'notice_count') reason = `${label} ${shown ?? ''}`.trim();
  return { chip: reason, reason };
}

/** One rule as it stands for one person. No amount of a deduction is ever shown. */
export function metricVM(ctx: ViewContext, rule: MonthRuleMetric, person: MonthRulesPerson, final: boolean) {
  const { metric, value, limit, skip } = rule;
  const label = ctx.t(LABELS[metric]);
  const [tone, pill] = verdictOf(rule, final);
  const figures = figuresOf(ctx, rule);
  // Only shares get a bar or a projected note. Fill and marker are both clamped, so 130 against a
  // limit of 80 fills the bar to 100 with the marker at 80.
  const isShare = metric in SHARES;
  // The dates belong to the person, not to the rule, so they are attached only to the rule that
  // counts them.
  const dates = metric === 'no_visit_days' ? person.no_visit_dates : [];
  // `raw` keeps the unformatted number for later checks, while the spread of `figures` supplies
  // `value` and `limit` as texts. `applies` is what personVM sorts the rules by.
  return {
    key: metric,
    label,
    raw: value,
    ...figures,
    tone,
    pill: ctx.t(pill),
    applies: isFiring(rule),
    bar: isShare && value !== null ? { fill: clampPct(value), marker: limit === null ? null : clampPct(limit) } : null,
    projected: isShare && rule.projected ? ctx.t('monthRules.projected') : null,
    skipNote: skip === 'trial' ? ctx.t('monthRules.trial_note') : null,
    dates: dates.map((date) => ({
      date,
      day: formatNumber(Number(date.slice(8, 10)), ctx.lang),
      weekday: weekdayName(ctx.t, weekdayOf(date)),
    })),
    ...wordsOf(ctx, rule, label, figures.value),
  };
}

export type MetricView = ReturnType<typeof metricVM>;
