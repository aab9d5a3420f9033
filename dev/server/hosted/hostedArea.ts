import type { Answer, Area, Ask, Route } from '../area';
import { bearerOf, callerOf, mayWrite } from '../auth/caller';
import { Refusal, refuse } from '../http/refuse';
import { open, signedIn } from '../http/route';
import { sorted } from './cells';
import { filterOf } from './filters';
import { shapeOf } from './select';
import { storageRoutes } from './storage';
import { type Row, shownRows, tableOf } from './tables';
import { type Plan, applyWrites, planDelete, planInsert, planUpdate } from './writes';

const REST = '/rest/v1';
/** No answer is longer, whatever was asked for. */
const MOST_ROWS = 1000;

const prefers = ({ headers }: Ask, wish: string) => headers['prefer']?.includes(wish) ?? false;

/** The list, or its only row for a caller who accepts nothing else. */
function bodyOf({ headers }: Ask, rows: readonly Row[]): unknown {
  if (!headers['accept']?.includes('vnd.pgrst.object')) return rows;
  return rows.length === 1 ? rows[0] : refuse(406, 'PGRST116', {}, `The result contains ${rows.length} rows`);
}

/** One page of a table, cut by `limit` and `offset` or by a Range header like "0-9". */
function readTable(ask: Ask, { name }: { readonly name: string }): Answer {
  const { query, headers, state } = ask;
  const table = tableOf(state, name);
  const person = bearerOf(ask) ? callerOf(ask).person : null;
  const shape = shapeOf({ state, person, query }, table, query.get('select') ?? '*');
  const found = sorted(shownRows(table, person).filter(filterOf(query)), query.get('order'));
  const rows = found.map(shape).filter((row) => row !== null);
  const [, from = 0, to = Infinity] = /^(\d+)-(\d+)?$/.exec(headers['range'] ?? '') ?? [];
  const start = Number(query.get('offset') ?? from);
  const limit = Math.min(Number(query.get('limit') ?? Number(to) - Number(from) + 1), MOST_ROWS);
  const page = rows.slice(start, start + limit);
  const range = page.length > 0 ? `${start}-${start + page.length - 1}` : '*';
  const total = prefers(ask, 'count=') ? rows.length : '*';
  return { headers: { 'content-range': `${range}/${total}` }, body: bodyOf(ask, page) };
}

const writeRoute = (method: string, plan: Plan, status: number) =>
  signedIn(method, `${REST}/:name`, (ask, { name }) => {
    const { state, query } = ask;
    const { person } = ask.caller;
    const table = tableOf(state, name);
    const shape = shapeOf({ state, person, query }, table, query.get('select') ?? '*');
    const writes = plan(table, ask, person);
    const rows = writes.map(({ row, before }) => shape(row ?? before ?? {})).filter((row) => row !== null);
    const body = prefers(ask, 'return=representation') ? bodyOf(ask, rows) : undefined;
    applyWrites(table, writes, person);
    const headers = { 'content-range': `*/${prefers(ask, 'count=') ? writes.length : '*'}` };
    return { status: body === undefined && status === 200 ? 204 : status, headers, body };
  });

const rpcRoute = signedIn(
  'POST',
  `${REST}/rpc/:name`,
  ({ state, body, caller }, { name }) => {
    const find = (kind: 'rpcs' | 'readingRpcs') =>
      state.areas.flatMap((area) => Object.entries(area[kind] ?? {})).find(([own]) => own === name)?.[1];
    const rpc =
      find('readingRpcs') ?? find('rpcs') ?? refuse(404, 'PGRST202', {}, `Could not find the function ${name}`);
    if (!find('readingRpcs')) mayWrite(caller);
    return { body: rpc(body, caller.person, state) ?? null };
  },
  { reads: true },
);

/** The database refuses with `{code, message}`. A refused token never gets that far. */
const inItsWords = (route: Route): Route => ({
  ...route,
  async answer(ask, params) {
    try {
      return await route.answer(ask, params);
    } catch (error) {
      if (!(error instanceof Refusal) || error.status === 401) throw error;
      return { status: error.status, body: { code: error.code, message: error.text ?? error.code } };
    }
  },
});

/** The backend that some features reach directly: tables, functions and stored objects. */
export const hostedArea: Area = {
  name: 'hosted',
  routes: [
    ...[
      rpcRoute,
      open('GET', `${REST}/:name`, readTable),
      writeRoute('POST', planInsert, 201),
      writeRoute('PATCH', planUpdate, 200),
      writeRoute('DELETE', planDelete, 200),
    ].map(inItsWords),
    ...storageRoutes,
  ],
};
