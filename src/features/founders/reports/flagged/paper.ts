/*
 * Builds the printed form of the flagged report, one tile and one table, from flaggedVM without a
 * representative, so no visit of the report is filtered out.
 */
import { formatNumber } from '@/core/format/numbers';
import { sectionHtml } from '@/ui/paper/reportPage';

import { counted } from '../../copy/amounts';
import { nameIn } from '../../data/readers';
import { type PaperContext, type ReportPaper, table } from '../frame/paper';
import type { FlaggedReport } from './parse';
import { flaggedVM, visitWhen } from './view';

export function flaggedPaper(report: FlaggedReport, context: PaperContext): ReportPaper {
  const { r, lang } = context;
  const { title, total, visits } = flaggedVM(report, lang);
  // The tile shows the report's total, the table's own count the rows in it. They differ when the
  // report brings fewer visits than it counts.
  return {
    tiles: [{ label: r(title), value: formatNumber(total, lang) }],
    sections: [
      sectionHtml(
        r(title),
        table(context, visits, [
          ['col_pharmacy', (row) => row.title, r(counted(lang, 'total_visits', visits.length))],
          ['col_rep', ({ visit }) => nameIn(visit.rep, lang)],
          ['col_when', ({ visit }) => visitWhen(visit.at, lang) ?? '—'],
          ['col_minutes', ({ minutes }) => r(minutes) || '—'],
          ['col_distance', ({ distance }) => r(distance) || '—'],
        ]),
      ),
    ],
  };
}
