/*
 * Finds three sorts of alert: open visit flags by manager, pharmacies that stopped ordering by
 * brand, and waiting requests as one alert for all of them. Each finder filters the records,
 * groups what is left and builds a finding per group, so where nothing is left there is no alert.
 * The evidence is a closure over the same group, which keeps the alert's page in step with its
 * facts. stoppedOn takes the day as a parameter and can be asked about other days than today.
 */
import { addDays, dayDiff, dmy, weekStart } from '../../../../src/core/format/days';
import type { State } from '../../area';
import { by, sum } from '../../company/by';
import { clientOf } from '../../company/clients';
import { flagsOf } from '../../company/flags';
import { linesIn, invoicesOf } from '../../company/ledger';
import { storeOf } from '../../company/places';
import { BRANDS, personOf } from '../../people';
import { isWaiting, requestsOf } from '../../requests/request';
import { baghdadDay, dayAt } from '../../sampleTime';
import { type Finder, type Found, perStoreOf } from './alert';

const STOPPED_DAYS = 45;
/** Who ordered nothing for longer is no customer any more. */
const GONE_DAYS = 240;

/** One for each manager whose representatives have visits to explain. */
export const flaggedVisits: Finder = (state, lang) => {
  // Days are compared as text, which works because they are written year first. Flags from before
  // this week drop out, so the alert starts afresh with a new week.
  const open = [...flagsOf(state).values()].filter(
    ({ status, visit_ids: visits, business_day: day }) =>
      status === 'open' && visits.length > 0 && day >= weekStart(dayAt(state)),
  );
  return [...by(open, ({ employee_id: rep }) => personOf(state, rep).manager ?? '')].map(([manager, flags]): Found => {
    // The rule with the most flags comes first: with 2, 5 and 1 flags, rule_top is the one with 5.
    // Visits are counted through a set, since several flags may name the same visit.
    const rules = [...by(flags, ({ rule_code: rule }) => rule)].toSorted(([, a], [, b]) => b.length - a.length);
    return {
      id: `flags-${manager}`,
      kind: 'visit_flags',
      severity: 3,
      facts: {
        reps: by(flags, ({ employee_id: rep }) => rep).size,
        visits: new Set(flags.flatMap(({ visit_ids: visits }) => visits)).size,
        rule_top: rules[0]?.[0],
        manager_employee_id: manager,
      },
      since: flags.map(({ business_day: day }) => day).toSorted()[0]!,
      // One item per flag, so a representative with two flags is listed twice here but counted
      // once in reps.
      evidence: () => ({
        items: flags.map(({ employee_id: rep, rule_code: code, visit_ids: visits }) => ({
          name: personOf(state, rep).name[lang],
          code,
          value: visits.length,
        })),
        moves: [{ kind: 'review_flags', params: {} }],
      }),
    };
  });
};

/** Pharmacies that had ordered nothing for a while on that day, and what they ordered most before. */
export function stoppedOn(state: State, today: string) {
  // Returns are left out, or sending goods back would pass for an order. A pharmacy whose last
  // order is older than the window has no orders here and drops out without a check of its own.
  const orders = invoicesOf(state, { source: 'channel', from: addDays(today, -GONE_DAYS), to: today }).filter(
    ({ status }) => status !== 'return',
  );
  // Grouped by the client's id, so orders under different customer keys of one client come
  // together. A key without a client stays as it is and is dropped below.
  return [...by(orders, ({ customer }) => clientOf(state, customer)?.id ?? customer)].flatMap(([id, own]) => {
    // Taking the last invoice as the latest one relies on the ledger giving them in order of day.
    const [client, last] = [clientOf(state, id), own.at(-1)!.day];
    const days = dayDiff(last, today);
    // 44 days without an order is still a customer; 45 is stopped.
    if (!client || client.closed || days < STOPPED_DAYS) return [];
    const brands = [...by(own.flatMap(linesIn), ({ brand }) => brand)].map(([brand, lines]) => ({
      brand,
      net: sum(lines, ({ net }) => net),
    }));
    return { client, days, last, brand: brands.toSorted((a, b) => b.net - a.net)[0]?.brand };
  });
}

/**
 * A pharmacy belongs to one brand, the one with its highest net, so no pharmacy is counted in two
 * of these alerts.
 */
export const stoppedPharmacies: Finder = (state, lang) => {
  const stopped = stoppedOn(state, dayAt(state));
  return BRANDS.flatMap(({ id, name }): Found[] => {
    // The pharmacy that stopped last comes first and dates the alert: at 50 days without an order,
    // it reached the 45 five days ago.
    const own = stopped.filter(({ brand }) => brand === id).toSorted((a, b) => a.days - b.days);
    const [latest] = own;
    if (!latest) return [];
    return [
      {
        id: `stopped-${id}`,
        kind: 'pharmacies_stopped',
        severity: 3,
        facts: { pharmacies: own.length, days: STOPPED_DAYS, brand: name[lang] },
        since: dayAt(state, STOPPED_DAYS - latest.days),
        evidence: () => ({
          stores: perStoreOf((store) => ({
            pharmacies: own.filter(({ client }) => storeOf(client.province_code) === store).length,
          })),
          items: own.map(({ client, last }) => ({
            name: (lang === 'ar' ? client.arabic_name : null) ?? client.name,
            sub: dmy(last),
          })),
          moves: [{ kind: 'call_pharmacies', params: { count: own.length } }],
        }),
      },
    ];
  });
};

/** Those that the founders' area has names for. */
const TYPES = new Set(['leave', 'reimbursement', 'hr_request', 'bonus']);

export const waitingRequests: Finder = (state) => {
  const waiting = [...requestsOf(state).values()].filter((request) => isWaiting(request) && TYPES.has(request.type));
  // The oldest request comes first after sorting and gives the alert its day; with none waiting
  // there is no alert.
  const [first] = waiting.map(({ submitted_at: at }) => at).toSorted();
  if (!first) return [];
  const types = [...by(waiting, ({ type }) => type)].map(([code, own]) => ({ code, value: own.length }));
  return [
    {
      id: 'approvals',
      kind: 'approvals_pending',
      severity: 4,
      facts: {
        total: waiting.length,
        by_type: Object.fromEntries(types.map(({ code, value }) => [code, value])),
      },
      since: baghdadDay(Date.parse(first)),
      evidence: () => ({ items: types, moves: [{ kind: 'open_approvals', params: {} }] }),
    },
  ];
};
