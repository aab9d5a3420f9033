/*
 * Answers the list of pharmacies, their points on the map and the choices for filtering, and holds
 * the rules of scope that the other pharmacy handlers share. A request first settles whose
 * pharmacies are viewed, then turns that team into pairs of client and representative, and
 * `rowMaker` makes a row of each pair. Filters, counts, order and paging work on those rows in
 * that sequence. A pharmacy can therefore stand in several rows, one for each representative.
 */
import type { Ask, Json, State } from '../../area';
import type { Caller } from '../../auth/caller';
import { areasOf } from '../../company/clients';
import { page } from '../../http/page';
import { refuse, refuseFields } from '../../http/refuse';
import { serves } from '../../http/served';
import type { Person } from '../../people';
import { pinOf } from '../clients/listing';
import { isLinked, subjectOf } from '../reports/scope';
import { teamOf } from '../workday/teamToday';
import { type Lang, neighboursOf, type Pair, pairsOf, peopleIn, type Row, rowMaker, statusOf } from './pharmacyRows';

export const TAGS = 'field.pharmacies.tags';
/**
 * Stands in a query for a missing leader, since a parameter can't carry null.
 */
const NOBODY = 'none';

export type Asked = Ask & { readonly caller: Caller };

/**
 * `en-GB` gives English; any other header, or none, gives Arabic.
 */
export const langOf = ({ headers }: Asked): Lang => (headers['accept-language']?.startsWith('en') ? 'en' : 'ar');

/** Whose pharmacies a manager or a representative looks at. */
export function viewedBy(state: State, caller: Person): readonly Person[] {
  // A representative has no team and so views himself. The result is never empty.
  const team = teamOf(state, caller);
  return team.length > 0 ? team : [caller];
}

/**
 * Neighbours join only if the caller is served the tags. The own pairs come first, and `pairAsked`
 * relies on this when it falls back to the first match.
 */
export const visiblePairs = (state: State, caller: Person, team: readonly Person[]): readonly Pair[] => {
  const own = pairsOf(state, team);
  return serves(state, caller, TAGS) ? [...own, ...neighboursOf(state, own)] : own;
};

/**
 * The smallest rank comes first, hence the minus signs. A pharmacy that never ordered counts as
 * 1,000,000 days and leads the quiet order. An unknown share ranks 1, behind 0 for no share and
 * -40 for 40 percent, so it comes last. `name` ranks all alike and leaves the order to the
 * collator.
 */
const ORDERS: Readonly<Record<string, (row: Row) => number>> = {
  quiet: ({ days_since_order: days }) => -(days ?? 1e6),
  share: ({ share_pct }) => -(share_pct ?? -1),
  pieces_6m: ({ pieces }) => -pieces,
  name: () => 0,
};

function sorted(rows: readonly Row[], sort: string, lang: Lang): Row[] {
  // An unknown `sort` is refused instead of falling back to a default.
  const rankOf = ORDERS[sort] ?? refuseFields([{ field: 'sort', code: 'invalid' }]);
  const { compare } = new Intl.Collator(lang);
  // `||` and not `??`, because an empty name must fall back to English too.
  const nameOf = ({ name }: Row) => name[lang] || name.en;
  return rows.toSorted((a, b) => rankOf(a) - rankOf(b) || compare(nameOf(a), nameOf(b)));
}

/**
 * No parameter lets every row through, 'none' those without a leader, and an id that leader's
 * rows.
 */
const isAt = (wanted: string | null, leader: string | null) => wanted === null || wanted === (leader ?? NOBODY);

/**
 * Counts rows and not distinct pharmacies: one held by two representatives adds 2.
 */
const countsOf = (rows: readonly Row[]) => ({
  pharmacies: rows.length,
  quiet: rows.filter((row) => statusOf(row) === 'quiet').length,
  direct: rows.filter((row) => statusOf(row) === 'direct').length,
});

export function pharmacyList(asked: Asked): Json {
  const {
    state,
    query,
    caller: { person },
  } = asked;
  const [lang, rep, brand] = [langOf(asked), query.get('employee_id'), query.get('brand_id')];
  const team = rep ? [subjectOf(state, person, rep)] : viewedBy(state, person);
  const none = { mode: 'server', rows: [], people: {}, summary: countsOf([]), next_cursor: null };
  // Comes after `subjectOf`, so an employee out of reach is refused even here. The answer keeps
  // the shape of a full one, with empty rows and zero counts.
  if (!isLinked(person)) return { linked: false, ...none };
  const isTagged = query.get('view') === 'tags';
  // Asking for the view without the capability is an error, not a quiet return to the plain list.
  if (isTagged && !serves(state, person, TAGS)) refuseFields([{ field: 'view', code: 'not_allowed' }]);
  const { rowOf, bought } = rowMaker(state, team, lang);
  // Holds what the area, brand and leaders leave, but not yet status or tag, because the summary
  // counts these rows. The brand filter looks at all the pharmacy's bought lines, whoever sold
  // them.
  const narrowed = (isTagged ? visiblePairs(state, person, team) : pairsOf(state, team))
    .filter(({ client }) => !query.has('area') || String(client.area_id) === query.get('area'))
    .filter(({ client }) => !brand || bought.get(client.id)?.some((line) => line.brand === brand))
    .map(rowOf)
    // a neighbour that never ordered from anybody is nobody's yet
    .filter(({ employee_id, tag }) => employee_id !== null || tag !== null)
    .filter(
      (row) =>
        isAt(query.get('supervisor_id'), row.supervisor_id) && isAt(query.get('team_leader_id'), row.team_leader_id),
    );
  const [status, tag] = [query.get('status'), query.get('tag')];
  const tagged = isTagged && (['customer', 'opportunity', 'colleague'] as const);
  // Undefined outside the tags view, which leaves `tags` out of the summary.
  const tags =
    tagged && Object.fromEntries(tagged.map((key) => [key, narrowed.filter((row) => row.tag === key).length]));
  // Status and tag narrow only what is listed. Of 40 rows with 9 quiet, `status=quiet` lists 9
  // while the summary still says 40 and 9.
  const shown = narrowed.filter((row) => (!status || statusOf(row) === status) && (!tag || row.tag === tag));
  return {
    linked: true,
    mode: 'server',
    ...page(sorted(shown, query.get('sort') ?? 'quiet', lang), query),
    people: peopleIn(state, team),
    summary: { ...countsOf(narrowed), ...(tags && { tags: { all: narrowed.length, ...tags } }) },
  };
}

/** Those with a place. */
export function pharmacyPoints(asked: Asked): Json {
  const {
    state,
    query,
    caller: { person },
  } = asked;
  const rep = query.get('employee_id');
  const team = rep ? [subjectOf(state, person, rep)] : viewedBy(state, person);
  const { rowOf } = rowMaker(state, team, langOf(asked));
  // one pin for a pharmacy, however many work it
  const pairs = new Map(pairsOf(state, isLinked(person) ? team : []).map((pair) => [pair.client.id, pair]));
  // The map keeps the last pair of each pharmacy, so that pair's row gives the status and pieces.
  // A pharmacy without a pin yields an empty array, which `flatMap` drops.
  const points = [...pairs.values()].flatMap((pair) => {
    const [row, pin] = [rowOf(pair), pinOf(pair.client)];
    const { pharmacy_id, name, pieces: pieces_6m, last_visit } = row;
    const status = statusOf(row);
    return pin
      ? Object.assign({ pharmacy_id, name, status, quiet: status === 'quiet', pieces_6m, last_visit }, pin)
      : [];
  });
  return { points };
}

/** What a list can be narrowed to. */
export function pharmacyFilters({ state, caller: { person } }: Asked): Json {
  const team = viewedBy(state, person);
  const pairs = pairsOf(state, team);
  // The language has no effect, as only ids are read from these rows.
  const { rowOf } = rowMaker(state, team, 'en');
  const rows = pairs.map(rowOf);
  const people = Object.entries(peopleIn(state, team));
  // Counts the different employees under a leader, not his rows, and drops leaders with nobody.
  // The viewer is left out as a choice for himself.
  const leaders = (level: string, key: 'supervisor_id' | 'team_leader_id') =>
    people
      .filter(([id, each]) => each.level === level && id !== person.id)
      .map(([id, { name }]) => ({
        id,
        name,
        people_count: new Set(rows.filter((row) => row[key] === id).map((row) => row.employee_id)).size,
      }))
      .filter(({ people_count }) => people_count > 0);
  const reps = team.flatMap(({ id, name, team: team_label }) => {
    // Undefined means the employee has no row, and he is left out. Null means he has pharmacies
    // but no supervisor, and he stays.
    const { supervisor_id, team_leader_id } = rows.find((row) => row.employee_id === id) ?? {};
    return supervisor_id === undefined ? [] : { id, name, team_label, supervisor_id, team_leader_id };
  });
  const areas = new Set(pairs.map(({ client }) => client.area_id));
  return {
    supervisors: leaders('supervisor', 'supervisor_id'),
    team_leaders: leaders('team_leader', 'team_leader_id'),
    reps,
    areas: [...areasOf(state).values()]
      .filter(({ id }) => areas.has(id))
      .map(({ id, name }) => ({ key: String(id), name })),
    has_no_supervisor: rows.some((row) => row.supervisor_id === null),
    has_no_team_leader: rows.some((row) => row.team_leader_id === null),
  };
}

/** Of a pharmacy outside the viewer's scope not even the existence is told. */
export function pairAsked(
  { state, query, caller: { person } }: Asked,
  id: string,
): Pair & { readonly team: readonly Person[] } {
  const [rep, team] = [query.get('employee_id'), viewedBy(state, person)];
  // An unlinked caller finds nothing and ends in the same 404 as for an id that doesn't exist.
  const pairs = isLinked(person) ? visiblePairs(state, person, team).filter(({ client }) => client.id === id) : [];
  // `employee_id` only prefers a pair. If that employee doesn't hold the pharmacy, the first
  // visible pair is used, so the parameter can't widen the scope.
  const pair = pairs.find((each) => !rep || each.rep?.id === rep) ?? pairs[0];
  return pair ? { ...pair, team } : refuse(404, 'not_found');
}
