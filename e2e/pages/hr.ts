import { requestsOf } from '../../dev/server/requests/request';
import { type AreaPages, once } from '../areaPages';

export const pages: AreaPages = {
  people: [1000],
  of(state) {
    const request = [...requestsOf(state).values()].find(({ type }) => type === 'team_request');
    return [
      ...once('/owner/team', '/owner/signature'),
      [`/requests/team-report?id=${request?.id}&period=last6`, 'team report'],
    ];
  },
};
