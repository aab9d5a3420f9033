/*
 * Reads a bonus change from unknown data and words it for a letter. parseBonusV2 leaves out a
 * brand without an id, an item without a brand or name, and a channel without a proposed
 * percentage, so the functions after it need no such checks. arSubject builds the Arabic subject
 * from brands, scope and rows; itemGroups and firstItems arrange the items by brand, in the order
 * of the brands.
 */
import { isRecord, recordOf, trimmedOf } from '@/core/feature/parse';
import { baghdadDay, clock } from '@/core/format/days';

import { figure } from './readers';

/**
 * The order counts: rowsOf here and checkBonus in the form go through the channels in it, so
 * errors come out in this order too.
 */
export const BONUS_ROWS = ['invoice', 'vendaro'] as const;
export type BonusChannel = (typeof BONUS_ROWS)[number];

interface BonusBrand {
  readonly id: string;
  /**
   * Empty when the data had none; only a missing id drops a brand.
   */
  readonly name: string;
  readonly arabic_name: string | null;
}
interface BonusItem {
  readonly brand_id: string;
  readonly sku_id: string | null;
  readonly name: string;
}
/** Null: the channel has no bonus today. */
interface BonusRow {
  readonly current: number | null;
  readonly proposed: number;
}

/** A bonus change over one or more brands, with a percentage for each way of ordering. */
export interface BonusV2 {
  readonly scope: 'items' | 'all';
  readonly brands: readonly BonusBrand[];
  readonly items: readonly BonusItem[];
  readonly rows: Readonly<Partial<Record<BonusChannel, BonusRow>>>;
}

const records = (value: unknown) => (Array.isArray(value) ? value.filter(isRecord) : []);

function rowsOf(value: unknown): BonusV2['rows'] {
  const rows = recordOf(value);
  return Object.fromEntries(
    BONUS_ROWS.flatMap((channel) => {
      const row = rows[channel];
      const proposed = isRecord(row) ? figure(row['proposed']) : null;
      // A current figure that is missing stays as null, but without a proposed one the channel is
      // left out.
      return isRecord(row) && proposed !== null ? [[channel, { current: figure(row['current']), proposed }]] : [];
    }),
  );
}

export function parseBonusV2(value: unknown): BonusV2 | null {
  if (!isRecord(value)) return null;
  return {
    scope: value['scope'] === 'items' ? 'items' : 'all',
    brands: records(value['brands']).flatMap((brand) => {
      const id = trimmedOf(brand['id']);
      return id ? [{ id, name: trimmedOf(brand['name']) ?? '', arabic_name: trimmedOf(brand['arabic_name']) }] : [];
    }),
    items: records(value['items']).flatMap((item) => {
      const brandId = trimmedOf(item['brand_id']);
      const name = trimmedOf(item['name']);
      return brandId && name ? [{ brand_id: brandId, sku_id: trimmedOf(item['sku_id']), name }] : [];
    }),
    rows: rowsOf(value['rows']),
  };
}

/** 12.5%, without zeros at the end. */
export const pct = (value: number): string => `${Number(value.toFixed(2))}%`;

const arBrand = ({ arabic_name, name }: BonusBrand): string => arabic_name || name;

function arVerb({ rows }: BonusV2): string {
  const changes = Object.values(rows);
  // A channel without a bonus today counts as a rise. 10 to 15 on one channel beside 10 to 5 on
  // the other is a rise and a fall, and gets the word for a change.
  const rises = changes.some(({ current, proposed }) => current === null || proposed > current);
  const falls = changes.some(({ current, proposed }) => current !== null && proposed < current);
  if (!falls) return 'رفع';
  return rises ? 'تغيير' : 'تخفيض';
}

const arList = (names: readonly string[]): string =>
  names.length < 2 ? names.join('') : `${names.slice(0, -1).join('، ')} و${names.at(-1) ?? ''}`;

/**
 * The number of brands is the index: one and two have forms of their own, and three or more run
 * past the end and take the plural.
 */
const OF_BRANDS = ['للشركات', 'لشركة', 'لشركتي'];

/** What the letter is about, in Arabic. */
export function arSubject(change: BonusV2): string {
  const names = arList(change.brands.map(arBrand));
  if (change.scope === 'items') return `طلب ${arVerb(change)} البونص على مواد مختارة من ${names}`;
  return `طلب ${arVerb(change)} نسبة البونص ${OF_BRANDS[change.brands.length] ?? 'للشركات'} ${names}`;
}

interface ItemGroup {
  readonly brand: BonusBrand;
  readonly items: readonly BonusItem[];
}

export const itemGroups = ({ brands, items }: BonusV2): ItemGroup[] =>
  brands
    .map((brand) => ({ brand, items: items.filter(({ brand_id: id }) => id === brand.id) }))
    .filter((group) => group.items.length > 0);

/** The first items, and how many more there are. */
export function firstItems(change: BonusV2, limit: number): { groups: ItemGroup[]; more: number } {
  let left = limit;
  const groups: ItemGroup[] = [];
  for (const { brand, items } of itemGroups(change)) {
    // The rest can fall below zero: a limit of 3 with groups of 2 and 4 shows 2 and 1 and leaves
    // -3, while 6 - 3 = 3 more are reported.
    if (left <= 0) break;
    groups.push({ brand, items: items.slice(0, left) });
    left -= items.length;
  }
  return { groups, more: Math.max(0, change.items.length - limit) };
}

/** 2026-02-01 01:30 in Baghdad; empty for what is no moment. */
export function baghdadStamp(instant: string | null): string {
  const day = baghdadDay(instant);
  // An empty day is returned as it is, so no time is put after it.
  return day && `${day} ${clock(instant)}`;
}
