import { type AreaPages, byRole, once } from '../areaPages';

const ORGANISER = once(
  '/doctor-events/new',
  '/doctor-events/new?mode=report',
  '/doctor-events/compliance',
  ...['ev-6', 'ev-8', 'ev-10', 'ev-7/edit', 'ev-7/guests'].map((path) => `/doctor-events/${path}`),
  '/activities',
  ...['new', 'act-4', 'act-4/edit'].map((path) => `/activities/${path}`),
  '/events',
  ...['new', 'old-1', 'old-1/edit'].map((path) => `/events/${path}`),
);

export const pages: AreaPages = {
  people: [1001, 1003],
  of: (_state, person) => [
    ...byRole(person, '/doctor-events', '/doctor-events/ev-7'),
    ...(person.no === 1001 ? ORGANISER : []),
  ],
};
