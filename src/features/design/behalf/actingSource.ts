import { isRecord } from '@/core/feature/parse';
import type { PathPorts } from '@/core/feature/pathSource';
import { withQuery } from '@/core/net/paths';

import { REQUEST_MUTATION } from '../links';

const ACTING_HEADER = 'x-tarvo-acting-for';

/** The option of a request that is made in somebody's name. */
export const actingFor = (card: string) => ({ headers: { [ACTING_HEADER]: card } });

export const actingCacheKey = (card: string, path: string): string => `acting:${card}|${path}`;
export const actingCapabilitiesPath = (card: string): string => withQuery('/design/studio/acting', { card });

/** One member that is no text spoils the list: rights are not guessed. */
export function parseActingCapabilities(body: unknown): readonly string[] | null {
  if (!isRecord(body)) return null;
  const list = body['capabilities'];
  return Array.isArray(list) && list.every((each) => typeof each === 'string') ? list : [];
}

/** The designer's phone with the requester's rights: every call names the requester, and the answers are kept apart. */
export function actingPorts(ports: PathPorts, card: string, capabilities: readonly string[]): PathPorts {
  const body = { served_capabilities: capabilities, supported_mutations: [REQUEST_MUTATION] };
  const received_at = `acting:${card}|${new Date(ports.now()).toISOString()}`;
  return {
    ...ports,
    readStoredBootstrap(owner) {
      const own = ports.readStoredBootstrap(owner);
      return own && { ...own, body, received_at };
    },
    request: (method, path, sent, options) =>
      ports.request(method, path, sent, { ...options, headers: { ...options?.headers, ...actingFor(card).headers } }),
    readCached: (owner, path) => ports.readCached(owner, actingCacheKey(card, path)),
    writeCached: (owner, path, ...answer) => ports.writeCached(owner, actingCacheKey(card, path), ...answer),
    dropCachedKey: (owner, path) => ports.dropCachedKey(owner, actingCacheKey(card, path)),
    // a refusal is about the requester's rights, which the designer's bootstrap does not hold
    fetchBootstrap: () => Promise.reject(new Error('acting')),
  };
}
