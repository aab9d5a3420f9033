import type { ReportEnvelope } from '../../report-wire/envelope';
import type { ReportKey } from '../../report-wire/reportKeys';
import type { ReportFilters } from '../../report-wire/reportPaths';
import type { HeadlineVM } from './headline';
import type { PaperContext, ReportPaper } from './paper';

/** All that the frame has to know of a report. Each report has one, beside its screen. */
export interface ReportKind<Report extends ReportEnvelope> {
  readonly key: ReportKey;
  /** Null for an answer that cannot be read. */
  readonly parse: (body: unknown) => Report | null;
  /** An answer without data gets a short note in place of its body. */
  readonly hasData: (report: Report) => boolean;
  readonly headline: (report: Report, lang: string) => HeadlineVM;
  readonly paper: (report: Report, context: PaperContext) => ReportPaper;
  /** A filter without which there is nothing to ask for. */
  readonly needs?: keyof ReportFilters;
}
