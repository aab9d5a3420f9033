import { isolate } from '@/core/format/bidi';
import { baghdadParts, type Instant, twoDigits } from '@/core/format/dates';
import { grouped } from '@/core/format/numbers';
import { tx, type ViewContext } from '@/core/format/viewContext';
import { isBffError } from '@/core/net/BffError';

/** An amount in dinars as the collection screens and papers write it. */
export const fmt = (amount: number): string => grouped(amount);

export const iqd = (ctx: ViewContext, amount: number): string =>
  tx(ctx, 'collect.iqd_value', { amount: isolate(fmt(amount)) }) ?? fmt(amount);

/** 05/03/2026, in Baghdad. */
export function dmy(day: Instant): string {
  const parts = baghdadParts(day);
  return parts ? `${twoDigits(parts.day)}/${twoDigits(parts.month)}/${parts.year}` : '';
}

/** Why there is nothing to show. */
export function loadMessage(ctx: ViewContext, error: unknown): string {
  const isOffline = isBffError(error) && error.kind !== 'http';
  return tx(ctx, isOffline ? 'collect.err_offline' : 'collect.err_generic') ?? '';
}
