import type { ReportKey } from '../../../../src/features/founders/report-wire/reportKeys';
import type { Ask, Json, State } from '../../area';
import { ledgerSpan } from '../../company/ledger';
import type { Sheet } from '../../core/workbook';
import { type Period, type Periods, readPeriod, spanBefore, TODAY } from '../period';

export type Lang = 'ar' | 'en';

export interface Asked {
  readonly state: State;
  /** Of single texts, such as a job title, and of a workbook's heads. */
  readonly lang: Lang;
  /** The report's filters, as they were sent. */
  readonly params: URLSearchParams;
  readonly period: Period;
}

/** A report as the server makes it: one entry in `reports.ts`. */
export interface FoundersReport {
  readonly key: ReportKey;
  readonly sources: readonly (keyof typeof AGES)[];
  /** None for a report that is always as of today. */
  readonly periods?: Periods;
  /** All but what every report has: `answerOf` adds that. */
  readonly body: (asked: Asked) => Json;
  /** For a report that can be compared: the same figures as in `body`, of another period. */
  readonly totals?: (asked: Asked) => Json;
  /** Its line in the list of reports: `headline`, `spark` and `badge`. */
  readonly hub?: (asked: Asked) => Json;
  /** Its workbook: a sheet for each table of the report. */
  readonly sheets: (asked: Asked) => readonly Sheet[];
}

/** How many minutes ago each source was read. */
const AGES = { alpha: 35, vendaro: 10, repzo: 25, ams: 9 * 24 * 60, hr: 5, stock: 7 * 60 } as const;

export const langOf = ({ headers }: Pick<Ask, 'headers'>): Lang =>
  headers['accept-language']?.startsWith('en') ? 'en' : 'ar';

export const askedOf = (
  { periods = TODAY }: FoundersReport,
  { state, lang, params }: Omit<Asked, 'period'>,
): Asked => ({ state, lang, params, period: readPeriod(state, params, periods) });

export const freshnessOf = (state: State, sources: FoundersReport['sources']): Json =>
  Object.fromEntries(sources.map((name) => [name, new Date(state.now() - AGES[name] * 60_000).toISOString()]));

function compared({ totals }: FoundersReport, asked: Asked): Json {
  if (!totals || asked.params.get('compare') !== 'prev') return {};
  const before = spanBefore(asked.period);
  if (before.from < ledgerSpan(asked.state).from) return { compare_unavailable: 'before_first_day' };
  return { compare: { basis: 'prev', ...before, ...totals({ ...asked, period: { rule: null, ...before } }) } };
}

export const answerOf = (report: FoundersReport, asked: Asked): Json => ({
  period: asked.period,
  freshness: freshnessOf(asked.state, report.sources),
  ...report.body(asked),
  ...compared(report, asked),
});
