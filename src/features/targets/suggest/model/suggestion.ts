/*
 * Reads the answer that holds a target suggestion and turns it into typed, plain values.
 * parseSuggestion checks the frame and gives null when it is unusable, while the readers for
 * products, people, cells and months give null for a single bad entry so that the others survive.
 * Piece counts pass through piecesOf and amounts through iqdOf. bestMonths works on the parsed
 * cells later, when a card is drawn.
 */
import { isRecord, listOf, numberOf, oneOf, recordOf, textOf, wordsOf } from '@/core/feature/parse';
import type { BilingualName } from '@/core/format/names';
import { periodParts } from '@/core/format/periods';
import { iqdOf } from '@/features/sales/targetsV2';

/** Where a suggestion comes from: the person's best months, the team's mean, or the least that everybody must reach. */
const SUGGEST_BASES = ['own_history', 'team_average', 'floor_split'] as const;

export interface SuggestionMonth {
  /**
   * bestMonths compares these as text to settle a tie, so a later month must also sort later as
   * text.
   */
  readonly month: string;
  readonly pieces: number;
}

export interface SuggestionCell {
  readonly suggested: number;
  /** The target on file. */
  readonly current: number | null;
  /**
   * Months with zero pieces are kept here; bestMonths drops them. Counts of 0, 10, 30, 20 and 40
   * give it 40, 30 and 20.
   */
  readonly months: readonly SuggestionMonth[];
}

export interface SuggestionRep {
  readonly employee_id: string;
  readonly name: BilingualName | null;
  readonly basis: (typeof SUGGEST_BASES)[number] | null;
  readonly scaled_to_floor: boolean;
  /** Dinars of the month's targets in the other brands. */
  readonly other_brands_value: number | null;
  /**
   * Keyed by product code, the same as sku_code in the list of products. A product may have no
   * cell here.
   */
  readonly cells: Readonly<Record<string, SuggestionCell>>;
}

export interface SuggestionSku {
  readonly sku_code: string;
  readonly name: BilingualName | null;
  readonly unit_price: number | null;
}

export interface TargetSuggestion {
  readonly period: string;
  readonly brand_id: string;
  /** Dinars that a month's targets must be worth. */
  readonly floor: number | null;
  readonly skus: readonly SuggestionSku[];
  readonly reps: readonly SuggestionRep[];
}

/**
 * Whole and never below zero: 4.6 becomes 5 and -3 becomes 0. An unreadable number stays null, so
 * that it is not taken for a target of zero.
 */
const piecesOf = (value: unknown): number | null => {
  const pieces = numberOf(value);
  return pieces === null ? null : Math.max(0, Math.round(pieces));
};

/**
 * periodParts serves only as a test that the month is readable; the text itself is kept.
 */
function monthIn(entry: unknown): SuggestionMonth | null {
  const { month, pieces } = recordOf(entry);
  const count = piecesOf(pieces);
  return typeof month === 'string' && periodParts(month) && count !== null ? { month, pieces: count } : null;
}

/**
 * A cell stands or falls with its suggested figure. An unreadable current target becomes null and
 * leaves the cell in place.
 */
function cellOf(value: unknown): SuggestionCell | null {
  const { suggested, current, months } = recordOf(value);
  const pieces = piecesOf(suggested);
  return pieces === null ? null : { suggested: pieces, current: piecesOf(current), months: listOf(months, monthIn) };
}

function repOf(entry: unknown): SuggestionRep | null {
  const rep = recordOf(entry);
  const id = textOf(rep['employee_id']);
  if (!id) return null;
  // An unreadable cell is left out together with its key, so a lookup finds nothing instead of
  // null.
  const cells = Object.entries(recordOf(rep['cells'])).flatMap(([sku, value]) => {
    const cell = cellOf(value);
    return cell ? [[sku, cell] as const] : [];
  });
  // Only a literal true counts as scaled. For the amount, the second field name is tried when the
  // first is null or absent, so a 0 in the first is kept.
  return {
    employee_id: id,
    name: wordsOf(rep['name']),
    basis: oneOf(rep['basis'], SUGGEST_BASES),
    scaled_to_floor: rep['scaled_to_floor'] === true,
    other_brands_value: iqdOf(rep['other_brands_value'] ?? rep['other_brands_value_iqd']),
    cells: Object.fromEntries(cells),
  };
}

function skuOf(entry: unknown): SuggestionSku | null {
  const { sku_code, name, unit_price, unit_price_iqd } = recordOf(entry);
  const code = textOf(sku_code);
  return code ? { sku_code: code, name: wordsOf(name), unit_price: iqdOf(unit_price ?? unit_price_iqd) } : null;
}

/**
 * Both lists must be present, but they may be empty: an empty `reps` is a suggestion for nobody, a
 * missing one makes the whole answer null.
 */
export function parseSuggestion(body: unknown): TargetSuggestion | null {
  if (!isRecord(body)) return null;
  const [period, brand] = [textOf(body['period']), textOf(body['brand_id'])];
  if (!period || !brand || !Array.isArray(body['skus']) || !Array.isArray(body['reps'])) return null;
  return {
    period,
    brand_id: brand,
    floor: iqdOf(body['floor'] ?? body['floor_iqd']),
    skus: listOf(body['skus'], skuOf),
    reps: listOf(body['reps'], repOf),
  };
}

/** The months with the most pieces, a later one before an earlier one with as many. */
export const bestMonths = (cell: SuggestionCell | undefined): readonly SuggestionMonth[] =>
  (cell?.months ?? [])
    .filter(({ pieces }) => pieces > 0)
    .toSorted((a, b) => b.pieces - a.pieces || (a.month < b.month ? 1 : -1))
    .slice(0, 3);
