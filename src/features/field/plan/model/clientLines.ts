import { isolate } from '@/core/format/bidi';
import { joined } from '@/core/format/joined';
import type { Translate } from '@/core/lang/i18n';

import { packs, type RankedOrder } from '../../clientbook/reorderRhythm';
import { distanceLabel } from '../../kit/clientWords';
import type { Tone } from '../../kit/ink';

/** The limit applies before the rounding. */
export function distanceText(t: Translate, metres: number | null): string | null {
  if (metres === null) return null;
  return metres < 1000
    ? t('call.distanceM', { n: Math.round(metres) })
    : t('call.distanceKm', { n: (metres / 1000).toFixed(1) });
}

export const recencyTone = (days: number | null): Tone =>
  days === null || days > 30 ? 'red' : days > 7 ? 'amber' : 'green';

export function easyOrderLine(
  t: Translate,
  { due, due_no_stock, pieces, distance_m, area }: RankedOrder,
): string | null {
  const [count, packed, away] = [due + due_no_stock, packs(pieces), distanceLabel(distance_m)];
  return joined(
    t('easyOrders.due', { count, n: count }),
    pieces > 0 ? t('easyOrders.pieces', { count: packed, n: packed }) : null,
    away && `${away.value} ${t(`easyOrders.unit.${away.unit}`)}`,
    area && isolate(area),
  );
}
