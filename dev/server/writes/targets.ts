import type { AreaWrites } from './sample';

export const targets: AreaWrites = {
  open: [
    'POST /sales/targets',
    'POST /sales/targets/brand',
    'PUT /sales/team-settings',
    'POST /sales/targets/bulk',
    'POST /sales/targets/copy',
  ],
};
