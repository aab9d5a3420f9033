/*
 * Turns a short description of a call into a full visit record, and a sorted list of visits into
 * work days. What the call leaves open is drawn by chance from its id, and facts given by the
 * caller override the result. The shift id written into a visit is what `daysAround` later groups
 * by.
 */
import { idOf } from '../../people';
import { by } from '../by';
import { instantOn } from '../calendar';
import type { Product } from '../products';
import type { Client, Fix, Visit, WorkDay } from '../records';
import { diceOf } from './dice';

/** His visits come from the outside service, which knows no work days. */
export const OUTSIDE_REP = 1008;
/**
 * The limit itself still counts as inside.
 */
const FENCE_M = 100;
const METRES_A_DEGREE = 111_195;
const NOTES = ['طلب نماذج إضافية', 'سأل عن الجرعة لكبار السن', 'يفضّل الزيارة بعد الظهر', 'المنافس زاره هذا الأسبوع'];

export interface Call {
  readonly id: string;
  /** The employee's number. */
  readonly rep: number;
  readonly client: Client;
  readonly products: readonly Product[];
  readonly day: string;
  /** After midnight. */
  readonly minute: number;
  readonly minutes: number;
  /** From the pin. */
  readonly metres?: number;
}

const shiftIdOf = (rep: number, day: string): string => `s-${rep}-${day}`;

function fixNear({ lat, lng }: Client, metres: number): Fix | null {
  if (lat === null || lng === null) return null;
  // Moves the fix due north, as a degree of latitude has nearly the same length everywhere. For
  // 3400 metres that adds about 0.030577 degrees. Longitude would need a correction by latitude.
  const north = Number((lat + metres / METRES_A_DEGREE).toFixed(6));
  return { lat: north, lng, accuracy_m: 12, distance_m: metres, in_geofence: metres <= FENCE_M };
}

/** A finished visit, with what was talked about left to chance. */
export function visitOf(
  { id, rep, client, products, day, minute, minutes, metres }: Call,
  facts: Partial<Visit> = {},
): Visit {
  // Seeded by the call's id, so the same call gives the same visit again, and renaming it changes
  // what chance decides.
  const dice = diceOf(id);
  // A source among the facts wins over the employee's usual one, and it also decides whether the
  // visit gets a shift.
  const source = facts.source ?? (rep === OUTSIDE_REP ? 'repzo' : 'app');
  const skus = dice.some(products, dice.between(1, 3)).map(({ sku }) => sku);
  const fix = fixNear(client, metres ?? dice.between(3, 70));
  const isDoctor = client.kind === 'doctor';
  return {
    id,
    client_id: client.id,
    rep_id: idOf(rep),
    shift_id: source === 'app' ? shiftIdOf(rep, day) : null,
    source,
    business_day: day,
    started_at: instantOn(day, minute),
    ended_at: instantOn(day, minute + minutes),
    status: 'completed',
    closed_by_system: false,
    start: fix,
    end: fix,
    not_counted_rule: null,
    outside_list: null,
    products_discussed: skus,
    samples_given: isDoctor && dice.chance(0.4) ? { [skus[0] as string]: dice.between(1, 4) } : {},
    doctor_reaction: isDoctor ? dice.between(2, 5) : null,
    notes: dice.chance(0.25) ? dice.pick(NOTES) : null,
    next_visit_at: null,
    metadata: {},
    ...facts,
  };
}

/** The work days around visits that come oldest first: each from a little before the first to a little after the last. */
export function daysAround(visits: readonly Visit[], marginMs: number): readonly WorkDay[] {
  // Visits without a shift gather under null and are dropped below.
  const shifts = by(visits, ({ shift_id }) => shift_id);
  const moved = (at: string, ms: number) => new Date(Date.parse(at) + ms).toISOString();
  return [...shifts].flatMap(([id, own]) => {
    // First and last go by position, so unsorted visits would give wrong hours. If the last visit
    // has no end, the day has none either. With a margin of 20 minutes, a first start at 8:30
    // opens the day at 8:10.
    const [first, last] = [own[0] as Visit, own.at(-1) as Visit];
    if (id === null) return [];
    return {
      id,
      employee_id: first.rep_id,
      business_day: first.business_day,
      started_at: moved(first.started_at, -marginMs),
      ended_at: last.ended_at && moved(last.ended_at, marginMs),
      route: own.flatMap(({ start, started_at: at }) => (start ? { lat: start.lat, lng: start.lng, at } : [])),
    };
  });
}
