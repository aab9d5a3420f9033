/*
 * Lays the field report out for paper as tiles and HTML sections. It goes through the same fieldVM
 * as the screen, so both show the same figures, and takes its column sums from the parsed report.
 */
import { formatNumber } from '@/core/format/numbers';
import { sumOf } from '@/core/format/sumOf';
import { columnsSvg } from '@/ui/paper/chartSvg';
import { sectionHtml } from '@/ui/paper/reportPage';

import { type PaperContext, type ReportPaper, table } from '../frame/paper';
import type { FieldReport } from './parse';
import { fieldVM } from './view';

/**
 * Without days the chart's section gets an empty body. Chart values are formatted in English
 * whatever the report's language.
 */
export function fieldPaper(report: FieldReport, context: PaperContext): ReportPaper {
  const { t, r, lang } = context;
  // A missing done leaves its tile with a dash. The average is rendered first, so its absence
  // shows as an empty string and is caught with || instead of ??.
  const { done, avg, days, flags, reps } = fieldVM(report, lang);
  // Sums visits over the flags once, for both the flags tile and the foot of the rules table, so
  // the two agree.
  const flagged = formatNumber(
    sumOf(report.flags, ({ visits }) => visits),
    lang,
  );
  const total = t('founders.total');
  return {
    tiles: [
      { label: t('founders.visits_done'), value: done?.big ?? '—', note: r(done?.sub) },
      { label: t('founders.avg_visit'), value: r(avg.big) || '—', note: r(avg.sub), tone: 'down' },
      { label: t('founders.flags'), value: flagged },
    ],
    sections: [
      sectionHtml(
        t('founders.visits_per_day'),
        days ? columnsSvg(days.labels, days.values, (value) => formatNumber(value, 'en'), days.hi) : '',
      ),
      sectionHtml(
        t('founders.look_wrong'),
        table(context, flags, [
          ['col_rule', ({ title }) => r(title), total],
          ['col_visits', ({ count }) => count, flagged],
          ['col_reps', (flag) => flag.reps],
        ]),
      ),
      sectionHtml(
        t('founders.reps'),
        table(context, reps, [
          ['col_rep', ({ name }) => name, total],
          ['col_done', (rep) => rep.done],
          ['col_avg', (rep) => r(rep.avg)],
          [
            'col_flags',
            (rep) => rep.flags,
            formatNumber(
              sumOf(report.reps, (rep) => rep.flags),
              lang,
            ),
          ],
        ]),
      ),
    ],
  };
}
