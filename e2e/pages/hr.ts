import { requestsOf } from '../../dev/server/requests/request';
import { type AreaPages, once } from '../areaPages';

export const pages: AreaPages = {
  people: [1000],
  // the first are for sessions of the older sign-in, the others for nobody
  noPage: [
    '/hr',
    '/hr/payroll',
    '/hr/payroll/[id]',
    '/hr/payroll/payslip',
    '/admin',
    '/admin/users',
    '/admin/users/[id]',
    '/admin/users/new',
  ],
  of(state) {
    const request = [...requestsOf(state).values()].find(({ type }) => type === 'team_request');
    return [
      ...once('/owner/team', '/owner/signature', '/hr/attendance', '/hr/monitoring'),
      [`/requests/team-report?id=${request?.id}&period=last6`, 'team report'],
    ];
  },
};
