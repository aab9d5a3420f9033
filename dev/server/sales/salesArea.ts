import type { Area } from '../area';
import { channelRoutes } from './channel/channelRoutes';
import { erpRoutes } from './erp/erpRoutes';
import { legacyRoutes } from './legacy';
import { salesCapabilities } from './rights';
import { salesControls } from './settings';

/** Everything below /sales but the targets. */
export const salesArea: Area = {
  name: 'sales',
  capabilities: salesCapabilities,
  routes: [...erpRoutes, ...channelRoutes, ...legacyRoutes],
  controls: salesControls,
};
