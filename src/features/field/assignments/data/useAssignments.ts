import { type InfiniteData, useInfiniteQuery, useQuery } from '@tanstack/react-query';

import { useSend } from '@/core/feature/useSend';
import { sumOf } from '@/core/format/sumOf';
import { isBffError } from '@/core/net/BffError';
import { queryClient } from '@/core/storage/queryCache';

import { invalidate } from '../../base/invalidate';
import { CLIENT_CHANGES_KEY, MY_LIST_KEY, NEARBY_KEY } from '../../clientbook/clientKeys';
import { nextOffset } from '../../clientbook/clientListPage';
import {
  type DecideAction,
  type ListMove,
  realAssignmentsPort as port,
  type RepListGroup,
  searchable,
} from './assignmentsPort';
import { type AssignmentTeam, teamWithout, type WaitingPage, withoutIds } from './waiting';

const ROOT = 'field-assignments';
const assignmentKeys = {
  all: [ROOT],
  team: [ROOT, 'team'],
  rep: (employeeId: string) => [ROOT, 'rep', employeeId],
} as const;

/** The person, or the list, is not the viewer's to see. */
export const isOutOfScope = (error: unknown): boolean => isBffError(error) && error.status === 404;

const RULES = {
  staleTime: 0,
  retry: (failures: number, error: Error) => failures < 1 && !isOutOfScope(error),
  meta: { persist: false },
} as const;

type Items = { readonly items: readonly unknown[]; readonly total: number };
const nextPage = (last: Items, pages: readonly Items[]): number | undefined =>
  nextOffset(
    sumOf(pages, ({ items }) => items.length),
    last.items.length,
    last.total,
  );

/** How many clients wait for each representative. */
export const useAssignmentTeam = (enabled: boolean) =>
  useQuery({ queryKey: assignmentKeys.team, queryFn: () => port.team(), enabled, ...RULES }, queryClient);

export const useWaiting = (employeeId: string, enabled: boolean) =>
  useInfiniteQuery(
    {
      queryKey: assignmentKeys.rep(employeeId),
      queryFn: ({ pageParam }) => port.waiting(employeeId, pageParam),
      initialPageParam: 0,
      getNextPageParam: nextPage,
      enabled: enabled && employeeId !== '',
      ...RULES,
    },
    queryClient,
  );

/** The representatives with the size of their lists. */
export const useCmReps = (enabled: boolean) =>
  useQuery({ queryKey: [ROOT, 'cm-reps'], queryFn: () => port.cmReps(), enabled, ...RULES }, queryClient);

export const useRepClients = (employeeId: string, group: RepListGroup, query: string, enabled: boolean) =>
  useInfiniteQuery(
    {
      queryKey: [ROOT, 'cm-rep', employeeId, group, query.trim()],
      queryFn: ({ pageParam }) => port.repClients(employeeId, group, query, pageParam),
      initialPageParam: 0,
      getNextPageParam: nextPage,
      enabled: enabled && employeeId !== '',
      ...RULES,
    },
    queryClient,
  );

export const useClientSearch = (query: string, enabled: boolean) =>
  useQuery(
    {
      queryKey: [ROOT, 'cm-search', query.trim()],
      queryFn: () => port.search(query.trim()),
      enabled: enabled && searchable(query),
      staleTime: 30_000,
      meta: { persist: false },
    },
    queryClient,
  );

/** What became of a change; null for a double tap, or when the screen is gone. */
export type Outcome<Result> = { readonly ok: true; readonly result: Result } | { readonly ok: false } | null;

function useChange<Wanted, Result>(work: (wanted: Wanted) => Promise<Result>) {
  const { busy, run } = useSend();
  const change = (wanted: Wanted): Promise<Outcome<Result>> =>
    run(async () => {
      try {
        return { ok: true, result: await work(wanted) };
      } catch {
        return { ok: false };
      } finally {
        // also after a failure: a part of it may have been done
        invalidate(assignmentKeys.all, MY_LIST_KEY, CLIENT_CHANGES_KEY, NEARBY_KEY);
      }
    });
  return { busy, change };
}

interface Decision {
  readonly action: DecideAction;
  readonly ids: readonly number[];
}

/** Takes the rows off the screen at once, and puts them back when that fails. */
async function decideNow(employeeId: string, { action, ids }: Decision): Promise<number> {
  const repKey = assignmentKeys.rep(employeeId);
  // an answer from before the decision would bring the rows back
  await queryClient.cancelQueries({ queryKey: assignmentKeys.all });
  const waiting = queryClient.getQueryData<InfiniteData<WaitingPage, number>>(repKey);
  const team = queryClient.getQueryData<AssignmentTeam>(assignmentKeys.team);
  if (waiting)
    queryClient.setQueryData(repKey, { ...waiting, pages: waiting.pages.map((page) => withoutIds(page, ids)) });
  if (team) queryClient.setQueryData(assignmentKeys.team, teamWithout(team, employeeId, ids.length));
  try {
    return await port.decideIds(action, ids);
  } catch (error) {
    if (waiting) queryClient.setQueryData(repKey, waiting);
    if (team) queryClient.setQueryData(assignmentKeys.team, team);
    throw error;
  }
}

export const useDecideIds = (employeeId: string) => useChange((decision: Decision) => decideNow(employeeId, decision));

export const useDecideAll = (employeeId: string) =>
  useChange((action: DecideAction) => port.decideAll(action, employeeId));

export const useCmAssign = (employeeId: string) =>
  useChange(({ clientIds, action }: { clientIds: readonly string[]; action: 'add' | 'remove' }) =>
    port.assign(employeeId, clientIds, action),
  );

export const useCmMove = () => useChange((wanted: ListMove) => port.move(wanted));
