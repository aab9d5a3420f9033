import { isOwner } from '../../dev/server/people';
import { type AreaPages, byRole, EVERY_KIND, once } from '../areaPages';

export const pages: AreaPages = {
  people: EVERY_KIND,
  kept: ['/me/view-as'], // its people come from the sign-in function, which goes on answering
  of: (_, person) => [
    ...byRole(person, '/me'),
    ...once(...['details', 'feedback', 'guide', 'language', 'notifications', 'offline'].map((name) => `/me/${name}`)),
    ...once('/sync-queue', '/password'),
    ...(isOwner(person) ? once('/me/view-as', '/me/sample-approvers', '/sample-approvers/add') : []),
  ],
};
