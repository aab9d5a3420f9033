import { type Json, type State, perState } from '../area';
import { refuse } from '../http/refuse';
import { notify } from '../inbox/notify';
import { type Person, isOwner } from '../people';

export type Status = 'pending' | 'approved' | 'rejected' | 'withdrawn';

/** What a country manager asks the owner for. */
export interface Asked {
  readonly id: string;
  readonly kind: Kind;
  /** The requester. */
  readonly by: string;
  readonly at: string;
  readonly status: Status;
  readonly decided_at: string | null;
  readonly decided_by: string | null;
  readonly owner_note: string | null;
  /** What only this kind has, as the phone reads it. */
  readonly facts: Json;
  /** The phone's own name for the request: a repeat does not file it again. */
  readonly ref: string | null;
}

/** One of the things that can be asked for. */
export interface Kind {
  /** In paths. */
  readonly path: 'fms' | 'inc' | 'conf' | 'bonus';
  /** In lists. */
  readonly kind: 'fms' | 'incentive' | 'conference' | 'bonus';
  /** The first part of a notification's kind and reference, and its words; without it nobody is notified. */
  readonly push?: { readonly kind: string; readonly ref: string; readonly ar: string; readonly en: string };
  readonly options?: (state: State, caller: Person) => Json;
  /** The facts of a new request; refuses a wrong one. */
  readonly file?: (state: State, caller: Person, body: Json) => Json;
  /** The members that only this kind has in the lists. */
  readonly row: (facts: Json) => Json;
  /** Facts that are looked up when somebody reads the request. */
  readonly lookUp?: (state: State, asked: Asked) => Json;
  /** The facts after an approval; refuses what cannot be given. */
  readonly approve: (state: State, asked: Asked, body: Json) => Json;
  /** Carries the owner's decision to where else the request stands. */
  readonly decided?: (state: State, asked: Asked, by: Person) => void;
}

const family = perState(() => new Map<string, Asked>());
export const everyAsked = (state: State): readonly Asked[] => [...family(state).values()];
export const put = (state: State, asked: Asked): void =>
  void family(state).set(`${asked.kind.path}/${asked.id}`, asked);

/** The last approved request of a kind for a brand, among those that `isBefore` lets through. */
export const lastApproved = (state: State, kind: Kind['kind'], brand: unknown, isBefore: (facts: Json) => boolean) =>
  everyAsked(state)
    .filter((each) => each.kind.kind === kind && each.status === 'approved' && each.facts['brand_id'] === brand)
    .toSorted((a, b) => a.at.localeCompare(b.at))
    .findLast(({ facts }) => isBefore(facts));

export const mayAsk = (person: Person): boolean => person.role === 'country_manager';

/** The request, for those who have to do with it. */
export function find(state: State, path: string, id: string, caller: Person): Asked {
  const asked = family(state).get(`${path}/${id}`) ?? refuse(404, 'not_found');
  return asked.by === caller.id || isOwner(caller) ? asked : refuse(403, 'forbidden');
}

const nameOf = (state: State, id: string | null) => (id && state.people.get(id)?.name.ar) || null;

export function rowOf(state: State, { id, kind, status, by, at, decided_at, facts }: Asked): Json {
  return {
    kind: kind.kind,
    id,
    status,
    brand: facts['brand'],
    ...kind.row(facts),
    by: nameOf(state, by),
    at,
    decided_at,
  };
}

export function detailOf(state: State, asked: Asked, caller: Person): Json {
  const { kind, facts, ref: _, ...head } = asked;
  const isPending = asked.status === 'pending';
  return {
    ...head,
    by: nameOf(state, asked.by),
    decided_by: nameOf(state, asked.decided_by),
    ...facts,
    ...kind.lookUp?.(state, asked),
    mine: asked.by === caller.id,
    can_decide: isPending && isOwner(caller),
    can_withdraw: isPending && asked.by === caller.id && kind.file !== undefined,
  };
}

const textOf = (value: unknown): string | null => (typeof value === 'string' && value.trim()) || null;

const NEWS: Readonly<Record<string, { readonly ar: string; readonly en: string }>> = {
  waiting: { ar: 'ينتظر قرارك', en: 'waiting for your decision' },
  approved: { ar: 'تمت الموافقة', en: 'approved' },
  rejected: { ar: 'مرفوض', en: 'declined' },
};

function tell(state: State, asked: Asked, to: string, what: string): void {
  const { push } = asked.kind;
  if (!push) return;
  const say = (lang: 'ar' | 'en') => `${push[lang]} ${String(asked.facts['brand'])}: ${NEWS[what]?.[lang]}`;
  const params = { title: { ar: say('ar'), en: say('en') }, status: asked.status };
  notify(state, to, {
    kind: `request.${push.kind}_${what}`,
    category: 'hr',
    entity_ref: `${push.ref}:${asked.id}`,
    params,
  });
}

export function fileNew(state: State, kind: Kind, newId: () => string, caller: Person, body: Json): Asked {
  const ref = textOf(body['client_ref']) ?? refuse(400, 'bad_request', {}, 'client_ref is needed');
  const known = everyAsked(state).find((asked) => asked.ref === ref && asked.by === caller.id);
  if (known) return known;
  if (!kind.file || !mayAsk(caller)) return refuse(403, 'forbidden');
  const asked: Asked = {
    id: newId(),
    kind,
    by: caller.id,
    at: new Date(state.now()).toISOString(),
    status: 'pending',
    decided_at: null,
    decided_by: null,
    owner_note: null,
    facts: { ...kind.file(state, caller, body), note: textOf(body['note']) },
    ref,
  };
  put(state, asked);
  for (const person of state.people.values()) if (isOwner(person)) tell(state, asked, person.id, 'waiting');
  return asked;
}

export function decideAsked(state: State, asked: Asked, caller: Person, body: Json): void {
  if (!isOwner(caller)) refuse(403, 'forbidden');
  if (asked.status !== 'pending') refuse(409, 'invalid_transition', { status: asked.status });
  const isApproved = body['approve'] === true;
  const decided: Asked = {
    ...asked,
    facts: isApproved ? { ...asked.facts, ...asked.kind.approve(state, asked, body) } : asked.facts,
    status: isApproved ? 'approved' : 'rejected',
    decided_at: new Date(state.now()).toISOString(),
    decided_by: caller.id,
    owner_note: textOf(body['note']),
  };
  put(state, decided);
  asked.kind.decided?.(state, decided, caller);
  tell(state, decided, asked.by, decided.status);
}

export function withdrawAsked(state: State, asked: Asked, caller: Person): void {
  if (asked.by !== caller.id) refuse(403, 'forbidden');
  if (asked.status !== 'pending') refuse(409, 'invalid_transition', { status: asked.status });
  put(state, { ...asked, status: 'withdrawn', decided_at: new Date(state.now()).toISOString() });
}

/** Takes away what was withdrawn where it was filed; nothing when the owner never had it. */
export function leaveOwner(state: State, path: Kind['path'], id: string, caller: Person): void {
  const asked = family(state).get(`${path}/${id}`);
  if (asked?.by === caller.id && asked.status === 'pending') withdrawAsked(state, asked, caller);
}
