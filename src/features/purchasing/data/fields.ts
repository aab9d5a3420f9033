import { type JsonRecord, listOf, membersOf, numberOf, recordOf, textOf, textOrEmpty } from '@/core/feature/parse';

export const wholeCount = (value: unknown, fallback = 0): number =>
  Math.max(0, Math.trunc(numberOf(value) ?? fallback));

export const brandOf = (wire: JsonRecord) => membersOf(wire, textOf, ['brand_code', 'brand_name', 'brand_name_ar']);
export type PoBrand = ReturnType<typeof brandOf>;

export const authorityOf = (wire: JsonRecord): 'moh' | 'mot' => (wire['kind'] === 'mot' ? 'mot' : 'moh');

/** A reader of records that count only when they have each of the `required` texts. */
export const withIds =
  <const Id extends string, Fields>(required: readonly Id[], read: (wire: JsonRecord) => Fields) =>
  (value: unknown): (Record<Id, string> & Fields) | null => {
    const wire = recordOf(value);
    return required.every((name) => textOf(wire[name]))
      ? { ...membersOf(wire, textOrEmpty, required), ...read(wire) }
      : null;
  };

/** A list of which every entry is kept. */
export const everyOf = <Entry>(value: unknown, read: (wire: JsonRecord) => Entry): Entry[] =>
  listOf(value, (entry) => read(recordOf(entry)));

/** An answer that is a list, or has one as its `items`. */
export const rowsOf = <Row>(value: unknown, read: (entry: unknown) => Row | null): Row[] =>
  listOf(Array.isArray(value) ? value : recordOf(value)['items'], read);

export type Read<Reader extends (value: never) => unknown> = NonNullable<ReturnType<Reader>>;
