/*
 * Builds the answers that show targets: one person's month, a team for one brand, a brand's common
 * figures and the history of changes. They only read from the state. The figure in force comes
 * from targetOf or the roster's cells along with its source, so that a screen can tell an own
 * figure from one of the brand. Money passes through dinars with the viewer, and people and brands
 * are narrowed to what that viewer has to do with.
 */
import type { Json, State } from '../area';
import { achievementOf } from '../company/achievement';
import { sum } from '../company/by';
import { addMonths, spanOf } from '../company/calendar';
import { PRODUCTS, productOf, productsOf } from '../company/products';
import { recordFor, targetHistoryOf, targetOf } from '../company/targets';
import { BRANDS, type Person, below } from '../people';
import { brandsOf } from '../sales/rights';
import { dinars, figuresFor } from './ownFigures';
import { cellsOf, type Roster } from './roster';
import { isCredited } from './settings';

/** A representative's targets of one month, as the editor and the representative see them. */
export function targetsOf(state: State, viewer: Person, person: Person, month: string): Json {
  // Brands that viewer and person share; products of the person's other brands are left out.
  const shared = brandsOf(viewer).filter(({ id }) => person.brands.some((brand) => brand.id === id));
  const { products: reached } = achievementOf(state, [person], spanOf(month));
  const skus = productsOf(shared).map(({ sku, brand, name, price }) => {
    const target = targetOf(state, person, sku, month);
    // The three figures that compete for the month, shown beside the one in force so that an
    // editor sees what would apply without an override.
    const { override, standing, common } = figuresFor(state, person, sku, brand, month);
    const own = reached.find(({ product }) => product.sku === sku);
    // Missing figures are null, but missing sales are 0. An undefined alpha_pieces disappears from
    // the JSON, so the field is there just for people who are credited.
    return {
      sku_code: sku,
      name,
      brand_id: brand,
      pieces: target?.pieces ?? null,
      source: target?.source ?? null,
      override_pieces: override?.pieces ?? null,
      standing_pieces: standing?.pieces ?? null,
      standing_from: standing?.month ?? null,
      brand_pieces: common?.pieces ?? null,
      last_month_pieces: targetOf(state, person, sku, addMonths(month, -1))?.pieces ?? null,
      sold_pieces: own?.sold ?? 0,
      outside_pieces: own?.outside ?? 0,
      alpha_pieces: isCredited(state, person) ? (own?.sold ?? 0) : undefined,
      unit_price: dinars(viewer, price),
      value: dinars(viewer, price * (target?.pieces ?? 0)),
    };
  });
  // Compares the objects, not the ids: a caller's own page must be handed the same object twice to
  // come out as not editable.
  return {
    employee_id: person.id,
    name: person.name,
    period: month,
    scope: 'standing',
    editable: viewer !== person,
    skus,
  };
}

/** The team as a list, for one brand. */
export function teamOf(state: State, viewer: Person, roster: Roster): Json {
  const reps = roster.reps.map((person) => {
    // Spread into an array because the cells are gone through several times below.
    const cells = [...cellsOf(state, person, roster)];
    const from = (source: string) => cells.filter(([, cell]) => cell?.source === source).length;
    // Zero in sum counts as not set: the row then shows null pieces, and the person falls under
    // not_set.
    const pieces = sum(cells, ([, cell]) => cell?.pieces ?? 0);
    return {
      employee_id: person.id,
      name: person.name,
      job_title: person.job,
      set: pieces > 0,
      pieces: pieces || null,
      value: dinars(
        viewer,
        sum(cells, ([sku, cell]) => productOf(sku).price * (cell?.pieces ?? 0)),
      ),
      sources: { override: from('override'), standing: from('standing'), brand: from('brand') },
    };
  });
  const set = reps.filter((rep) => rep.set).length;
  return { period: roster.month, brand_id: roster.brand.id, counts: { set, not_set: reps.length - set }, reps };
}

/** What every representative of a brand gets who has no figure of their own. */
export function brandTargetsOf(state: State, viewer: Person, { brand, month, products, reps }: Roster): Json {
  // A product without any target counts as the brand's here, so it doesn't make somebody a person
  // with own targets.
  const isOwn = (person: Person) =>
    products.some(({ sku }) => (targetOf(state, person, sku, month)?.source ?? 'brand') !== 'brand');
  return {
    brand_id: brand.id,
    name: brand.name,
    period: month,
    reps: reps.length,
    reps_with_own_targets: reps.filter(isOwn).length,
    skus: products.map(({ sku, name, price }) => ({
      sku_code: sku,
      name,
      pieces: recordFor(state, brand.id, sku, month)?.pieces || null,
      unit_price: dinars(viewer, price),
    })),
  };
}

/** Changes of one person's targets, or of a brand's: the newest first. */
export function historyOf(state: State, viewer: Person, of: { employee: string | null; brand: string | null }): Json {
  // The viewer belongs in the set too, so that changes to their own targets show up.
  const people = new Set([viewer, ...below(state.people, viewer)].map(({ id }) => id));
  // Ids are given before filtering, so a change keeps the same one whichever person or brand is
  // asked for. An employee outside the set yields an empty list, as does asking for neither. For a
  // brand, changes to its own figures stay, while those of people outside the set are dropped.
  // toReversed makes a new array and leaves the stored order alone.
  const items = targetHistoryOf(state)
    .map((change, at) => ({ change, id: `target-change-${at + 1}` }))
    .filter(({ change: { before, after } }) => before !== after)
    .filter(({ change: { holder, sku } }) =>
      of.employee ? holder === of.employee && people.has(holder) : productOf(sku).brand === of.brand,
    )
    .filter(({ change: { holder } }) => people.has(holder) || BRANDS.some(({ id }) => id === holder))
    .toReversed();
  // The newest 50 and no cursor: older changes can't be fetched.
  return {
    items: items.slice(0, 50).map(({ id, change: { holder, sku, scope, month, before, after, by, at } }) => {
      // A holder is either a brand or a person. The brand is looked for first, and what is found
      // decides kind, name and scope.
      const brand = BRANDS.find((each) => each.id === holder);
      return {
        id,
        at,
        actor: { employee_id: by, name: state.people.get(by)?.name ?? null },
        via: 'app',
        subject: { kind: brand ? 'brand' : 'employee', id: holder, name: (brand ?? state.people.get(holder))?.name },
        sku_code: sku,
        sku_name: PRODUCTS.find((product) => product.sku === sku)?.name,
        scope: brand ? 'brand' : scope,
        period: month,
        before,
        after,
      };
    }),
    next_cursor: null,
  };
}
