import { type JsonRecord, listOf, numberOf, recordsOf, textOf } from '@/core/feature/parse';
import { isolate, isolateText } from '@/core/format/bidi';
import { joined } from '@/core/format/joined';
import { iqd } from '@/core/format/numbers';
import type { ViewContext } from '@/core/format/viewContext';

import { shortDate } from '../../kit/clientWords';

const MONTHS = 12;

/** An event of any type but "order" is drawn as a visit. */
function eventRow({ t, lang }: ViewContext, event: JsonRecord, showPharmacy: boolean) {
  const isOrder = event['type'] === 'order';
  const pharmacy = isOrder && showPharmacy ? textOf(event['pharmacy']) : null;
  const products = listOf(event['products'], textOf).filter(Boolean);
  const value = numberOf(event['value']);
  return {
    icon: isOrder ? 'cart-outline' : 'person-outline',
    tone: isOrder ? 'green' : 'blue',
    title: isOrder
      ? t('clientProfile.vo.order', { v: value === null ? '—' : isolate(iqd(value, lang)) })
      : isolateText(textOf(event['rep']) ?? ''),
    sub: joined(pharmacy && isolateText(pharmacy), products.map(isolate).join(', ')),
    figure: shortDate(t, textOf(event['date'])),
  } as const;
}

export const visitsOrdersVM = (ctx: ViewContext, { brands, periods, events }: JsonRecord, showPharmacy: boolean) => ({
  brands: recordsOf(brands, ({ id, name }) => (typeof id === 'string' ? { id, name: textOf(name) ?? id } : null)),
  periods: recordsOf(periods, (period) => ({
    month: textOf(period['month']) ?? '',
    value: numberOf(period['orders_value']) ?? 0,
    visits: numberOf(period['visits']) ?? 0,
  })).slice(-MONTHS),
  events: recordsOf(events, (event) => eventRow(ctx, event, showPharmacy)),
});
export type VisitsOrdersVM = ReturnType<typeof visitsOrdersVM>;
