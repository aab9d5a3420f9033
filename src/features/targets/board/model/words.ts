/*
 * Words and chips that describe people, teams and figures on the targets boards. The functions
 * turn names, figures and states into text through `ctx`, and fall back to a fixed label, a dash
 * or null when there is nothing to name. Chips pair a text with a tone, and for a person the state
 * of the floor takes precedence over the state of the targets.
 */
import { counted, num } from '@/core/format/figures';
import { joined } from '@/core/format/joined';
import { run } from '@/core/format/names';
import type { ViewContext } from '@/core/format/viewContext';
import { type RowSource, sourceView, V2_COPY } from '@/features/sales/targetsV2';

import type { TargetChip } from '../../kit/TargetPill';
import { type MatrixPerson, type RepState, repState, type TargetsMatrix, type TeamLeaderEntry } from '../../matrix';
import { leaderOf, type SupervisorGroup } from './structure';

/** A figure that is missing. */
export const DASH = '—';

export const figure = (ctx: ViewContext, pieces: number | null): string => num(ctx, pieces) ?? DASH;

/** The entry without a person stands for those who have no team leader. */
export const leaderName = (ctx: ViewContext, leader: Pick<TeamLeaderEntry, 'name'> | null | undefined): string =>
  run(leader?.name, ctx.lang) || ctx.t('team_targets.no_team_leader');

export const supervisorName = (ctx: ViewContext, { supervisor }: Pick<SupervisorGroup, 'supervisor'>): string =>
  run(supervisor?.name, ctx.lang) || ctx.t('team_targets.no_supervisor');

export function teamOf(ctx: ViewContext, matrix: TargetsMatrix, leaderId: string | null): string | null {
  // Null for no leader, a leader who is not on the board, or a leader whose name comes out empty,
  // so callers can leave the part out.
  const name = leaderId && run(leaderOf(matrix, leaderId)?.name, ctx.lang);
  return name ? ctx.t('team_targets.team_of', { name }) : null;
}

export const withSource = (ctx: ViewContext, meta: string | null, person: RowSource): string | null =>
  joined(meta, sourceView(ctx, person).label);

/**
 * The `satisfies` check makes the compiler refuse a state without an entry, which keeps the lookup
 * in `stateChip` complete.
 */
const STATES = {
  manual: { key: 'team_targets.state_manual', tone: 'set' },
  brand: { key: 'team_targets.state_brand', tone: 'auto' },
  none: { key: 'team_targets.state_none', tone: 'none' },
} as const satisfies Record<RepState, object>;

export function stateChip(ctx: ViewContext, state: RepState): TargetChip {
  const { key, tone } = STATES[state];
  return { text: ctx.t(key), tone };
}

/** Any other mode is a sum, also one that this build has not heard of. */
export function modeChip(ctx: ViewContext, mode: string | null): TargetChip | null {
  // Null means that there is no mode, and gives no chip; 'none' is itself a mode and gets one.
  if (mode === null) return null;
  if (mode === 'individual') return { text: ctx.t('team_targets.mode_individual'), tone: 'set' };
  if (mode === 'none') return { text: ctx.t('team_targets.mode_none'), tone: 'none' };
  return { text: ctx.t('team_targets.mode_sum'), tone: 'auto' };
}

/**
 * The type parameter lets a caller that passes a chip count on getting a chip back, while one that
 * passes null must expect null.
 */
export function floorChip<Chip extends TargetChip | null>(
  ctx: ViewContext,
  state: MatrixPerson['floor_state'],
  otherwise: Chip,
): TargetChip | Chip {
  if (state === 'below') return { text: ctx.t(V2_COPY.floorBelow), tone: 'none' };
  return state === 'unset' ? { text: ctx.t(V2_COPY.floorUnset), tone: 'none' } : otherwise;
}

export const personChip = (ctx: ViewContext, { floor_state: floor, cells }: MatrixPerson): TargetChip =>
  floorChip(ctx, floor, stateChip(ctx, repState(cells)));

export function productsLine(ctx: ViewContext, { cells }: MatrixPerson): string | null {
  // Missing figures and zeros are both left out: pieces of 5, 0 and null count as 1 product.
  const count = Object.values(cells).filter(({ pieces }) => pieces).length;
  return count > 0 ? counted(ctx, 'team_targets.products_count', count) : ctx.t('team_targets.no_products');
}
