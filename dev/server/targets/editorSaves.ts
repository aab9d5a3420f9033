/*
 * Checks and stores target figures for one person or for a whole brand. Both saves run the rows
 * through wantedIn, which refuses the request with its faults listed, and write with setTarget
 * only after the last check. A person's save also works out what the month would be worth
 * afterwards and refuses a value under the floor.
 */
import type { Json, State } from '../area';
import { sum } from '../company/by';
import { productsOf } from '../company/products';
import { setTarget, targetOf } from '../company/targets';
import { type FieldError, fault, refuse, refuseFields } from '../http/refuse';
import type { Brand, Person } from '../people';
import { brandsOf } from '../sales/rights';
import { monthAt } from '../sampleTime';
import { figuresFor, inForceWith } from './ownFigures';
import { FLOOR_IQD, valueOf } from './roster';

/**
 * With four and two digits, months compare correctly as text: "2025-09" comes before "2025-10".
 */
const MONTH = /^\d{4}-(0[1-9]|1[0-2])$/;

/**
 * The shape is claimed by a cast, not checked, so codeOf has to test the values. Null pieces take
 * a figure away, while 0 is a figure.
 */
interface Wanted {
  readonly sku_code: string;
  readonly pieces: number | null;
}

/** The products to change, each known to the caller and with pieces that can be. */
function wantedIn(body: Json, brands: readonly Brand[], scope: string, current: string): readonly Wanted[] {
  const month = String(body['period']);
  const skus = (Array.isArray(body['skus']) ? body['skus'] : []) as readonly Wanted[];
  const codeOf = ({ sku_code: code, pieces }: Wanted) => {
    if (!productsOf(brands).some(({ sku }) => sku === code)) return 'sku_not_in_your_brands';
    return pieces === null || (Number.isInteger(pieces) && pieces >= 0 && pieces <= 1_000_000)
      ? null
      : 'invalid_pieces';
  };
  // The index is the row's place in the request, so the client can mark the right one.
  const rows = skus.flatMap((wanted, index): FieldError[] => {
    const code = codeOf(wanted);
    return code ? [{ field: 'skus', index, code }] : [];
  });
  // A standing figure may not start in a past month; with the scope month, an earlier period
  // passes.
  const faults = [
    ...fault(!MONTH.test(month), 'period', 'invalid'),
    ...fault(scope === 'standing' && month < current, 'period', 'in_past'),
    ...fault(skus.length === 0, 'skus', 'required'),
    ...rows,
  ];
  if (faults.length > 0) refuseFields(faults);
  return skus;
}

const done = (skus: readonly Wanted[]): Json => ({
  results: skus.map(({ sku_code }) => ({ sku_code, status: 'saved' })),
});

/** All of it or nothing: whoever ends with targets that are worth too little keeps the old ones. */
export function saveTargets(state: State, caller: Person, person: Person, body: Json): Json {
  // Anything but "month" counts as standing, a missing scope included.
  const scope = body['scope'] === 'month' ? 'month' : 'standing';
  // Only brands that both have: a leader can't set products the person doesn't sell.
  const brands = brandsOf(caller).filter((brand) => person.brands.includes(brand));
  const skus = wantedIn(body, brands, scope, monthAt(state));
  const month = String(body['period']);
  const products = productsOf(brands);
  // What the change adds to or takes from the month's value. At a price of 1,000, going from 200
  // to 300 pieces moves it by 100,000; with no target before, the old side counts as 0.
  const moved = sum(skus, ({ sku_code: code, pieces }) => {
    const product = products.find(({ sku }) => sku === code);
    if (!product) return 0;
    const after = inForceWith(figuresFor(state, person, code, product.brand, month), scope, pieces);
    return product.price * (after - (targetOf(state, person, code, month)?.pieces ?? 0));
  });
  const value = valueOf(state, person, month) + moved;
  // Saves that leave the value as it was pass even under the floor, and so does clearing
  // everything to zero.
  if (moved !== 0 && value > 0 && value < FLOOR_IQD) {
    const floor = [{ employee_id: person.id, value, floor: FLOOR_IQD, unpriced_skus: [] }];
    refuse(422, 'validation_failed', { fields: [], floor });
  }
  // Reached after the last refusal, which is what makes it all or nothing.
  for (const { sku_code: sku, pieces } of skus)
    setTarget(state, { holder: person.id, sku, scope, month }, pieces, caller.id);
  return done(skus);
}

/**
 * Held by the brand's id and standing whatever scope the body names. The floor isn't applied here,
 * as it concerns the targets of one person.
 */
export function saveBrandTargets(state: State, caller: Person, brand: Brand, body: Json): Json {
  const skus = wantedIn(body, [brand], 'standing', monthAt(state));
  const month = String(body['period']);
  for (const { sku_code: sku, pieces } of skus)
    setTarget(state, { holder: brand.id, sku, scope: 'standing', month }, pieces, caller.id);
  return done(skus);
}
