import { isolateNumber } from '@/core/format/bidi';
import { plain } from '@/core/format/numbers';
import type { ViewContext } from '@/core/format/viewContext';
import type { Glance } from '@/features/services/home';

import { millions } from './teamSalesVM';

export interface GlanceCell {
  readonly label: string;
  readonly value: string;
  readonly unit: string | null;
  /** Something goes on at this moment. */
  readonly dot: boolean;
  readonly target: string | null;
}

const MISSING = '—';

function amountOf({ t }: ViewContext, dinars: number | null): Pick<GlanceCell, 'value' | 'unit'> {
  if (dinars === null) return { value: MISSING, unit: null };
  const { value, billions } = millions(dinars);
  const unit = billions ? t('today.b_iqd') : t('today.amount_m_iqd', { amount: '' }).trim();
  return { value: isolateNumber(value), unit };
}

/** Sold and collected, in the field and away. `sales`: the page behind the first figure. */
export function glanceVM(ctx: ViewContext, glance: Glance, sales: string | null): readonly GlanceCell[] {
  const { t } = ctx;
  const { salesToday, collectedToday, inField, fieldPeople, onLeave } = glance;
  return [
    { label: t('today.sales_today'), ...amountOf(ctx, salesToday), dot: false, target: sales },
    { label: t('today.collected_today'), ...amountOf(ctx, collectedToday), dot: false, target: null },
    {
      label: t('today.in_field'),
      value: plain(inField),
      unit: t('today.of_n', { n: fieldPeople }),
      dot: inField > 0,
      target: null,
    },
    { label: t('today.on_leave'), value: plain(onLeave), unit: null, dot: false, target: null },
  ];
}
