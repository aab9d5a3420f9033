/*
 * Turns a month's visit summary into the figures of a progress display. `targetOf` settles the
 * target first, and the other figures are derived from it and the pace. `fill` and `marker` are
 * held between 0 and 1, while `pct` can pass 100.
 */
import type { VisitsSummary } from '../../reading/visitsSummary';

/** All but `done` is null in a month without a goal. */
export interface MonthGoal {
  readonly done: number;
  readonly target: number | null;
  /** From 0 to 1, like `marker`. */
  readonly fill: number | null;
  readonly pct: number | null;
  readonly remaining: number | null;
  /** Visits by today. */
  readonly expected: number | null;
  readonly marker: number | null;
  /** Below 0 when behind. */
  readonly gap: number | null;
}

const NO_GOAL = {
  target: null,
  fill: null,
  pct: null,
  remaining: null,
  expected: null,
  marker: null,
  gap: null,
} as const;
const share = (part: number): number => Math.min(1, Math.max(0, part));
const aboveZero = (value: number | null): number | null => (value !== null && value > 0 ? value : null);

/**
 * `hr_pace`, when present, decides alone, and one that is not measured means no goal. An adjusted
 * target counts where it differs from the total: a base of 20 with an effective 0 gives 0, not
 * null.
 */
function targetOf({ hr_pace: hr, visit_target: adjusted, target }: VisitsSummary): number | null {
  if (hr) return hr.measured ? aboveZero(hr.target_hr) : null;
  if (!adjusted || adjusted.effective === target.total) return aboveZero(target.total);
  // a target that was cut to nothing is still one
  return adjusted.effective === 0 && aboveZero(adjusted.base) !== null ? 0 : aboveZero(adjusted.effective);
}

export function monthGoal(summary: VisitsSummary): MonthGoal {
  const [done, target] = [summary.done.total, targetOf(summary)];
  if (target === null) return { done, ...NO_GOAL };
  // With a target of 40, a pace of 50 and 15 done, `expected` is 20, `pct` 38 and `gap` -5. A
  // target of 0 counts as reached and has no `expected`.
  const { expected_pct: pace } = summary.hr_pace ?? summary.pace;
  const expected = pace !== null && target > 0 ? Math.round((target * pace) / 100) : null;
  return {
    done,
    target,
    fill: target > 0 ? share(done / target) : 1,
    pct: target > 0 ? Math.round((100 * done) / target) : 100,
    remaining: Math.max(0, target - done),
    expected,
    marker: pace === null ? null : share(pace / 100),
    gap: expected === null ? null : done - expected,
  };
}
