import type { Area } from '../area';
import { exportControls, exportRoutes } from './exportRoutes';
import { feedRoutes } from './feed';
import { insightRoutes } from './insights';
import { reportCapabilities } from './reportRights';

/** Workbooks on request, the month's stories, and what the principal is sent. */
export const reportsArea: Area = {
  name: 'reports',
  assumed: { fields: ['/ego/customers'] },
  capabilities: reportCapabilities,
  routes: [...exportRoutes, ...insightRoutes, ...feedRoutes],
  controls: exportControls,
};
