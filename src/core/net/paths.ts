// Paths of screens and of the servers, with an id or a word in them that came from outside.

type Value = string | number | boolean;

const SURROGATES = /[\uD800-\uDBFF][\uDC00-\uDFFF]|[\uD800-\uDFFF]/g;

/** `encodeURIComponent` throws on half a character, which JSON can carry and a cut text can end in. */
const encoded = (value: Value): string =>
  encodeURIComponent(String(value).replace(SURROGATES, (found) => (found.length === 2 ? found : '\uFFFD')));

/** "." and ".." would climb the path, even as %2E. Encoded twice they name nothing. */
const segment = (part: Value): string => (part === '.' || part === '..' ? '%252E'.repeat(part.length) : encoded(part));

/** Each part is one segment. Only a first part that begins with "/" stays as it is: `pathOf('/files', id, 'url')`. */
export const pathOf = (...parts: readonly (string | number)[]): string =>
  parts.map((part, at) => (at === 0 && String(part).startsWith('/') ? part : `/${segment(part)}`)).join('');

/** Adds the parameters in their order. Null and undefined are left out; an empty text is not. */
export function withQuery(path: string, params: Readonly<Record<string, Value | null | undefined>>): string {
  const query = Object.entries(params)
    .flatMap(([name, value]) => (value === null || value === undefined ? [] : `${encoded(name)}=${encoded(value)}`))
    .join('&');
  return query ? `${path}${path.includes('?') ? '&' : '?'}${query}` : path;
}
