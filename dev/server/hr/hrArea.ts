import type { Area } from '../area';
import { accountRoutes, seedAccounts } from './accounts';
import { attendanceRoute } from './attendance';
import { inboxRoutes } from './inbox';
import { salaryRoutes } from './salaries';

/** What HR does at the hosted backend: the function behind its console, and the accounts of the older sign-in. */
export const hrArea: Area = {
  name: 'hr',
  assumed: {
    fields: [
      '/functions/v1/app-hr/attendance',
      '/functions/v1/app-hr/inbox',
      '/functions/v1/app-hr/decide',
      '/functions/v1/app-hr/employees/:id',
    ],
  },
  routes: [attendanceRoute, ...inboxRoutes, ...salaryRoutes, ...accountRoutes],
  seed: seedAccounts,
};
