import { z } from 'zod';

import { id, text, words, yesNo } from '@/core/feature/members';
import { numberOrZero } from '@/core/feature/parse';
import { lenientList, parseWith, readBy } from '@/core/feature/schema';
import { isolate } from '@/core/format/bidi';
import { compareNames } from '@/core/format/compareNames';
import { type BilingualName, run } from '@/core/format/names';

/** A product for which an outside invoice can have pieces. */
export interface ProductOption {
  readonly key: string;
  readonly brandId: string;
  readonly skuCode: string;
  readonly name: BilingualName | null;
  /** Pieces; 0 when there is none. */
  readonly target: number;
  readonly hasTarget: boolean;
}

export const productKey = (brandId: string, skuCode: string): string => JSON.stringify([brandId, skuCode]);

const OsiProductsSchema = z.object({
  period: text,
  items: lenientList(
    z.object({
      brand_id: id,
      sku_code: id,
      name: words,
      target_pieces: readBy(numberOrZero),
      has_target: yesNo,
    }),
  ),
});

export const productName = ({ name, skuCode }: Pick<ProductOption, 'name' | 'skuCode'>, lang: string): string =>
  run(name, lang) || isolate(skuCode);

/** The products of a month, those with a target first; null for an answer that is none. */
export function osiProductOptions(body: unknown, lang: string): readonly ProductOption[] | null {
  const answer = parseWith(OsiProductsSchema, body);
  if (!answer) return null;
  const options = new Map<string, ProductOption>();
  for (const { brand_id: brandId, sku_code: skuCode, name, target_pieces, has_target } of answer.items) {
    const [key, target] = [productKey(brandId, skuCode), Math.max(0, target_pieces)];
    if (!options.has(key))
      options.set(key, { key, brandId, skuCode, name, target, hasTarget: has_target ?? target > 0 });
  }
  const compare = compareNames(lang);
  return [...options.values()].toSorted(
    (a, b) => Number(b.hasTarget) - Number(a.hasTarget) || compare(productName(a, lang), productName(b, lang)),
  );
}

function fromKey(key: string): ProductOption {
  const [brandId, skuCode] = JSON.parse(key) as [string, string];
  return { key, brandId, skuCode, name: null, target: 0, hasTarget: false };
}

/**
 * The offered products, and below them those that have pieces all the same: the month of the invoice may have changed,
 * and nothing that was typed leaves the form unseen. `known` has their names.
 */
export function withTyped(
  offered: readonly ProductOption[],
  pieces: Readonly<Record<string, string>>,
  known: ReadonlyMap<string, ProductOption>,
): readonly ProductOption[] {
  const shown = new Set(offered.map(({ key }) => key));
  const typed = Object.keys(pieces).filter((key) => pieces[key]?.trim() && !shown.has(key));
  return [...offered, ...typed.map((key) => known.get(key) ?? fromKey(key))];
}
