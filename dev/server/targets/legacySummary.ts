/*
 * Compares what the caller's sellers have sold through the channel this month, net in dinars, with
 * the value of those same sellers' targets. One list of sellers feeds both sums, so the percentage
 * sets like against like.
 */
import { sum } from '../company/by';
import { monthSoFar } from '../company/calendar';
import { linesOf, total } from '../company/ledger';
import { refuse } from '../http/refuse';
import { signedIn } from '../http/route';
import { percent } from '../sales/blocks';
import { seesMoney, sellersOf } from '../sales/rights';
import { monthAt } from '../sampleTime';
import { valueOf } from './roster';

/** A team's month in dinars, for the targets page of the older sign-in. */
export const legacySummary = signedIn('GET', '/functions/v1/app-sales/summary', ({ state, caller: { person } }) => {
  if (!seesMoney(person)) refuse(403, 'forbidden');
  const team = sellersOf(state, person);
  const sellers = team.map(({ id }) => id);
  const { net } = total(linesOf(state, { source: 'channel', ...monthSoFar(state), sellers }));
  // valueOf runs over the products of every brand, so this target is not limited to one brand.
  const target = sum(team, (member) => valueOf(state, member, monthAt(state)));
  return { body: { mtd_revenue: net, total_target_revenue: target, achievement_pct: percent(net, target) } };
});
