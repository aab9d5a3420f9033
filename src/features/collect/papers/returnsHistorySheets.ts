/*
 * Lays out a returns history as the data of two workbook sheets: sums by item, and every return
 * line by line. A column's key picks its header from the labels and also names the field it shows
 * in the rows, so both must change together.
 */
import { lookUp } from '@/core/feature/lookUp';
import { dmy } from '@/core/format/days';

import type { ReturnsHistory } from '../data/requestReads';

type Labels = Readonly<Record<'item' | 'pieces' | 'value' | 'last' | 'date' | 'ref' | 'status' | 'total', string>> & {
  readonly statuses: Readonly<Record<string, string>>;
};

export function returnsHistorySheets(history: ReturnsHistory, labels: Labels) {
  const column = (key: Exclude<keyof Labels, 'statuses'>, width: number, numFmt?: string) => ({
    key,
    header: labels[key],
    width,
    numFmt,
  });
  // Both sheets use these three columns. Pieces and value have a number format, so the rows keep
  // them as numbers.
  const goods = [column('item', 40), column('pieces', 12, '#,##0'), column('value', 16, '#,##0')];
  // The first sheet ends with a row of totals. In the second, a return without lines still gets
  // one row with its own pieces and value, so it does not vanish from the list.
  return {
    byItem: {
      columns: [...goods, column('last', 14)],
      rows: [
        ...history.by_item.map((each) => ({
          item: each.item ?? each.item_no,
          pieces: each.pieces,
          value: each.value_iqd,
          last: dmy(each.last_date),
        })),
        { item: labels.total, pieces: history.total_pieces, value: history.total_iqd, last: '' },
      ],
    },
    all: {
      columns: [column('date', 14), column('ref', 14), column('status', 22), ...goods],
      rows: history.returns.flatMap(({ date, ref, status, lines, pieces, value_iqd }) =>
        (lines.length > 0 ? lines : [{ item: '', pieces, value_iqd }]).map((line) => ({
          date: dmy(date),
          ref,
          status: lookUp(labels.statuses, status) ?? '',
          item: line.item,
          pieces: line.pieces,
          value: line.value_iqd,
        })),
      ),
    },
  };
}
