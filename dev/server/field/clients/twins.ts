import { toLatinDigits } from '../../../../src/core/format/bidi';
import { normalizeSearch } from '../../../../src/core/format/search';
import type { State } from '../../area';
import { PROVINCES, type Point } from '../../company/places';
import type { Client } from '../../company/records';
import { refuse } from '../../http/refuse';
import type { Person } from '../../people';
import { fieldRoute } from '../fieldRoute';
import { byDistanceFrom, distanceOf, isLeader, listingFor, liveClients, named, nearOf } from './listing';

const TWIN_M = 5000;
const TITLES = /(^| )(د|دكتوره?|صيدليه|dr|pharmacy)(?= |$)/g;

const untitled = (name: string) => normalizeSearch(name.replaceAll('.', ' ')).replace(TITLES, '').trim();
const keyOf = (name: string) => untitled(name).replaceAll(' ', '');
/** The last ten, which are the same with and without the country's code. */
const digitsOf = (phone: string | null) =>
  toLatinDigits(phone ?? '')
    .replace(/\D/g, '')
    .slice(-10);

interface Wanted {
  readonly name: string;
  readonly phone: string | null;
  readonly near: Point | null;
}

/** The clients that are probably the same: by their phone, or by their name nearby. */
export function twinsOf(state: State, { name, phone, near }: Wanted): { client: Client; reason: string }[] {
  const [key, digits] = [keyOf(name), digitsOf(phone)];
  return liveClients(state).flatMap((client) => {
    if (digits.length >= 7 && digitsOf(client.phone) === digits) return { client, reason: 'same_phone' };
    const isNear = (distanceOf(client, near) ?? Infinity) <= TWIN_M;
    const isNamesake = () => [client.name, client.arabic_name ?? ''].some((each) => keyOf(each) === key);
    return isNear && key && isNamesake() ? { client, reason: 'same_name_province' } : [];
  });
}

/** The twins first, then whoever has the words in their name. */
export function matchesOf(state: State, person: Person, wanted: Wanted) {
  const { rowOf } = listingFor(state, person);
  const reasons = new Map(twinsOf(state, wanted).map(({ client, reason }) => [client, reason]));
  const words = untitled(wanted.name) || wanted.name;
  const found = new Set([...reasons.keys(), ...named(liveClients(state), words).toSorted(byDistanceFrom(wanted.near))]);
  return [...found].slice(0, 12).map((client) => {
    const { id, name, arabic_name, kind, speciality, area, list_status } = rowOf(client);
    const province = PROVINCES[client.province_code].ar;
    const verdict = { strong: reasons.has(client), reason: reasons.get(client) ?? null };
    return Object.assign({ id, name, arabic_name, kind, speciality, province, area, list_status }, verdict, {
      distance_m: distanceOf(client, wanted.near),
    });
  });
}

export const twinRoutes = [
  fieldRoute('GET', '/field/client-match', (ask) => {
    const wanted = { name: ask.query.get('q') ?? '', phone: ask.query.get('phone'), near: nearOf(ask) };
    return { body: { items: matchesOf(ask.state, ask.caller.person, wanted) } };
  }),
  fieldRoute('GET', '/field/approver/client-search', ({ state, query, caller: { person } }) => {
    if (!isLeader(state, person)) refuse(403, 'forbidden');
    const items = matchesOf(state, person, { name: query.get('q') ?? '', phone: null, near: null });
    return { body: { items: items.filter(({ id }) => id !== query.get('exclude')) } };
  }),
];
