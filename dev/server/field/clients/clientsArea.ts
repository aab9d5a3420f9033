import type { Area } from '../../area';
import { areaRoutes } from './areaRequests';
import { changeRoutes } from './changes';
import { dashboardMetrics } from './dashboard';
import { directoryRoute, fillClients } from './directory';
import { linkRoutes } from './links';
import { listRoutes } from './lists';
import { myListRoute } from './myList';
import { newClientRoutes } from './newClients';
import { ownerToolRoutes } from './ownerTools';
import { profileRoutes } from './profile';
import { seedAttrs } from './profileRecords';
import { purchaseRoutes } from './purchases';
import { summaryRoutes } from './summaries';
import { taskRoutes } from './tasks';
import { twinRoutes } from './twins';

/** The clients as representatives read, add and change them, and what their managers decide about that. */
export const clientsArea: Area = {
  name: 'field',
  assumed: {
    names: ['/field/my-list', '/field/clients/:id/tasks', '/field/tasks/:id/done', '/field/clients/:id/report'],
    fields: [
      '/field/specialities',
      '/field/products',
      '/field/area-requests*',
      '/field/client-changes',
      '/field/vendaro-warehouses',
      '/field/clients/:id/profile',
      '/field/clients/:id/visits-orders',
      '/field/clients/:id/skus',
      '/field/clients/:id/reminder',
      '/field/clients/:id/owner-fix',
      '/rest/v1/rpc/crm_dashboard_metrics',
    ],
  },
  routes: [
    directoryRoute,
    ...listRoutes,
    ...profileRoutes,
    ...linkRoutes,
    ...purchaseRoutes,
    ...areaRoutes,
    ...changeRoutes,
    ...twinRoutes,
    ...newClientRoutes,
    myListRoute,
    ...taskRoutes,
    ...summaryRoutes,
    ...ownerToolRoutes,
  ],
  readingRpcs: { crm_dashboard_metrics: dashboardMetrics },
  seed: seedAttrs,
  controls: {
    /** A large company: {count? (50,000)}. */
    fillClients: (state, { count = 50_000 }) => fillClients(state, Number(count)),
  },
};
