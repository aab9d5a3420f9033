import type { InfiniteData } from '@tanstack/react-query';

import { failureOf } from '@/core/feature/failureOf';
import type { OnlineWrite } from '@/core/feature/onlineWrite';
import { usePagedRead, useQueryRead } from '@/core/feature/useQueryRead';
import { useRecordWrite } from '@/core/feature/useRecordWrite';
import { sumOf } from '@/core/format/sumOf';
import { useT } from '@/core/lang/useT';
import { isBffError } from '@/core/net/BffError';
import { queryClient } from '@/core/storage/queryCache';

import { invalidate } from '../../base/invalidate';
import { CLIENT_CHANGES_KEY, MY_LIST_KEY, NEARBY_KEY } from '../../clientbook/clientKeys';
import { nextOffset } from '../../clientbook/clientListPage';
import {
  CM_ASSIGN_PATH,
  CM_MOVE_PATH,
  DECIDE_PATH,
  type DecideAction,
  type ListMove,
  realAssignmentsPort as port,
  type RepListGroup,
  searchable,
} from './assignmentsPort';
import type { MoveResult } from './repLists';
import { type AssignmentTeam, teamWithout, type WaitingPage, withoutIds } from './waiting';

const ROOT = 'field-assignments';
const assignmentKeys = {
  all: [ROOT],
  team: [ROOT, 'team'],
  rep: (employeeId: string) => [ROOT, 'rep', employeeId],
} as const;

/** The person, or the list, is not the viewer's to see. */
export const isOutOfScope = (error: unknown): boolean => isBffError(error) && error.status === 404 && !error.isForeign;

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
  useQueryRead({ queryKey: assignmentKeys.team, queryFn: () => port.team(), enabled, ...RULES });

export const useWaiting = (employeeId: string, enabled: boolean) =>
  usePagedRead({
    queryKey: assignmentKeys.rep(employeeId),
    queryFn: ({ pageParam }) => port.waiting(employeeId, pageParam),
    initialPageParam: 0,
    getNextPageParam: nextPage,
    enabled: enabled && employeeId !== '',
    ...RULES,
  });

/** The representatives with the size of their lists. */
export const useCmReps = (enabled: boolean) =>
  useQueryRead({ queryKey: [ROOT, 'cm-reps'], queryFn: () => port.cmReps(), enabled, ...RULES });

export const useRepClients = (employeeId: string, group: RepListGroup, query: string, enabled: boolean) =>
  usePagedRead({
    queryKey: [ROOT, 'cm-rep', employeeId, group, query.trim()],
    queryFn: ({ pageParam }) => port.repClients(employeeId, group, query, pageParam),
    initialPageParam: 0,
    getNextPageParam: nextPage,
    enabled: enabled && employeeId !== '',
    ...RULES,
  });

export const useClientSearch = (query: string, enabled: boolean) =>
  useQueryRead({
    queryKey: [ROOT, 'cm-search', query.trim()],
    queryFn: () => port.search(query.trim()),
    enabled: enabled && searchable(query),
    staleTime: 30_000,
    meta: { persist: false },
  });

/** What became of a change; null for a double tap, or when the screen is gone. No `result`: the answer with it was lost. */
export type Outcome<Result> = { readonly ok: true; readonly result: Result | null } | { readonly ok: false } | null;

/** Each says who has which client, so a repeat changes nothing more. The port may need several requests for it. */
const listChange = (path: string, body: object, work: () => Promise<unknown>): OnlineWrite => ({
  method: 'POST',
  path,
  body,
  repeat: 'harmless',
  async via() {
    try {
      return { kind: 'ok', body: await work() };
    } catch (error) {
      return failureOf(error);
    }
  },
  // also after a failure: a part of it may have been done
  after: () => invalidate(assignmentKeys.all, MY_LIST_KEY, CLIENT_CHANGES_KEY, NEARBY_KEY),
});

/** `shown`: the rows that a press decides. Once they are others, "press again" would speak of the next one. */
function useChange<Wanted, Result = number>(writeOf: (wanted: Wanted) => OnlineWrite, shown?: unknown) {
  const t = useT();
  const { send, ...write } = useRecordWrite({ refusal: () => t('field.assign_decide_failed'), shown });
  async function change(wanted: Wanted): Promise<Outcome<Result>> {
    const end = await send(writeOf(wanted));
    if (end?.kind !== 'done') return end && { ok: false };
    return { ok: true, result: end.isRepeat ? null : (end.answer as Result) };
  }
  return { ...write, change };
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

export const useDecideIds = (employeeId: string, shown?: unknown) =>
  useChange((decision: Decision) => listChange(DECIDE_PATH, decision, () => decideNow(employeeId, decision)), shown);

export const useDecideAll = (employeeId: string, shown?: unknown) =>
  useChange(
    (action: DecideAction) => listChange(DECIDE_PATH, { action }, () => port.decideAll(action, employeeId)),
    shown,
  );

interface Assigned {
  readonly clientIds: readonly string[];
  readonly action: 'add' | 'remove';
}
export const assignClients = (employeeId: string, wanted: Assigned): OnlineWrite =>
  listChange(CM_ASSIGN_PATH, wanted, () => port.assign(employeeId, wanted.clientIds, wanted.action));
export const useCmAssign = (employeeId: string) => useChange((wanted: Assigned) => assignClients(employeeId, wanted));

export const moveList = (wanted: ListMove): OnlineWrite => listChange(CM_MOVE_PATH, wanted, () => port.move(wanted));
export const useCmMove = () => useChange<ListMove, MoveResult>(moveList);
