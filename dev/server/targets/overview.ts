/*
 * Serves the pieces sold against target for a month, by brand and in total, on two paths that
 * differ only in the capability they ask for. overviewOf checks the month, gathers the
 * representatives and sums their products by brand, and progressOf shapes the brands and the total
 * alike. A product manager gets the assigned brands only, and the total then covers just those.
 */
import { monthGonePct } from '../../../src/core/format/periods';
import type { Json, Route, State } from '../area';
import { achievementOf, type Pieces, together } from '../company/achievement';
import { monthOf, spanOf } from '../company/calendar';
import { ledgerSpan } from '../company/ledger';
import { refuse, refuseFields } from '../http/refuse';
import { signedIn } from '../http/route';
import { served } from '../http/served';
import { BRANDS, type Person } from '../people';
import { brandsOf } from '../sales/rights';
import { dayAt, monthAt } from '../sampleTime';

function progressOf({ achieved, target }: Pieces, pace: number | null): Json {
  // Rounded to one decimal: 47 of 60 gives 783.3, then 783, then 78.3. Without a target, or with
  // one of 0, there is neither a percentage nor a pace.
  return {
    target_pieces: target,
    achieved_pieces: achieved,
    pct: target ? Math.round((1000 * achieved) / target) / 10 : null,
    pace: target ? pace : null,
  };
}

/** What all representatives have sold of a month's targets, by brand. Its figures are those of the teams' boards. */
export function overviewOf(state: State, caller: Person, month: string): Json {
  // A malformed or future month is a fault of the field, while one before the ledger begins is not
  // found.
  const current = monthAt(state);
  if (!/^\d{4}-(0[1-9]|1[0-2])$/.test(month) || month > current)
    refuseFields([{ field: 'month', code: 'out_of_range' }]);
  if (month < monthOf(ledgerSpan(state).from)) refuse(404, 'not_found');
  const isAssigned = caller.role === 'product_manager';
  // Blocked representatives are left out, and their sales and targets with them.
  const reps = [...state.people.values()].filter(({ level, blocked }) => level === 'rep' && !blocked);
  const { products } = achievementOf(state, reps, spanOf(month));
  // Only the running month has a pace to be measured against.
  const pace = month === current ? monthGonePct(state.now()) : null;
  const brands = (isAssigned ? brandsOf(caller) : BRANDS).map(({ id, name }) => {
    const own = products.filter(({ product }) => product.brand === id);
    return { id, name, pieces: together(own) };
  });
  return {
    month,
    data_through: month === current ? dayAt(state) : spanOf(month).to,
    scope: isAssigned ? 'assigned' : 'company',
    brands: brands.map(({ id, name, pieces }) => Object.assign({ brand_id: id, name }, progressOf(pieces, pace))),
    total: progressOf(together(brands.map(({ pieces }) => pieces)), pace),
  };
}

const route = (capability: string, path: string) =>
  served(
    capability,
    signedIn('GET', path, ({ state, query, caller }) => ({
      body: overviewOf(state, caller.person, query.get('month') ?? monthAt(state)),
    })),
  );

export const overviewRoutes: readonly Route[] = [
  route('targets.company_view', '/sales/targets/overview'),
  route('targets.team_progress', '/sales/targets/team-progress'),
];
