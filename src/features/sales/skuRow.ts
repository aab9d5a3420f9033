import { num, pcs, pct, plus } from '@/core/format/figures';
import type { ViewContext } from '@/core/format/viewContext';
import { ratio } from '@/ui/chart/heroVM';
import type { SkuRow } from '@/ui/read/cells/SkuCell';

export const pctOf = (sold: number, target: number): number => ratio(sold, target) ?? 0;

/** Behind is under 60 %, or more than 15 points under the pace. */
export function toneAt(share: number, expected: number | null = null): SkuRow['tone'] {
  if (share >= 100) return 'done';
  return share < 60 || (expected !== null && expected - share > 15) ? 'behind' : 'on';
}

export const skuTone = (sold: number, target: number, expected: number | null): SkuRow['tone'] =>
  toneAt(pctOf(sold, target), expected);

export const wholePct = (ctx: ViewContext, share: number | null | undefined): string | null =>
  typeof share === 'number' ? pct(ctx, Math.round(share)) : null;

export const soldOfTarget = (ctx: ViewContext, sold: number | null, target: number | null): string | null =>
  target && sold !== null ? ctx.t('today.n1_n2', { n1: num(ctx, sold), n2: num(ctx, target) }) : pcs(ctx, sold);

interface Input {
  readonly key: string;
  readonly title: string;
  readonly sold: number;
  readonly target?: number | null;
  readonly expected?: number | null;
  readonly link?: string | null;
  readonly meta?: string | null;
  /** Sold outside the channel: it counts in the share, and is named beside the quantity. */
  readonly outside?: number | null;
}

/** The progress of a product or a representative. */
export function skuRow(ctx: ViewContext, { key, title, sold, target = null, expected = null, ...more }: Input): SkuRow {
  const outside = Math.max(0, more.outside ?? 0);
  const share = ratio(Math.max(0, sold) + outside, target);
  return {
    key,
    title,
    quantity: soldOfTarget(ctx, sold, share === null ? null : target),
    pct: wholePct(ctx, share),
    meta: more.meta ?? null,
    fill: share === null ? null : Math.min(100, share),
    tone: share === null ? 'on' : toneAt(share, expected),
    pace: share === null ? null : expected,
    target: more.link ?? null,
    ...(outside > 0 && { outside: ctx.t('osi.outside_vendaro', { n: plus(ctx, outside) }) }),
  };
}
