import type { HubRow } from '@/core/feature/area';
import { signed } from '@/core/format/numbers';
import { tx, type ViewContext } from '@/core/format/viewContext';
import type { ServicesBootstrap } from '@/features/requests/requestsBootstrap';

import { type Action, byKey, card, type HubCard } from './card';
import { annualLeave, overdueLine } from './metas';
import type { HubOptions } from './r1HubVM';
import { isCountryManager } from './viewer';

export type BigTileVM = { readonly card: HubCard; readonly action: Action | null } & (
  | {
      readonly kind: 'leave';
      /** What is left of the year's leave; `fraction` is from 0 to 1. */
      readonly ring: { readonly remainingText: string; readonly unit: string | null; readonly fraction: number } | null;
      readonly caption: string | null;
    }
  | {
      readonly kind: 'queue';
      readonly count: number | null;
      readonly countLabel: string | null;
      readonly overdue: string | null;
    }
);

export interface SmallTileVM {
  readonly card: HubCard;
  readonly status: string | null;
  readonly badge: number | null;
}

export interface BentoBlock {
  /** The big tile alone, the big tile beside the small ones, or small ones two to a row. */
  readonly layout: 'full' | 'split' | 'pairs';
  readonly big: BigTileVM | null;
  readonly small: readonly SmallTileVM[];
}

function leaveBig(ctx: ViewContext, tile: HubRow, data: ServicesBootstrap, { supports, links }: HubOptions): BigTileVM {
  const annual = annualLeave(data);
  const ring = annual && {
    remainingText: signed(annual.left, ctx.lang),
    unit: tx(ctx, 'services.days_unit_after_numeral', { count: Math.abs(annual.left) }),
    fraction: annual.total && annual.total > 0 ? Math.min(1, Math.max(0, annual.left / annual.total)) : 0,
  };
  const label = supports('leave.create') && tx(ctx, 'services.request_leave');
  return {
    kind: 'leave',
    card: card(tile),
    ring,
    caption: tx(ctx, ring ? 'services.annual_leave_left' : 'services.balance_appears_once_hr_posts'),
    action: label ? { label, target: links.requestLeave } : null,
  };
}

function queueBig(ctx: ViewContext, tile: HubRow, { counts, today }: ServicesBootstrap): BigTileVM {
  const count = counts.approvals_waiting;
  const label = tx(ctx, 'services.review');
  return {
    kind: 'queue',
    card: card(tile),
    count,
    countLabel: count === null ? null : tx(ctx, 'services.waiting_for_you'),
    overdue: overdueLine(ctx, today.hr_queue),
    action: label ? { label, target: tile.target } : null,
  };
}

// a badge of nothing would be a red zero
const small = (tile: HubRow, badge: number | null): SmallTileVM => ({
  card: card(tile),
  status: tile.meta,
  badge: badge || null,
});

export function bentoOf(big: BigTileVM | null, tiles: readonly SmallTileVM[]): BentoBlock | null {
  if (tiles.length === 0) return big && { layout: 'full', big, small: tiles };
  return { layout: big ? 'split' : 'pairs', big, small: tiles };
}

/** What the employee opens every day. */
export function bentoVM(ctx: ViewContext, tiles: readonly HubRow[], options: HubOptions): BentoBlock | null {
  const { data, requestsBadge } = options;
  if (!data || isCountryManager(data)) return null;
  const isHr = data.employee.is_hr;
  const first = byKey(tiles, isHr ? 'incoming' : 'leave');
  const big = first && (isHr ? queueBig(ctx, first, data) : leaveBig(ctx, first, data, options));
  const others = [isHr ? 'my_leave' : 'payslips', 'my_requests'].flatMap((key) => byKey(tiles, key) ?? []);
  return bentoOf(
    big ?? null,
    others.map((tile) => small(tile, tile.key === 'my_requests' ? requestsBadge : null)),
  );
}
