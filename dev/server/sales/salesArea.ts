import type { Area } from '../area';
import { channelRoutes } from './channel/channelRoutes';
import { erpRoutes } from './erp/erpRoutes';
import { legacyRoutes } from './legacy';
import { salesCapabilities } from './rights';
import { salesControls } from './settings';

/** Everything below /sales but the targets. */
export const salesArea: Area = {
  name: 'sales',
  assumed: { fields: ['/sales/outside-invoices', '/functions/v1/tg-advisor-data', '/functions/v1/app-sales*'] },
  capabilities: salesCapabilities,
  routes: [...erpRoutes, ...channelRoutes, ...legacyRoutes],
  controls: salesControls,
};
