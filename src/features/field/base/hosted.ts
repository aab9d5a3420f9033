import { type JsonRecord, recordOf, recordsOf, textOf } from '@/core/feature/parse';
import { authedFetch } from '@/core/net/direct';
import type { DirectOptions } from '@/core/net/directClient';
import { NoAnswerError } from '@/core/net/NoAnswerError';
import { servers } from '@/core/net/servers';

// The hosted backend's tables and functions, which the field reaches without the app API.

type Params = DirectOptions['params'];

const ACCEPT = { Accept: 'application/json' };

/** There is always a list, if only an empty one: without it the answer was lost on its way, or is some gateway's. */
function rowsOf(body: unknown): JsonRecord[] {
  if (!Array.isArray(body)) throw new NoAnswerError();
  return recordsOf(body, recordOf);
}

export const readRows = async (table: string, params: Params): Promise<JsonRecord[]> =>
  rowsOf(await authedFetch(`/rest/v1/${table}`, { params, headers: ACCEPT }));

/** Gives the rows as they are stored. With `onConflict`, a row that has that column's value already is changed. */
export async function insertRows(table: string, body: unknown, onConflict?: string): Promise<JsonRecord[]> {
  const headers = { ...ACCEPT, Prefer: `${onConflict ? 'resolution=merge-duplicates,' : ''}return=representation` };
  const params = { on_conflict: onConflict };
  return rowsOf(
    await authedFetch(`/rest/v1/${table}`, { method: 'POST', params, headers, body: JSON.stringify(body) }),
  );
}

/** Answers whether a row was changed: the server takes a filter that meets none for a success. */
export async function patchRows(table: string, params: Params, patch: unknown): Promise<boolean> {
  const headers = { ...ACCEPT, Prefer: 'return=representation' };
  const request = { method: 'PATCH', params, headers, body: JSON.stringify(patch) };
  return rowsOf(await authedFetch(`/rest/v1/${table}`, request)).length > 0;
}

export const patchRow = (table: string, id: string, patch: unknown): Promise<boolean> =>
  patchRows(table, { id: `eq.${id}` }, patch);

export const deleteRows = (table: string, params: Params): Promise<unknown> =>
  authedFetch(`/rest/v1/${table}`, { method: 'DELETE', params });

export const postHosted = (path: string, body: unknown, how?: Pick<DirectOptions, 'reads'>): Promise<unknown> =>
  authedFetch(path, { method: 'POST', body: JSON.stringify(body), ...how });

export const callRpc = (name: string, args: JsonRecord, how?: Pick<DirectOptions, 'reads'>): Promise<unknown> =>
  postHosted(`/rest/v1/rpc/${name}`, args, how);

/** Addresses by storage path, good for `expiresIn` seconds. A photo that the server refuses is missing. */
export async function signPhotos(bucket: string, paths: readonly string[], expiresIn = 3600) {
  const links: Record<string, string> = {};
  if (paths.length === 0) return links;
  const answer = await postHosted(`/storage/v1/object/sign/${bucket}`, { expiresIn, paths });
  for (const entry of rowsOf(answer)) {
    const [path, url] = [textOf(entry['path']), textOf(entry['signedURL'])];
    if (path && url && !entry['error']) links[path] = `${servers.backend}/storage/v1${url}`;
  }
  return links;
}
