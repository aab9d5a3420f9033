import { isolateRuns } from '@/core/format/bidi';
import type { KeyAfter, TextKey, Translate } from '@/core/lang/i18n';

export type FoundersWord = KeyAfter<'founders.'>;
type Params = Readonly<Record<string, string | FoundersCopy>>;

/**
 * What a view-model says, before it is said in a language: a text as it stands, parts to be joined, or a key of the
 * texts. Callers use null for nothing to show.
 */
export type FoundersCopy =
  | { readonly text: string }
  | { readonly join: readonly FoundersCopy[]; readonly sep: string }
  | { readonly key: TextKey; readonly params?: Params; readonly count?: number };

export const SEP = ' · ';

/** A text of the area. With a count the number picks the plural form, and `params.count` is what shows. */
export const msg = (name: FoundersWord, params?: Params, count?: number): FoundersCopy => ({
  key: `founders.${name}`,
  ...(params && { params }),
  ...(count !== undefined && { count }),
});

export const text = (written: string): FoundersCopy => ({ text: written });

/** The server's words that are there in one line, each in its own direction; empty when none is. */
export const joinWords = (words: readonly (string | null)[], lang: string): string =>
  words.flatMap((word) => (word ? [isolateRuns(word, lang)] : [])).join(SEP);

/** The parts that are there in one line; null when none is. */
export function joinCopy(pieces: readonly (FoundersCopy | null | undefined)[]): FoundersCopy | null {
  const join = pieces.filter((piece) => piece !== null && piece !== undefined);
  return join.length > 0 ? { join, sep: SEP } : null;
}

export function renderCopy(t: Translate, copy: FoundersCopy): string {
  if ('text' in copy) return copy.text;
  if ('join' in copy) {
    return copy.join
      .map((part) => renderCopy(t, part))
      .filter(Boolean)
      .join(copy.sep);
  }
  const { key, params = {}, count } = copy;
  const replace = Object.fromEntries(
    Object.entries(params).map(([name, value]) => [name, typeof value === 'string' ? value : renderCopy(t, value)]),
  );
  return t(key, count === undefined ? replace : { count, replace });
}
