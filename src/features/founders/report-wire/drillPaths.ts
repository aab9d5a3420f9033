import { oneOf } from '@/core/feature/parse';
import { stripIsolates } from '@/core/format/bidi';
import { pathOf, withQuery } from '@/core/net/paths';

import { FOUNDERS_REPORTS_PATH } from './reportKeys';
import { queryString } from './reportPaths';

// What a row of a report opens: one pharmacy's orders, one representative's visits, and so on.

const DRILL_KINDS = ['pharmacy_orders', 'rep_visits', 'brand_products', 'debt_invoices'] as const;
export type DrillKind = (typeof DRILL_KINDS)[number];

export const isDrillKind = (value: unknown): value is DrillKind => oneOf(value, DRILL_KINDS) !== null;

/** What a drill's screen hands on to the server. */
export const DRILL_PASS = ['store', 'period', 'from', 'to'] as const;
type Extra = Readonly<Record<string, string | null | undefined>>;

/** Of each kind: its path, what its id is called there, and which of `DRILL_PASS` it takes. */
const WIRE = {
  pharmacy_orders: { path: 'pharmacy', id: 'key', takes: ['store', 'from', 'to'] },
  rep_visits: { path: 'rep', id: 'rep', takes: DRILL_PASS },
  brand_products: { path: 'brand', id: 'brand_id', takes: DRILL_PASS },
  debt_invoices: { path: 'debt', id: 'customer', takes: ['store'] },
} as const satisfies Readonly<Record<DrillKind, unknown>>;

export function drillPath(kind: DrillKind, id: string, extra: Extra = {}): string {
  const { path, id: idName, takes } = WIRE[kind];
  const passed = Object.fromEntries(takes.map((name) => [name, extra[name]]));
  return pathOf('/founders/drill', path) + queryString({ ...passed, [idName]: id });
}

/** `label`: the page's title until the server has said its name. */
export function drillScreenPath(kind: DrillKind, id: string | null, label: string | null, extra: Extra = {}): string {
  const given = Object.entries({ id, label: label && stripIsolates(label), ...extra }).filter(([, value]) => value);
  return withQuery(pathOf(FOUNDERS_REPORTS_PATH, 'drill', kind), Object.fromEntries(given));
}
