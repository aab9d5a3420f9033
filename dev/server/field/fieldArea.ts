import type { Area, State } from '../area';
import { signedIn } from '../http/route';
import { reportsOf } from '../people';
import { dayAt, momentAt } from '../sampleTime';

/** Visits that look odd; the representative and the leader both see them. */
function seed(state: State): void {
  const flag = (rep: string, days: number, rule_code: string, tier: string, evidence: object) => {
    const { manager, name } = state.people.get(rep) ?? {};
    const id = `flag-${rep}-${-days}`;
    const data = {
      flag_id: id,
      employee_id: rep,
      rep_name: name,
      rule_code,
      tier,
      evidence,
      business_day: dayAt(state, days),
      visit_ids: [`v-${rep}-${-days}`],
    };
    for (const reader of [rep, manager])
      if (reader) state.collections.put('visit_flags', reader, id, data, { at: momentAt(state, days, '19:30') });
  };
  flag('1003', -2, 'SHORT_VISIT', 'review', { minutes: 2 });
  flag('1007', -1, 'STARTED_FAR', 'strong', { km: 3.4 });
}

/** The representatives' work outside. */
export const fieldArea: Area = {
  name: 'field',
  collections: ({ entitlements }) => (entitlements.includes('crm') ? ['visit_flags'] : []),
  routes: [
    signedIn('GET', '/field/day', ({ state, caller: { person } }) => {
      const manages_team = reportsOf(state.people, person).some(({ entitlements }) => entitlements.includes('crm'));
      return { body: { role: { is_field: person.entitlements.includes('crm'), manages_team, level: person.role } } };
    }),
  ],
  seed,
};
