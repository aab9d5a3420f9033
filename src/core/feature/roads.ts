import { authedFetch } from '@/core/net/direct';

import { callApi } from './callApi';
import { failureOf, localFailure } from './failureOf';
import type { WriteMethod, WriteOutcome } from './pathSource';

/** How a write gets to its server. A source's `write` is one too. Never throws. */
export type Road = (method: WriteMethod, path: string, body: object) => Promise<WriteOutcome>;

const road =
  (request: (...write: Parameters<Road>) => Promise<unknown>): Road =>
  async (...write) => {
    try {
      return { kind: 'ok', body: await request(...write) };
    } catch (error) {
      return failureOf(error);
    }
  };

/** For what takes longer to go out than other changes. */
export const appApiWithin = (timeoutMs?: number): Road =>
  // no removal has a body, and some gateways refuse one that does
  road((method, path, body) => callApi(method, path, method === 'DELETE' ? undefined : body, { timeoutMs }));
export const appApi = appApiWithin();

/** A table or a function of the hosted backend. Of a table it answers the rows as they are now. */
export const hosted = road((method, path, body) =>
  authedFetch(path, { method, headers: { Prefer: 'return=representation' }, body: JSON.stringify(body) }),
);

/** The same for rows that are there: the server takes a filter that meets none for a success. */
export const changing: Road = async (...write) => {
  const outcome = await hosted(...write);
  const isNone = outcome.kind === 'ok' && Array.isArray(outcome.body) && outcome.body.length === 0;
  return isNone ? localFailure('not_found') : outcome;
};
