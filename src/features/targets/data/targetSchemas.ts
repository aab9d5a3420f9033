/*
 * Shapes what is read about targets: one representative's month, the team's list, a brand's
 * figures and the history of changes. The editor model infers its body types from the first and
 * the third, so renaming a field here changes what the editor computes with. Rows sit in lenient
 * lists, and the two field groups at the top are spread into several of the shapes.
 */
import { z } from 'zod';

import { count, filled, flag, id, money, month, number, record, text, words } from '@/core/feature/members';
import { lenient, lenientList } from '@/core/feature/schema';
import { alphaSkuFields } from '@/features/sales/targetsV2';

/**
 * Rows of a representative and of a brand share these, so one routine can start either editor.
 */
const priced = { sku_code: id, name: words, pieces: number, unit_price: money, value: money };
const worth = { pieces: number, value: money, value_partial: flag };

/** A representative's targets of one month. */
export const TargetsSchema = z.object({
  employee_id: id,
  name: words,
  period: month,
  scope: text,
  editable: flag,
  price_basis: record({ frozen: flag, as_of: text, rule: text }),
  skus: lenientList(
    z.object({
      ...priced,
      ...alphaSkuFields,
      brand_id: text,
      source: lenient(z.enum(['override', 'standing', 'brand'])),
      override_pieces: number,
      standing_pieces: number,
      standing_from: text,
      brand_pieces: number,
      last_month_pieces: number,
      sold_pieces: number,
      outside_pieces: number,
    }),
  ),
  totals: filled(worth),
});

export const TeamTargetsSchema = z.object({
  period: month,
  brand_id: text,
  counts: filled({ set: count, not_set: count }),
  reps: lenientList(
    z.object({
      ...worth,
      employee_id: id,
      name: words,
      job_title: words,
      set: flag,
      sources: filled({ override: count, standing: count, brand: count }),
    }),
  ),
});

/**
 * The editor multiplies one representative's totals by reps. A null reps_with_own_targets leaves
 * its note out.
 */
export const BrandTargetsSchema = z.object({
  brand_id: id,
  name: words,
  period: month,
  reps: count,
  reps_with_own_targets: number,
  skus: lenientList(z.object({ ...priced, from: text })),
});

export const HistorySchema = z.object({
  items: lenientList(
    z.object({
      id,
      at: id,
      actor: filled({ employee_id: text, name: words }),
      via: text,
      origin: text,
      subject: record({ kind: id, id, name: words }),
      sku_code: text,
      sku_name: words,
      scope: text,
      period: month,
      before: number,
      after: number,
    }),
  ),
  next_cursor: text,
});
