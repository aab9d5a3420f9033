import { num, pct as pctText } from '@/core/format/figures';
import { joined } from '@/core/format/joined';
import type { ViewContext } from '@/core/format/viewContext';
import type { Pace } from '@/ui/read/team/PaceCard';
import { joinA11y } from '@/ui/text/joinA11y';

import type { VisitsSummary } from '../../reading/visitsSummary';

interface Progress {
  readonly done: number;
  /** Null where none applies. */
  readonly target?: number | null;
  readonly pct?: number | null;
  readonly expectedPct?: number | null;
  /** A target of 0 is meant: it was adjusted to that. */
  readonly zero?: boolean;
}

export const fraction = (percent: number | null): number | null =>
  percent === null ? null : Math.min(1, Math.max(0, percent / 100));

/** Whole, and the server's own where it gives one. */
export const achievement = ({ done, target, pct }: Progress): number | null =>
  target && target > 0 ? (pct ?? Math.round((done * 100) / target)) : null;

export function paceVM(ctx: ViewContext, progress: Progress): Pace {
  const { done, target, expectedPct = null, zero } = progress;
  const percent = achievement(progress);
  const counts = percent !== null || (target === 0 && zero);
  const expected = percent === null ? null : expectedPct;
  const texts = {
    figure: num(ctx, done) ?? '',
    unit: counts ? ctx.t('field.of_n1_visits', { n1: num(ctx, target) }) : ctx.t('field.visits', { count: done }),
    pctText: pctText(ctx, percent),
    legend: expected === null ? null : ctx.t('sales.expected_n1', { n1: pctText(ctx, expected) }),
  };
  return {
    ...texts,
    title: counts ? ctx.t('field.visit_target') : null,
    fill: fraction(percent),
    marker: fraction(expected),
    meta: null,
    a11y: joinA11y(texts.figure, texts.unit, texts.pctText, texts.legend),
  };
}

/** HR's target goes before an adjusted one, and that before the usual one. */
function progressOf({
  done: { total: done },
  target,
  pace,
  visit_target: adjusted,
  hr_pace: hr,
}: VisitsSummary): Progress {
  if (hr) return { done, target: hr.measured ? hr.target_hr : null, pct: hr.pct_hr, expectedPct: hr.expected_pct };
  const expectedPct = pace.expected_pct;
  if (adjusted && adjusted.effective !== target.total)
    return { done, target: adjusted.effective, expectedPct, zero: (adjusted.base ?? 0) > 0 };
  return { done, target: target.total, pct: pace.pct, expectedPct };
}

/** One person's whole month. Only the current one has a pace to keep. */
export function selfPaceVM(ctx: ViewContext, summary: VisitsSummary, current: boolean): Pace {
  const { expectedPct: due, ...progress } = progressOf(summary);
  const card = paceVM(ctx, { ...progress, expectedPct: current ? due : null });
  if (card.fill === null) return card;
  const meta = joined(
    ctx.t('field.n1_of_n2_visits', { n1: num(ctx, progress.done), n2: num(ctx, progress.target) }),
    card.marker !== null && ctx.t('field.expected_n1', { n1: pctText(ctx, due) }),
  );
  return { ...card, meta, a11y: joinA11y(card.title, card.pctText, meta) };
}
