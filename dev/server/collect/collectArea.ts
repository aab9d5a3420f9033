import type { Area } from '../area';
import { signedIn } from '../http/route';
import { personOf, type Who } from '../people';
import { accountRoutes } from './accountRoutes';
import { profileOf, salesmanNo } from './accounts';
import { bookOf } from './book';
import { homeRoutes } from './homeRoutes';
import { printerRoutes } from './printerRoutes';
import { receiptRoutes, revertReceipt } from './receiptRoutes';
import { requestRoutes } from './requestRoutes';
import { teamRoutes } from './teamRoutes';

/** The company's debts as collectors and their managers see them. There is no capability: the answers tell the rights. */
export const collectArea: Area = {
  name: 'collect',
  assumed: {
    names: [
      '/collect/accounts',
      '/collect/accounts/:acc',
      '/collect/accounts/:acc/rating',
      '/collect/accounts/:acc/blacklist*',
      '/collect/accounts/:acc/phone',
      '/collect/calendar',
      '/collect/invoices/:key',
      '/collect/visits',
      '/collect/receipts',
      '/collect/claims',
      '/collect/reminders',
      '/collect/*/decide',
      '/collect/*/withdraw',
    ],
    fields: [
      '/collect/home',
      '/collect/wholesaler-stock',
      '/collect/my-visits',
      '/collect/search',
      '/collect/accounts/:acc/more',
      '/collect/accounts/:acc/contacts',
      '/collect/team',
      '/collect/debts',
      '/collect/returns',
      '/collect/returns/:id*',
      '/collect/reports*',
      '/collect/discounts*',
      '!/collect/discounts/:id/paper',
    ],
  },
  routes: [
    signedIn('GET', '/collect/me', ({ state, caller }) => ({ body: profileOf(state, caller.person) })),
    ...homeRoutes,
    ...accountRoutes,
    ...receiptRoutes,
    ...requestRoutes,
    ...teamRoutes,
    ...printerRoutes,
  ],
  controls: {
    /** {id} */
    revert: revertReceipt,
    /** Gives an account to another collector: {acc, employee}. */
    reassign: (state, { acc, employee }) =>
      void bookOf(state).moved.set(String(acc), salesmanNo(personOf(state, employee as Who)) ?? ''),
  },
};
