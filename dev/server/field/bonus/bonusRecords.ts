import { type State, perState } from '../../area';
import { nowOf } from '../../company/calendar';
import { holds } from '../../events/events';
import type { Row } from '../../hosted/tables';
import { type Person, above } from '../../people';
import { hasCrm } from '../fieldRoute';

/** A row of "bonus_requests". */
export interface BonusRequest extends Row {
  readonly id: string;
  readonly created_at: string;
  readonly status: string;
  readonly brand_id: string;
  readonly client_name: string;
  /** Who filed it. */
  readonly requested_by: string;
}

/** A row of "bonus_request_items". */
export interface BonusLine extends Row {
  readonly id: string;
  readonly request_id: string;
  readonly item_id: string;
  readonly requested_qty: number;
  readonly approved_qty: number | null;
  readonly received_qty: number | null;
}

export const requestsOf = perState(() => new Map<string, BonusRequest>());
export const linesOf = perState(() => new Map<string, BonusLine>());

export const itemIdOf = (sku: string): string => `bonus-${sku}`;

/** Own requests, those of everybody below, and for an approver all. */
export function seesRequestsOf(state: State, person: Person, filer: string): boolean {
  const owner = state.people.get(filer);
  if (!hasCrm(person) || !holds(person, 'bonus.view') || !owner) return false;
  return person === owner || holds(person, 'bonus.approve') || above(state.people, owner).includes(person);
}

export const mayHandOver = (person: Person, { requested_by }: Row): boolean =>
  requested_by === person.id || holds(person, 'bonus.edit');

export const linesIn = (state: State, request: string): BonusLine[] =>
  [...linesOf(state).values()].filter(({ request_id }) => request_id === request);

/** The goods count as received in full. */
export function putRequest(state: State, request: BonusRequest): void {
  const before = requestsOf(state).get(request.id);
  requestsOf(state).set(request.id, request);
  if (request.status !== 'received' || before?.status === 'received') return;
  for (const line of linesIn(state, request.id))
    linesOf(state).set(line.id, { ...line, received_qty: line.approved_qty });
}

export function decide(
  state: State,
  request: BonusRequest,
  decision: { readonly status: 'approved' | 'rejected' } & Row,
  approved: ReadonlyMap<unknown, unknown> = new Map(),
): void {
  for (const line of linesIn(state, request.id)) {
    const qty = approved.get(line.item_id);
    if (decision.status === 'approved')
      linesOf(state).set(line.id, { ...line, approved_qty: typeof qty === 'number' ? qty : 0 });
  }
  putRequest(state, { ...request, ...(decision.status === 'approved' && { approved_at: nowOf(state) }), ...decision });
}
