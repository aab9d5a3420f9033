import { postsOf } from '../../dev/server/social/posts';
import { type AreaPages, once, type Visit } from '../areaPages';

export const pages: AreaPages = {
  people: [1025],
  of: (state) => [
    ...once('/social', ...['calendar', 'collections', 'brands'].map((tab) => `/social?tab=${tab}`)),
    ...once('/social/new', '/social/new?brand=b-gastera', '/social/collections/new'),
    ...once('/social/collections/sc-cardeva', '/social/collections/sc-gastera/edit'),
    ...postsOf(state).map(({ id, type, status }): Visit => [`/social/post/${id}`, `social ${type} ${status}`]),
  ],
};
