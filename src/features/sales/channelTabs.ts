/*
 * Describes the answers of the channel's tabs and turns an unknown body into typed rows. Groups of
 * fields are shared between the row schemas, and each tab joins its rows to the common blocks. The
 * types are inferred from the schemas, so a field changed here changes for the screens as well.
 */
import { z } from 'zod';

import { filled, flag, id, money, month, number, record, text, words, yesNo } from '@/core/feature/members';
import { numberOf, recordOf, wordsOf } from '@/core/feature/parse';
import { readBy } from '@/core/feature/schema';
import { lenientList, parseWith } from '@/core/feature/schema';

import { biBlocks } from './blocks';

// The answers of GET /sales/vendaro/<tab>.

/** A text, or a name in two languages. */
export const label = readBy((value) => (typeof value === 'string' ? { ar: value, en: value } : wordsOf(value)));

/**
 * Spread into the rows of representatives, products and regions, so a field added here is read in
 * all three.
 */
const sold = { name: words, net: money, pieces: number, orders: number, pharmacies: number };
const grown = { prior_pieces: number, growth_pct: number, pieces_growth_pct: number };
/**
 * For representatives and products only; a region's row has no target fields.
 */
const targeted = { target_pieces: number, achieved_pieces: number, pieces_pct: number };

/**
 * `team_target_pieces` has a reader of its own to keep a missing field apart from an empty one:
 * missing stays undefined, while anything present, null included, goes through `numberOf`.
 */
export const VendaroMonthRowSchema = z.object({
  month: number,
  period: month,
  net: money,
  pieces: number,
  target: money,
  target_pieces: number,
  pieces_pct: number,
  pct: number,
  /** Undefined where team targets do not apply. */
  team_target_pieces: readBy((value) => (value === undefined ? undefined : numberOf(value))),
  team_pieces_pct: number,
  ly_net: money,
  ly_pieces: number,
  ly_growth_pct: number,
  ly_pieces_growth_pct: number,
  ghost: flag,
  prior_years: lenientList(z.object({ year: z.int(), net: money, pieces: number })),
});
export type VendaroMonthRow = z.output<typeof VendaroMonthRowSchema>;

/**
 * `employee_id` ties things together on the reps tab: an unfolded representative finds the row by
 * it, and the export loads by it.
 */
export const VendaroRepRowSchema = z.object({
  employee_id: id,
  ...sold,
  ...grown,
  ...targeted,
  achievement_pct: number,
  expected_pct: number,
  on_pace: yesNo,
  team_label: label,
  team_leader_id: text,
  supervisor_id: text,
  team_pct_only: flag,
});
export type VendaroRepRow = z.output<typeof VendaroRepRowSchema>;

export const VendaroSkuRowSchema = z.object({
  sku_code: id,
  ...sold,
  ...grown,
  ...targeted,
  share_pct: number,
  pieces_share_pct: number,
});
export type VendaroSkuRow = z.output<typeof VendaroSkuRowSchema>;

export const VendaroRegionRowSchema = z.object({ key: id, ...sold, ...grown, pieces_share_pct: number });
export type VendaroRegionRow = z.output<typeof VendaroRegionRowSchema>;

export const pharmacyCounts = record({ active: number, quiet: number, stopped: number });
export type PharmacyCounts = z.output<typeof pharmacyCounts>;

/**
 * `status` is read as text and not as a closed set, so this schema does not tie a row to the
 * statuses known to the screens.
 */
const PharmacyRowSchema = z.object({
  pharmacy_key: id,
  name: words,
  days_since_order: number,
  status: text,
  reps: lenientList(z.object({ name: words })),
  net_12m: money,
  pieces_12m: number,
});

/** Without its rows an answer is unreadable, and not empty. */
const rowsOf = <Row extends z.ZodType>(row: Row) =>
  z.array(z.unknown()).pipe(lenientList(row) as z.ZodType<z.output<Row>[], unknown[]>);

/**
 * Turns an object keyed by id into a Map from id to name: an entry '7' holding a `name` becomes
 * '7' with the words of that name, and its other fields are dropped. The keys are strings, as
 * object keys are.
 */
const people = readBy(
  (value) => new Map(Object.entries(recordOf(value)).map(([key, each]) => [key, wordsOf(recordOf(each)['name'])])),
);

/**
 * The keys are the tab names, by which both the parser and the screens pick a schema. The rows go
 * through `rowsOf`, so a body with an empty array passes as an empty tab, while one without an
 * array is refused.
 */
export const VENDARO_TAB_SCHEMAS = {
  monthly: z.object({ ...biBlocks, rows: rowsOf(VendaroMonthRowSchema) }),
  reps: z.object({
    ...biBlocks,
    rows: rowsOf(VendaroRepRowSchema),
    totals: filled({ reps: number, on_pace: number }),
    people,
  }),
  products: z.object({ ...biBlocks, rows: rowsOf(VendaroSkuRowSchema) }),
  regions: z.object({ ...biBlocks, rows: rowsOf(VendaroRegionRowSchema) }),
  pharmacies: z.object({
    ...biBlocks,
    rows: rowsOf(PharmacyRowSchema),
    totals: filled({ counts: pharmacyCounts, registered: number }),
    next_cursor: text,
  }),
};

type Schemas = typeof VENDARO_TAB_SCHEMAS;
/**
 * Follows the schema of the tab, so the types below need no upkeep by hand.
 */
export type VendaroTabBody<Tab extends keyof Schemas> = z.output<Schemas[Tab]>;
export type RepsTabBody = VendaroTabBody<'reps'>;
export type PharmaciesTabBody = VendaroTabBody<'pharmacies'>;

/**
 * Looking a schema up by a generic key loses the tie between the tab and its output, so the schema
 * is widened and the result cast back. The cast holds because the schema and the type use the same
 * key. Callers have to handle null.
 */
export const parseVendaroTab = <Tab extends keyof Schemas>(tab: Tab, body: unknown) =>
  parseWith(VENDARO_TAB_SCHEMAS[tab] as z.ZodType, body) as VendaroTabBody<Tab> | null;
