import { monthAt } from '../../dev/server/sampleTime';
import { type AreaPages, once } from '../areaPages';

export const pages: AreaPages = {
  people: [1000, 1003],
  // asked for once a revision; only sync takes a payslip away
  kept: ['/payroll/[id]'],
  of: (state, { no }) =>
    no === 1000
      ? once('/owner/payroll', `/owner/payroll?month=${monthAt(state, -1)}`)
      : once(
          '/payroll',
          `/payroll/ps-${no}-${monthAt(state, -1)}`,
          '/documents',
          ...['id', 'handbook', 'form', 'unknown'].map((name) => `/documents/d-${no}-${name}`),
          '/documents/upload',
        ),
};
