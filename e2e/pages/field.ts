import { type AreaPages, byRole } from '../areaPages';

export const pages: AreaPages = {
  people: [1001, 1002, 1003],
  of: (_state, person) => byRole(person, '/myday', '/myday-visits'),
  mayRefuse: ['/field/area-requests', '/field/easy-orders', '/field/reorder-pack'],
};
