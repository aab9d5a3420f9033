import type { Json, State } from '../area';
import { PRODUCTS } from '../company/products';
import { fault, type FieldError } from '../http/refuse';
import type { Person } from '../people';
import { bonus } from '../rq/bonus';
import { put } from '../rq/family';
import type { Request } from './request';

const CHANNELS = ['invoice', 'vendaro'] as const;
const DAY = /^\d{4}-\d{2}-\d{2}$/;

interface Row {
  readonly current: number | null;
  readonly proposed: number | null;
}
interface Item {
  readonly brand_id: string;
  /** Null: the name was typed. */
  readonly sku_id: string | null;
  readonly name: string;
}
interface Change {
  readonly brand_ids: readonly string[];
  readonly scope: 'all' | 'items';
  readonly items: readonly Item[];
  readonly rows: Readonly<Partial<Record<(typeof CHANNELS)[number], Row | null>>>;
}

function changeIn({ bonus_v2: change }: Json): Change {
  const { brand_ids = [], scope = 'all', items = [], rows = {} } = (change ?? {}) as Partial<Change>;
  return { brand_ids, scope, items, rows };
}

const isPercent = (value: number | null) => typeof value === 'number' && value >= 0 && value <= 100;

export function bonusFaults(payload: Json, caller: Person): readonly FieldError[] {
  const { brand_ids: brands, scope, items, rows } = changeIn(payload);
  const isOwn = (id: string) => caller.brands.some((brand) => brand.id === id);
  const isKnown = ({ brand_id: brand, sku_id: sku }: Item) =>
    brands.includes(brand) && (sku === null || PRODUCTS.some((product) => product.sku === sku));
  return [
    ...fault(caller.role !== 'country_manager', 'kind', 'not_allowed'),
    ...fault(brands.length === 0, 'brand_ids', 'required'),
    ...fault(!brands.every(isOwn), 'brand_ids', 'not_allowed'),
    ...fault(scope === 'items' && items.length === 0, 'items', 'required'),
    ...fault(!items.every(isKnown), 'items', 'invalid'),
    ...fault(!CHANNELS.some((channel) => rows[channel]), 'rows', 'required'),
    ...CHANNELS.flatMap((channel) =>
      fault(rows[channel] && !isPercent(rows[channel].proposed), `${channel}_proposed`, 'invalid'),
    ),
    ...fault(!DAY.test(String(payload['starts_on'])), 'starts_on', 'required'),
  ];
}

const brandsIn = (caller: Person, { brand_ids: ids }: Change) =>
  caller.brands
    .filter(({ id }) => ids.includes(id))
    .map(({ id, name }) => ({ id, name: name.en, arabic_name: name.ar }));

/** The first of the percentages stands for both where there is room for one. */
function shortForm({ rows }: Change) {
  const first = rows.invoice ?? rows.vendaro;
  const channel = rows.invoice ? 'invoice' : 'vendaro';
  return {
    channel: rows.invoice && rows.vendaro ? 'mix' : channel,
    current: first?.current,
    proposed: first?.proposed,
  };
}

/** What the requester's list tells of it. */
export function bonusDetail(payload: Json, caller: Person): Json {
  const change = changeIn(payload);
  const [brand] = brandsIn(caller, change);
  const [item, ...more] = change.items;
  const { channel, current, proposed } = shortForm(change);
  const { kind, body, starts_on } = payload;
  return {
    kind,
    body,
    starts_on,
    brand_id: brand?.id,
    brand,
    sku_id: more.length === 0 ? item?.sku_id : null,
    item_name: item ? item.name + (more.length > 0 ? ` +${more.length}` : '') : null,
    applies_on: channel,
    current_bonus_pct: current,
    proposed_bonus_pct: proposed,
  };
}

/** Brings it before the owner, who decides on the whole letter. */
export function bringToOwner(state: State, { id, submitted_at: at }: Request, caller: Person, payload: Json): void {
  const change = changeIn(payload);
  const brands = brandsIn(caller, change);
  const { current, proposed } = shortForm(change);
  put(state, {
    id,
    kind: bonus,
    by: caller.id,
    at,
    status: 'pending',
    decided_at: null,
    decided_by: null,
    owner_note: null,
    ref: null,
    facts: {
      brand: brands.map(({ name }) => name).join(', '),
      item: '',
      applies_on: null,
      current_pct: current,
      proposed_pct: proposed,
      starts_on: payload['starts_on'],
      reason: payload['body'],
      v2: { scope: change.scope, brands, items: change.items, rows: change.rows },
    },
  });
}
