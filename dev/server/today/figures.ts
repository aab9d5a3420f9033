import type { Json, State } from '../area';
import { type Person, isHr, isOwner, reportsOf } from '../people';
import { type Request, requestsOf, waitingFor } from '../requests/request';
import { baghdadDay, dayAt, monthAt } from '../sampleTime';

const iqd = (amount: number) => ({ amount, currency: 'IQD' });

const SKUS = [
  { sku_id: 'CARD-10', name: { ar: 'كارديفا 10', en: 'Cardeva 10' }, pieces_sold: 410, pieces_target: 900 },
  { sku_id: 'GAST-20', name: { ar: 'غاستيرا 20', en: 'Gastera 20' }, pieces_sold: 265, pieces_target: 400 },
];
const EXPECTED_PCT = 32;

const FIELD_LEADERS = new Set(['supervisor', 'team_leader', 'country_manager']);
export const sells = (person: Person) => person.role.endsWith('rep');

/** Who is on leave, by the days from today on. */
const AWAY: readonly (readonly string[])[] = [['1011'], ['1011'], ['1007', '1011'], ['1050'], [], ['1007'], ['1004']];

/** The next six working days, today first; Friday is off. */
function weekOf(state: State, team: readonly Person[]): readonly Json[] {
  const days = AWAY.map((ids, shift) => ({ date: dayAt(state, shift), ids }));
  const working = days.filter(({ date }) => new Date(date).getUTCDay() !== 5).slice(0, 6);
  return working.map(({ date, ids }) => {
    const away = team.filter(({ id }) => ids.includes(id));
    const on_leave = away.map(({ id, name }) => ({ employee_id: id, first_name: firstName(name), approved: true }));
    return { date, on_leave, cover_clash: on_leave.length > 1 };
  });
}

/** Everybody below a manager, at any depth. */
function teamOf(state: State, manager: Person): readonly Person[] {
  const direct = reportsOf(state.people, manager);
  return direct.concat(...direct.map((person) => teamOf(state, person)));
}

const firstName = ({ ar, en }: Person['name']) => ({ ar: ar.split(' ')[0], en: en.split(' ')[0] });

function teamStatus(person: Person, state: State): Json {
  const team = reportsOf(state.people, person);
  const leads = FIELD_LEADERS.has(person.role);
  const whole = person.role === 'country_manager';
  return {
    period: monthAt(state),
    team_size: whole ? 24 : team.length,
    approvals_waiting: waitingFor(person, state).length,
    members: whole ? null : team.map(({ id, name }) => ({ employee_id: id, first_name: firstName(name) })),
    week: weekOf(state, teamOf(state, person)),
    team_pieces: leads
      ? {
          pieces_sold: whole ? 15_200 : 3900,
          pieces_target: whole ? 50_400 : 12_600,
          expected_pct: EXPECTED_PCT,
          reps: whole ? 18 : 6,
          reps_on_pace: whole ? 11 : 4,
          top_skus: SKUS,
          items: SKUS,
        }
      : null,
    net: whole ? iqd(412_300_000) : null,
    target: whole ? iqd(1_250_000_000) : null,
    achievement_pct: whole ? 33 : null,
  };
}

/** Who is away, and who has asked for something since the morning. */
function companyDay(state: State): Json {
  const namesOf = (id: string) => {
    const name = state.people.get(id)?.name;
    return { name_ar: name?.ar, name_en: name?.en, name: null };
  };
  const today = dayAt(state);
  const asked = [...requestsOf(state).values()].filter(
    ({ submitted_at: at }) => baghdadDay(Date.parse(at)) === today && Date.parse(at) <= state.now(),
  );
  const awayToday = (id: string) => ({ employee_id: id, ...namesOf(id), kind: 'annual', to: dayAt(state, 2) });
  const askedToday = ({ id, type, status, submitted_at, requester }: Request) => ({
    id,
    type,
    status,
    submitted_at,
    ...namesOf(requester),
  });
  return {
    headcount: 64,
    on_leave_today: AWAY[0]?.length,
    on_leave_people: AWAY[0]?.map(awayToday),
    new_requests_today: asked.length,
    new_requests_people: asked.map(askedToday),
  };
}

/** The card of figures at the top of an employee's day. */
export function performanceOf(person: Person, state: State): Json | null {
  const period = monthAt(state);
  if (isOwner(person))
    return { kind: 'owner_sales', data: { period, mtd: iqd(912_400_000), last_year_mtd: iqd(1_040_000_000) } };
  if (isHr(person)) return { kind: 'hr_queue', data: { company: companyDay(state) } };
  if (reportsOf(state.people, person).length > 0) return { kind: 'team_status', data: teamStatus(person, state) };
  if (!sells(person)) return null;
  const pieces = { pieces_sold: 675, pieces_target: 2100, expected_pct: EXPECTED_PCT };
  return { kind: 'rep_sales', data: { period, linked: true, ...pieces, top_skus: SKUS } };
}

/** How a representative's month is scored. */
export function kpiOf(person: Person, state: State): Json | null {
  if (!sells(person)) return null;
  return {
    month: monthAt(state),
    as_of: dayAt(state, -1),
    expected_pct: EXPECTED_PCT,
    score: 31,
    last_month_same_point: 29,
    sales: { pct: 32.1, points: 19, basis: 'own', sold: 675, target: 2100 },
    visits: { pct: 28, points: 10, done: 56, target: 200, expected_pct: EXPECTED_PCT },
    tasks: { total: 3, completed: 1, points: 2 },
    rank: { position: 4, of: 18, list: 'reps', brands: person.brands.map(({ name }) => name.en) },
  };
}

/** The company or the team at a glance, for the two who lead it. */
export function glanceOf(person: Person): Json | undefined {
  if (isOwner(person))
    return {
      scope: 'company',
      sales_today_iqd: 46_200_000,
      collected_today_iqd: 21_900_000,
      in_field: 15,
      field_people: 21,
      on_leave: AWAY[0]?.length,
      prev3_avg_mtd_iqd: 880_000_000,
    };
  if (person.role !== 'country_manager') return undefined;
  return {
    scope: 'team',
    sales_today_iqd: 18_400_000,
    collected_today_iqd: 9_750_000,
    in_field: 13,
    field_people: 18,
    on_leave: AWAY[0]?.length,
  };
}
