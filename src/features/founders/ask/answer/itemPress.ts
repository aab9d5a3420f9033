import type { BlockOf, RankingItem } from '../data/answer';
import type { AskRow } from '../wire';

/** A row of an answer that was held down. */
export type AnswerItemPress =
  | { readonly kind: 'rank'; readonly block: BlockOf<'ranking'>; readonly item: RankingItem; readonly rank: number }
  | { readonly kind: 'row'; readonly block: BlockOf<'table'>; readonly row: AskRow; readonly total: boolean };

export const ITEM_LONG_PRESS_MS = 380;
