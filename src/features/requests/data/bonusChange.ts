/*
 * Holds the form of a bonus change as a draft of typed texts, and turns it into a request body and
 * back. Each edit returns a draft and leaves the old one untouched, so edits can be chained.
 * typePercent tidies what is typed, checkBonus reports what is wrong, and bonusPayload makes
 * numbers of the texts; it belongs after the check, because a bad percentage would go out as null
 * without a word. bonusFromBody reads a body again, in the present shape or the older one.
 */
import { isRecord, listOf, recordOf, textOf } from '@/core/feature/parse';
import { toLatinDigits } from '@/core/format/bidi';
import { type BilingualName, pick } from '@/core/format/names';
import { dayParts } from '@/core/format/periods';
import type { InvalidField } from '@/core/sync/pull/readState';

import { BONUS_ROWS, type BonusChannel } from './bonusV2';
import { required, when } from './formErrors';

// How a country manager asks for other bonus percentages.

/** Characters of an item that is typed. */
export const BONUS_ITEM_NAME_MAX = 200;

export interface BonusItem {
  readonly brandId: string;
  /** Null: the name was typed. */
  readonly skuId: string | null;
  /**
   * Not empty in items made here: itemOf falls back to the id, addTypedItem refuses blanks, and
   * storedItem drops an item without a name.
   */
  readonly name: string;
}

/** The percentages of one way to order, as typed. */
export interface BonusRow {
  readonly on: boolean;
  readonly current: string;
  readonly proposed: string;
}

export interface BonusDraft extends Readonly<Record<BonusChannel, BonusRow>> {
  readonly brandIds: readonly string[];
  /** Everything of the brands, or the items alone. */
  readonly scope: 'all' | 'items';
  /** They stay while the scope is "all", in case it changes back. */
  readonly items: readonly BonusItem[];
  readonly startsOn: string | null;
}

const OFF: BonusRow = { on: false, current: '', proposed: '' };
export const EMPTY_BONUS: BonusDraft = {
  brandIds: [],
  scope: 'all',
  items: [],
  invoice: { ...OFF, on: true },
  vendaro: OFF,
  startsOn: null,
};

/** Two items of a brand with the same key are the same. */
export const itemKey = ({ skuId, name }: Pick<BonusItem, 'skuId' | 'name'>): string =>
  skuId ?? `name:${name.trim().toLowerCase()}`;

export function toggleBrand(draft: BonusDraft, brandId: string): BonusDraft {
  const { brandIds, items } = draft;
  if (!brandIds.includes(brandId)) return { ...draft, brandIds: [...brandIds, brandId] };
  // The items go with their brand, so choosing it again starts without any.
  return {
    ...draft,
    brandIds: brandIds.filter((id) => id !== brandId),
    items: items.filter((item) => item.brandId !== brandId),
  };
}

export const setScope = (draft: BonusDraft, scope: BonusDraft['scope']): BonusDraft => ({ ...draft, scope });

export interface BonusSku {
  readonly id: string;
  readonly name: BilingualName | null;
}

const itemOf = (brandId: string, { id, name }: BonusSku, lang: string): BonusItem => ({
  brandId,
  skuId: id,
  name: pick(name, lang) || id,
});

/**
 * Brand and key must both match: the same typed name under another brand stays.
 */
const without = ({ items }: BonusDraft, brandId: string, keys: readonly string[]): readonly BonusItem[] =>
  items.filter((item) => item.brandId !== brandId || !keys.includes(itemKey(item)));

const hasItem = ({ items }: BonusDraft, brandId: string, key: string): boolean =>
  items.some((item) => item.brandId === brandId && itemKey(item) === key);

export const removeItem = (draft: BonusDraft, brandId: string, key: string): BonusDraft => ({
  ...draft,
  items: without(draft, brandId, [key]),
});

export const toggleSku = (draft: BonusDraft, brandId: string, sku: BonusSku, lang: string): BonusDraft =>
  hasItem(draft, brandId, sku.id)
    ? removeItem(draft, brandId, sku.id)
    : { ...draft, items: [...draft.items, itemOf(brandId, sku, lang)] };

/** Takes all of a brand, or none when all are taken. What was typed stays. */
export function toggleAllSkus(draft: BonusDraft, brandId: string, skus: readonly BonusSku[], lang: string): BonusDraft {
  const isAll = skus.length > 0 && skus.every(({ id }) => hasItem(draft, brandId, id));
  // Taken out first and added again unless all were there, so nothing is doubled: with S1 taken
  // and S1 and S2 offered, the result has each once.
  const others = without(
    draft,
    brandId,
    skus.map(({ id }) => id),
  );
  return { ...draft, items: isAll ? others : [...others, ...skus.map((sku) => itemOf(brandId, sku, lang))] };
}

export function addTypedItem(draft: BonusDraft, brandId: string, text: string): BonusDraft {
  // Cut before the key is made, so two long texts that differ only after 200 characters count as
  // the same item.
  const item: BonusItem = { brandId, skuId: null, name: text.trim().slice(0, BONUS_ITEM_NAME_MAX) };
  return item.name && !hasItem(draft, brandId, itemKey(item)) ? { ...draft, items: [...draft.items, item] } : draft;
}

/**
 * Only the given parts change: switching a row off keeps its percentages for when it is switched
 * on again.
 */
export const setRow = (draft: BonusDraft, channel: BonusChannel, part: Partial<BonusRow>): BonusDraft => ({
  ...draft,
  [channel]: { ...draft[channel], ...part },
});

/** What stays of a percentage while it is typed. */
export function typePercent(text: string): string {
  // Digits become Latin first, since the last step strips whatever is not 0-9 or a point; by then
  // the Arabic decimal mark and the comma must be points too. ١٢٫٥ becomes 12.5.
  const typed = toLatinDigits(text)
    .replace(/[٫,]/g, '.')
    .replace(/[^0-9.]/g, '');
  const [whole = '', decimals, ...more] = typed.split('.');
  // nobody can tell which point was meant: it stays, and is refused
  if (more.length > 0) return typed.slice(0, 8);
  // Digits are cut, not rounded: 7.129 becomes 7.12. Undefined decimals mean that there is no
  // point yet; empty ones keep the point, so that typing can go on after "12.".
  return whole.slice(0, 3) + (decimals === undefined ? '' : `.${decimals.slice(0, 2)}`);
}

export function percentValue(text: string): number | null {
  // Infinity marks text that is no percentage, so one comparison refuses it together with values
  // over 100. "12." counts as 12. Empty text gives null as well, so callers have to tell empty
  // from wrong themselves.
  const value = /^\d{1,3}(\.\d{0,2})?$/.test(text) ? Number(text) : Infinity;
  return value <= 100 ? value : null;
}

function rowErrors(channel: BonusChannel, { on, current, proposed }: BonusRow): InvalidField[] {
  if (!on) return [];
  // Empty is not wrong here: a missing proposed percentage is reported as required, and not as
  // invalid on top of it.
  const isWrong = (text: string) => text.trim() !== '' && percentValue(text) === null;
  return [
    ...when(`${channel}_current`, 'invalid', isWrong(current)),
    ...required(`${channel}_proposed`, !proposed.trim()),
    ...when(`${channel}_proposed`, 'invalid', isWrong(proposed)),
  ];
}

/** What keeps the change from being asked for. */
export function checkBonus(draft: BonusDraft): readonly InvalidField[] {
  const { brandIds, scope, items, startsOn } = draft;
  // Asked for each chosen brand, so items of one brand do not make up for another that has none.
  const isEmpty = (brandId: string) => !items.some((item) => item.brandId === brandId);
  return [
    ...required('brand_ids', brandIds.length === 0),
    ...required('items', scope === 'items' && brandIds.some(isEmpty)),
    ...required('rows', !BONUS_ROWS.some((channel) => draft[channel].on)),
    ...BONUS_ROWS.flatMap((channel) => rowErrors(channel, draft[channel])),
    ...required('starts_on', !dayParts(startsOn)),
  ];
}

const sentRow = ({ on, current, proposed }: BonusRow) =>
  on ? { current: percentValue(current), proposed: percentValue(proposed) } : null;

/** The part of the request that is about the bonus. */
export const bonusPayload = ({ brandIds, scope, items, invoice, vendaro, startsOn }: BonusDraft) => ({
  starts_on: startsOn,
  bonus_v2: {
    brand_ids: brandIds,
    scope,
    items:
      scope === 'items'
        ? items
            .filter(({ brandId }) => brandIds.includes(brandId))
            .map(({ brandId, skuId, name }) => ({ brand_id: brandId, sku_id: skuId, name }))
        : [],
    rows: { invoice: sentRow(invoice), vendaro: sentRow(vendaro) },
  },
});

/**
 * A current percentage sent as null comes back as the empty text it was. Number.isFinite does not
 * convert, so a percentage stored as text gives an empty field too.
 */
const percentText = (value: unknown): string => (Number.isFinite(value) ? String(value) : '');

function storedRow(value: unknown): BonusRow {
  // The switch itself is not stored: sentRow writes null for a row that is off, and a record means
  // on.
  if (!isRecord(value)) return OFF;
  return { on: true, current: percentText(value['current']), proposed: percentText(value['proposed']) };
}

function storedItem(value: unknown): BonusItem | null {
  const { brand_id: brand, sku_id: sku, name } = recordOf(value);
  const [brandId, words] = [textOf(brand), textOf(name)];
  return brandId && words ? { brandId, skuId: textOf(sku), name: words } : null;
}

/** Older versions of the app asked for one item or brand, with one pair of percentages. */
function fromSingle(body: Readonly<Record<string, unknown>>): Omit<BonusDraft, 'startsOn'> {
  const { applies_on: on, current_bonus_pct: current, proposed_bonus_pct: proposed } = body;
  const [brandId, skuId] = [textOf(body['brand_id']), textOf(body['sku_id'])];
  // The sku id serves as the name when there is none, so a request for a single sku still opens
  // with its item.
  const name = textOf(body['item_name']) ?? skuId;
  const row = storedRow({ current, proposed });
  // Any applies_on but vendaro fills the invoice row, and mix fills both: 10 and 15 with mix give
  // two rows from 10 to 15.
  return {
    brandIds: brandId ? [brandId] : [],
    scope: name ? 'items' : 'all',
    items: brandId && name ? [{ brandId, skuId, name }] : [],
    invoice: on === 'vendaro' ? OFF : row,
    vendaro: on === 'vendaro' || on === 'mix' ? row : OFF,
  };
}

/** The change that a request on the phone asks for. */
export function bonusFromBody(body: Readonly<Record<string, unknown>>): BonusDraft {
  const { bonus_v2: change } = body;
  const startsOn = textOf(body['starts_on']);
  // Without a bonus_v2 record the body is read in the older shape; starts_on has the same place in
  // both.
  if (!isRecord(change)) return { ...fromSingle(body), startsOn };
  const rows = recordOf(change['rows']);
  return {
    brandIds: listOf(change['brand_ids'], textOf),
    scope: change['scope'] === 'items' ? 'items' : 'all',
    items: listOf(change['items'], storedItem),
    invoice: storedRow(rows['invoice']),
    vendaro: storedRow(rows['vendaro']),
    startsOn,
  };
}
