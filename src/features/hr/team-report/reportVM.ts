/*
 * Turns report values into display strings, leaving out a period or month that has no label.
 */
import { serverText, tx, type ViewContext } from '@/core/format/viewContext';

import { REPORT_PERIODS, type ReportPeriod } from '../links';
import type { TeamReportSummary } from './report';

export const periodChips = (ctx: ViewContext, selected: ReportPeriod) =>
  REPORT_PERIODS.flatMap((value) => {
    const label = tx(ctx, `team_request.report_${value}`);
    return label ? [{ value, label, selected: value === selected }] : [];
  });

/** With one decimal at most. */
export const scoreText = (score: number): string => String(Math.round(score * 10) / 10);

/** The last half year. */
export const trendBars = (ctx: ViewContext, trend: TeamReportSummary['trend']) =>
  trend.slice(-6).flatMap(({ month, score }) => {
    // Number drops the leading zero, so "2025-03" asks for month_chip_3. The cut to six comes
    // first, in the order received, so an unlabelled month is not replaced by an earlier one.
    const label = serverText(ctx, `common.month_chip_${Number(month.slice(5))}`);
    return label ? [{ month, label, score: scoreText(score) }] : [];
  });
