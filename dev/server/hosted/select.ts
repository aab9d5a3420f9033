import type { State } from '../area';
import { refuse } from '../http/refuse';
import type { Person } from '../people';
import { cellOf, sorted } from './cells';
import { filterOf } from './filters';
import { splitList } from './splitList';
import { type Row, type Table, shownRows, tableOf } from './tables';

interface Reading {
  readonly state: State;
  readonly person: Person | null;
  readonly query: URLSearchParams;
}

/** What a row gives to the answer; null when an inner embedding leaves the row out. */
type Shape = (row: Row) => Row | null;

const TERM = /^(?:(\w+):)?([\w>*-]+)(?:::\w+)?((?:!\w+)*)(?:\((.*)\))?$/s;

/** The members of the query that begin with an embedding's name, without it. */
function queryFor(query: URLSearchParams, alias: string): URLSearchParams {
  const own = [...query].filter(([name]) => name.startsWith(`${alias}.`));
  return new URLSearchParams(own.map(([name, text]): [string, string] => [name.slice(alias.length + 1), text]));
}

function embedding(reading: Reading, { relations = {} }: Table, term: RegExpExecArray): Shape {
  const [, given, name = '', marks = '', select = ''] = term;
  const alias = given ?? name;
  const key = name + marks.replaceAll(/!(inner|left)\b/g, '');
  const relation = Object.hasOwn(relations, key) ? relations[key] : undefined;
  if (!relation) return refuse(400, 'PGRST200', {}, `Could not find a relationship to '${key}'`);
  const other = tableOf(reading.state, relation.table ?? name);
  const query = queryFor(reading.query, alias);
  const shape = shapeOf({ ...reading, query }, other, select);
  const rows = sorted(shownRows(other, reading.person).filter(filterOf(query)), query.get('order'));
  const byKey = new Map<unknown, Row[]>();
  for (const row of rows) {
    const link = row[relation.to ?? 'id'];
    if (!byKey.get(link)?.push(row)) byKey.set(link, [row]);
  }
  const limit = Number(query.get('limit') ?? Infinity);
  return (row) => {
    const link = cellOf(row, relation.from ?? 'id');
    const found = (link === null ? [] : (byKey.get(link) ?? [])).flatMap((each) => shape(each) ?? []).slice(0, limit);
    if (found.length === 0 && marks.includes('!inner')) return null;
    return { [alias]: relation.from ? (found[0] ?? null) : found };
  };
}

/** What `select=id,name:title,client:crm_clients(*)` makes of a row. */
export function shapeOf(reading: Reading, table: Table, select: string): Shape {
  const shapes = splitList(select).map((text): Shape => {
    const term = TERM.exec(text) ?? refuse(400, 'PGRST100', {}, `failed to parse select (${text})`);
    const [, alias, column = '', , inner] = term;
    if (inner !== undefined) return embedding(reading, table, term);
    const name = alias ?? column.replace(/.*>/, '');
    return column === '*' ? (row) => row : (row) => ({ [name]: cellOf(row, column) });
  });
  return (row) => {
    const parts = shapes.map((shape) => shape(row));
    return parts.includes(null) ? null : (Object.assign({}, ...parts) as Row);
  };
}
