/*
 * Builds the filter bar of a report and the period sheet behind it from the state that the caller
 * holds. Only whether the sheet is open lives here. A press on the period chip opens the sheet,
 * and what is picked there goes straight to the setters of that state, which brings a new label
 * and a new answer.
 */
import { type ReactNode, useState } from 'react';

import { baghdadDay } from '@/core/format/days';
import { clock } from '@/platform/clock/clock';

import { samePeriod } from '../../copy/period';
import { type BoardCopy, useBoardCopy } from '../../copy/useBoardCopy';
import { DEFAULT_PERIOD, type ReportKey } from '../../report-wire/reportKeys';
import { FilterBar, type FilterChip } from './FilterBar';
import { PERIOD_SUPPORT, periodChipCopy } from './periods';
import { PeriodSheet } from './PeriodSheet';
import type { ReportState } from './useReportState';

function periodLabel({ t, lang, r }: BoardCopy, { period, compare }: ReportState<unknown>): string {
  // When the period has no text of its own, the general word for a period stands in.
  const label = r(periodChipCopy(period, lang, baghdadDay(clock.now()))) || t('founders.fb_period');
  return compare ? `${label} · ${t('founders.fb_vs_prev_short')}` : label;
}

/** The bar of a report, null for one that cannot be narrowed, and the sheet that its period chip opens. */
export function useReportFilters(
  key: ReportKey,
  state: ReportState<unknown>,
  extraChips: readonly FilterChip[] = [],
): { readonly bar: ReactNode; readonly sheets: ReactNode } {
  const copy = useBoardCopy();
  const [open, setOpen] = useState(false);
  const support = PERIOD_SUPPORT[key];
  const { q, period, compare } = state;
  // A report without an entry in PERIOD_SUPPORT has no period chip, only what the caller adds.
  const chips: readonly FilterChip[] = support
    ? [
        {
          key: 'period',
          icon: 'cal',
          label: periodLabel(copy, state),
          active: compare || !samePeriod(period, DEFAULT_PERIOD[key] ?? null),
          onPress: () => setOpen(true),
        },
        ...extraChips,
      ]
    : extraChips;
  // Busy only while a newer answer is fetched over an existing one, not during the first load.
  return {
    bar: chips.length > 0 ? <FilterBar chips={chips} busy={q.isFetching && !q.isPending} /> : null,
    sheets: support && (
      <PeriodSheet
        visible={open}
        support={support}
        value={period}
        compare={compare}
        onApply={state.setPeriod}
        onCompare={state.setCompare}
        onClose={() => setOpen(false)}
      />
    ),
  };
}
