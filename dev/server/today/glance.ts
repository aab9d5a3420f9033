/*
 * Gathers today's figures for the owner or the country manager and gives anyone else undefined.
 * The counts that both share are built once in `both`; the sales differ by scope, and the owner
 * also gets an average of earlier months.
 */
import type { Json, State } from '../area';
import { sum } from '../company/by';
import { monthSoFar } from '../company/calendar';
import { paymentsOf } from '../company/debts';
import { leaveOn } from '../company/leave';
import { linesOf, total } from '../company/ledger';
import { inTheField } from '../company/workDays';
import { type Person, below, isFieldStaff, isOwner } from '../people';
import { dayAt } from '../sampleTime';

/** The company or the team at a glance, for the two who lead it. The owner's sales are the ERP's, a team's the channel's. */
export function glanceOf(person: Person, state: State): Json | undefined {
  // An undefined value drops out when the answer is written as JSON, so the key is then absent
  // rather than null.
  if (!isOwner(person) && person.role !== 'country_manager') return undefined;
  const today = { from: dayAt(state), to: dayAt(state) };
  const team = below(state.people, person);
  const sellers = team.map(({ id }) => id);
  // `in_field` is counted within this same list, so it cannot exceed `field_people`.
  const field = team.filter((each) => isFieldStaff(each) && !each.blocked && each.entitlements.includes('crm'));
  const outside = inTheField(state);
  const both = {
    collected_today_iqd: sum(paymentsOf(state, today), ({ amount }) => amount),
    in_field: field.filter(({ id }) => outside.has(id)).length,
    field_people: field.length,
    on_leave: leaveOn(state, today.to).filter(({ employee, approved }) => approved && sellers.includes(employee))
      .length,
  };
  if (!isOwner(person))
    return {
      scope: 'team',
      sales_today_iqd: total(linesOf(state, { source: 'channel', ...today, sellers })).net,
      ...both,
    };
  // Each earlier month is cut at the same point as this one, to compare like with like. Nets of
  // 90, 120 and 60 give 270 / 3 = 90.
  const before = [-1, -2, -3].map((shift) => total(linesOf(state, { source: 'erp', ...monthSoFar(state, shift) })).net);
  return {
    scope: 'company',
    sales_today_iqd: total(linesOf(state, { source: 'erp', ...today })).net,
    ...both,
    prev3_avg_mtd_iqd: Math.round(sum(before, (net) => net) / before.length),
  };
}
