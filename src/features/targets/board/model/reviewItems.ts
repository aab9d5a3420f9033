/*
 * Flattens a review into one list: the head first, then for each section its title followed by its
 * rows.
 */
import type { DiffRow } from './deltas';
import type { ReviewView } from './reviewVM';

/** What the review's list draws. */
export type ReviewItem =
  | { readonly type: 'head'; readonly key: string; readonly view: ReviewView }
  | { readonly type: 'title'; readonly key: string; readonly text: string }
  | {
      readonly type: 'diff';
      readonly key: string;
      readonly row: DiffRow;
      readonly first: boolean;
      readonly last: boolean;
    };

/**
 * Row keys take the section's key as prefix, since sections may reuse a row key. A lone row is
 * both first and last.
 */
export const reviewItems = (view: ReviewView): readonly ReviewItem[] => [
  { type: 'head', key: 'head', view },
  ...view.sections.flatMap(({ key, title, rows }): ReviewItem[] => [
    { type: 'title', key, text: title },
    ...rows.map((row, at): ReviewItem => ({
      type: 'diff',
      key: `${key}/${row.key}`,
      row,
      first: at === 0,
      last: at === rows.length - 1,
    })),
  ]),
];
