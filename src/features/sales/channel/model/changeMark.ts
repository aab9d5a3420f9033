import { changePct, pct, whole } from '@/core/format/figures';
import type { ViewContext } from '@/core/format/viewContext';

export interface ChangeMark {
  readonly text: string;
  readonly tone: 'up' | 'down' | 'flat';
}

type Figure = number | null | undefined;

/** An arrow before the size of a change; none before one that rounds to nothing. */
export function changeMark(change: Figure, write: (size: number) => string | null): ChangeMark | null {
  if (typeof change !== 'number') return null;
  const rounded = Math.round(change);
  const text = write(Math.abs(rounded));
  if (!text || rounded === 0) return text ? { text, tone: 'flat' } : null;
  return rounded > 0 ? { text: `▲ ${text}`, tone: 'up' } : { text: `▼ ${text}`, tone: 'down' };
}

export const countDelta = (ctx: ViewContext, now: Figure, before: Figure) =>
  changeMark(typeof now === 'number' && typeof before === 'number' ? now - before : null, (size) => whole(ctx, size));

export const pctDelta = (ctx: ViewContext, now: Figure, before: Figure) =>
  changeMark(changePct(now, before), (size) => pct(ctx, size));
