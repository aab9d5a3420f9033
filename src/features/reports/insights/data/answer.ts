/*
 * Describes the answer of the insights request and turns it into typed data that the stories can
 * read. The readers are built from small to large: keyed entries and items, then cards, then the
 * whole body. They are lenient, so one bad part costs only itself, and the code that uses the
 * types has to expect null in most members.
 */
import { z } from 'zod';

import { id, money, number, record, text, words, yesNo } from '@/core/feature/members';
import { isRecord, textOf, wordsOf } from '@/core/feature/parse';
import { lenient, lenientList, readBy } from '@/core/feature/schema';
import { alphaScopeFields } from '@/features/sales/actionList';
import { teamTarget } from '@/features/sales/blocks';

/** A bare text is a key without a name. */
const keyed = readBy((value) => {
  // A province or product may come as 'X' or as { key: 'X', name: … }. Both leave here in one
  // shape, the first with a null name, so that users need not tell them apart.
  if (typeof value === 'string') return { key: value, name: null };
  // Without a usable key there is nothing to filter or look up by, so the entry becomes null even
  // if it has a name.
  const key = isRecord(value) ? textOf(value['key']) : null;
  return key && isRecord(value) ? { key, name: wordsOf(value['name']) } : null;
});
const keyedList = lenientList(keyed);

/**
 * One shape serves the items of every card. A product, a province, a batch and a pharmacy each
 * fill different members, so a builder must check the ones it uses.
 */
const InsightItemSchema = z.object({
  sku_code: text,
  pharmacy_key: text,
  batch_no: text,
  name: words,
  province: keyed,
  pieces: number,
  prior_pieces: number,
  pieces_pct: number,
  pct: number,
  pieces_growth_pct: number,
  growth_pct: number,
  net: money,
  prior_net: money,
  expiry: text,
  status: text,
  on_hand: number,
  days_since_order: number,
  former_monthly_pieces: number,
  former_monthly_net: money,
  rep: record({ name: words }),
  /** There was so little a year before that a percentage would mislead. */
  small_base: yesNo,
});
export type InsightItem = z.output<typeof InsightItemSchema>;
const items = lenientList(InsightItemSchema);

/**
 * Only a literal false makes a card unavailable; a missing available counts as true. In link,
 * params that are not an object become an empty one, so a reader can take a member from it without
 * a check.
 */
const InsightCardSchema = z.object({
  id,
  available: readBy((value) => value !== false),
  /** A key of the app's texts, for how the figure was worked out. */
  rule: text,
  link: lenient(z.object({ tab: id, params: readBy((value) => (isRecord(value) ? value : {})) })),
  basis: text,
  rank_basis: text,
  rank_by: text,
  compare_to: text,
  through: text,
  small_base_floor: record({ pieces: number, net: money }),
  projected_pieces_pct: number,
  projected_pct: number,
  projected: money,
  projected_pieces: number,
  target: money,
  target_pieces: number,
  days_gone: number,
  days_in_range: number,
  pieces: number,
  ly_pieces: number,
  pieces_growth_pct: number,
  growth_pct: number,
  net: money,
  ly_net: money,
  rose: number,
  provinces: number,
  risers: items,
  fallers: items,
  items,
  expiring_6m: record({ qty: number }),
  under_analysis: number,
  on_hold: number,
  count: number,
});
export type InsightCard = z.output<typeof InsightCardSchema>;

/** GET /sales/insights. A card or an item that does not fit drops out alone. */
export const InsightsSchema = z.object({
  filters: lenient(z.object({ province: keyedList, sku: keyedList })),
  cards: lenientList(InsightCardSchema),
  team_target: teamTarget,
  ...alphaScopeFields,
});
export type InsightsBody = z.output<typeof InsightsSchema>;
