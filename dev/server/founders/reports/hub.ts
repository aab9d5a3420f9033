import { periodFromParams, periodParams } from '../../../../src/features/founders/copy/period';
import { HUB_KEYS } from '../../../../src/features/founders/report-wire/reportKeys';
import { resolveFor } from '../../../../src/features/founders/reports/frame/periods';
import type { Json, State } from '../../area';
import { dayAt } from '../../sampleTime';
import { askedOf, type FoundersReport, freshnessOf, type Lang } from './report';

/** Every report's first figures. The period goes to those that take it, as when the report is opened from here. */
export function hubOf(reports: readonly FoundersReport[], state: State, lang: Lang, query: URLSearchParams): Json {
  const period = periodFromParams(Object.fromEntries(query));
  const listed = reports.filter(({ key }) => HUB_KEYS.includes(key));
  return {
    reports: listed.map((report) => {
      const own = period && resolveFor(report.key, period, dayAt(state));
      const asked = askedOf(report, { state, lang, params: new URLSearchParams(periodParams(own)) });
      return { key: report.key, period: asked.period, ...report.hub?.(asked) };
    }),
    freshness: freshnessOf(state, [...new Set(listed.flatMap(({ sources }) => sources))]),
    period,
  };
}
