/*
 * Turns untyped JSON records into typed sales figures for one person or for a team. teamPiecesOf
 * builds on monthPiecesOf and adds the team's own counts and full product list, and both pass
 * their lists through itemOf. Missing counts of sold pieces and representatives become 0, while a
 * missing target or expected percent stays null.
 */
import { type JsonRecord, listOf, numberOf, recordOf, textOf, wordsOf } from '@/core/feature/parse';
import type { BilingualName } from '@/core/format/names';

/** A product and how much of it was sold. */
export interface SoldItem {
  readonly sku_id: string;
  readonly name: BilingualName;
  readonly pieces_sold: number;
  readonly pieces_target: number | null;
}

/** What somebody has sold this month, against the target. */
export interface MonthPieces {
  readonly pieces_sold: number;
  readonly pieces_target: number | null;
  readonly expected_pct: number | null;
  readonly top_skus: readonly SoldItem[];
}

/** What a leader's representatives have sold together. */
export interface TeamPieces extends MonthPieces {
  readonly reps: number;
  readonly reps_on_pace: number;
  readonly items: readonly SoldItem[];
}

/**
 * An entry without a usable id or name gives null, since a row needs both as its key and title.
 */
function itemOf(value: unknown): SoldItem | null {
  const { sku_id: id, name, pieces_sold: sold, pieces_target: target } = recordOf(value);
  const key = textOf(id);
  const words = wordsOf(name);
  return key && words
    ? { sku_id: key, name: words, pieces_sold: numberOf(sold) ?? 0, pieces_target: numberOf(target) }
    : null;
}

export const monthPiecesOf = (data: JsonRecord): MonthPieces => ({
  pieces_sold: numberOf(data['pieces_sold']) ?? 0,
  pieces_target: numberOf(data['pieces_target']),
  expected_pct: numberOf(data['expected_pct']),
  top_skus: listOf(data['top_skus'], itemOf),
});

export const teamPiecesOf = (data: JsonRecord): TeamPieces => ({
  ...monthPiecesOf(data),
  reps: numberOf(data['reps']) ?? 0,
  reps_on_pace: numberOf(data['reps_on_pace']) ?? 0,
  items: listOf(data['items'], itemOf),
});

/**
 * Null and 0 both count as no target.
 */
export const teamHasNoTarget = ({ pieces_target: target }: Pick<TeamPieces, 'pieces_target'>): boolean => !target;
