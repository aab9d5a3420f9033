/*
 * Works out whether a person's achievement is counted from alpha_province, and prepares the
 * figures that go with it. rowSource reads the two raw fields of a row when the second scheme is
 * on, and parseAlphaWindows gives the windows a checked shape. From that result sourceView decides
 * what to label, hide and show, and alphaWindowTiles turns windows into KPI tiles.
 */
import { number, text } from '@/core/feature/members';
import { isRecord, moneyOf, numberOf, recordOf, textOf } from '@/core/feature/parse';
import { readBy } from '@/core/feature/schema';
import { monthOf, num } from '@/core/format/figures';
import { periodParts } from '@/core/format/periods';
import type { ViewContext } from '@/core/format/viewContext';
import type { KpiFigure } from '@/ui/read/cells/Kpis';

// Under the second scheme of targets, somebody may be credited with what the ERP sold in their provinces.

export const ACHIEVEMENT_MODES = ['own', 'team'] as const;
export const ACHIEVEMENT_SOURCES = ['own', 'alpha_province'] as const;

export const V2_COPY = {
  achievementTitle: 'sales.v2_achievement_title',
  achievementNote: 'sales.v2_achievement_note',
  sourceTitle: 'sales.v2_source_title',
  sourceNote: 'sales.v2_source_note',
  sourceDefault: 'sales.v2_source_default',
  setOkOf: 'sales.v2_set_ok_of',
  floorUnset: 'sales.v2_floor_unset',
  floorBelow: 'sales.v2_floor_below',
  floorNote: 'sales.v2_floor_note',
  belowFloorError: 'sales.v2_below_floor_error',
  belowFloorPerson: 'sales.v2_below_floor_person',
  belowFloorPersonMoney: 'sales.v2_below_floor_person_money',
  belowFloorPersonUnpriced: 'sales.v2_below_floor_person_unpriced',
  repAlwaysOwnNote: 'sales.v2_rep_always_own_note',
  repAlwaysOwnError: 'sales.v2_rep_always_own_error',
  noProvinceError: 'sales.v2_no_province_error',
  alphaLabel: 'sales.v2_alpha_label',
} as const;

export const alphaSkuFields = { alpha_pieces: number };
/** Members of a person's row or block. */
export const sourceFields = { achievement_source: text, alpha_windows: readBy((value) => value) };

/** Dinars of an amount, or of its bare twin. */
export function iqdOf(value: unknown): number | null {
  // The amount counts only when its currency is IQD; otherwise numberOf gets the value as it came.
  const money = moneyOf(value);
  return money?.currency === 'IQD' ? money.amount : numberOf(value);
}

export const alphaPiecesOf = numberOf;

const WINDOWS = ['month', 'three_months', 'ytd'] as const;

/**
 * value is absent when money is off or no amount was sent, so a reader has to allow for undefined
 * as well as null.
 */
interface AlphaWindow {
  readonly from: string | null;
  readonly to: string | null;
  readonly pieces: number | null;
  readonly value?: number | null;
}
export type AlphaWindows = Readonly<Record<(typeof WINDOWS)[number], AlphaWindow | null>>;

const monthText = (value: unknown) => (periodParts(textOf(value)) ? textOf(value) : null);

/**
 * Anything but a record gives null, for the whole as for each window, so one bad window leaves the
 * other two standing. sourceFields hands the raw value on, which is why the shape is checked here.
 */
export function parseAlphaWindows(value: unknown, money: boolean): AlphaWindows | null {
  if (!isRecord(value)) return null;
  function read(window: unknown): AlphaWindow | null {
    if (!isRecord(window)) return null;
    const amount = window['value'] ?? window['value_iqd'];
    const span = { from: monthText(window['from']), to: monthText(window['to']), pieces: numberOf(window['pieces']) };
    return money && amount !== undefined ? { ...span, value: iqdOf(amount) } : span;
  }
  return { month: read(value['month']), three_months: read(value['three_months']), ytd: read(value['ytd']) };
}

/**
 * The tiles follow the order of WINDOWS, and a window without a figure or a label is left out.
 * Even with money on, a window without dinars falls back to its pieces, so units can differ from
 * tile to tile.
 */
export function alphaWindowTiles(ctx: ViewContext, windows: AlphaWindows | null, money = false): KpiFigure[] {
  const labels = {
    month: monthOf(ctx, windows?.month?.to ?? windows?.month?.from),
    three_months: ctx.t('sales.last_3_months'),
    ytd: ctx.t('sales.bi_ytd'),
  };
  return WINDOWS.flatMap((key) => {
    const [label, dinars] = [labels[key], money ? (windows?.[key]?.value ?? null) : null];
    // Rounds to tenths of a million: 12,345,678 / 100,000 is 123.46, which rounds to 123 and gives
    // 12.3.
    const figure = dinars === null ? num(ctx, windows?.[key]?.pieces) : num(ctx, Math.round(dinars / 100_000) / 10, 1);
    const unit = ctx.t(dinars === null ? 'sales.pcs' : 'sales.m_iqd');
    return figure && label ? { key: `alpha:${key}`, figure, unit, label } : [];
  });
}

export interface RowSource {
  readonly achievement_source?: string | null;
  readonly alpha_windows?: AlphaWindows | null;
}

export function rowSource(row: unknown, { v2, money }: { v2: boolean; money: boolean }): RowSource {
  const { achievement_source: source, alpha_windows: windows } = recordOf(row);
  return v2 ? { achievement_source: textOf(source), alpha_windows: parseAlphaWindows(windows, money) } : {};
}

export const alphaSourced = (v2: boolean, row: Pick<RowSource, 'achievement_source'> | null | undefined): boolean =>
  v2 && row?.achievement_source === 'alpha_province';

/**
 * Passes true for v2 because rowSource has already dropped the source when the scheme is off; a
 * RowSource built another way would skip that check.
 */
export function sourceView(ctx: ViewContext, source: RowSource) {
  const isAlpha = alphaSourced(true, source);
  return {
    label: isAlpha ? ctx.t('sales.v2_source_alpha') : null,
    hidePct: isAlpha,
    windows: (isAlpha && source.alpha_windows) || null,
  };
}

type AlphaSku = { readonly alpha_pieces?: unknown };

/**
 * One product with alpha pieces is enough, and a figure of 0 counts, since the test is against
 * null.
 */
export const targetsAlphaSourced = (v2: boolean, skus: readonly AlphaSku[]): boolean =>
  v2 && skus.some((sku) => alphaPiecesOf(sku.alpha_pieces) !== null);

/**
 * There is no fallback on the alpha side: a missing figure stays null instead of borrowing the
 * other count.
 */
export const soldPieces = (isAlpha: boolean, sku: AlphaSku, fallback: number | null): number | null =>
  isAlpha ? alphaPiecesOf(sku.alpha_pieces) : fallback;

/**
 * Cuts off below zero but not above 100: −12 becomes 0, 130 stays 130, null stays null.
 */
export const shownAchievementPct = (pct: number | null): number | null => (pct === null ? null : Math.max(0, pct));

/** A product of the targets' matrix. */
export function v2Sku<Sku extends { readonly unit_price?: unknown; readonly unit_price_iqd?: unknown }>(
  { unit_price: price, unit_price_iqd: twin, ...sku }: Sku,
  moneyOn: boolean,
): Omit<Sku, 'unit_price' | 'unit_price_iqd'> & { readonly unit_price_iqd?: number | null } {
  // The destructuring has already taken both price fields off, so with money off no price is left
  // in the result; with it on, unit_price comes before its twin.
  return moneyOn ? { ...sku, unit_price_iqd: iqdOf(price ?? twin) } : sku;
}
