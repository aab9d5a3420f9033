/*
 * Turns a pharmacy, with or without the representative who works it, into a row of figures about
 * what it buys. The pairs come from the representatives' client lists, and from these pairs follow
 * the neighbours in the same areas. A row maker is built once for a viewer: it groups the bought
 * lines and the completed visits by client up front, and each row then only looks them up. The
 * colour on the map is derived from two fields of a finished row.
 */
import type { Json, State } from '../../area';
import { clientsOf, holdersOf, listOf } from '../../company/clients';
import type { Line } from '../../company/ledger';
import type { Client, Visit } from '../../company/records';
import { visitsOf } from '../../company/visits';
import { above, type Person, personOf } from '../../people';
import { percent } from '../../sales/blocks';
import { areaOf, pinOf } from '../clients/listing';
import { leadersOf } from '../reports/visitSummaries';
import {
  boughtBy,
  daysSinceOrder,
  halfYearOf,
  isDirect,
  lastOrderOf,
  piecesIn,
  QUIET_DAYS,
  sellerOf,
  since,
  yearStart,
} from './trade';

export type Lang = 'ar' | 'en';

/** A pharmacy as one representative works it; without one it only lies in the viewer's areas. */
export interface Pair {
  readonly client: Client;
  readonly rep: Person | null;
}

export const isPharmacy = ({ kind }: Client): boolean => kind === 'pharmacy';

/**
 * A pharmacy that stands on two of these lists gives two pairs, so a client id alone does not
 * identify a row.
 */
export const pairsOf = (state: State, people: readonly Person[]): readonly Pair[] =>
  people.flatMap((rep) =>
    listOf(state, rep.id)
      .filter(isPharmacy)
      .map((client) => ({ client, rep })),
  );

/** The other pharmacies in the areas where these work. */
export function neighboursOf(state: State, pairs: readonly Pair[]): readonly Pair[] {
  const [own, areas] = [
    new Set(pairs.map(({ client }) => client.id)),
    new Set(pairs.map(({ client }) => client.area_id)),
  ];
  // An own pharmacy without an area puts null among the areas, and every other pharmacy without
  // one would then match it. The second filter keeps those out.
  return [...clientsOf(state).values()]
    .filter((client) => isPharmacy(client) && !client.merged_into && !own.has(client.id) && areas.has(client.area_id))
    .filter(({ area_id }) => area_id !== null)
    .map((client) => ({ client, rep: null }));
}

/** Everybody whom the rows name, with their leaders. */
export const peopleIn = (state: State, people: readonly Person[]) =>
  Object.fromEntries(
    people.flatMap((each) => [each, ...above(state.people, each)]).map(({ id, level, name }) => [id, { level, name }]),
  );

type Tag = 'customer' | 'opportunity' | 'colleague';

export interface Row extends Json {
  readonly pharmacy_id: string;
  readonly employee_id: string | null;
  readonly name: { readonly ar: string; readonly en: string };
  readonly share_pct: number | null;
  readonly days_since_order: number | null;
  readonly pieces: number;
  readonly tag: Tag | null;
  readonly last_order: Json | null;
  readonly team_leader_id: string | null;
  readonly supervisor_id: string | null;
}

/** As the map colours it. */
export function statusOf({ days_since_order: days, last_order }: Pick<Row, 'days_since_order' | 'last_order'>) {
  // Quiet goes first: a direct customer at 59 days is still "direct", at 60 days "quiet". Without
  // any order the days are null and count as 0, so the result is null and not "quiet".
  if ((days ?? 0) >= QUIET_DAYS) return 'quiet';
  return last_order?.['direct'] ? 'direct' : last_order && 'ordering';
}

export const namesOf = ({ name, arabic_name }: Client) => ({ ar: arabic_name ?? '', en: name });

/** Makes the rows of one viewer. `team` are those whose orders are the viewer's own. */
export function rowMaker(state: State, team: readonly Person[], lang: Lang) {
  const [bought, ids] = [boughtBy(state), new Set(team.map(({ id }) => id))];
  const visits = new Map<string, Visit>();
  // A later visit replaces an earlier one of the same client, so the last in the order of visitsOf
  // stays. It is the newest only while that order runs by time.
  for (const visit of visitsOf(state)) if (visit.status === 'completed') visits.set(visit.client_id, visit);
  const isOwn = (line: Line) => ids.has(sellerOf(line) ?? '');

  function tagOf(lines: readonly Line[], last: Json | null): Tag | null {
    // One line from the team at any time is enough, even if somebody else brought the latest
    // order. Only for the others does the last order decide, and without one the tag is null.
    if (lines.some(isOwn)) return 'customer';
    return last && (last['direct'] ? 'opportunity' : 'colleague');
  }

  function lastVisitOf({ id }: Client): Json | null {
    const visit = visits.get(id);
    return visit ? { at: visit.started_at, employee_id: visit.rep_id, name: personOf(state, visit.rep_id).name } : null;
  }

  function rowOf({ client, rep }: Pair): Row {
    const lines = bought.get(client.id) ?? [];
    // Only the pieces and the share look at the half year. The last order, the days since it and
    // the tag use everything ever bought, so an old customer can have 0 pieces and still a last
    // order.
    const half = since(lines, halfYearOf(state));
    const [last, days] = [lastOrderOf(state, lines), daysSinceOrder(state, lines)];
    // A neighbour has no representative, so there the brands of the whole team stand in for those
    // of one person.
    const brands = new Set((rep ? [rep] : team).flatMap((person) => person.brands.map(({ id }) => id)));
    const ours = half.filter(({ brand }) => brands.has(brand));
    const via = last?.['via'] as { readonly name: unknown } | null | undefined;
    // The field never_ordered speaks of the viewer's team alone: a pharmacy that buys through a
    // colleague has it true beside a filled last_order.
    return {
      pharmacy_id: client.id,
      employee_id: rep?.id ?? null,
      name: namesOf(client),
      rep_name: rep?.name ?? null,
      region: areaOf(state, client)?.[lang] ?? null,
      city: null,
      share_pct: percent(piecesIn(ours), piecesIn(half)),
      days_since_order: days,
      pieces: piecesIn(half),
      tag: tagOf(lines, last),
      colleague: via ? { name: via.name } : null,
      last_order: last,
      never_ordered: !lines.some(isOwn),
      last_visit: lastVisitOf(client),
      in_repzo_list: rep !== null,
      direct_pieces_ytd: piecesIn(since(lines, yearStart(state)).filter(isDirect)),
      ...(rep ? leadersOf(state, rep) : { team_leader_id: null, supervisor_id: null }),
      phone: client.phone,
      whatsapp: null,
      location: pinOf(client),
    };
  }
  return { bought, rowOf, isOwn };
}

/** Brands that the pharmacy buys although none of its representatives carries them. */
export function unservedLines(state: State, { id }: Client, lines: readonly Line[]): Line[] {
  // The brands of all holders are joined, so one holder who carries a brand is enough to take it
  // off the result. A pharmacy that nobody holds leaves the set empty, and then each of its direct
  // lines comes back.
  const carried = new Set(
    holdersOf(state, id).flatMap((holder) => personOf(state, holder).brands.map(({ id: brand }) => brand)),
  );
  return lines.filter((line) => isDirect(line) && !carried.has(line.brand));
}
