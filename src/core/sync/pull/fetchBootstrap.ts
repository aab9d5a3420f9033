import type { BffResponse } from '@/core/net/bffClient';
import { BffError } from '@/core/net/BffError';
import { renewGraceByLength, renewGraceFrom } from '@/core/session/grace';
import {
  readStoredBootstrap,
  storeBootstrap,
  type StoredBootstrap,
  touchBootstrap,
} from '@/core/storage/storedBootstrap';

import { answerBytes } from '../library/answerBytes';
import { retryParkedMutations } from '../outbox/mutationQueue';
import { ownerTurn } from '../ownerTurn';
import { isRecord, type JsonRecord, recordOf } from '../record';
import { applyBootstrap } from './applyBootstrap';

/**
 * Who the employee is, what the phone may do and offer, and what Today shows. Any member may be missing or of another
 * type; each reader looks at the few that it needs.
 */
export type BootstrapPayload = JsonRecord;

export interface BootstrapResult {
  /** `degraded`: stored, but the next fetch cannot ask whether it has changed. */
  readonly status: 'ok' | 'degraded' | 'not_modified';
  readonly body: BootstrapPayload | null;
  readonly bytes: number;
}

interface Ports {
  ownerTurn: typeof ownerTurn;
  readStoredBootstrap: typeof readStoredBootstrap;
  storeBootstrap: typeof storeBootstrap;
  touchBootstrap: typeof touchBootstrap;
  renewGraceFrom: typeof renewGraceFrom;
  renewGraceByLength: typeof renewGraceByLength;
  applyBootstrap: typeof applyBootstrap;
  retryParkedMutations: typeof retryParkedMutations;
}

export function createFetchBootstrap(ports: Ports) {
  function confirm(ownerId: string, stored: StoredBootstrap | null, { headers }: BffResponse): BootstrapResult {
    ports.touchBootstrap(ownerId);
    ports.renewGraceByLength(headers['x-server-time'] ?? headers['date'], stored?.grace_len_ms ?? undefined);
    ports.retryParkedMutations(false);
    return { status: 'not_modified', body: stored ? recordOf(stored.body) : null, bytes: 0 };
  }

  function accept(ownerId: string, stored: StoredBootstrap | null, answer: BffResponse): BootstrapResult {
    const { body, headers } = answer;
    // some gateway's answer, or one that broke off before it began, would take every right from the employee
    if (!isRecord(body) || !isRecord(body['employee'])) throw new BffError({ code: 'bad_answer', kind: 'http' });
    const etag = headers['etag'] ?? null;
    const { server_time: serverTime, session } = body;
    const grace = ports.renewGraceFrom(serverTime, recordOf(session)['offline_grace_until']);
    ports.storeBootstrap(ownerId, {
      etag,
      body,
      server_time: typeof serverTime === 'string' ? serverTime : null,
      grace_len_ms: grace?.lenMs ?? stored?.grace_len_ms ?? null,
    });
    ports.applyBootstrap(ownerId, body);
    // a server that has changed may know by now what it refused
    ports.retryParkedMutations(etag !== null && etag !== stored?.etag);
    return { status: etag === null ? 'degraded' : 'ok', body, bytes: answerBytes(answer) };
  }

  return {
    /** Brings the stored bootstrap up to date. Throws when the phone is nobody's, and a BffError without an answer. */
    async fetchBootstrap(): Promise<BootstrapResult> {
      const { ownerId, get } = ports.ownerTurn();
      const stored = ports.readStoredBootstrap(ownerId);
      const answer = await get('/bootstrap', stored?.etag ? { 'If-None-Match': stored.etag } : {});
      return answer.status === 304 ? confirm(ownerId, stored, answer) : accept(ownerId, stored, answer);
    },
  };
}

export const { fetchBootstrap } = createFetchBootstrap({
  ownerTurn,
  readStoredBootstrap,
  storeBootstrap,
  touchBootstrap,
  renewGraceFrom,
  renewGraceByLength,
  applyBootstrap,
  retryParkedMutations,
});
