/*
 * Describes the blocks that BI answers have in common, with the types read off the schemas.
 * `biBlocks` is a plain shape and not a schema, so that other answers can spread it into their own
 * objects.
 */
import { z } from 'zod';

import { flag, money, number, text, words, yesNo } from '@/core/feature/members';
import { readBy } from '@/core/feature/schema';
import { lenient, lenientList, parseWith } from '@/core/feature/schema';

export const RangeSchema = z.object({ from: text, to: text, through: text, closed: yesNo, expected_pct: number });
export type BiRange = z.output<typeof RangeSchema>;

/**
 * `months_with_target` is a count here, but a list of strings in the team target.
 */
const BiTargetSchema = z.object({
  value: money,
  pieces: number,
  source: text,
  partial: flag,
  months_in_range: number,
  months_with_target: number,
});
export type BiTarget = z.output<typeof BiTargetSchema>;

const CompareSchema = z.object({ growth_pct: number, pieces_growth_pct: number, basis: text });

/**
 * Spread into the team target and again into each of its brands, so both can be read the same way.
 */
const progress = { pieces_pct: number, achieved_pieces: number, target_pieces: number };

export const TeamTargetSchema = z.object({
  ...progress,
  mode: text,
  source: text,
  left_pieces: number,
  expected_pct: number,
  months_in_range: number,
  months_with_target: lenientList(z.string()),
  provinces: lenientList(z.object({ name: words })),
  by_brand: lenientList(z.object({ ...progress, brand_id: text, name: words })),
});
/**
 * The type of a target that is there; the null and undefined of `teamTarget` come on top of it.
 */
export type TeamTarget = z.output<typeof TeamTargetSchema>;

/** Three states. Undefined: team targets do not apply here. Null: they do, and there is none. */
export const teamTarget = readBy((value) => (value === undefined ? undefined : parseWith(TeamTargetSchema, value)));

/** What every BI answer carries, at its top or in its totals. */
export const biBlocks = {
  range: lenient(RangeSchema),
  target: lenient(BiTargetSchema),
  compare: lenient(CompareSchema),
  team_target: teamTarget,
  data_through: text,
  empty_reason: text,
};
