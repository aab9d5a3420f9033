import type { Person } from '../people';
import { actionListOf, seesMoney } from '../sales/rights';

const EXPORT = 'sales.export';
const CHOICES = ['range', 'areas', 'products', 'delegates', 'rep_sheets'].map((name) => `${EXPORT}.${name}`);
const SARA = 1003;

export function reportCapabilities(person: Person): readonly string[] {
  if (seesMoney(person)) {
    // reports on visits are not built yet, so this one must show nothing
    const ahead = person.role === 'owner' ? [`${EXPORT}.visits`] : [];
    return [EXPORT, ...CHOICES, ...ahead, 'insights.view', 'ego.feed'];
  }
  if (person.level === 'supervisor') return [EXPORT, 'insights.view'];
  if (person.level === 'team_leader') return [EXPORT];
  if (actionListOf(person)) return [EXPORT, `${EXPORT}.range`, 'insights.view', 'ego.feed'];
  // Sara is listed more than a representative is meant for: the phone takes it away
  return person.no === SARA ? [EXPORT, 'insights.view'] : [];
}
