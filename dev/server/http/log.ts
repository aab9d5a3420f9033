import type { Ask } from '../area';

interface Entry {
  readonly method: string;
  readonly path: string;
  readonly query: string;
  readonly headers: Readonly<Record<string, string>>;
  /** The JSON body, or the length of any other. */
  readonly body: unknown;
  /** Missing until the request was answered, and when the connection was dropped. */
  status?: number;
}

const KEPT = 1000;
const SECRET = /password|secret|^(access|refresh)_token$/;

function masked(value: unknown, name = ''): unknown {
  if (typeof value === 'string') return SECRET.test(name) ? '***' : value;
  if (Array.isArray(value)) return value.map((each) => masked(each));
  if (typeof value !== 'object' || value === null) return value;
  return Object.fromEntries(Object.entries(value).map(([key, each]) => [key, masked(each, key)]));
}

/** The requests that came in, oldest first, without passwords and tokens. */
export function createLog() {
  let entries: Entry[] = [];
  return {
    add({ method, path, query, headers, json, bytes }: Ask): Entry {
      const { authorization } = headers;
      const entry: Entry = {
        method,
        path,
        query: query.toString(),
        headers: authorization ? { ...headers, authorization: 'Bearer ***' } : headers,
        body: bytes.length > 0 && json === undefined ? `${bytes.length} bytes` : masked(json ?? null),
      };
      entries = [...entries.slice(1 - KEPT), entry];
      return entry;
    },
    list: (path?: string): readonly Entry[] => entries.filter((entry) => !path || entry.path === path),
    clear() {
      entries = [];
    },
  };
}
