import { createHash } from 'node:crypto';

import type { Json, State } from '../area';
import type { Caller } from '../auth/caller';
import { graceUntil } from '../auth/session';
import { signedIn } from '../http/route';
import { capabilitiesOf } from '../http/served';
import { type Person, isHr, isOwner, reportsOf } from '../people';

const isRecord = (value: unknown): value is Json =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/** Puts the areas' shares together: records member by member, lists one after the other. */
function join(left: unknown, right: unknown): unknown {
  if (Array.isArray(left) && Array.isArray(right)) return [...left, ...right];
  if (!isRecord(left) || !isRecord(right)) return right;
  const members = Object.entries(right).map(([name, value]) => [name, name in left ? join(left[name], value) : value]);
  return { ...left, ...Object.fromEntries(members) };
}

function employeeOf({ person, viewing }: Caller, state: State): Json {
  const manager = person.manager ? state.people.get(person.manager) : undefined;
  return {
    employee_id: person.id,
    employee_code: `T-${person.no}`,
    name: person.name,
    role_code: person.role,
    preferred_language: person.language,
    legacy_ids: person.legacyIds,
    is_owner: isOwner(person),
    is_founder: person.founder && !viewing,
    level: person.level,
    is_hr: isHr(person),
    is_manager: reportsOf(state.people, person).length > 0,
    brands: person.brands,
    team: person.team && { name: person.team },
    job_title: person.job,
    manager: manager ? { name: manager.name } : null,
    photo_url: null,
    photo_v: person.photoVersion,
  };
}

/** The collections that this employee gets. */
export function servedCollections(person: Person, { areas, settings }: State): readonly string[] {
  return areas.flatMap((area) => area.collections?.(person) ?? []).filter((name) => !settings.unserved.has(name));
}

function bootstrapOf(caller: Caller, state: State): Json {
  const { person } = caller;
  const served = (name: string) => !state.settings.unserved.has(name);
  const collections = servedCollections(person, state);
  const own: Json = {
    employee: employeeOf(caller, state),
    permissions: { flags: person.permissions, all_brands: isOwner(person) },
    entitlements: person.entitlements,
    sync_epochs: Object.fromEntries(collections.map((name) => [name, state.collections.epochOf(name)])),
    served_collections: collections,
    served_capabilities: capabilitiesOf(person, state),
    supported_mutations: state.areas
      .flatMap(({ mutations = {}, mayChange = () => true }) =>
        Object.keys(mutations).filter((type) => mayChange(person, type)),
      )
      .filter(served),
    session: { must_change_pw: person.mustChangePassword },
  };
  const shares = state.areas.map((area) => area.bootstrap?.(person, state) ?? {});
  return shares.reduce<Json>((body, share) => join(body, share) as Json, own);
}

export const bootstrapRoute = signedIn('GET', '/bootstrap', ({ state, headers, caller }) => {
  const body = bootstrapOf(caller, state);
  // made before the clock and the grace period are put in, or no answer would ever be "unchanged"
  const etag = `"${createHash('sha256').update(JSON.stringify(body)).digest('base64url').slice(0, 22)}"`;
  if (headers['if-none-match'] === etag) return { status: 304, headers: { etag } };
  const session = { must_change_pw: caller.person.mustChangePassword, offline_grace_until: graceUntil(state) };
  return { headers: { etag }, body: { ...body, server_time: new Date(state.now()).toISOString(), session } };
});
