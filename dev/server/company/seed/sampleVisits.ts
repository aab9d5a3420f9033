/*
 * Makes the field work of the sample company: visits and the work days around them. `pastWork`
 * gives one month before the state's first day, made of everyday visits by chance plus a fixed set
 * of special ones, while `thisMorning` fits a few visits in before the moment the state began.
 * Both build their visits with `visitOf`, sort them by start and only then hand them to
 * `daysAround`, which relies on that order.
 */
import { addDays } from '../../../../src/core/format/days';
import { type State, perState } from '../../area';
import { idOf } from '../../people';
import {
  addMonths,
  daysIn,
  firstDayOf,
  instantOn,
  isWorkday,
  monthOf,
  spanOf,
  startOf,
  within,
  workdayUpTo,
} from '../calendar';
import { leaveAtStart } from '../leave';
import { productsOf } from '../products';
import type { Client, Visit, WorkDay } from '../records';
import { diceOf } from './dice';
import { SAMPLES, WAITING, isOlder } from './sampleClients';
import { seeded } from './seeded';
import { type Call, OUTSIDE_REP, daysAround, visitOf } from './visitOf';

const [SARA, ALI, DUAA, KARRAR, AHMED] = [1003, 1007, 1009, 1060, 1062];
/**
 * Usual visits on a workday, by employee number. Those with one visit keep to exactly one; the
 * other counts vary by chance.
 */
const A_DAY = new Map([
  [SARA, 7],
  [ALI, 4],
  [1061, 5],
  [OUTSIDE_REP, 5],
  [DUAA, 5],
  [KARRAR, 5],
  [AHMED, 5],
  [1002, 1],
  [1004, 1],
  [1005, 1],
]);
/** Karrar has made no visit and no sale for so many days. */
export const KARRAR_GONE_DAYS = 70;
/**
 * Counts the month of the first day, so a start in July reaches back to January.
 */
const MONTHS = 7;
/** Visited by hand, and never. */
const [MAHA, UNVISITED] = [23, 27];
const MINUTE = 60_000;

export interface FieldWork {
  readonly visits: readonly Visit[];
  readonly days: readonly WorkDay[];
}

/**
 * Client numbers start at 1 and must match the position in SAMPLES: number 22 is read from index
 * 21.
 */
const clientNo = (no: number) => SAMPLES[no - 1]?.client as Client;
const byStart = (a: Visit, b: Visit) => a.started_at.localeCompare(b.started_at);

const ROUNDS = new Map(
  [...A_DAY.keys()].map((rep) => {
    // Clients with a history written by hand, or meant to have none, stay out of the rounds, or
    // chance visits would blur it.
    const own = SAMPLES.filter(
      (sample) => sample.holders.includes(rep) && !isOlder(sample) && ![MAHA, UNVISITED, WAITING].includes(sample.no),
    );
    return [rep, own.map(({ client }) => client)];
  }),
);
const roundOf = (rep: number) => ROUNDS.get(rep) ?? [];
/**
 * Counts from 0 among the clients that have a pin. The round must hold more than `at` of them, so
 * index 41 needs 42; the cast hides a miss. Reordering SAMPLES changes who is picked.
 */
const pinnedOf = (rep: number, at: number) => roundOf(rep).filter(({ lat }) => lat !== null)[at] as Client;
const productsFor = (state: State, rep: number) => productsOf(state.people.get(idOf(rep))?.brands ?? []);

export const firstVisitMonth = (state: State): string => addMonths(firstDayOf(state), 1 - MONTHS);
export const lastWorkday = (state: State): string => workdayUpTo(addDays(firstDayOf(state), -1));
/** The day of Ali's flag of last month: early enough to be none of the last days. */
export const reviewedDay = (state: State): string => workdayUpTo(`${addMonths(firstDayOf(state), -1)}-12`);

function works(state: State, rep: number, day: string): boolean {
  const id = idOf(rep);
  const from = state.people.get(id)?.startedOn;
  // The last day that can have usual visits: the day before the first day, or 70 days before it
  // for employee 1060.
  const to = addDays(firstDayOf(state), rep === KARRAR ? -KARRAR_GONE_DAYS : -1);
  const isAway = leaveAtStart(state).some((leave) => leave.employee === id && within(day, leave));
  return isWorkday(day) && within(day, { from, to }) && !isAway;
}

/** One every 35 minutes from half past eight, so they are over by two. */
/** The app offers to correct a visit's end only where its id is a UUID. */
const uuidOf = (rep: number, day: string, no: number): string =>
  `f0000000-${rep}-4000-8000-${day.replaceAll('-', '')}${String(no).padStart(4, '0')}`;

function usualVisits(state: State, rep: number, usual: number, day: string): readonly Visit[] {
  const dice = diceOf('visits', rep, day);
  const products = productsFor(state, rep);
  const isRushed = rep === AHMED && day === lastWorkday(state);
  // The rushed day keeps exactly the usual five, because the flag `flag-1062-day` states a count
  // of 5.
  const count = usual > 1 && !isRushed ? usual + dice.between(-1, 1) : usual;
  return dice.some(roundOf(rep), count).map((client, at) => {
    // Visits of one day cannot overlap: one starts at most 5 minutes into its 35-minute slot and
    // lasts at most 25. The third starts between 9:40 and 9:45.
    const [minute, minutes] = [510 + 35 * at + dice.between(0, 5), isRushed ? 2 : dice.between(4, 25)];
    const call = { id: `v-${rep}-${day}-${at + 1}`, rep, client, products, day, minute, minutes };
    // The readable id still seeds the chance inside `visitOf`; the UUID replaces it only in the
    // finished visit.
    return visitOf(call, { id: uuidOf(rep, day, at + 1), not_counted_rule: dice.chance(0.05) ? 'RAPID_FIRE' : null });
  });
}

/** What flags name and screens have to cope with. They lie outside the usual hours. */
function specialVisits(state: State): readonly Visit[] {
  const ago = (days: number) => addDays(firstDayOf(state), -days);
  const last = lastWorkday(state);
  const visit = (
    id: string,
    rep: number,
    client: Client,
    day: string,
    minute: number,
    more: Partial<Call> = {},
    facts: Partial<Visit> = {},
  ) => visitOf({ id, rep, client, day, minute, minutes: 15, products: productsFor(state, rep), ...more }, facts);
  // The whole history of one client, at 14:10 on the nearest workday up to each date. The two
  // oldest come from the outside service and so belong to no work day.
  const toMaha = [9, 30, 52, 75, 98, 121, 144].map((days, at) =>
    visit(
      `v-1003-maha-${at + 1}`,
      SARA,
      clientNo(MAHA),
      workdayUpTo(ago(days)),
      850,
      {},
      at < 5 ? {} : { source: 'repzo' },
    ),
  );
  // Several of these must agree with the sample flags. `v-1003-2-before` runs from 15:00 to 15:15
  // and `v-1003-2` starts at 15:14, which is the flagged overlap of one minute; 3400 metres is the
  // flagged 3.4 km. Number 100 in the UUIDs lies beyond any number the usual visits reach.
  return [
    ...toMaha,
    visit('v-1003-2-before', SARA, pinnedOf(SARA, 0), ago(2), 900),
    visit(
      'v-1003-2',
      SARA,
      clientNo(22),
      ago(2),
      914,
      { minutes: 2 },
      { metadata: { pharmacy: { stock: ['Cardeva 10 mg'], ordered: false, rx_from_doctors: true } } },
    ),
    visit('v-1003-1', SARA, pinnedOf(SARA, 40), ago(1), 940, {}, { id: uuidOf(SARA, ago(1), 100) }),
    visit('v-1003-3', SARA, pinnedOf(SARA, 41), ago(3), 940, {}, { id: uuidOf(SARA, ago(3), 100) }),
    visit('v-1007-1', ALI, clientNo(26), ago(1), 900, { metres: 3400 }),
    visit('v-1007-reviewed', ALI, pinnedOf(ALI, 5), reviewedDay(state), 900, { metres: 2100 }),
    visit('v-1007-no-place', ALI, clientNo(24), last, 780, {}, { metadata: { gps_unavailable: true } }),
    visit('v-1007-markup', ALI, clientNo(31), last, 810),
    visit('v-1007-outside', ALI, clientNo(WAITING), ago(1), 840, {}, { outside_list: 'pending' }),
    visit(
      'v-1061-left-open',
      1061,
      pinnedOf(1061, 0),
      last,
      840,
      { minutes: 240 },
      { closed_by_system: true, end: null },
    ),
    visit(
      'v-1009-not-counted',
      DUAA,
      pinnedOf(DUAA, 0),
      last,
      840,
      { minutes: 1 },
      { not_counted_rule: 'SHORT_VISIT' },
    ),
    visit('v-1008-night', OUTSIDE_REP, pinnedOf(OUTSIDE_REP, 0), last, 20),
  ];
}

/** A month's work before the first morning, oldest first. */
export const pastWork = seeded((state, month: string): FieldWork => {
  const usual = daysIn(spanOf(month)).flatMap((day) =>
    [...A_DAY].flatMap(([rep, count]) => (works(state, rep, day) ? usualVisits(state, rep, count, day) : [])),
  );
  const special = specialVisits(state).filter(({ business_day }) => monthOf(business_day) === month);
  // Special visits can fall on the same day as usual ones, so both are sorted together before the
  // work days are drawn around them.
  const visits = [...usual, ...special].toSorted(byStart);
  return { visits, days: daysAround(visits, 20 * MINUTE) };
});

/** From eight to eleven. A server that starts before that has had an earlier or a shorter morning. */
export const thisMorning = perState((state): FieldWork => {
  const day = firstDayOf(state);
  // Minutes from midnight to the state's start. As this differs between states of one day, the
  // morning is kept per state and not by `seeded`.
  const passed = Math.floor((startOf(state) - Date.parse(instantOn(day, 0))) / MINUTE);
  const end = Math.min(passed, 660);
  const scale = Math.min(1, end / 180);
  const visit = (rep: number, at: number, after: number, minutes: number, facts: Partial<Visit> = {}) => {
    // `after` counts minutes into a three-hour morning that finishes at `end`. For a start at
    // 10:00, `after` 70 gives 600 - 110 = 490, or 8:10. For a start at 1:30 the scale is 0.5, so
    // it gives 90 - 55 = 35, or 0:35, and nothing falls before midnight.
    const times = { minute: end - (180 - after) * scale, minutes: minutes * scale };
    const call = { id: `v-${rep}-today-${at}`, rep, client: pinnedOf(rep, at + 5), day, ...times };
    return visitOf({ ...call, products: productsFor(state, rep) }, facts);
  };
  const visits = [
    visit(ALI, 1, 25, 14),
    visit(ALI, 2, 70, 2),
    visit(ALI, 3, 120, 18),
    visit(OUTSIDE_REP, 1, 40, 12),
    visit(OUTSIDE_REP, 2, 100, 20),
    visit(AHMED, 1, 22, 16),
    visit(AHMED, 2, 75, 11),
    visit(DUAA, 1, 60, 15),
    visit(DUAA, 2, 170, 0, { status: 'in-progress', ended_at: null, end: null }),
  ].toSorted(byStart);
  // Only employee 1062 has already closed the day; the other work days stay open, whatever their
  // last visit says.
  const goesOn = (work: WorkDay) => (work.employee_id === idOf(AHMED) ? work : { ...work, ended_at: null });
  return { visits, days: daysAround(visits, 20 * MINUTE * scale).map(goesOn) };
});
