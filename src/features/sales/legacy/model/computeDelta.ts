import { changePct } from '@/core/format/figures';

export interface PeriodDelta {
  readonly kind: 'no-baseline' | 'flat-zero' | 'new' | 'dropped' | 'normal';
  readonly abs: number | null;
  readonly pct: number | null;
  readonly direction: 'up' | 'down' | 'flat';
}

type Figure = number | null | undefined;

/** A figure that is missing is not a fall to nothing, and a rise from below zero is a rise. */
export function computeDelta(current: Figure, baseline: Figure): PeriodDelta {
  if (typeof current !== 'number' || typeof baseline !== 'number')
    return { kind: 'no-baseline', abs: null, pct: null, direction: 'flat' };
  const abs = current - baseline;
  if (baseline === 0 && current === 0) return { kind: 'flat-zero', abs, pct: null, direction: 'flat' };
  const kind = baseline === 0 ? 'new' : current === 0 ? 'dropped' : 'normal';
  return { kind, abs, pct: changePct(current, baseline), direction: abs >= 0 ? 'up' : 'down' };
}

export const signedPct = (change: number): string => `${change >= 0 ? '+' : ''}${change.toFixed(1)}%`;

export const deltaPctLabel = ({ kind, pct }: PeriodDelta): string =>
  kind === 'new' ? 'New' : pct === null ? '—' : signedPct(pct);

/** Against the month before; none against one that brought nothing. */
export const historyChange = (revenue: number, base: number | undefined): number | null =>
  (base ?? 0) > 0 ? changePct(revenue, base) : null;
