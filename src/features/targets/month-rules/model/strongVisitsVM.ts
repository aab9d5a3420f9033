/*
 * Prepares the list of visits behind the figure of strong findings. canOpenStrongVisits decides
 * from the rule's view and the two ids whether the list is offered, and strongVisitsVM turns the
 * parsed visits into rows with a date, a client and the problems found.
 */
import { isolate } from '@/core/format/bidi';
import { weekdayName, weekdayOf } from '@/core/format/days';
import { formatNumber } from '@/core/format/numbers';
import type { ViewContext } from '@/core/format/viewContext';

import type { MonthRules } from '../data/monthRules';
import type { StrongVisits } from '../data/strongVisits';
import { type MetricView, monthOf } from './metricVM';

/** Only a leader looks at the visits behind the figure, and never at their own. */
export function canOpenStrongVisits(
  { key, raw }: Pick<MetricView, 'key' | 'raw'>,
  scope: MonthRules['scope'],
  personId: string,
  viewerId: string | null,
): boolean {
  // Tests the raw number and not its formatted text; a missing one counts as 0, and there is
  // nothing to open.
  return key === 'strong_findings' && scope !== 'self' && personId !== viewerId && (raw ?? 0) > 0;
}

/** `reasonOf`: what a rule found, where the app knows the rule. */
export function strongVisitsVM(
  ctx: ViewContext,
  { month, visits }: StrongVisits,
  reasonOf: (code: string) => string | null,
) {
  const { t, lang } = ctx;
  // A repeated client has its own text here, other codes are asked of `reasonOf`, and what that
  // doesn't know gets a general text. Duplicates are removed after this step, so two unknown codes
  // show as one problem.
  const textOf = (code: string) =>
    code === 'SAME_CLIENT_TWICE'
      ? t('monthRules.reason_same_client')
      : (reasonOf(code) ?? t('monthRules.reason_unknown'));
  // Only the first entry with a given id becomes a row, and the codes of later ones are not merged
  // into it. The key holds the place in the incoming list: a, a, b gives 'a:0' and 'b:2'.
  const rows = visits.flatMap(({ visit_id: id, business_day: day, client_name: client, rule_codes: codes }, at) =>
    visits.findIndex((other) => other.visit_id === id) === at
      ? [
          {
            key: `${id}:${at}`,
            visitId: id,
            date: `${weekdayName(t, weekdayOf(day))} ${formatNumber(Number(day.slice(8, 10)), lang)} ${monthOf(ctx, day)}`,
            client: client && isolate(client),
            problems: [...new Set(codes.map(textOf))],
          },
        ]
      : [],
  );
  // The count is that of the rows, after repeated visits are dropped, so it can be lower than the
  // number received.
  return {
    title: t('monthRules.m_strong_findings'),
    month: `${monthOf(ctx, month)} ${month.slice(0, 4)}`,
    count: formatNumber(rows.length, lang),
    rows,
  };
}

export type StrongVisitsView = ReturnType<typeof strongVisitsVM>;
