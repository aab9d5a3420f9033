/*
 * Builds the printed form of the report: a title, three tiles, a note of the limits and a table.
 * It reads the same view model as the screen, so the two show the same figures.
 */
import { noteHtml, sectionHtml } from '@/ui/paper/reportPage';

import { SEP } from '../../copy/copy';
import { reportTitle } from '../../report-wire/reportCopy';
import { type PaperContext, type ReportPaper, table } from '../frame/paper';
import type { VendaroTopReport } from './parse';
import { vendaroTopVM } from './view';

export function vendaroTopPaper(report: VendaroTopReport, context: PaperContext): ReportPaper {
  const { t, r, lang } = context;
  const { tiles, brand, item, store, minText, includeCancelled, more, rows } = vendaroTopVM(report, lang);
  const name = r(reportTitle('vendaro_top'));
  // An item takes the place of its brand, and a null part is dropped. Store 'baghdad' with brand
  // 'Gastera' and no item gives the report's name, the region and "Gastera", joined by dashes.
  const scope = [store === 'all' ? null : t(`founders.vt_store_${store}`), item ?? brand].filter(Boolean);
  const hasBrand = brand !== null;
  const limits = [
    t('founders.vt_amount_over', { amount: minText }),
    t(`founders.vt_${includeCancelled ? 'include' : 'exclude'}_cancelled`),
  ];
  // The totals under the table come from the tiles and are not summed from the rows, so a cut list
  // can print two rows over a total for 250 pharmacies. Five columns are fixed; units need a
  // brand, and the cancelled column needs cancelled orders to be included.
  return {
    title: [name, ...scope].join(' — '),
    tiles: [
      { label: t('founders.col_pharmacies'), value: tiles.pharmacies },
      { label: t('founders.vt_total_iqd'), value: tiles.total },
      hasBrand
        ? { label: t('founders.vt_units'), value: tiles.units }
        : { label: t('founders.orders'), value: tiles.orders },
    ],
    sections: [
      noteHtml(limits.join(SEP)),
      sectionHtml(
        name,
        table(context, rows, [
          [{ text: '#' }, ({ rank }) => rank],
          ['col_pharmacy', ({ title }) => title, t('founders.total')],
          ['col_area', ({ place }) => place],
          ['orders', ({ orders }) => orders, tiles.orders],
          hasBrand && ['vt_units', ({ units }) => units, tiles.units],
          ['col_value', ({ value }) => value, tiles.total],
          includeCancelled && ['vt_cancelled_col', ({ cancelled }) => cancelled ?? '—'],
        ]) + noteHtml(r(more)),
      ),
    ],
  };
}
