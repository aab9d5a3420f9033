import { failureOf } from '@/core/feature/failureOf';
import { isolate } from '@/core/format/bidi';
import { grouped } from '@/core/format/numbers';
import { tx, type ViewContext } from '@/core/format/viewContext';
import { useSyncStore } from '@/core/sync/syncStore';

/** An amount in dinars as the collection screens and papers write it. */
export const fmt = (amount: number): string => grouped(amount);

export const iqd = (ctx: ViewContext, amount: number): string =>
  tx(ctx, 'collect.iqd_value', { amount: isolate(fmt(amount)) }) ?? fmt(amount);

/** Why there is nothing to show. One lost answer on a good line does not make the phone offline. */
export function loadMessage(ctx: ViewContext, error: unknown, isOnline = useSyncStore.getState().isOnline): string {
  if (failureOf(error).kind === 'not_found') return ctx.t('collect.err_gone');
  return tx(ctx, isOnline ? 'collect.err_generic' : 'collect.err_offline') ?? '';
}
