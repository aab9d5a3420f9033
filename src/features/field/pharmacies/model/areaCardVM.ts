import { baghdadDay, DAY_MS, dayDiff, isRealDate } from '@/core/format/days';
import { counted } from '@/core/format/figures';
import type { ViewContext } from '@/core/format/viewContext';
import { joinA11y } from '@/ui/text/joinA11y';

import type { Opportunity } from '../data/opportunities';
import { areaOpportunityRow } from './opportunitiesVM';
import { pharmacyActions } from './pharmacyActions';
import type { PharmacyAction, Tag } from './pharmacyItem';

/** Whole days; none for a day still to come. */
export function daysSince(now: number, value: string | null): number | null {
  const at = Date.parse(value ?? '');
  if (!value || Number.isNaN(at)) return null;
  const days = isRealDate(value) ? dayDiff(value, baghdadDay(now)) : Math.floor((now - at) / DAY_MS);
  return Math.max(0, days);
}

export interface AreaCardModel {
  readonly title: string;
  readonly meta: string | null;
  readonly tags: readonly Tag[];
  readonly figure: string | null;
  readonly unit: string | null;
  readonly lastOrder: string | null;
  readonly reps: string | null;
  readonly actions: readonly PharmacyAction[];
  readonly a11y: string;
}

/** What is known of a pharmacy that nobody serves yet. */
export function areaCardVM(ctx: ViewContext, row: Opportunity): AreaCardModel {
  const { title, meta, tags, value, unit } = areaOpportunityRow(ctx, row);
  const lastOrder = counted(ctx, 'field.last_order_days_ago', daysSince(ctx.now, row.last_order_at));
  const reps = counted(ctx, 'field.reps_in_area', row.shared_reps);
  const { actions, phone } = pharmacyActions(ctx, row);
  return {
    title,
    meta,
    tags,
    figure: value,
    unit,
    lastOrder,
    reps,
    actions: phone ? actions.filter(({ id, url }) => url && id !== 'directions') : [],
    a11y: joinA11y(title, meta, ...tags.map(({ text }) => text), value, unit, lastOrder, reps),
  };
}
