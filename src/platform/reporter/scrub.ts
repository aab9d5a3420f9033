const HIDDEN = '[hidden]';
const SECRET_NAME = /token|password|secret|authorization|cookie|apikey|phone/i;

const SECRETS: readonly (readonly [pattern: RegExp, replacement: string])[] = [
  // a query holds what was searched for, and the signature of a link
  [/(\/[^\s"'?]*)\?[^\s"']+/g, '$1'],
  [/\bBearer\s+[^\s"']+/gi, HIDDEN],
  [/\beyJ[\w-]+\.[\w-]+(\.[\w-]+)?/g, HIDDEN],
  [/((?:token|password|secret|apikey)\\?["']?\s*[:=]\s*)("(?:\\.|[^"\\])*"|'[^']*'|[^\s,;&}]+)/gi, `$1${HIDDEN}`],
  // a database's key, or a token without a name; an id has 36 characters at most
  [/\b(?=[a-z_-]*\d)[\w-]{40,}/gi, HIDDEN],
  [/(?<![\w-])(?:\+|00?|٠٠?|(?=964))[1-9١-٩](?:[ -]?[\d٠-٩]){8,13}(?![\w-])/g, HIDDEN],
];

/**
 * A copy without tokens, passwords and phone numbers, as far as their names and shapes tell. The app puts none into a
 * report, but an error's text may quote anything.
 */
export function scrub<T>(value: T): T {
  if (typeof value === 'string')
    return SECRETS.reduce<string>((text, [pattern, replacement]) => text.replace(pattern, replacement), value) as T;
  if (Array.isArray(value)) return value.map(scrub) as T;
  if (typeof value !== 'object' || value === null) return value;
  return Object.fromEntries(
    Object.entries(value).map(([name, part]) => [name, SECRET_NAME.test(name) ? HIDDEN : scrub(part)]),
  ) as T;
}
