import { type State, perState } from '../../area';
import { by, sum } from '../../company/by';
import { PRODUCTS } from '../../company/products';
import { type BonusLine, itemIdOf, linesOf, requestsOf } from './bonusRecords';

const HANDED_OVER = new Set(['delivered', 'received']);
const CARTON = 20;

/** A brand's items, each with its approved lines: of everybody, or of one representative. */
function itemsWith(state: State, brand: unknown, rep?: unknown) {
  const approved = [...linesOf(state).values()].filter(({ request_id, approved_qty }) => {
    const request = requestsOf(state).get(request_id);
    return approved_qty !== null && request && (rep === undefined || request.requested_by === rep);
  });
  const lines = by(approved, ({ item_id }) => item_id);
  return PRODUCTS.filter((product) => product.brand === brand).map(({ sku, name }) => {
    const own = lines.get(itemIdOf(sku)) ?? [];
    return { item_id: itemIdOf(sku), name, own, allocated: sum(own, (line) => line.approved_qty ?? 0) };
  });
}

/** What was put aside by item, when the samples were made: for a brand's first item just what was given away since. */
export const enteredOf = perState(
  (state) =>
    new Map(
      PRODUCTS.map(({ sku, brand }) => {
        const items = itemsWith(state, brand);
        const at = items.findIndex(({ item_id }) => item_id === itemIdOf(sku));
        const allocated = items[at]?.allocated ?? 0;
        return [itemIdOf(sku), at === 0 ? allocated : Math.ceil((allocated + CARTON) / CARTON) * CARTON];
      }),
    ),
);

export const stockBalance = (state: State, brand: unknown) =>
  itemsWith(state, brand).map(({ item_id, name, allocated }) => {
    const total_entered = enteredOf(state).get(item_id) ?? 0;
    return {
      item_id,
      item_name: name.en,
      arabic_name: name.ar,
      total_entered,
      total_allocated: allocated,
      available: total_entered - allocated,
    };
  });

export function provinceBalance(state: State, brand: unknown, rep: unknown) {
  const isGone = ({ request_id }: BonusLine) => HANDED_OVER.has(requestsOf(state).get(request_id)?.status ?? '');
  return itemsWith(state, brand, rep).map(({ item_id, name, own, allocated }) => {
    const total_distributed = sum(own.filter(isGone), (line) => line.approved_qty ?? 0);
    return {
      item_id,
      item_name: name.en,
      item_arabic_name: name.ar,
      total_allocated: allocated,
      total_distributed,
      available: allocated - total_distributed,
    };
  });
}
