/*
 * Turns what was chosen for a plan or a copy into an operation for the team's draft, and estimates
 * and names such operations. planOp and copyOp return null while the choice does not make a usable
 * one. A percent of null stands for a plain copy throughout, in the operation, the estimate and
 * the label.
 */
import { monthOf, num, pct } from '@/core/format/figures';
import { run } from '@/core/format/names';
import { periodParts } from '@/core/format/periods';
import { readDecimal } from '@/core/format/typed';
import type { ViewContext } from '@/core/format/viewContext';

import { editRows, type TargetsMatrix } from '../../matrix';
import { clampPieces, type Pieces } from '../../pieces';
import type { TargetScope, TargetsOp } from '../data/draft';

export interface PlanState {
  /** Everybody, a team leader's team, or "none": those without one. */
  readonly group: string | null;
  /** A product without a figure is left alone. */
  readonly skus: Readonly<Record<string, Pieces>>;
  readonly mode: 'replace' | 'fill_empty';
  readonly scope: TargetScope;
}

export const initialPlan: PlanState = { group: null, skus: {}, mode: 'fill_empty', scope: 'month' };

/**
 * Null means the whole team and stays the word `team`. The group `none` becomes a null leader,
 * which matches the reps who have no team leader.
 */
const planReps = ({ reps }: TargetsMatrix, group: string | null): 'team' | string[] => {
  if (group === null) return 'team';
  const leader = group === 'none' ? null : group;
  return reps.filter((rep) => rep.team_leader_id === leader).map(({ employee_id: id }) => id);
};

export function planOp(matrix: TargetsMatrix, plan: PlanState, isPast: boolean): TargetsOp | null {
  const reps = planReps(matrix, plan.group);
  // Only products of this matrix count, and one without a figure is dropped here, so that the plan
  // leaves it alone.
  const skus = matrix.skus.flatMap(({ sku_code }) => {
    const pieces = clampPieces(plan.skus[sku_code] ?? null);
    return pieces === null ? [] : [{ sku_code, pieces }];
  });
  // The word `team` has a length too, so only an empty list of reps stops the plan at this point.
  if (skus.length === 0 || reps.length === 0) return null;
  // For a past month the chosen scope is overruled, since such a month can only be set for itself.
  return { kind: 'plan', group: plan.group, reps, scope: isPast ? 'month' : plan.scope, mode: plan.mode, skus };
}

export const PERCENTS = [5, 10, 15, 20] as const;

export interface CopySheetState {
  readonly kind: 'copy' | 'raise';
  /** The month whose targets are taken. */
  readonly base: string;
  /** One of `PERCENTS` as a text, or "other". */
  readonly pct: string;
  readonly other: string;
  readonly showMore: boolean;
}

/** With one decimal at most, as it is shown afterwards. */
export function parsePct(text: string): number | 'invalid' {
  // Splits off the minus and the percent sign before the number is read: `-7.5%` gives the sign
  // and `7.5`, which become -7.5.
  const [, minus, rest = ''] = /^\s*([-−])?(.*?)[%٪]?\s*$/.exec(text) ?? [];
  const size = readDecimal(rest, 1);
  const percent = size === null ? Number.NaN : minus ? -size : size;
  // Both limits are allowed. NaN fails each comparison, so text that is no number ends up as
  // `invalid` as well.
  return percent >= -100 && percent <= 500 ? percent : 'invalid';
}

export function copyOp({ kind, base, pct: chosen, other }: CopySheetState, period: string): TargetsOp | null {
  // A month cannot be copied onto itself, and a base that is no period gives no operation.
  if (!periodParts(base) || base === period) return null;
  const percent = kind === 'copy' ? null : parsePct(chosen === 'other' ? other : chosen);
  return percent === 'invalid' ? null : { kind: 'copy', from_period: base, pct_change: percent };
}

/**
 * Rounds each cell by itself, so a raised total can differ from the sum. Three cells of 33 raised
 * by 10 percent give 36 each, 108 together, while 99 raised at once would give 109.
 */
const raised = (pieces: number, percent: number): number => Math.round(pieces * (1 + percent / 100));

/** What the team's total would be. `matrix` was read with the chosen month beside it. */
export function copyEstimate(matrix: TargetsMatrix, percent: number | null): { from: number; to: number } | null {
  const { base, skus } = matrix;
  if (!base) return null;
  let [from, to] = [0, 0];
  for (const { employee_id: id, cells } of editRows(matrix)) {
    for (const { sku_code: sku } of skus) {
      const now = cells[sku]?.pieces ?? 0;
      const then = base.cells_by_rep[id]?.[sku] ?? null;
      from += now;
      // A cell that the base month lacks keeps its present figure. With 20 now and 30 then, a
      // raise of 10 percent adds 33 and a plain copy 30; without a figure then it adds 20.
      to += then === null ? now : percent === null ? then : raised(then, percent);
    }
  }
  return { from, to };
}

/** A change in a few words. */
export function opLabel(ctx: ViewContext, op: TargetsOp, matrix: TargetsMatrix | null): string | null {
  if (op.kind === 'plan') return ctx.t('team_targets.qa_plan');
  if (op.kind === 'rep') {
    // Without a matrix, or with a person who is not in its rows, there is no name and the label is
    // null.
    const person = matrix && editRows(matrix).find(({ employee_id: id }) => id === op.employee_id);
    return run(person?.name, ctx.lang) || null;
  }
  const { pct_change: percent, from_period: from } = op;
  const month = monthOf(ctx, from) ?? '';
  if (percent === null) return ctx.t('team_targets.copied_from', { month });
  // Whole percents are shown without decimals and others with one, which is as many as parsePct
  // reads.
  return ctx.t('team_targets.raise_by_over', { pct: pct(ctx, percent, Number.isInteger(percent) ? 0 : 1), month });
}

/** A figure from before a change. */
export const was = (ctx: ViewContext, pieces: number | null): string => num(ctx, pieces ?? 0) ?? '0';
