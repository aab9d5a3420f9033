import { type AreaPages, byRole, EVERY_KIND } from '../areaPages';

export const pages: AreaPages = {
  people: EVERY_KIND,
  of: (_, person) => byRole(person, '/'),
};
