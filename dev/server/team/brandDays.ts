/*
 * Keeps the brand days, spans in which a brand's carriers, or some of them, are meant to work on
 * it. Saving and cancelling check who is asking, then the day itself, and only then touch the
 * brandDays map. The view joins each stored day with people, brands and approved leave when it is
 * read, so who is covered follows the present leave. Days are compared as text, which works
 * because year, month and day stand in that order.
 */
import { randomUUID } from 'node:crypto';

import { isRealDate } from '../../../src/core/format/days';
import { BRAND_REASON_MAX, BRAND_REASON_MIN } from '../../../src/features/team/rules/data/limits';
import type { Json, State } from '../area';
import type { Span } from '../company/calendar';
import { leaveOf } from '../company/leave';
import { refuse } from '../http/refuse';
import { BRANDS, type Person, personOf } from '../people';
import { dayAt } from '../sampleTime';
import { type BrandDay, membersOf, rulesOf, standsIn } from './teamRules';
import { demand, personView, personViewOf, textsOf, trimmed } from './wire';

/**
 * Both ends count, so a span ending on the 5th overlaps one that starts on the 5th.
 */
const overlap = (a: Span, b: Span): boolean => a.from <= b.to && b.from <= a.to;
const carriersOf = (state: State, brand: string) =>
  membersOf(state).filter(({ brands }) => brands.some(({ id }) => id === brand));
const hasStarted = (state: State, { from }: BrandDay): boolean => from <= dayAt(state);

function itemOf(state: State, day: BrandDay) {
  const { brand_id: brand, people, set_by: by, ...fields } = day;
  // With only, the listed people are meant; with except, the carriers who aren't listed. If A, B
  // and C carry the brand and A is listed, only gives A and except gives B and C.
  const meant = carriersOf(state, brand).filter(
    ({ id }) => day.applies === 'team' || people.includes(id) === (day.applies === 'only'),
  );
  // One approved day off inside the span is enough to move somebody from covered to left_out for
  // the whole of it.
  const leave = leaveOf(state).filter((each) => each.approved && overlap(each, day));
  const isAway = ({ id }: Person) => leave.some(({ employee }) => employee === id);
  return {
    ...fields,
    brand: BRANDS.find(({ id }) => id === brand),
    people: people.map((id) => personViewOf(state, id)),
    covered: meant.filter((person) => !isAway(person)).map(({ id }) => id),
    left_out: meant.filter(isAway).map(personView),
    set_by: personOf(state, by).name,
    editable: !hasStarted(state, day),
  };
}

export const brandDaysView = (state: State) => ({
  items: [...rulesOf(state).brandDays.values()]
    .filter(({ to }) => to >= dayAt(state))
    .toSorted((a, b) => a.from.localeCompare(b.from))
    .map((day) => itemOf(state, day)),
  brands: BRANDS,
  members: membersOf(state).map((person) => ({
    person: personView(person),
    brand_ids: person.brands.map(({ id }) => id),
  })),
});

/**
 * Both editing and cancelling come through here, so neither can touch a day that has begun.
 */
function changeable(state: State, id: unknown): BrandDay {
  const day = rulesOf(state).brandDays.get(String(id)) ?? refuse(404, 'not_found');
  demand(!hasStarted(state, day), 'id', 'started');
  return day;
}

export function saveBrandDay(state: State, caller: Person, body: Json): void {
  const { manager, brandDays } = rulesOf(state);
  const actsFor = body['cm_id'] ?? caller.id;
  if (actsFor !== manager || (caller.id !== manager && !standsIn(state, caller))) refuse(403, 'forbidden');
  const id = body['id'] ? changeable(state, body['id']).id : `bd-${randomUUID()}`;
  const [brand = '', from = '', to = '', reason = ''] = ['brand_id', 'from', 'to', 'reason'].map((name) =>
    trimmed(body[name]),
  );
  const applies = (['team', 'only', 'except'] as const).find((word) => word === body['applies']);
  const people = textsOf(body['people']);
  demand(
    BRANDS.some((each) => each.id === brand),
    'brand_id',
    'required',
  );
  demand(applies, 'applies', 'required');
  demand(isRealDate(from) && isRealDate(to) && from <= to, 'to', 'invalid');
  // Today is allowed as a start, but such a day counts as started at once and can't be edited or
  // cancelled afterwards.
  demand(from >= dayAt(state), 'from', 'past');
  // The day being edited is left out, or it would overlap with itself.
  const others = [...brandDays.values()].filter((day) => day.id !== id && day.brand_id === brand);
  demand(!others.some((day) => overlap(day, { from, to })), 'from', 'overlap');
  demand(reason.length >= BRAND_REASON_MIN, 'reason', 'too_short');
  demand(reason.length <= BRAND_REASON_MAX, 'reason', 'too_long');
  const carriers = new Set(carriersOf(state, brand).map((person) => person.id));
  // A day for the whole team needs no names. Any names sent are still checked against the carriers
  // below.
  demand(applies === 'team' || people.length > 0, 'people', 'required');
  demand(
    people.every((each) => carriers.has(each)),
    'people',
    'not_in_team',
  );
  brandDays.set(id, { id, brand_id: brand, from, to, reason, applies, people, set_by: caller.id });
}

export function cancelBrandDay(state: State, caller: Person, { id }: Json): void {
  const { manager, brandDays } = rulesOf(state);
  if (caller.id !== manager && !standsIn(state, caller)) refuse(403, 'forbidden');
  brandDays.delete(changeable(state, id).id);
}
