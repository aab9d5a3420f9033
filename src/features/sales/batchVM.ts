/*
 * Turns a stock batch, as parsed by its schema, into a row of ready texts with a chip for its
 * expiry or hold. The months left come from the batch itself or else from its expiry date, and the
 * band follows from them unless one is stored. The chip looks at expiry first, then at a hold,
 * then at the time left, so an expired batch on hold reads as expired.
 */
import { z } from 'zod';

import { lookUp } from '@/core/feature/lookUp';
import { number, text } from '@/core/feature/members';
import { lenient } from '@/core/feature/schema';
import { twoDigits } from '@/core/format/dates';
import { baghdadDay } from '@/core/format/days';
import { counted, iso, whole } from '@/core/format/figures';
import { dayParts } from '@/core/format/periods';
import type { ViewContext } from '@/core/format/viewContext';

import { storeName } from './bi/storeName';

const BandSchema = z.enum(['12+', '6-12', '<6', 'expired']);
/** By the months until it expires; "analysis" stands for every batch that is held back. */
export type Band = z.output<typeof BandSchema> | 'analysis';

export const BatchSchema = z.object({
  batch_no: text,
  store: text,
  on_hand: number,
  expiry: text,
  status: text,
  hold: text,
  months_to_expiry: number,
  expiry_band: lenient(BandSchema),
});
export type ErpBatch = z.output<typeof BatchSchema>;

export interface BatchRow {
  readonly key: string;
  readonly batch: string;
  readonly where: string | null;
  readonly qty: string | null;
  readonly chip: { readonly text: string; readonly band: Band } | null;
}

export const HOLD_LABEL = {
  analysis: 'sales.hold_analysis',
  sticker: 'sales.hold_sticker',
  damaged: 'sales.hold_damaged',
} as const;

/** "03/2027" */
export function expiryMonth(ctx: ViewContext, expiry: string | null): string | null {
  const day = dayParts(expiry);
  return day && iso(ctx, `${twoDigits(day.month)}/${day.year}`);
}

/** Whole months; −1 once it has expired. */
export function monthsToExpiry(expiry: string | null, now: number): number | null {
  // Both days are cut to ten characters, so that comparing them as text also compares them in
  // time.
  const [last, today] = [expiry?.slice(0, 10) ?? '', baghdadDay(now)];
  const [to, from] = [dayParts(last), dayParts(today)];
  if (!to || !from) return null;
  // A month counts only once its day is reached: from 2026-12-15 to 2027-03-10 gives 12 + 3 - 12 -
  // 1 = 2. On the expiry day itself the result is 0, not −1.
  return last < today ? -1 : (to.year - from.year) * 12 + to.month - from.month - (to.day < from.day ? 1 : 0);
}

const monthsLeft = (batch: ErpBatch, now: number) => batch.months_to_expiry ?? monthsToExpiry(batch.expiry, now);

export function bandOf(batch: ErpBatch, now: number): Exclude<Band, 'analysis'> | null {
  if (batch.status === 'expired') return 'expired';
  const months = monthsLeft(batch, now);
  // A stored band wins over one worked out here. With neither band nor months the answer is null.
  if (batch.expiry_band || months === null) return batch.expiry_band;
  if (months < 0) return 'expired';
  return months >= 12 ? '12+' : months >= 6 ? '6-12' : '<6';
}

function chipOf(ctx: ViewContext, batch: ErpBatch): BatchRow['chip'] {
  const [band, date] = [bandOf(batch, ctx.now), expiryMonth(ctx, batch.expiry?.slice(0, 10) ?? null)];
  // Without a date the placeholder is filled with nothing, and trim takes off the space that may
  // be left at the end.
  if (band === 'expired') return { text: ctx.t('sales.expired_n1', { n1: date ?? '' }).trim(), band };
  if (batch.status === 'on_hold' || batch.hold) {
    // A hold code with no label of its own, or none at all, reads as analysis.
    const hold = ctx.t(lookUp(HOLD_LABEL, batch.hold) ?? HOLD_LABEL.analysis);
    return { text: ctx.t('sales.bi_not_sellable', { hold }), band: 'analysis' };
  }
  if (!band || !date) return null;
  const months = monthsLeft(batch, ctx.now);
  // a stored answer may outlive its batch
  const ahead = months !== null && months < 0 ? null : months;
  const left = ahead === 0 ? ctx.t('sales.bi_under_a_month') : counted(ctx, 'sales.bi_n_months', ahead);
  return { text: left ? ctx.t('sales.bi_expires_in', { date, left }) : ctx.t('sales.expires_n1', { n1: date }), band };
}

/**
 * The index keeps keys apart when batches share a number or have none.
 */
export const batchVM = (ctx: ViewContext, batch: ErpBatch, index: number): BatchRow => ({
  key: `${index}:${batch.batch_no ?? ''}`,
  batch: batch.batch_no ?? '',
  where: storeName(ctx, batch.store) ?? batch.store,
  qty: whole(ctx, batch.on_hand),
  chip: chipOf(ctx, batch),
});
