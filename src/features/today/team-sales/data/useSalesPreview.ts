import { salesPaths } from '@/features/sales/apiPaths';
import { homeSpanPaths } from '@/features/sales/biPaths';
import { alphaScreen, vendaroScreen } from '@/features/sales/biScreens';
import { baghdadMonth, defaultPeriod, fromSeg, yearMonthKey } from '@/features/sales/period';
import { useSalesContext } from '@/features/sales/useSalesContext';
import { useSalesData } from '@/features/sales/useSalesRead';

import { ChannelSchema, ErpSchema } from './bodies';

/** A month has a card without chips, so none of these would lead back from it. */
export type Span = 'quarter' | 'year';

/** Another span's figures never stand under the title of this one. */
const OWN_FIGURES = { dim: false };

/** The team's sales from both sources: of the span where the server has spans, of the month where it has none. */
export function useSalesPreview(now: number, span: Span) {
  const { served } = useSalesContext();
  const { year, month } = baghdadMonth(now);
  const sides = { vendaro: served['sales.vendaro'], alpha: served['sales.alpha'] };
  const spans = homeSpanPaths(fromSeg(span, defaultPeriod(now), now), {
    vendaro: vendaroScreen(served) === 'bi',
    alpha: alphaScreen(served) === 'bi',
  });
  // the very paths of the pages behind the card, so that each answer is kept once
  const months = {
    vendaro:
      sides.vendaro && !spans.vendaro
        ? salesPaths.summary({ period: yearMonthKey(year, month), status: 'sale' })
        : null,
    alpha: sides.alpha && !spans.alpha ? salesPaths.erp({ year, month }) : null,
  };
  const vendaro = useSalesData(months.vendaro, ChannelSchema, OWN_FIGURES);
  const alpha = useSalesData(months.alpha, ErpSchema, OWN_FIGURES);
  const vendaroSpan = useSalesData(spans.vendaro, ChannelSchema, OWN_FIGURES);
  const alphaSpan = useSalesData(spans.alpha, ErpSchema, OWN_FIGURES);
  return {
    served: sides,
    vendaro: months.vendaro ? vendaro : null,
    alpha: months.alpha ? alpha : null,
    vendaroSpan: spans.vendaro ? vendaroSpan : null,
    alphaSpan: spans.alpha ? alphaSpan : null,
    actionScope: served['alpha.action_scope'],
  };
}
