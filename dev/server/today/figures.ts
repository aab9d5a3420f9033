/*
 * Builds the card of figures for one person, picking its kind by who they are: sales for the
 * owner, the company's day for HR, a team's state for someone with reports, own pieces for a
 * representative. `performanceOf` makes that choice and hands over to the builders above it.
 * Pieces come from `achievementOf` and money from the ledger lines, both over the month so far.
 * Nothing is stored here; each call works from the state and its clock.
 */
import { monthGonePct } from '../../../src/core/format/periods';
import type { Json, State } from '../area';
import { achievementOf, hasSalesAccount } from '../company/achievement';
import { sum } from '../company/by';
import { daysIn, isWorkday, monthSoFar } from '../company/calendar';
import { leaveOn } from '../company/leave';
import { linesOf, total } from '../company/ledger';
import { type Person, below, isHr, isOwner, personOf, reportsOf } from '../people';
import { type Request, requestsOf, waitingFor } from '../requests/request';
import { baghdadDay, dayAt, monthAt } from '../sampleTime';

const TOP_PRODUCTS = 3;

const iqd = (amount: number) => ({ amount, currency: 'IQD' });
/**
 * Takes the part before the first space; a name without a space stays whole.
 */
const firstName = ({ ar, en }: Person['name']) => ({ ar: ar.split(' ')[0], en: en.split(' ')[0] });
const memberOf = ({ id, name }: Person) => ({ employee_id: id, first_name: firstName(name) });
export const sells = (person: Person) => person.level === 'rep';

/** The next six working days, today first. */
function weekOf(state: State, team: readonly Person[]): readonly Json[] {
  // The span is in calendar days, from today to six days on; days that are not workdays are
  // dropped afterwards.
  const days = daysIn({ from: dayAt(state), to: dayAt(state, 6) }).filter(isWorkday);
  return days.map((date) => {
    // Leave that still waits for approval is listed too, with `approved` false. `cover_clash`
    // counts both sorts, so one approved and one waiting leave on the same date already clash.
    const on_leave = leaveOn(state, date).flatMap(({ employee, approved }) => {
      const member = team.find(({ id }) => id === employee);
      return member ? Object.assign(memberOf(member), { approved }) : [];
    });
    return { date, on_leave, cover_clash: on_leave.length > 1 };
  });
}

/** The month's pieces of one representative, or of several together; the best product first. */
function piecesOf(state: State, reps: readonly Person[]) {
  // Given several people, `achievementOf` returns their figures together, which is why the same
  // function serves a person and a team.
  const { achieved, target, products } = achievementOf(state, reps, monthSoFar(state));
  const items = products
    .toSorted((a, b) => b.achieved - a.achieved)
    .map((each) => ({
      sku_id: each.product.sku,
      name: each.product.name,
      pieces_sold: each.achieved,
      pieces_target: each.target,
    }));
  // `items` holds the full sorted list and `top_skus` its first three, so sorting must come before
  // the cut.
  return {
    pieces_sold: achieved,
    pieces_target: target,
    expected_pct: monthGonePct(state.now()),
    top_skus: items.slice(0, TOP_PRODUCTS),
    items,
  };
}

/**
 * The piece totals cover all of `reps`, blocked ones included, while `reps` and `reps_on_pace`
 * count the active ones. The pace test multiplies instead of dividing: 45 sold of 100 at a pace of
 * 40 gives 4500 against 4000, so on pace. A representative with no target is not counted as on
 * pace.
 */
function teamPieces(state: State, reps: readonly Person[]): Json {
  const active = reps.filter(({ blocked }) => !blocked);
  const onPace = active
    .map((rep) => piecesOf(state, [rep]))
    .filter(
      ({ pieces_sold: sold, pieces_target: target, expected_pct: pace }) => target && 100 * sold >= pace * target,
    );
  return { ...piecesOf(state, reps), reps: active.length, reps_on_pace: onPace.length };
}

/** For the one who may see money. The percentage is that of the two amounts, which stand beside it. */
function teamMoney(state: State, reps: readonly Person[]): Json {
  const span = monthSoFar(state);
  const { net } = total(linesOf(state, { source: 'channel', ...span, sellers: reps.map(({ id }) => id) }));
  // The target in money is each product's target in pieces times its price, with a missing target
  // as 0. A total of 0 becomes null, which also avoids dividing by it. With 3,000,000 net against
  // 4,000,000 the percentage is 75.
  const target = sum(achievementOf(state, reps, span).products, (each) => (each.target ?? 0) * each.product.price);
  return {
    net: iqd(net),
    target: target ? iqd(target) : null,
    achievement_pct: target ? Math.round((100 * net) / target) : null,
  };
}

function teamStatus(person: Person, state: State): Json {
  // Two lists on purpose: `reps` keeps blocked sellers, so their sales stay in the team's figures,
  // while `team` leaves them out of the size, the names and the week.
  const everybody = below(state.people, person);
  const reps = everybody.filter(sells);
  // The country manager gets the money and no list of members; other leads get the list, with the
  // money fields present but null, so the card has the same fields for both.
  const whole = person.role === 'country_manager';
  const team = everybody.filter(({ blocked }) => !blocked);
  return {
    period: monthAt(state),
    team_size: team.length,
    approvals_waiting: waitingFor(person, state).length,
    members: whole ? null : team.map(memberOf),
    week: weekOf(state, team),
    team_pieces: reps.length > 0 ? teamPieces(state, reps) : null,
    ...(whole ? teamMoney(state, reps) : { net: null, target: null, achievement_pct: null }),
  };
}

/** Who is away, and who has asked for something since the morning. */
function companyDay(state: State): Json {
  const namesOf = (id: string) => {
    const { name } = personOf(state, id);
    return { name_ar: name.ar, name_en: name.en, name: null };
  };
  // A request counts by its day in Baghdad, not in UTC: one sent at 22:30 UTC belongs to the next
  // day there. Requests stamped later than the state's clock are left out until it reaches them.
  const today = dayAt(state);
  const away = leaveOn(state, today).filter(({ approved }) => approved);
  const asked = [...requestsOf(state).values()].filter(
    ({ submitted_at: at }) => baghdadDay(Date.parse(at)) === today && Date.parse(at) <= state.now(),
  );
  const askedToday = ({ id, type, status, submitted_at, requester }: Request) => ({
    id,
    type,
    status,
    submitted_at,
    ...namesOf(requester),
  });
  // The headcount leaves out blocked people and founders, but the two lists beside it are not
  // filtered that way.
  return {
    headcount: [...state.people.values()].filter(({ blocked, founder }) => !blocked && !founder).length,
    on_leave_today: away.length,
    on_leave_people: away.map(({ employee, kind, to }) =>
      Object.assign(namesOf(employee), { employee_id: employee, kind, to }),
    ),
    new_requests_today: asked.length,
    new_requests_people: asked.map(askedToday),
  };
}

/** The card of figures at the top of an employee's day. */
export function performanceOf(person: Person, state: State): Json | null {
  const period = monthAt(state);
  // `shift` is in months: 0 is this month so far and -12 the same stretch a year earlier, so the
  // two amounts can be compared.
  const billed = (shift: number) => iqd(total(linesOf(state, { source: 'erp', ...monthSoFar(state, shift) })).net);
  // The order of the tests decides: someone in HR who also has reports gets the HR card, and a
  // representative with reports gets the team card.
  if (isOwner(person)) return { kind: 'owner_sales', data: { period, mtd: billed(0), last_year_mtd: billed(-12) } };
  if (isHr(person)) return { kind: 'hr_queue', data: { company: companyDay(state) } };
  if (reportsOf(state.people, person).length > 0) return { kind: 'team_status', data: teamStatus(person, state) };
  if (!sells(person)) return null;
  // The full product list is taken out here, so the card carries the top three alone.
  const { items: _all, ...pieces } = piecesOf(state, [person]);
  return { kind: 'rep_sales', data: { period, linked: hasSalesAccount(person), ...pieces } };
}
