import type { Area } from '../area';
import { erpRoutes } from './erp/erpRoutes';
import { salesCapabilities } from './rights';

/** Everything below /sales but the targets. */
export const salesArea: Area = {
  name: 'sales',
  capabilities: salesCapabilities,
  routes: [...erpRoutes],
};
