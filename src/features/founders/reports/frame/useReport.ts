import type { CachedRead } from '@/core/feature/useCachedRead';

import type { FoundersPeriod } from '../../copy/period';
import { OF_TODAY, useLive } from '../../data/get';
import { foundersKeys } from '../../data/keys';
import type { ReportEnvelope } from '../../report-wire/envelope';
import { type ReportFilters, reportPath } from '../../report-wire/reportPaths';
import type { ReportKind } from './ReportKind';

export interface ReportQuery {
  readonly filters: ReportFilters;
  /** Null for the report's own. */
  readonly period: FoundersPeriod | null;
  readonly compare?: boolean;
}

/** The last answer stays, dimmed, while one for other filters or another period is on its way. */
export function useReport<Report extends ReportEnvelope>(
  { key, parse, needs }: ReportKind<Report>,
  { filters, period, compare = false }: ReportQuery,
): CachedRead<Report> {
  const path = needs && !filters[needs] ? null : reportPath(key, filters, period, compare);
  return useLive(foundersKeys.report(key), path, { parse, dim: true, ...OF_TODAY });
}
