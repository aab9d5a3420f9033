import { lookUp } from '@/core/feature/lookUp';
import { isolate, isolateNumber } from '@/core/format/bidi';
import { dmy } from '@/core/format/days';
import { grouped } from '@/core/format/numbers';
import type { ViewContext } from '@/core/format/viewContext';
import type { PillTone } from '@/ui/theme/tones';

type MaybeNumber = number | null | undefined;

/** The feed's figures look as they do in its files. */
export const fmt = (n: MaybeNumber): string => grouped(n ?? 0);
/** Below zero more came back than was bought. Such a figure keeps its sign, which "one piece" would not show. */
export const piecesText = (ctx: ViewContext, n: number): string =>
  ctx.t('ego.pieces', { count: Math.max(0, n), replace: { count: isolateNumber(fmt(n)) } });
export const pct = (n: MaybeNumber): string => (typeof n === 'number' ? `${n.toFixed(2)}%` : '—');
/** The server's own day: a moment is not turned into another zone's. */
export const day = (text: string | null | undefined): string => isolate(dmy(text?.slice(0, 10)));

const CHANNEL_KEY = {
  warehouse: 'ego.channel_warehouse',
  beauty: 'ego.channel_beauty',
  supplies: 'ego.channel_other',
  pharmacy: 'ego.channel_other',
  cosmetics: 'ego.channel_other',
  other: 'ego.channel_other',
} as const;

export function channelLabel(ctx: ViewContext, channel: string): string {
  const key = lookUp(CHANNEL_KEY, channel);
  return key ? ctx.t(key) : '';
}

export const piecesOf = ({ invoices, returns }: { readonly invoices: number; readonly returns: number }): number =>
  invoices + returns;

export const productLabel = (row: { readonly productName: string | null; readonly material: string }): string =>
  row.productName?.trim() || row.material;

export type PlanStatus = 'above' | 'below' | 'on' | 'none';

/** A tenth more or less is still on plan. */
export function planStatus(actual: number, target: MaybeNumber): PlanStatus {
  if (!target) return 'none';
  const ratio = actual / target;
  if (ratio > 1.1) return 'above';
  return ratio < 0.9 ? 'below' : 'on';
}

export const PLAN_TONES: Record<PlanStatus, PillTone> = { on: 'green', above: 'amber', below: 'blue', none: 'stone' };

/** What a full bar stands for, so that the largest share or plan of a group nearly fills it. */
export const scaleOf = (rows: readonly { readonly share: number; readonly targetShare: number | null }[]): number =>
  1.1 * rows.reduce((most, { share, targetShare }) => Math.max(most, share, targetShare ?? 0), 0.5);
