import type { Answer, Ask, Route } from '../area';
import { type Caller, callerOf, mayWrite } from '../auth/caller';

/** The names in a path: '/files/:id/url' has `id`, '/object/:bucket/:path*' takes the rest as `path`. */
type Params<Path extends string> = Path extends `${string}:${infer Name}/${infer Rest}`
  ? Record<Name, string> & Params<`/${Rest}`>
  : Path extends `${string}:${infer Name}*`
    ? Record<Name, string>
    : Path extends `${string}:${infer Name}`
      ? Record<Name, string>
      : unknown;

type Reply = Answer | Promise<Answer>;

/** A route that anybody may call. */
export function open<Path extends string>(
  method: string,
  path: Path,
  answer: (ask: Ask, params: Params<Path>) => Reply,
): Route {
  return { method, path, answer: (ask, params) => answer(ask, params as Params<Path>) };
}

/** A route for a signed-in employee; without `reads` anything but a GET must be allowed to write. */
export function signedIn<Path extends string>(
  method: string,
  path: Path,
  answer: (ask: Ask & { readonly caller: Caller }, params: Params<Path>) => Reply,
  { reads = method === 'GET' }: { readonly reads?: boolean } = {},
): Route {
  return open(method, path, (ask, params) => {
    const caller = callerOf(ask);
    if (!reads) mayWrite(caller);
    return answer({ ...ask, caller }, params);
  });
}

interface Found {
  readonly route: Route;
  readonly params: Readonly<Record<string, string>>;
}

/** Finds the first route that fits, in the order of the list. */
export function createRouter(routes: readonly Route[]): (method: string, path: string) => Found | undefined {
  const table = routes.map((route) => ({ route, pattern: patternOf(route.path) }));
  return (method, path) => {
    for (const { route, pattern } of table) {
      const match = route.method === method ? pattern.exec(path) : null;
      if (match) return { route, params: decoded(match.groups) };
    }
    return undefined;
  };
}

function patternOf(path: string): RegExp {
  const source = path
    .replaceAll('.', String.raw`\.`)
    .replaceAll(/:(\w+)(\*?)/g, (_, name: string, rest: string) => `(?<${name}>${rest ? '.+' : '[^/]+'})`);
  return new RegExp(`^${source}$`);
}

function decoded(groups: Readonly<Record<string, string>> = {}): Record<string, string> {
  return Object.fromEntries(Object.entries(groups).map(([name, value]) => [name, decodeURIComponent(value)]));
}
