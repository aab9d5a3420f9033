import { failureOf } from '@/core/feature/failureOf';
import { isolate } from '@/core/format/bidi';
import { grouped } from '@/core/format/numbers';
import { tx, type ViewContext } from '@/core/format/viewContext';
import { isBffError } from '@/core/net/BffError';

/** An amount in dinars as the collection screens and papers write it. */
export const fmt = (amount: number): string => grouped(amount);

export const iqd = (ctx: ViewContext, amount: number): string =>
  tx(ctx, 'collect.iqd_value', { amount: isolate(fmt(amount)) }) ?? fmt(amount);

/** Why there is nothing to show. */
export function loadMessage(ctx: ViewContext, error: unknown): string {
  if (failureOf(error).kind === 'not_found') return ctx.t('collect.err_gone');
  const isOffline = isBffError(error) && error.kind !== 'http';
  return tx(ctx, isOffline ? 'collect.err_offline' : 'collect.err_generic') ?? '';
}
