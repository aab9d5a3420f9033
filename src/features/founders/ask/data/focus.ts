import { listOf, oneOf, recordOf, recordOrNull, textOf, trimmedOf } from '@/core/feature/parse';

import { type Named, named } from '../../data/readers';
import { recordIn } from '../wire';

// What a question may be narrowed to: a source of data, a brand, and some of its items as that source calls them.

export const FOCUS_SOURCES = ['vendaro', 'vendaro_reps', 'alpha', 'stock', 'ams'] as const;
export type FocusSource = (typeof FOCUS_SOURCES)[number];
export const MAX_FOCUS_ITEMS = 6;

export interface AskFocus {
  readonly source: FocusSource | null;
  readonly brandId: string | null;
  /** In the order in which they were chosen. */
  readonly items: readonly string[];
}
export const EMPTY_FOCUS: AskFocus = { source: null, brandId: null, items: [] };

export interface AskFocusItem {
  /** What is sent. */
  readonly value: string;
  readonly name: string;
  readonly nameAr: string | null;
}

export interface AskBrandOption {
  readonly id: string;
  readonly name: string;
  readonly nameAr: string | null;
  /** What the ordering channel calls it. */
  readonly vendaroKey: string | null;
  readonly vendaroItems: readonly AskFocusItem[];
  readonly alphaItems: readonly AskFocusItem[];
}

const itemOf = ({ name, name_ar: nameAr }: Named): AskFocusItem => ({ value: name, name, nameAr });

/** The channel's items are its own keys, so blanks around them stay. */
const channelItem = (value: unknown): AskFocusItem | null =>
  trimmedOf(value) ? itemOf({ name: value as string, name_ar: null }) : null;

function erpItem(value: unknown): AskFocusItem | null {
  const names = named(value);
  return names && itemOf(names);
}

function parseBrand(value: unknown): AskBrandOption | null {
  const [brand, names] = [recordOrNull(value), named(value)];
  const id = trimmedOf(brand?.['brand_id']);
  if (!id || !names) return null;
  return {
    id,
    name: names.name,
    nameAr: names.name_ar,
    vendaroKey: trimmedOf(brand?.['vendaro_key']),
    vendaroItems: listOf(brand?.['vendaro_items'], channelItem),
    alphaItems: listOf(brand?.['alpha_items'], erpItem),
  };
}

export const parseAskOptions = (body: unknown): AskBrandOption[] => listOf(recordOf(body)['brands'], parseBrand);

const isVendaro = (source: FocusSource | null): boolean => source === 'vendaro' || source === 'vendaro_reps';

export function itemsFor(brand: AskBrandOption | null, source: FocusSource | null): readonly AskFocusItem[] {
  if (!brand || source === 'ams') return [];
  return isVendaro(source) ? brand.vendaroItems : brand.alphaItems;
}

const labelOf = ({ name, nameAr }: Pick<AskFocusItem, 'name' | 'nameAr'>, lang: string): string =>
  (lang === 'ar' && nameAr) || name;
export const itemLabel: (item: AskFocusItem, lang: string) => string = labelOf;
export const brandLabel: (brand: AskBrandOption, lang: string) => string = labelOf;

export const brandIn = ({ brandId }: AskFocus, brands: readonly AskBrandOption[]): AskBrandOption | null =>
  brands.find(({ id }) => id === brandId) ?? null;

/** Items that the new source does not know are dropped. */
export function withSource(focus: AskFocus, source: FocusSource | null, brands: readonly AskBrandOption[]): AskFocus {
  const offered = new Set(itemsFor(brandIn(focus, brands), source).map(({ value }) => value));
  return { ...focus, source, items: focus.items.filter((value) => offered.has(value)) };
}

/** Nothing is added to a full focus. */
export function toggleItem(focus: AskFocus, value: string): AskFocus {
  const { items } = focus;
  if (items.includes(value)) return { ...focus, items: items.filter((item) => item !== value) };
  return items.length < MAX_FOCUS_ITEMS ? { ...focus, items: [...items, value] } : focus;
}

/** As it is sent. */
export interface FocusRequest {
  readonly source?: FocusSource;
  readonly brand?: string;
  readonly items?: readonly string[];
}

/** `brands` have to be loaded: a question without its brand would be answered for the whole company. */
export function focusRequest(focus: AskFocus | null, brands: readonly AskBrandOption[]): FocusRequest | null {
  if (!focus) return null;
  const { source, items } = focus;
  const found = brandIn(focus, brands);
  const brand = (isVendaro(source) && found?.vendaroKey) || found?.name;
  const request = {
    ...(source && { source }),
    ...(brand && { brand }),
    ...(items.length > 0 && { items: items.slice(0, MAX_FOCUS_ITEMS) }),
  };
  return Object.keys(request).length > 0 ? request : null;
}

/** For the parameter of a route. */
export const focusParam = ({ source, brandId, items }: AskFocus): string | null =>
  source || brandId || items.length > 0 ? JSON.stringify({ s: source, b: brandId, i: items }) : null;

export function parseFocusParam(value: unknown): AskFocus {
  const focus = typeof value === 'string' ? recordIn(value) : null;
  return {
    source: oneOf(focus?.['s'], FOCUS_SOURCES),
    brandId: trimmedOf(focus?.['b']),
    items: listOf(focus?.['i'], textOf).slice(0, MAX_FOCUS_ITEMS),
  };
}
