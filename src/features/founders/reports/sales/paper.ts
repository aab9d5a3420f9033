/*
 * Builds the printable form of the sales report from the same salesVM as the screen: tiles for the
 * stores and channel orders, then charts, the brand table and the channel table. Blocks that the
 * report lacks become empty strings or no tiles. Sums go back to the raw report, because the
 * view's values are texts.
 */
import { formatNumber } from '@/core/format/numbers';
import { sumOf } from '@/core/format/sumOf';
import { lineSvg } from '@/ui/paper/chartSvg';
import { sectionHtml } from '@/ui/paper/reportPage';

import { storeCopy } from '../../copy/amounts';
import { millions, pctText } from '../../copy/figures';
import { type PaperContext, type ReportPaper, table } from '../frame/paper';
import type { SalesReport } from './parse';
import { type SalesVM, salesVM, toneOf } from './view';

export function salesPaper(report: SalesReport, context: PaperContext): ReportPaper {
  const { t, r, lang } = context;
  const { stores, brands, vendaro } = salesVM(report, lang);
  // Chosen once for the brand and the channel table, so both name the same comparison. It is last
  // year only when the parser accepted the compare days.
  const change = report.compare ? 'col_vs_last_year' : 'col_vs_before';

  // Takes brands as an argument that cannot be null; the caller below checks for that first. The
  // closing row holds the store's sum and the company's target side by side.
  function brandTable({ store, rows }: NonNullable<SalesVM['brands']>): string {
    // Added up in full dinars and turned into millions afterwards, so rounding in the single rows
    // does not pile up in the total.
    const total = sumOf(report.brands?.rows ?? [], ({ iqd }) => iqd);
    // This is the share of the company's target and not a sum or mean of the brands' shares. When
    // it is null the closing cell stays empty, while a brand without a target gets a dash.
    const reached = report.targets?.pct ?? null;
    return table(context, rows, [
      ['col_brand', ({ name }) => name, t('founders.total_store', { store: r(storeCopy(store)) })],
      ['col_iqd_m', ({ value }) => value, formatNumber(millions(total), lang)],
      [change, ({ delta }) => delta?.text ?? '—'],
      ['col_target', ({ target }) => r(target?.text) || '—', reached === null ? '' : pctText(reached, lang)],
    ]);
  }

  return {
    tiles: [
      ...stores.map(({ store, big, delta }) => ({
        label: r(storeCopy(store)),
        value: r(big) || '—',
        note: delta?.text,
        tone: toneOf(delta),
      })),
      ...(vendaro
        ? [
            {
              label: t('founders.vendaro_orders'),
              value: r(vendaro.orders.value),
              note: vendaro.orders.delta?.text,
              tone: toneOf(vendaro.orders.delta),
            },
          ]
        : []),
    ],
    sections: [
      ...stores.map(({ title, chart, color }) =>
        sectionHtml(
          `${r(title)} · ${t('founders.iqd_millions')}`,
          chart ? lineSvg(chart.labels, chart.values, color, (tick) => formatNumber(tick, 'en')) : '',
        ),
      ),
      brands ? sectionHtml(r(brands.title), brandTable(brands)) : '',
      vendaro
        ? sectionHtml(
            t('founders.src_vendaro'),
            table(
              context,
              [vendaro.orders, vendaro.avg],
              [
                ['col_measure', ({ label }) => r(label)],
                ['col_value', ({ value }) => r(value)],
                [change, ({ delta }) => delta?.text],
              ],
            ),
          )
        : '',
    ],
  };
}
