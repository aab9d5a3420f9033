import { idOf } from '../../dev/server/people';
import { type AreaPages, once } from '../areaPages';

export const pages: AreaPages = {
  people: [1003],
  of: () => once('/card', '/directory', `/directory/${idOf(1002)}`, `/directory/${idOf(1050)}`, '/directory/nobody'),
};
