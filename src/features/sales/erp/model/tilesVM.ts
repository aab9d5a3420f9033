/*
 * Builds the small figure tiles of the BI overview from the ERP's overview answer: pieces sold,
 * returns, provinces and stock cover. Each one goes through the same helper, which returns a list
 * of one tile or none, so the spreads close the gap that a missing figure leaves. The tiles keep
 * the order in which they are written.
 */
import { compactNum, deltaPct, deltaTone, num, pcs, pct, whole } from '@/core/format/figures';
import type { FigureTile } from '@/ui/chart/TileView';

import { heroFromErp } from '../../bi/heroVM';
import type { FigureContext } from '../../figureContext';
import type { BiPeriod } from '../../period';
import { closedDelta } from '../../periodLabels';
import type { ErpOverview } from '../data/erpSchemas';

type Wanted = Pick<FigureTile, 'key' | 'tone' | 'label' | 'note'> &
  Partial<Pick<FigureTile, 'small' | 'noteTone'>> & { readonly figure: string | null };

/**
 * A null or empty figure gives no tile, while the text "0" still gives one. The defaults come
 * before the spread, so a tile that sets its own small text or note tone overrides them.
 */
const tile = ({ figure, ...rest }: Wanted): FigureTile[] =>
  figure ? [{ small: null, noteTone: null, figure, ...rest }] : [];

export function tilesVM(ctx: FigureContext, erp: ErpOverview, period: BiPeriod): FigureTile[] {
  const { returns, provinces, stock } = erp;
  const { pieces, compare } = heroFromErp(erp);
  // The change goes through the period before it is shown. The tone below follows the text, so
  // that no colour is set without a note to carry it.
  const change = closedDelta(ctx, period, deltaPct(ctx, compare?.pieces_growth_pct));
  // The total only feeds the "of n" text. If it is missing, the tile still shows the active
  // provinces alone.
  const all = whole(ctx, provinces?.provinces);
  return [
    ...tile({
      key: 'pieces',
      tone: 'green',
      label: ctx.t('sales.pieces_sold'),
      figure: compactNum(ctx, pieces),
      note: change,
      noteTone: change ? deltaTone(compare?.pieces_growth_pct ?? 0) : null,
    }),
    ...tile({
      key: 'returns',
      tone: 'amber',
      label: ctx.t('sales.returns'),
      figure: pct(ctx, returns?.rate_pct, 1),
      note: pcs(ctx, returns?.returned_pieces),
    }),
    ...tile({
      key: 'provinces',
      tone: 'blue',
      label: ctx.t('sales.provinces'),
      figure: whole(ctx, provinces?.active_provinces),
      small: all && ctx.t('sales.bi_of_n', { n: all }),
      note: ctx.t(period.kind === 'month' ? 'sales.bi_active_this_month' : 'sales.bi_active_in_period'),
    }),
    ...tile({
      key: 'cover',
      tone: 'stone',
      label: ctx.t('sales.bi_stock_cover'),
      figure: num(ctx, stock?.cover_months, 1),
      small: ctx.t('sales.bi_months_short'),
      note: ctx.t('sales.bi_sellable_only'),
    }),
  ];
}
