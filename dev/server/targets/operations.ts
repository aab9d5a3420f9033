/*
 * Changes many targets at once, in two steps. operate takes the control members off the body, lets
 * planOf or copyOf turn the rest into a list of changes, holds that list against the minimum and
 * hashes it into a token. A dry run answers with the rows and the token and writes nothing. The
 * save plans again from the state as it is by then and applies the plan only if the token comes
 * out the same, so a figure that somebody moved in between leads to a conflict instead of being
 * overwritten unseen.
 */
import { createHash } from 'node:crypto';

import type { Json, State } from '../area';
import { productOf } from '../company/products';
import { setTarget, targetOf } from '../company/targets';
import { once } from '../http/once';
import { fault, refuse, refuseFields } from '../http/refuse';
import type { Person } from '../people';
import { monthAt } from '../sampleTime';
import { brandFor, FLOOR_IQD, type Roster, rosterOf, valueOf } from './roster';

/**
 * One product of one person. When the action is not 'set', after repeats before, with null as 0,
 * so the difference between them is the real effect of the change.
 */
interface Change {
  readonly person: Person;
  readonly sku: string;
  readonly before: number | null;
  readonly after: number;
  readonly action: 'set' | 'unchanged' | 'skip_filled';
}

interface Plan {
  readonly month: string;
  readonly scope: 'standing' | 'month';
  readonly changes: readonly Change[];
}

const MONTH = /^\d{4}-(0[1-9]|1[0-2])$/;

/** Those whose targets the caller may set: never their own, unless they lead the whole company. */
function editable(caller: Person, { reps, managers }: Roster, wanted: unknown): readonly Person[] {
  const rows = [...reps, ...managers].filter((person) => person !== caller);
  // Anything but a list, such as 'team' or nothing at all, stands for all the rows. In a list, a
  // single unknown id refuses the whole request.
  if (!Array.isArray(wanted)) return rows;
  if (wanted.includes(caller.id)) return refuse(403, 'forbidden');
  return wanted.map((id) => rows.find((person) => person.id === id) ?? refuse(404, 'not_found'));
}

function changeOf(state: State, person: Person, sku: string, month: string, after: number, fillsOnly = false): Change {
  const before = targetOf(state, person, sku, month)?.pieces ?? null;
  // No figure counts as 0 here, so setting 0 where there is none is 'unchanged' and writes
  // nothing.
  const same = (before ?? 0) === after;
  // When only filling, a present figure of 40 stays 40 though 60 was asked for, while null and 0
  // both count as empty and become 60.
  const action = same ? 'unchanged' : fillsOnly && before ? 'skip_filled' : 'set';
  return { person, sku, before, after: action === 'set' ? after : (before ?? 0), action };
}

function planOf(state: State, caller: Person, body: Json): Plan {
  const month = String(body['period']);
  const scope = body['scope'] === 'month' ? 'month' : 'standing';
  // Months written as YYYY-MM sort as text in order of time. Only a lasting figure is barred from
  // the past; one for a single month is not.
  const isPast = scope === 'standing' && month < monthAt(state);
  const faults = [...fault(!MONTH.test(month), 'period', 'invalid'), ...fault(isPast, 'period', 'in_past')];
  if (faults.length > 0) refuseFields(faults);
  const roster = rosterOf(state, caller, brandFor(caller, String(body['brand_id'])), month);
  const skus = (body['skus'] ?? []) as readonly { readonly sku_code: string; readonly pieces: number }[];
  // Each product must belong to the roster's brand and each figure be a whole number from 0 to
  // 1,000,000. An empty list would pass this test, hence the separate check of the length.
  const isSound = skus.every(
    ({ sku_code: code, pieces }) =>
      roster.products.some(({ sku }) => sku === code) && Number.isInteger(pieces) && pieces >= 0 && pieces <= 1_000_000,
  );
  if (!isSound || skus.length === 0) refuseFields([{ field: 'skus', code: 'invalid' }]);
  const fillsOnly = body['mode'] === 'fill_empty';
  const changes = editable(caller, roster, body['reps']).flatMap((person) =>
    skus.map(({ sku_code: sku, pieces }) => changeOf(state, person, sku, month, pieces, fillsOnly)),
  );
  return { month, scope, changes };
}

/** Halves go up. A product without a target in the month that is copied keeps the one that it has. */
function copyOf(state: State, caller: Person, body: Json): Plan {
  const [from, month] = [String(body['from_period']), String(body['to_period'])];
  const percent = (body['pct_change'] ?? 0) as number;
  // The range is tested by negation so that a value that is no number, which fails both
  // comparisons, is refused too. Copying a month onto itself is allowed only with a percentage,
  // which makes it a raise.
  const faults = [
    ...fault(!MONTH.test(from) || !MONTH.test(month), 'from_period', 'invalid'),
    ...fault(from === month && percent === 0, 'from_period', 'same_period'),
    ...fault(!(percent >= -100 && percent <= 500), 'pct_change', 'out_of_range'),
  ];
  if (faults.length > 0) refuseFields(faults);
  const roster = rosterOf(state, caller, brandFor(caller, String(body['brand_id'])), month);
  const changes = editable(caller, roster, 'team').flatMap((person) =>
    roster.products.flatMap(({ sku }) => {
      const base = targetOf(state, person, sku, from)?.pieces;
      // 300 pieces raised by 12.5 percent are 337.5 and become 338. A base of 0 is treated like a
      // missing one and brings no change.
      return base ? [changeOf(state, person, sku, month, Math.round(base * (1 + percent / 100)))] : [];
    }),
  );
  return { month, scope: 'month', changes };
}

function apply(state: State, caller: Person, { month, scope, changes }: Plan): void {
  for (const { person, sku, after, action } of changes) {
    if (action !== 'set') continue;
    const place = { holder: person.id, sku, month };
    setTarget(state, { ...place, scope }, after, caller.id);
    // the month's own figure would hide the lasting one
    if (scope === 'standing') setTarget(state, { ...place, scope: 'month' }, null, caller.id);
  }
}

/** Nobody whom the change touches may end with targets that are worth too little; none at all is allowed. */
function refuseBelowFloor(state: State, { month, changes }: Plan): void {
  const prices = new Map(changes.map(({ sku }) => [sku, productOf(sku).price]));
  // Only people with a figure that is really set are checked, so somebody already under the
  // minimum whom the plan leaves as they are does not block it.
  const floor = [...new Set(changes.filter(({ action }) => action === 'set').map(({ person }) => person))].flatMap(
    (person) => {
      const own = changes.filter((change) => change.person === person);
      // Starts from the worth over all brands and adds the differences. With 4,800,000 on file,
      // going from 30 to 60 pieces at 10,000 adds 300,000, and 5,100,000 passes.
      const moved = own.reduce(
        (sum, { sku, before, after }) => sum + (after - (before ?? 0)) * (prices.get(sku) ?? 0),
        valueOf(state, person, month),
      );
      return moved > 0 && moved < FLOOR_IQD
        ? [{ employee_id: person.id, value: moved, floor: FLOOR_IQD, unpriced_skus: [] }]
        : [];
    },
  );
  if (floor.length > 0) refuse(422, 'validation_failed', { fields: [], floor });
}

/** First what the change would do, with a token; then the change, with the token and for each client UUID once. */
export function operate(state: State, caller: Person, kind: 'bulk' | 'copy', body: Json): Json {
  // The control members differ between preview and save, so they must stay out of the hashed
  // request. The rest has to arrive the same both times, even in the order of its members.
  const { dry_run: isDry, preview_token: token, client_uuid: uuid, ...request } = body;
  function planned(): Plan & { readonly token: string } {
    const plan = (kind === 'bulk' ? planOf : copyOf)(state, caller, request);
    refuseBelowFloor(state, plan);
    // The figures found before the change are part of the token, which is how a colleague's edit
    // makes it stale.
    const cells = plan.changes.map(({ person, sku, before }) => [person.id, sku, before]);
    const digest = createHash('sha256').update(JSON.stringify([caller.id, kind, request, cells]));
    return { ...plan, token: digest.digest('hex').slice(0, 32) };
  }
  if (isDry === true) {
    const { changes, token: fresh } = planned();
    const rows = changes.map(({ person, sku, before, after, action }) => ({
      employee_id: person.id,
      name: person.name,
      team_leader_id: state.people.get(person.manager ?? '')?.level === 'team_leader' ? person.manager : null,
      sku_code: sku,
      before,
      after,
      action,
    }));
    return { preview_token: fresh, rows };
  }
  // Planning belongs inside the callback: a repeat of a request already saved would find the new
  // figures in place and be refused as stale.
  return once(state, caller, uuid, () => {
    const plan = planned();
    if (plan.token !== token) refuse(409, 'conflict', { reason: 'preview_stale' });
    apply(state, caller, plan);
    return {};
  });
}
