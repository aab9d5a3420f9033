import type { ViewContext } from '@/core/format/viewContext';

import type { ErpMonthRow } from '../../bi/monthRows';
import { type PeriodDraft, pickerTarget } from '../../bi/picker';
import type { VendaroMonthRow } from '../../channelTabs';

/** The channel's months in the shape that the bars read. Under team targets a month is measured in pieces only. */
export const asMonthlyRows = (rows: readonly VendaroMonthRow[]): ErpMonthRow[] =>
  rows.map(({ net, ly_net, prior_years, team_target_pieces: team, team_pieces_pct, ...row }) => ({
    ...row,
    sales: net,
    ly_sales: ly_net,
    achievement_pct: null,
    prior_years: prior_years.map(({ year, net: sales, pieces }) => ({ year, sales, pieces })),
    target_source: typeof team === 'number' ? 'team_targets' : null,
    ...(team !== undefined && { target: null, pct: null, target_pieces: team, pieces_pct: team_pieces_pct }),
  }));

/** The target of the months that are being picked. Unlike the ERP's, it is not told when one of them has none. */
export function vendaroPickerTarget(
  ctx: ViewContext,
  read: { rows: readonly VendaroMonthRow[]; year: number },
  draft: PeriodDraft,
  money: boolean,
): string | null {
  const chosen = read.rows.filter(({ month }) => month !== null && draft.months.includes(month));
  const inDinars = money && chosen.every(({ target }) => target !== null);
  const known = read.rows.filter(
    (row) => row.team_target_pieces !== undefined || row.target_pieces !== null || inDinars,
  );
  return pickerTarget(ctx, { rows: asMonthlyRows(known), year: read.year }, draft, money);
}
