/*
 * Builds the JSON of a target board for one brand and month. matrixOf settles the brand and the
 * roster first, and the rest is derived from that roster: a row for each representative and
 * manager, the sums of leaders and supervisors, and a month to compare with, by default the one
 * before. Whether the caller sees money decides if dinar members are in the answer at all, while
 * the right to edit is only passed on as a flag.
 */
import type { Json, State } from '../area';
import { achievementOf, creditedPieces } from '../company/achievement';
import { addMonths, spanOf } from '../company/calendar';
import { ledgerSpan } from '../company/ledger';
import { type Person, below, idOf } from '../people';
import { iqd } from '../sales/blocks';
import { seesMoney } from '../sales/rights';
import { brandFor, cellsOf, FLOOR_IQD, piecesOf, type Roster, rosterOf, valueOf } from './roster';
import { achievementModeOf, isCredited, targetModeOf } from './settings';

/** Who leads a few colleagues without being a leader, and who is over them all the same. */
const SENIORS = new Map([[idOf(1008), [idOf(1009)]]]);
/**
 * Runs from the person led to the one above, the reverse of SENIORS, which runs from the senior to
 * those led.
 */
const HEADS = new Map([[idOf(1061), idOf(1003)]]);

const face = ({ id, name, photoVersion }: Person) => ({ employee_id: id, name, photo_v: photoVersion });

/** The next above somebody of that rank. */
function over(state: State, person: Person, level: Person['level']): Person | null {
  // Climbs from manager to manager and passes over other ranks until the wanted one turns up. A
  // missing or unknown manager ends the climb with null, and so does somebody entered as their own
  // manager, who would otherwise be asked about forever.
  const manager = state.people.get(person.manager ?? '');
  if (!manager || manager === person) return null;
  return manager.level === level ? manager : over(state, manager, level);
}

/** Nobody falls short of the minimum who has no targets yet. */
function floorStateOf(value: number) {
  if (value === 0) return null;
  // The minimum itself is enough: 4,999,999 is below, 5,000,000 is ok.
  return value < FLOOR_IQD ? 'below' : 'ok';
}

function personRow(state: State, caller: Person, person: Person, roster: Roster): Json {
  // The value covers all brands while the cells cover the roster's brand only, so the floor state
  // is the same on each brand's board.
  const value = valueOf(state, person, roster.month);
  // Either false or a function that gives the credited pieces of a product. Spreading false adds
  // nothing, so the cells of people who are not credited have no alpha_pieces member.
  const credited = isCredited(state, person) && creditedPieces(state, person, spanOf(roster.month));
  const cells = [...cellsOf(state, person, roster)].map(([sku, cell]) => [
    sku,
    {
      pieces: cell?.pieces ?? null,
      source: cell?.source ?? null,
      ...(credited && { alpha_pieces: credited(sku) }),
    },
  ]);
  // The floor state goes to every caller, but the dinars behind it only to those who see money.
  return {
    ...face(person),
    team_leader_id: over(state, person, 'team_leader')?.id ?? null,
    supervisor_id: over(state, person, 'supervisor')?.id ?? null,
    team_head_id: HEADS.get(person.id) ?? null,
    cells: Object.fromEntries(cells) as Json,
    floor_state: floorStateOf(value),
    achievement_mode: person.onTrial ? null : achievementModeOf(state, person, roster.brand.id),
    achievement_source: credited ? 'alpha_province' : 'own',
    ...(seesMoney(caller) && { value_iqd: iqd(value), floor_iqd: iqd(FLOOR_IQD) }),
  };
}

/** A month's targets, and what was sold in it. Null before the ledger begins. */
function baseOf(state: State, roster: Roster, month: string): Json | null {
  // A month that overlaps the ledger only in part still counts; it has to end before the ledger's
  // first day to be dropped.
  if (spanOf(month).to < ledgerSpan(state).from) return null;
  const people = [...roster.reps, ...roster.managers];
  // The people and products stay those of the board's own month and only the month changes, so
  // both sets of figures line up row by row.
  const base = { products: roster.products, month };
  const byPerson = (read: (person: Person) => Json) =>
    Object.fromEntries(people.map((person) => [person.id, read(person)]));
  return {
    period: month,
    cells_by_rep: byPerson((person) =>
      Object.fromEntries([...cellsOf(state, person, base)].map(([sku, cell]) => [sku, cell?.pieces ?? null])),
    ),
    sold_by_rep: byPerson((person) =>
      Object.fromEntries(
        achievementOf(state, [person], spanOf(month))
          .products.filter(({ product, achieved }) => product.brand === roster.brand.id && achieved !== 0)
          .map(({ product, achieved }) => [product.sku, achieved]),
      ),
    ),
  };
}

/** A team's targets of one brand and month. Only a country manager's has dinars. */
export function matrixOf(
  state: State,
  caller: Person,
  mayEdit: boolean,
  { brandId, month, base = addMonths(month, -1) }: { brandId: string | null; month: string; base?: string },
): Json {
  const brand = brandFor(caller, brandId);
  const roster = rosterOf(state, caller, brand, month);
  // Cut down to the roster's representatives, so blocked people, later starters and those without
  // the brand do not count towards a leader.
  const under = (leader: Person) => below(state.people, leader).filter((person) => roster.reps.includes(person));
  const summed = (leader: Person) => {
    const mode = targetModeOf(state, leader, brand.id);
    // With a target of 50 of their own and representatives at 30 and 40, a leader shows 50 in
    // individual mode and 70 in team_sum.
    const own = mode === 'individual' ? piecesOf(state, [leader], roster) : null;
    const reps = under(leader);
    return {
      ...face(leader),
      supervisor_id: over(state, leader, 'supervisor')?.id ?? null,
      reps: reps.length,
      pieces: mode === 'individual' ? own : piecesOf(state, reps, roster),
      ...(mode === 'individual' && { own_pieces: own }),
      target_mode: mode,
    };
  };
  // Representatives with neither a leader nor a supervisor are gathered in one nameless row under
  // team_leaders, which is left out when there are none.
  const unled = roster.reps.filter((rep) => !over(state, rep, 'team_leader') && !over(state, rep, 'supervisor'));
  const heads = roster.reps.flatMap((rep) => state.people.get(HEADS.get(rep.id) ?? '') ?? []);
  return {
    period: month,
    brand_id: brand.id,
    skus: roster.products.map(({ sku, name, price }) => ({
      sku_code: sku,
      name,
      ...(seesMoney(caller) && { unit_price: iqd(price) }),
    })),
    reps: roster.reps.map((rep) => personRow(state, caller, rep, roster)),
    managers: roster.managers.map((manager) =>
      Object.assign({}, personRow(state, caller, manager, roster), { role: manager.level }),
    ),
    base: baseOf(state, roster, base),
    team_leaders: [
      ...roster.leaders.map(summed),
      ...(unled.length > 0
        ? [{ employee_id: null, name: null, reps: unled.length, pieces: piecesOf(state, unled, roster) }]
        : []),
    ],
    supervisors: roster.supervisors.map(summed),
    senior_reps: roster.reps.flatMap((senior) => {
      // Only those on this roster count, so a senior whose colleagues are all absent from it gets
      // no entry.
      const led = roster.reps.filter(({ id }) => SENIORS.get(senior.id)?.includes(id));
      if (led.length === 0) return [];
      const { team_leader_id, supervisor_id } = personRow(state, caller, senior, roster);
      const ids = led.map(({ id }) => id);
      const pieces = piecesOf(state, led, roster);
      return [{ ...face(senior), team_leader_id, supervisor_id, reps: led.length, pieces, rep_ids: ids }];
    }),
    team_heads: Object.fromEntries(heads.map((head) => [head.id, { name: head.name, photo_v: head.photoVersion }])),
    editable: mayEdit,
    brands: caller.brands,
  };
}
