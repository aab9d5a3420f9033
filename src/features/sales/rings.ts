/*
 * Builds the models of the progress rings and the notes beside them. Both ring builders choose a
 * percentage, a pace and the texts, then hand them to one shared function that derives the tone,
 * the line and the spoken label, so these cannot disagree. One builder compares figures of a
 * single unit, money or pieces. The other takes its percentage from the pieces of a team target,
 * whatever unit the middle shows.
 */
import { monthOf, pct as pctText, whole } from '@/core/format/figures';
import { joined } from '@/core/format/joined';
import type { Money } from '@/core/format/money';
import { run } from '@/core/format/names';
import type { ViewContext } from '@/core/format/viewContext';
import { ratio } from '@/ui/chart/heroVM';
import type { RingModel } from '@/ui/chart/Ring';
import { joinA11y } from '@/ui/text/joinA11y';

import type { TeamTarget } from './blocks';
import { figureOf } from './figureOf';

interface Sold {
  readonly money: boolean;
  readonly value: Money | null;
  readonly pieces: number | null;
}

function ringOf(ctx: ViewContext, ring: Omit<RingModel, 'lineTone' | 'a11y'>): RingModel {
  const { pct, value, of } = ring;
  // A pace means nothing without a percentage to hold against it, so it goes too, and the line is
  // then passed on unchanged.
  const pace = pct === null ? null : ring.pace;
  const line = pace === null ? ring.line : ctx.t('sales.bi_pct_pace', { pct: ring.line, pace: pctText(ctx, pace) });
  // Being exactly on pace counts as up: with a pace of 75, both 75 and 80 are up and 74 is down.
  const lineTone = pct === null || pace === null ? null : pct >= pace ? 'up' : 'down';
  return { pct, pace, value, of, line, lineTone, a11y: joinA11y(value, of, line) };
}

interface Targeted extends Sold {
  readonly pct?: number | null;
  readonly pace: number | null;
  readonly target: Money | null;
  readonly targetPieces: number | null;
}

/** Without a target to show there is no percentage, even when one is given. */
export function ringVM(ctx: ViewContext, input: Targeted): RingModel {
  // Money that is allowed but has no value falls back to pieces. The same flag picks the figure
  // and the target, so that the ratio below does not divide pieces by dinars.
  const isMoney = input.money && input.value !== null;
  const sold = figureOf(ctx, isMoney, input.value, input.pieces);
  const { exact: target, weight } = figureOf(ctx, isMoney, input.target, input.targetPieces);
  // A given percentage of 0 stands. Only null or an absent one is worked out from the two weights.
  const pct = target ? (input.pct ?? ratio(sold.weight, weight)) : null;
  const of = target
    ? ctx.t(isMoney ? 'sales.bi_ring_of_m' : 'sales.bi_ring_of_pcs', { target })
    : sold.exact && sold.longUnit;
  return ringOf(ctx, { pct, pace: input.pace, value: sold.exact ?? '', of, line: pctText(ctx, pct) });
}

const isFromErp = (tt: TeamTarget) => tt.mode === 'person' && tt.source === 'alpha_province';

/** The months that have a target when some have none, and the provinces that somebody is credited from. */
export function teamTargetNote(ctx: ViewContext, tt: TeamTarget): string | null {
  const covered = tt.months_with_target;
  // Two covered months in a range of three are partial. When the length of the range is unknown,
  // the count is compared with itself and no months are named.
  const isPartial = covered.length < (tt.months_in_range ?? covered.length);
  const months = isPartial && joined(...covered.map((month) => monthOf(ctx, month)));
  const province = isFromErp(tt) && joined(...tt.provinces.map(({ name }) => run(name, ctx.lang)));
  return joined(
    months && ctx.t('sales.bi_tt_months', { months }),
    province && ctx.t('sales.bi_tt_alpha', { province }),
  );
}

export function alphaOwnOrders(
  ctx: ViewContext,
  note: string | null,
  tt: TeamTarget | null | undefined,
  pieces: number | null,
) {
  // The extra sentences only extend a note that exists already; without one, a null note comes
  // back as null.
  if (!note || !tt || !isFromErp(tt)) return note;
  return joined(
    note,
    ctx.t('sales.bi_tt_own_orders', { pieces: whole(ctx, pieces ?? 0) }),
    ctx.t('sales.bi_tt_capped'),
  );
}

type Progress = Pick<TeamTarget, 'pieces_pct' | 'achieved_pieces' | 'target_pieces'>;
/**
 * The given percentage wins, also when it is 0; otherwise it is worked out from achieved and
 * target pieces.
 */
export const piecesPct = (of: Progress): number | null => of.pieces_pct ?? ratio(of.achieved_pieces, of.target_pieces);

/** Team targets are in pieces, also while the figure in the middle is money. */
export function teamTargetRingVM(
  ctx: ViewContext,
  { money, value, pieces, tt, closed }: Sold & { readonly tt: TeamTarget; readonly closed: boolean | null },
): { ring: RingModel; source: string | null } {
  const [pct, n1, n2] = [piecesPct(tt), whole(ctx, tt.achieved_pieces), whole(ctx, tt.target_pieces)];
  const key = tt.mode === 'person' ? 'sales.pct_of_target' : 'sales.bi_tt_pct_team';
  // A closed period shows no pace, while closed being null keeps it, as false does. Without a
  // percentage the line is null as well.
  const ring = ringOf(ctx, {
    pct,
    pace: closed ? null : tt.expected_pct,
    value: figureOf(ctx, money, value, pieces).exact ?? '',
    of: n1 && n2 && ctx.t('sales.quarter_n1_of_n2_pcs', { n1, n2 }),
    line: pct === null ? null : ctx.t(key, { pct: pctText(ctx, pct) }),
  });
  return { ring, source: teamTargetNote(ctx, tt) };
}
