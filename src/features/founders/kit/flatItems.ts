import type { ReactNode } from 'react';

/** One entry of the flat frame's list. Keys are unique in the whole list: begin them with their section. */
export type FlatFrameItem =
  | {
      readonly key: string;
      readonly kind: 'cell';
      readonly first: boolean;
      readonly last: boolean;
      readonly render: () => ReactNode;
    }
  | { readonly key: string; readonly kind: 'block'; readonly render: () => ReactNode };

/** The rows of one card. */
export const cells = <Entry>(
  list: readonly Entry[],
  keyOf: (entry: Entry) => string,
  render: (entry: Entry) => ReactNode,
): FlatFrameItem[] =>
  list.map((entry, at) => ({
    key: keyOf(entry),
    kind: 'cell',
    first: at === 0,
    last: at === list.length - 1,
    render: () => render(entry),
  }));

/** Something that stands outside the cards: a title, a note, a skeleton. */
export const block = (key: string, render: () => ReactNode): FlatFrameItem => ({ key, kind: 'block', render });
