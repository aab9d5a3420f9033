/*
 * Builds the printable form of the pharmacies report: three tiles, then sections for the monthly
 * chart, the provinces and the stopped pharmacies. It goes through the same pharmaciesVM as the
 * screen, so both show the same texts. The sum under the provinces is taken from the raw report,
 * because the view holds counts that are already formatted.
 */
import { formatNumber } from '@/core/format/numbers';
import { sumOf } from '@/core/format/sumOf';
import { lineSvg } from '@/ui/paper/chartSvg';
import { noteHtml, sectionHtml } from '@/ui/paper/reportPage';

import { counted } from '../../copy/amounts';
import { REPORT_COLORS } from '../../kit/palette';
import { type PaperContext, type ReportPaper, table } from '../frame/paper';
import type { PharmaciesReport } from './parse';
import { pharmaciesVM } from './view';

export function pharmaciesPaper(report: PharmaciesReport, context: PaperContext): ReportPaper {
  const { t, r, lang } = context;
  const { ordering, added, stopped, trend, provinces, stoppedList } = pharmaciesVM(report, lang);
  const { rows } = stoppedList;
  // A total that was not sent falls back to the number of rows, and the list then does not count
  // as cut.
  const total = stoppedList.total ?? rows.length;
  // With 1 row and a total of 40 the note below the table says that 1 of 40 are shown. The note
  // also needs at least one row.
  const isCut = total > rows.length;
  const counts = { shown: formatNumber(rows.length, lang), total: formatNumber(total, lang) };
  return {
    tiles: [
      { label: t('founders.ordering'), value: ordering },
      { label: t('founders.new_label'), value: added?.text ?? '—' },
      { label: t('founders.stopped_label'), value: stopped?.text ?? '—' },
    ],
    sections: [
      sectionHtml(
        t('founders.ordering_each_month'),
        trend ? lineSvg(trend.labels, trend.values, REPORT_COLORS.trust, (tick) => formatNumber(tick, 'en')) : '',
      ),
      sectionHtml(
        t('founders.by_province'),
        table(context, provinces, [
          ['col_province', ({ name }) => name, t('founders.total')],
          [
            'col_pharmacies',
            ({ value }) => value,
            formatNumber(
              sumOf(report.provinces, ({ count }) => count),
              lang,
            ),
          ],
          ['col_vs_before', ({ delta }) => delta?.text],
        ]),
      ),
      sectionHtml(
        t('founders.stopped_ordering'),
        table(context, rows, [
          ['col_pharmacy', ({ title }) => title, r(counted(lang, 'total_pharmacies', total))],
          ['col_details', ({ sub }) => r(sub)],
        ]) + noteHtml(isCut && rows.length > 0 ? t('founders.drill_more', counts) : null),
      ),
    ],
  };
}
