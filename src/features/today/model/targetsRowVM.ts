/*
 * Makes the row that tells how far a brand's targets for a month are filled in, amber while some
 * people lack them and blue once all have them, with a path to that brand's targets.
 */
import { periodMonth } from '@/core/format/days';
import { num } from '@/core/format/figures';
import type { ViewContext } from '@/core/format/viewContext';
import { V2_COPY } from '@/features/sales/targetsV2';
import { teamTargetsPath } from '@/features/targets/links';

interface Input {
  readonly counts: { readonly total: number; readonly set_ok?: number; readonly manual: number } | null;
  readonly brandId: string;
  readonly brandName: string;
  /** As 2026-12. */
  readonly period: string;
  readonly has?: ViewContext['has'];
}

/** How many of a brand's people have their targets for a month. Null when nobody is to have one. */
export function targetsRowVM(ctx: ViewContext, { counts, brandId, brandName: brand, period, has = ctx.has }: Input) {
  if (!counts || counts.total <= 0) return null;
  const { total, set_ok: meeting, manual } = counts;
  const set = meeting ?? manual;
  // The V2 text needs both a `set_ok` count, where 0 counts too, and a key that `has` accepts.
  // With a total of 8 and `set_ok` 5, the row gives 5 of 8 and is amber.
  const key = meeting !== undefined && has(V2_COPY.setOkOf) ? V2_COPY.setOkOf : 'team_targets.set_manually_of';
  return {
    key: `targets:${brandId}`,
    tone: set < total ? ('amber' as const) : ('blue' as const),
    title: ctx.t('today.brand_targets_month', { brand, month: periodMonth(ctx.t, period, ctx.now) }),
    meta: ctx.t(key, { count: total, set: num(ctx, set) }),
    target: teamTargetsPath(brandId, period),
  };
}
