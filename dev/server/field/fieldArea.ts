import type { Area } from '../area';
import { hasCrm } from './fieldRoute';

/** What everybody with the right to field work is served. Each subject has an area of its own beside it. */
export const fieldArea: Area = {
  name: 'field',
  collections: (person) => (hasCrm(person) ? ['visit_flags'] : []),
  capabilities: (person) => (hasCrm(person) ? ['field.visits'] : []),
};
