import type { Answer, Area, Ask } from '../area';
import { bearerOf, callerOf } from '../auth/caller';
import { refuse } from '../http/refuse';
import { open, signedIn } from '../http/route';
import { storageRoutes } from './storage';
import { type Row, filterOf, insert, sorted, tableOf } from './tables';

const REST = '/rest/v1';

/** The changed rows when the caller wants them back, else nothing. */
function written({ headers }: Ask, rows: readonly Row[], status: number): Answer {
  return headers['prefer']?.includes('return=representation') ? { status, body: rows } : { status: 204 };
}

/** Rows that the caller may see; none for the public key, and that is no error. */
function visible(ask: Ask, name: string): readonly Row[] {
  const table = tableOf(ask.state, name);
  if (!bearerOf(ask)) return [];
  const { person } = callerOf(ask);
  return table.rows.filter((row) => table.shows?.(row, person) ?? true).filter(filterOf(ask.query));
}

/** One page of a table, cut by `limit` and `offset` or by a Range header like "0-9". */
function readTable(ask: Ask, { table }: { readonly table: string }): Answer {
  const { query, headers } = ask;
  const rows = sorted(visible(ask, table), query.get('order') ?? '');
  const [, from = 0, to = Infinity] = /^(\d+)-(\d+)$/.exec(headers['range'] ?? '') ?? [];
  const start = Number(query.get('offset') ?? from);
  const page = rows.slice(start, start + Number(query.get('limit') ?? Number(to) - Number(from) + 1));
  const range = page.length > 0 ? `${start}-${start + page.length - 1}` : '*';
  const total = headers['prefer']?.includes('count=exact') ? rows.length : '*';
  return { headers: { 'content-range': `${range}/${total}` }, body: page };
}

/** The backend that some features reach directly: tables, functions and stored objects. */
export const hostedArea: Area = {
  name: 'hosted',
  routes: [
    signedIn('POST', `${REST}/rpc/:name`, ({ state, body, caller }, { name }) => {
      const rpc =
        state.areas.map((area) => area.rpcs?.[name]).find(Boolean) ?? refuse(404, 'unknown_function', { name });
      return { body: rpc(body, caller.person, state) ?? null };
    }),
    open('GET', `${REST}/:table`, readTable),
    signedIn('POST', `${REST}/:table`, (ask, { table }) => written(ask, insert(tableOf(ask.state, table), ask), 201)),
    signedIn('PATCH', `${REST}/:table`, (ask, { table: name }) => {
      const table = tableOf(ask.state, name);
      const hit = new Set(visible(ask, name));
      const changed = new Map([...hit].map((row) => [row, { ...row, ...ask.body }]));
      table.rows = table.rows.map((row) => changed.get(row) ?? row);
      return written(ask, [...changed.values()], 200);
    }),
    signedIn('DELETE', `${REST}/:table`, (ask, { table: name }) => {
      const table = tableOf(ask.state, name);
      const hit = new Set(visible(ask, name));
      table.rows = table.rows.filter((row) => !hit.has(row));
      return written(ask, [...hit], 200);
    }),
    ...storageRoutes,
  ],
};
