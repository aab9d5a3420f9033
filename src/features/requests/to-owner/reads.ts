import { useEffect } from 'react';

import { refreshReads } from '@/core/feature/cachedQuery';
import { type CachedRead, useCachedRead } from '@/core/feature/useCachedRead';
import { bffFetch } from '@/core/net/bff';
import { pathOf, withQuery } from '@/core/net/paths';
import { queryClient } from '@/core/storage/queryCache';

import type { RqHead, RqStatus } from '../data/readers';
import { parseBonusDetail, parseBonusImpact, parseBonusPaper } from './data/bonusRecords';
import { parseConfDetail, parseConfOptions } from './data/confRecords';
import { parseFmsDetail, parseFmsOptions, parseFmsPaper } from './data/fmsRecords';
import { parseIncCheck, parseIncDetail, parseIncOptions, parseIncPaper, parseIncPerson } from './data/incRecords';
import type { RqKind, RqSummary } from './summary';

/** Every read of the family lies under it, so that one change makes all of them stale. */
const RQ_KEY = 'rq';
export const RQ_ME_KEY = [RQ_KEY, 'me'] as const;
const TIMEOUT_MS = 30_000;
const MINUTE_MS = 60_000;

export const rqGet = async (path: string): Promise<unknown> => (await bffFetch(path, { timeoutMs: TIMEOUT_MS })).body;

/** The path below /rq, each part of it encoded. */
export const rqPath = (...parts: readonly string[]): string => pathOf('/rq', ...parts);

/** An answer of the app API. Without a path nothing is asked. Papers carry signatures, so nothing of it is stored. */
const useRqRead = <Data>(
  keyParts: readonly (string | number)[],
  path: string | null,
  parse: (body: unknown) => Data,
  staleTime = 30_000,
): CachedRead<Data> => useCachedRead([RQ_KEY, ...keyParts], path, { parse, staleTime, copy: false, get: rqGet });

/** Asks for the summary again when a request's own page knows better than the lists. */
function correctSummary(kind: RqKind, id: string, status: RqStatus): void {
  const summary = queryClient.getQueryData<RqSummary>(RQ_ME_KEY);
  if (!summary) return;
  const listed = [...summary.waiting, ...summary.mine].find((item) => item.kind === kind && item.id === id);
  // the owner's list holds only what waits
  if (listed ? listed.status !== status : status === 'pending')
    void queryClient.invalidateQueries({ queryKey: RQ_ME_KEY });
}

/** Never counts as fresh: its page is mostly opened because a notification says that it has changed. */
function useDetail<Detail extends RqHead>(kind: RqKind, word: string, id: string, parse: (body: unknown) => Detail) {
  const query = useRqRead([word, id], rqPath(word, id), parse, 0);
  const status = query.data?.status;
  useEffect(() => {
    if (status) correctSummary(kind, id, status);
  }, [kind, id, status]);
  return query;
}

export const useFmsDetail = (id: string) => useDetail('fms', 'fms', id, parseFmsDetail);
export const useIncDetail = (id: string) => useDetail('incentive', 'inc', id, parseIncDetail);
export const useBonusDetail = (id: string) => useDetail('bonus', 'bonus', id, parseBonusDetail);
export const useConfDetail = (id: string) => useDetail('conference', 'conf', id, parseConfDetail);

export const useFmsOptions = () => useRqRead(['fms-options'], rqPath('fms', 'options'), parseFmsOptions);
export const useIncOptions = () => useRqRead(['inc-options'], rqPath('inc', 'options'), parseIncOptions);
export const useConfOptions = () => useRqRead(['conf-options'], rqPath('conf', 'options'), parseConfOptions);

const paperPath = (kind: string, id: string, enabled: boolean) => (enabled ? rqPath(kind, id, 'paper') : null);

export const useFmsPaper = (id: string, enabled: boolean) =>
  useRqRead(['fms-paper', id], paperPath('fms', id, enabled), parseFmsPaper, MINUTE_MS);
export const useIncPaper = (id: string, enabled: boolean) =>
  useRqRead(['inc-paper', id], paperPath('inc', id, enabled), parseIncPaper, MINUTE_MS);
export const useBonusPaper = (id: string, enabled: boolean) =>
  useRqRead(['bonus-paper', id], paperPath('bonus', id, enabled), parseBonusPaper, MINUTE_MS);

export const useBonusImpact = (id: string, enabled: boolean) =>
  useRqRead(['bonus-impact', id], enabled ? rqPath('bonus', id, 'impact') : null, parseBonusImpact, 5 * MINUTE_MS);

/** Whether a quarter can be paid; asks once all three are chosen. */
export const useIncCheck = (brandId: string, year: number, quarter: number) =>
  useRqRead(
    ['inc-check', brandId, year, quarter],
    brandId && year && quarter ? withQuery('/rq/inc/check', { brand: brandId, year, q: quarter }) : null,
    parseIncCheck,
    10_000,
  );

export const useIncPerson = (id: string, employeeId: string) =>
  useRqRead(
    ['inc-person', id, employeeId],
    employeeId ? rqPath('inc', id, 'person', employeeId) : null,
    parseIncPerson,
    MINUTE_MS,
  );

export const refreshRq = () => refreshReads(RQ_KEY);
