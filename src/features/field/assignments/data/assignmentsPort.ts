import { callApi } from '@/core/feature/callApi';
import { recordOf } from '@/core/feature/parse';
import { pathOf, withQuery } from '@/core/net/paths';

import { type ClientListPage, LIST_PAGE_SIZE, parseListPage } from '../../clientbook/clientListPage';
import { type ClientHit, type CmReps, type MoveResult, parseCmReps, parseMoveResult, parseSearch } from './repLists';
import { type AssignmentTeam, countOf, parseTeam, parseWaitingPage, type WaitingPage } from './waiting';

const WAITING_PATH = '/field/assignments/waiting';
export const DECIDE_PATH = '/field/assignments/decide';
const CM_REPS_PATH = '/field/client-lists/reps';
export const CM_ASSIGN_PATH = '/field/client-lists/assign';
export const CM_MOVE_PATH = '/field/client-lists/move';
const PAGE_SIZE = 50;
/** The most ids that go in one request. */
const DECIDE_MAX_IDS = 500;

export type RepListGroup = 'main' | 'older' | 'overlap';
export type DecideAction = 'approve' | 'remove';

export interface ListMove {
  readonly from: string;
  readonly to: string;
  readonly mode: 'main' | 'all';
  /** A copy: the clients stay where they are, too. */
  readonly keepSource: boolean;
}

export const waitingPath = (employeeId: string, offset = 0, limit = PAGE_SIZE): string =>
  withQuery(WAITING_PATH, { employee_id: employeeId, limit, offset });

const cmRepClientsPath = (employeeId: string, group: RepListGroup, query: string, offset: number): string =>
  withQuery(pathOf(CM_REPS_PATH, employeeId), { group, q: query.trim() || null, offset, limit: LIST_PAGE_SIZE });

const searchPath = (query: string): string => withQuery('/field/client-lists/search', { q: query });
export const searchable = (query: string): boolean => query.trim().length >= 2;

function slices<Id>(ids: readonly Id[]): Id[][] {
  const all: Id[][] = [];
  for (let at = 0; at < ids.length; at += DECIDE_MAX_IDS) all.push(ids.slice(at, at + DECIDE_MAX_IDS));
  return all;
}

class AssignmentBodyError extends Error {
  override name = 'AssignmentBodyError';
  override message = 'assignments_body';
}

type Fetch = (path: string, options?: { method: 'POST'; body: unknown }) => Promise<{ readonly body: unknown }>;

export interface AssignmentsPort {
  team(): Promise<AssignmentTeam>;
  waiting(employeeId: string, offset: number): Promise<WaitingPage>;
  /** These give how many rows were changed. */
  decideIds(action: DecideAction, ids: readonly number[]): Promise<number>;
  decideAll(action: DecideAction, employeeId: string): Promise<number>;
  assign(employeeId: string, clientIds: readonly string[], action: 'add' | 'remove'): Promise<number>;
  cmReps(): Promise<CmReps>;
  repClients(employeeId: string, group: RepListGroup, query: string, offset: number): Promise<ClientListPage>;
  move(wanted: ListMove): Promise<MoveResult>;
  search(query: string): Promise<ClientHit[]>;
}

/** Failed requests throw the `BffError` of the app API. */
export function createAssignmentsPort(fetch: Fetch): AssignmentsPort {
  async function read<Data>(path: string, parse: (body: unknown) => Data | null): Promise<Data> {
    const data = parse((await fetch(path)).body);
    if (data === null) throw new AssignmentBodyError();
    return data;
  }
  const post = async (path: string, body: unknown) => (await fetch(path, { method: 'POST', body })).body;

  /** One after another. What an earlier one has changed stays when a later one fails. */
  async function change(path: string, bodies: readonly object[]): Promise<number> {
    let changed = 0;
    for (const body of bodies) changed += countOf(recordOf(await post(path, body))['changed']);
    return changed;
  }

  return {
    team: () => read(WAITING_PATH, parseTeam),
    waiting: (employeeId, offset) => read(waitingPath(employeeId, offset), parseWaitingPage),
    decideIds: (action, ids) =>
      change(
        DECIDE_PATH,
        slices(ids).map((slice) => ({ action, ids: slice })),
      ),
    decideAll: (action, employeeId) => change(DECIDE_PATH, [{ action, all_for: employeeId }]),
    assign: (employeeId, clientIds, action) =>
      change(
        CM_ASSIGN_PATH,
        slices(clientIds).map((slice) => ({ employee_id: employeeId, action, client_ids: slice })),
      ),
    cmReps: () => read(CM_REPS_PATH, parseCmReps),
    repClients: (employeeId, group, query, offset) =>
      read(cmRepClientsPath(employeeId, group, query, offset), parseListPage),
    move: async ({ from, to, mode, keepSource }) =>
      parseMoveResult(await post(CM_MOVE_PATH, { from, to, mode, keep_source: keepSource })),
    search: (query) => read(searchPath(query), parseSearch),
  };
}

export const realAssignmentsPort = createAssignmentsPort(async (path, sent) => ({
  body: await callApi(sent?.method ?? 'GET', path, sent?.body),
}));
