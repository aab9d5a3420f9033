/*
 * Holds the design requests of a server state in memory and carries them through status changes,
 * comments and notices. Reading has a side effect: designRequestsOf first takes over what was
 * decided on the manager's approval, so lookups go through it and not straight to the store.
 * Rights are checked in requestFor; the functions that change a request take it as already
 * allowed.
 */
import { type Json, perState, type State } from '../area';
import { nowOf } from '../company/calendar';
import { designPoolOf } from '../company/designPool';
import { refuse } from '../http/refuse';
import { notify } from '../inbox/notify';
import type { Brand, Person } from '../people';
import { requestsOf } from '../requests/request';
import type { Category } from './catalogue';
import { designersOf, poolMember } from './rights';

export const ROUNDS = 2;

export interface Attached {
  /** Of the stored file; or an address elsewhere. */
  readonly id: string;
  readonly name: string;
  /** The field of the form that it belongs to. */
  readonly key?: string;
}

export interface Version {
  readonly no: number;
  readonly at: string;
  readonly files: readonly Attached[];
  readonly message: string | null;
  announced: boolean;
}

export interface Comment {
  readonly id: string;
  /** An employee's id, or "telegram". */
  readonly author: string;
  readonly body: string | null;
  readonly files: readonly Attached[];
  readonly at: string;
}

export interface DesignRequest {
  readonly id: string;
  readonly no: string;
  readonly requester: Person;
  readonly brand: Brand;
  readonly category: Category;
  readonly kind: 'design' | 'print' | 'ready';
  readonly createdAt: string;
  status: string;
  description: string;
  productIds: readonly string[];
  values: Json;
  files: readonly Attached[];
  voice: string | null;
  /**
   * The requester's wish; dueDay prefers confirmedDay once there is one.
   */
  askedDay: string | null;
  confirmedDay: string | null;
  confirmedAt: string | null;
  acceptNote: string | null;
  updatedAt: string;
  priority: number | null;
  versions: Version[];
  /** The changes that were asked for, a round each. */
  revisions: Comment[];
  comments: Comment[];
  hasNewReply: boolean;
  links: readonly string[];
  caption: string | null;
}

const storeOf = perState(() => new Map<string, DesignRequest>());

/**
 * Names the final statuses only, so a new status counts as open, and can hold a place in
 * deliveryDays, until it is added here.
 */
export const isOpen = ({ status }: DesignRequest): boolean =>
  !['completed', 'closed', 'posted', 'cancelled', 'cm_rejected'].includes(status);
export const dueDay = (request: DesignRequest): string | null => request.confirmedDay ?? request.askedDay;

export function titleOf({ description }: Pick<DesignRequest, 'description'>): string | null {
  // Array.from splits by code point, so the cut does not fall inside a surrogate pair. A first
  // line of 60 stays whole, and one of 61 becomes its first 57 and an ellipsis. An empty one gives
  // null, for which tell uses the category's label.
  const letters = Array.from(description.split('\n', 1)[0] ?? '');
  return letters.length > 60 ? `${letters.slice(0, 57).join('')}…` : letters.join('') || null;
}

/** Tells the requester, or the studio of the kinds that are its own. */
export function tell(state: State, request: DesignRequest, kind: string, more: Json = {}): void {
  const params = {
    brand: request.brand.name,
    title: titleOf(request) ?? request.category.label,
    requester: { name: request.requester.name },
    ...more,
  };
  const readers =
    kind === 'design.request.new' || kind === 'design.revision.requested' ? designersOf(state) : [request.requester];
  for (const { id } of readers)
    notify(state, id, { kind, category: 'design', entity_ref: `design_request:${request.id}`, params });
}

/**
 * Does not look at the old status; a caller that depends on it has to call expectStatus first.
 * Without `kind` nobody is told.
 */
export function move(state: State, request: DesignRequest, status: string, kind?: string, more?: Json): void {
  Object.assign(request, { status, updatedAt: nowOf(state) });
  if (kind) tell(state, request, kind, more);
}

/** Refuses what does not fit the request's status. */
export function expectStatus({ status }: DesignRequest, ...allowed: string[]): void {
  if (!allowed.includes(status)) refuse(409, 'conflict', { reason: 'status_changed', status });
}

/** All of them. The manager's step is an approval under the same id, and is taken over when it was decided. */
export function designRequestsOf(state: State): DesignRequest[] {
  const all = [...storeOf(state).values()];
  // Rejected ones are looked at again too, so an approval that follows a rejection still counts.
  for (const request of all.filter(({ status }) => status === 'pending_cm' || status === 'cm_rejected')) {
    const decided = requestsOf(state).get(request.id)?.status;
    // Once submitted, a request no longer passes the filter, so the studio is told once however
    // often the list is read. A rejection sets the status alone: no notice goes out and updatedAt
    // stays.
    if (decided === 'approved') move(state, request, 'submitted', 'design.request.new');
    else if (decided === 'rejected') request.status = 'cm_rejected';
  }
  return all;
}

export type NewDesign = Pick<DesignRequest, 'requester' | 'brand' | 'category' | 'description' | 'askedDay'> &
  Partial<DesignRequest>;

export function addRequest(state: State, wanted: NewDesign): DesignRequest {
  // Numbers follow the store's size, so the third request is dr-103. This relies on requests
  // staying in the store: after a removal a number could come up again and overwrite a request.
  const number = 101 + storeOf(state).size;
  const at = wanted.createdAt ?? nowOf(state);
  // `wanted` is spread last, so whatever it names replaces the default, even a key that is set to
  // undefined.
  const request: DesignRequest = {
    id: `dr-${number}`,
    no: `D-${number}`,
    kind: 'design',
    status: 'submitted',
    createdAt: at,
    updatedAt: at,
    productIds: [],
    values: {},
    files: [],
    voice: null,
    confirmedDay: null,
    confirmedAt: null,
    acceptNote: null,
    priority: null,
    versions: [],
    revisions: [],
    comments: [],
    hasNewReply: false,
    links: [],
    caption: null,
    ...wanted,
  };
  storeOf(state).set(request.id, request);
  return request;
}

/**
 * Being in the pool is not enough to see another member's request; only its manager gets that
 * view.
 */
export const maySee = (state: State, person: Person, { requester }: DesignRequest): boolean =>
  requester === person || (designPoolOf(state).manager === person.id && poolMember(state, requester.id) !== undefined);

/** Somebody else's does not exist. A manager may read the pool's, and change none. */
export function requestFor(state: State, person: Person, id: unknown, { reads = false } = {}): DesignRequest {
  const request = designRequestsOf(state).find((each) => each.id === id);
  return request && (reads ? maySee(state, person, request) : request.requester === person)
    ? request
    : refuse(404, 'not_found');
}

export function addComment(
  state: State,
  request: DesignRequest,
  author: string,
  body: string | null,
  files: readonly Attached[] = [],
): Comment {
  // Comments count from 1 within their request, so the third on dr-101 is dr-101-c3. updatedAt and
  // hasNewReply are left to the caller.
  const comment = { id: `${request.id}-c${request.comments.length + 1}`, author, body, files, at: nowOf(state) };
  request.comments.push(comment);
  return comment;
}
