import { pcs, pct as pctText, whole } from '@/core/format/figures';
import type { ViewContext } from '@/core/format/viewContext';
import { joinA11y } from '@/ui/text/joinA11y';

import type { ChangeFigure } from './DeltaPill';
import { meterPct } from './geometry';
import type { TargetBarSpec } from './TargetBar';
import type { TargetHero } from './TargetHeroBody';

type Figure = number | null | undefined;

/** In percent; null unless there is a whole above zero. */
export const ratio = (part: Figure, all: Figure): number | null =>
  typeof part === 'number' && typeof all === 'number' && all > 0 ? (100 * part) / all : null;

export const clamp100 = meterPct;

export function targetBar(pct: number | null, pace: number | null): TargetBarSpec {
  const mark = pace === null ? null : clamp100(pace);
  if (pct === null) return { fill: 0, mark, tone: 'blue' };
  const isReached = pct >= (pace ?? 100);
  return { fill: clamp100(pct), mark, tone: isReached ? 'up' : pace === null ? 'blue' : 'down' };
}

/** `pace` is the percent that is expected by today. */
export function paceLineOf(
  ctx: ViewContext,
  { pct, pace }: { pct: number | null; pace: number | null },
): ChangeFigure | null {
  if (pct === null || pace === null) return null;
  const gap = { pct: pctText(ctx, Math.abs(pct - pace)) };
  return pct >= pace
    ? { text: ctx.t('sales.bi_ahead_pace', gap), tone: 'up' }
    : { text: ctx.t('sales.bi_behind_pace', gap), tone: 'down' };
}

export const remainingPcs = (ctx: ViewContext, left: Figure): string | null =>
  left && left > 0 ? ctx.t('sales.bi_remaining_pcs', { amount: pcs(ctx, left) }) : null;

export const heroCopy = {
  myVisits: (ctx: ViewContext) => ctx.t('sales.bi_hero_my_visits'),
  mySales: (ctx: ViewContext) => ctx.t('sales.bi_hero_my_sales'),
  teamLabel: (ctx: ViewContext) => ctx.t('sales.bi_hero_team_label'),
  visitsLabel: (ctx: ViewContext) => ctx.t('sales.bi_hero_visits_label'),
  visitsOf: (ctx: ViewContext, done: number, target: number) =>
    ctx.t('sales.bi_n1_of_n2_visits', { n1: whole(ctx, done), n2: whole(ctx, target) }),
  pcsOf: (ctx: ViewContext, n1: string, n2: string) => ctx.t('sales.quarter_n1_of_n2_pcs', { n1, n2 }),
  moneyOf: (ctx: ViewContext, n1: string, n2: string) => ctx.t('sales.bi_n1_of_n2_m', { n1, n2 }),
  onPaceOf: (ctx: ViewContext, onPace: number, measured: number) =>
    ctx.t('today.n1_of_n2_on_or_ahead', { n1: whole(ctx, onPace), n2: whole(ctx, measured) }),
};

const EMPTY = { label: null, tag: null, big: '', bigUnit: null, pieces: null, bar: null, needed: null } as const;
const NO_LINES = { left: null, paceLine: null, source: null, money: null, brands: [] } as const;

/** A hero of the given parts, and what a screen reader says of it. */
export function heroOf(parts: Partial<Omit<TargetHero, 'a11y'>>): TargetHero {
  const hero = { ...EMPTY, ...NO_LINES, ...parts };
  const { label, big, bigUnit, pieces, needed, left, paceLine, source, money, brands } = hero;
  const shares = brands.map(({ name, pct }) => (pct ? `${name} ${pct}` : name));
  return {
    ...hero,
    a11y: joinA11y(label, big, bigUnit, pieces, needed, left, paceLine?.text, source, money, ...shares),
  };
}

interface Progress extends Partial<Omit<TargetHero, 'a11y' | 'bar' | 'needed'>> {
  readonly pct: number | null;
  readonly pace: number | null;
}

/** A percentage against its pace. `paceLine: null` shows none; left out, it is the usual one. */
export function progressHeroVM(ctx: ViewContext, { pct, pace, ...parts }: Progress): TargetHero {
  return heroOf({
    big: pctText(ctx, pct) ?? '',
    bar: targetBar(pct, pace),
    needed: pct === null || pace === null ? null : ctx.t('sales.bi_needed_today', { pct: pctText(ctx, pace) }),
    paceLine: paceLineOf(ctx, { pct, pace }),
    ...parts,
  });
}
