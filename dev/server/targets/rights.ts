/*
 * Lists a person's target capabilities, looking at the role first and the rank after, so a
 * matching role outweighs the level.
 */
import type { State } from '../area';
import type { Person } from '../people';
import { maySetTargets } from './settings';

const READS = ['targets.view', 'targets.v2'];
const COMPANY = ['targets.company_view', 'team.settings'];

export function targetCapabilities(person: Person, state: State): readonly string[] {
  if (person.role === 'country_manager')
    return [...READS, ...COMPANY, 'targets.edit', 'targets.team_progress', 'org.tiers'];
  if (person.role === 'owner') return COMPANY;
  if (person.role === 'product_manager') return ['targets.company_view'];
  if (person.level === 'rep') return READS;
  if (!person.level) return [];
  // Only leaders get this far, and whether they may edit depends on the team settings.
  return [...READS, 'org.tiers', ...(maySetTargets(state, person) ? ['targets.edit'] : [])];
}
