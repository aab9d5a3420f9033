import { trimmedOf } from '../../../../src/core/feature/parse';
import { metresBetween } from '../../../../src/core/format/metresBetween';
import { normalizeSearch } from '../../../../src/core/format/search';
import { type Ask, type Json, type State, perState } from '../../area';
import { areasOf, assignmentsOf, clientOf, clientsOf } from '../../company/clients';
import type { Point } from '../../company/places';
import type { Assignment, Client, Visit } from '../../company/records';
import { SPECIALITIES } from '../../company/specialities';
import { visitsOf } from '../../company/visits';
import { refuse, refuseFields } from '../../http/refuse';
import { type Person, above, below, personOf } from '../../people';
import { clientTypeOf } from '../clientType';
import { hasCrm } from '../fieldRoute';

// Clients as lists show them, and who may do what with them.

export const GEOFENCE_M = 100;

export const knownClient = (state: State, id: unknown): Client =>
  clientOf(state, String(id)) ?? refuse(404, 'not_found');
export const liveClients = (state: State): Client[] =>
  [...clientsOf(state).values()].filter(({ merged_into }) => !merged_into);

export function changeClient(state: State, id: string, facts: Partial<Client>): void {
  const client = knownClient(state, id);
  clientsOf(state).set(client.id, { ...client, ...facts });
}

export const shownName = ({ arabic_name, name }: Client): string => arabic_name ?? name;
export const areaOf = (state: State, { area_id }: Client) => areasOf(state).get(area_id ?? 0)?.name ?? null;
export const specialityOf = ({ speciality }: Client) => SPECIALITIES.find(({ code }) => code === speciality);
export const pinOf = ({ lat, lng }: { readonly lat?: unknown; readonly lng?: unknown }): Point | null =>
  typeof lat === 'number' && typeof lng === 'number' ? { lat, lng } : null;
const placesOf = (client: Client): Point[] => [pinOf(client) ?? [], client.clinics].flat();

/** To the nearest of its places. */
export function distanceOf(client: Client, from: Point | null): number | null {
  const metres = from ? placesOf(client).map((place) => metresBetween(from, place)) : [];
  return metres.length > 0 ? Math.round(Math.min(...metres)) : null;
}

export const byDistanceFrom =
  (from: Point | null) =>
  (a: Client, b: Client): number =>
    (distanceOf(a, from) ?? 1e9) - (distanceOf(b, from) ?? 1e9);

export function nearOf({ query }: Pick<Ask, 'query'>): Point | null {
  const [lat, lng] = (query.get('near') ?? '').split(',').map(Number.parseFloat);
  return Number.isFinite(lat) && Number.isFinite(lng) ? pinOf({ lat, lng }) : null;
}

/** Without blanks, which people put into «عبد الله» or not. */
export const squeezed = (text: string): string => normalizeSearch(text).replaceAll(' ', '');

/** Those whose names hold every word. */
export function named(clients: readonly Client[], text: string | null): Client[] {
  const words = normalizeSearch(text ?? '').split(' ');
  const holdsAll = (names: string) => words.every((word) => names.includes(word));
  return clients.filter(({ name, arabic_name }) => holdsAll(squeezed(`${name}/${arabic_name ?? ''}`)));
}

/** By client; an active one before one that waits. */
export function assignmentsBy(state: State, employee: string): ReadonlyMap<string, Assignment> {
  const own = new Map<string, Assignment>();
  for (const each of assignmentsOf(state).values()) {
    const id = each.employee_id === employee && clientOf(state, each.client_id)?.id;
    if (id && own.get(id)?.status !== 'active') own.set(id, each);
  }
  return own;
}

export const isDone = ({ status }: Visit): boolean => status === 'completed';

/** One employee's view of the clients. */
export function listingFor(state: State, { id: employee }: Person, lang: 'ar' | 'en' = 'ar') {
  const own = assignmentsBy(state, employee);
  const visits = visitsOf(state, { employees: [employee] }).filter(isDone);
  const lastVisits = new Map(visits.map((visit) => [clientOf(state, visit.client_id)?.id, visit.started_at]));

  function rowOf(client: Client) {
    const { id, name, arabic_name, kind, phone, area_id, province_code, lat, lng, location_status } = client;
    const [area, status] = [areaOf(state, client), own.get(id)?.status];
    return {
      id,
      name,
      arabic_name,
      kind,
      client_type: clientTypeOf(client),
      speciality: specialityOf(client)?.[lang] ?? client.speciality,
      speciality_code: client.speciality,
      class: client.class,
      phone,
      address: null,
      area: area?.[lang] ?? null,
      area_id,
      area_ar: area?.ar ?? null,
      area_en: area?.en ?? null,
      district_ar: area?.ar ?? null,
      district_en: area?.en ?? null,
      province_code,
      lat,
      lng,
      location_status,
      geofence_radius_m: GEOFENCE_M,
      // with the pin: a phone that is sent clinics measures to those alone
      clinics: client.clinics.length > 0 ? placesOf(client) : null,
      list_status: status === 'active' ? 'mine' : (status ?? 'not_mine'),
      mine: status !== undefined,
      waiting_approval: status === 'waiting',
      first_visit: !lastVisits.has(id),
      last_visit_at: lastVisits.get(id) ?? null,
    };
  }
  return { own, rowOf, clients: [...own.keys()].map((id) => knownClient(state, id)) };
}

export const isLeader = (state: State, person: Person): boolean => below(state.people, person).some(hasCrm);

/** A request waits for everybody above its maker, so nobody decides their own. */
export const decidesFor = (state: State, person: Person, employee: string): boolean =>
  above(state.people, personOf(state, employee)).includes(person);

/** Answers about a client that its representatives gave, by its id. */
export const attrsOf = perState(() => new Map<string, Json>());

export const invalid = (field: string): never => refuseFields([{ field, code: 'invalid' }]);

export function textIn(body: Json, field: string, least: number, most: number): string {
  const text = trimmedOf(body[field]) ?? '';
  return text.length >= least && text.length <= most ? text : invalid(field);
}
