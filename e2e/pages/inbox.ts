import { isHr, isOwner } from '../../dev/server/people';
import { waitingFor } from '../../dev/server/requests/request';
import { type AreaPages, byRole, EVERY_KIND, once, type Visit } from '../areaPages';
import { sortOf } from './requests';

export const pages: AreaPages = {
  people: EVERY_KIND,
  of(state, person) {
    const waiting = waitingFor(person, state);
    return [
      ...byRole(person, '/inbox', ...(waiting.length > 0 ? ['/approvals'] : [])),
      ...(isOwner(person) || isHr(person) ? once('/register') : []),
      ...waiting.map((request): Visit => [`/approvals/${request.type}/${request.id}`, `review ${sortOf(request)}`]),
    ];
  },
};
