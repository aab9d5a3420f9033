import { routeParams } from '../../report-wire/reportPaths';
import type { ReportTarget } from '../saved/savedReport';

/** What a question from a report is about, as the assistant takes it. */
export const askContext = ({ key, filters, period }: ReportTarget) =>
  ({ kind: 'report', key, params: routeParams(key, filters, period) }) as const;
