import { formatNumber } from '@/core/format/numbers';
import { noteHtml, sectionHtml } from '@/ui/paper/reportPage';

import { counted, storeCopy } from '../../copy/amounts';
import { numText } from '../../copy/figures';
import type { Store } from '../../data/readers';
import { type PaperContext, type ReportPaper, table } from '../frame/paper';
import type { StockReport } from './parse';
import { STOCK_SEGMENTS, stockVM } from './view';

export function stockPaper(report: StockReport, context: PaperContext): ReportPaper {
  const { t, r, lang, now } = context;
  const { counts, expiry } = stockVM(report, lang, now);
  const total = (items: number) => r(counted(lang, 'total_items', items));
  const storeOf = ({ store }: { store: Store }) => r(storeCopy(store));
  return {
    tiles: STOCK_SEGMENTS.map((segment) => ({
      label: t(`founders.seg_${segment}_label`),
      value: formatNumber(counts[segment], lang),
    })),
    sections: [
      sectionHtml(
        t('founders.seg_runout_label'),
        table(context, report.runout, [
          ['col_item', ({ item_name: name }) => name, total(counts.runout)],
          ['col_store', storeOf],
          ['col_days_left', ({ days_left: days }) => numText(days, lang)],
          [
            'col_next_shipment',
            ({ next_po_days: days, next_po_overdue: isLate }) =>
              isLate && days === null ? t('founders.shipment_overdue') : numText(days, lang),
          ],
          ['col_qty', ({ next_po_qty: qty }) => numText(qty, lang)],
        ]),
      ),
      sectionHtml(
        t('founders.must_sell_soon'),
        table(context, expiry, [
          ['col_item', ({ name }) => name, total(counts.expiry)],
          ['col_store', storeOf],
          ['col_batch', ({ batch }) => batch ?? '—'],
          ['col_left', ({ qty }) => qty],
          ['col_sell_by', ({ sellBy }) => sellBy],
        ]) + noteHtml(t('founders.sell_by_note')),
      ),
      sectionHtml(
        t('founders.seg_overstock_label'),
        table(context, report.overstock, [
          ['col_item', ({ item_name: name }) => name, total(counts.overstock)],
          ['col_store', storeOf],
          ['col_on_hand', ({ on_hand: pieces }) => numText(pieces, lang)],
          ['col_days_cover', ({ days_cover: days }) => numText(days, lang)],
        ]),
      ),
    ],
  };
}
