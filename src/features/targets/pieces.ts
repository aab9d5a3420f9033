import { readWhole } from '@/core/format/typed';

/** The largest target of one product. */
export const MAX_PIECES = 1_000_000;

export type Pieces = number | null;

/** Whole, and within what the server takes. Null stays null: the field was cleared. */
export function clampPieces(value: number): number;
export function clampPieces(value: Pieces): Pieces;
export function clampPieces(value: Pieces): Pieces {
  return value === null ? null : Math.min(MAX_PIECES, Math.max(0, Math.round(value)));
}

/** What was typed: null for an empty field. */
export function parsePieces(text: string): Pieces | 'invalid' {
  if (!text.trim()) return null;
  const typed = readWhole(text);
  return typed === null || typed >= 10_000_000 ? 'invalid' : clampPieces(typed);
}

/** To the server both 0 and nothing mean "no target". */
export const samePieces = (a: Pieces | undefined, b: Pieces | undefined): boolean => (a ?? 0) === (b ?? 0);
