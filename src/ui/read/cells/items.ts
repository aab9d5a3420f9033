import type { ItemFields, ItemOf, ReadItem, RowType } from './readItem';

type Part<Item> = Item | readonly Item[] | null | false | undefined;

/** Joins the parts of a list. What is missing is left out. */
export const items = <Item extends object = ReadItem>(...parts: readonly Part<Item>[]): Item[] =>
  parts.flatMap((part) => part || []);

type RowOf<Type extends RowType> = ItemFields[Type]['row'];
type Link = ItemOf<'section'>['link'];

/** A heading and its rows. Without rows there is no heading either. */
export function section<Type extends RowType>(
  key: string,
  title: string | null,
  type: Type,
  rows: readonly RowOf<Type>[],
  link: Link = null,
): ReadItem[] {
  if (rows.length === 0) return [];
  const header: ReadItem | null = title ? { type: 'section', key: `${key}:h`, title, link } : null;
  const entries = rows.map((row, i) => ({
    type,
    key: `${key}:${row.key}`,
    row,
    first: i === 0,
    last: i === rows.length - 1,
  }));
  return items(header, entries as unknown as ReadItem[]);
}
