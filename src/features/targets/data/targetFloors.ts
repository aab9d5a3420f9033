import { lookUp } from '@/core/feature/lookUp';
import { listOf, recordOf, textOf } from '@/core/feature/parse';
import { iqdOf } from '@/features/sales/targetsV2';

// Somebody's targets must be worth a least amount of dinars.

type Pieces = Readonly<Record<string, number | null | undefined>>;

interface SavedTargets {
  readonly value_iqd?: number | null;
  readonly floor_iqd?: number | null;
  readonly cells: Pieces;
}

export interface FloorCheck {
  readonly value: number;
  readonly floor: number;
  readonly below: boolean;
}

/** Null when the draft cannot be priced. A draft of nothing but zeros is never below. */
export function floorCheckOf(
  skus: readonly { readonly sku_code: string; readonly unit_price_iqd?: number | null }[],
  { value_iqd: saved = null, floor_iqd: floor = null, cells }: SavedTargets,
  draft: Pieces,
): FloorCheck | null {
  if (saved === null || floor === null) return null;
  let [value, pieces] = [saved, 0];
  for (const { sku_code: code, unit_price_iqd: price = null } of skus) {
    const [before, after] = [lookUp(cells, code) ?? 0, lookUp(draft, code) ?? 0];
    if (before === 0 && after === 0) continue;
    if (price === null) return null;
    value += (after - before) * price;
    pieces += after;
  }
  return { value, floor, below: pieces > 0 && value > 0 && value < floor };
}

export interface FloorMiss {
  readonly employee_id: string;
  readonly value_iqd?: number | null;
  readonly floor_iqd?: number | null;
  readonly unpriced_skus?: readonly string[];
}

/** Of `details.floor` in a refused write. No scrub has seen it, hence `money`. */
export function parseFloorMisses(list: unknown, money: boolean): FloorMiss[] {
  const seen = new Set<string>();
  return listOf(list, (entry) => {
    const { employee_id, value, value_iqd, floor, floor_iqd, unpriced_skus } = recordOf(entry);
    const id = textOf(employee_id);
    if (!id || seen.has(id)) return null;
    seen.add(id);
    const unpriced = listOf(unpriced_skus, (code) => textOf(code) || null);
    return {
      employee_id: id,
      ...(money && { value_iqd: iqdOf(value ?? value_iqd), floor_iqd: iqdOf(floor ?? floor_iqd) }),
      ...(unpriced.length > 0 && { unpriced_skus: unpriced }),
    };
  });
}
