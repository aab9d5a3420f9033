import { type AreaPages, byRole, once } from '../areaPages';

const READER = once(
  '/inbox?chip=announcements',
  ...['n-33', 'n-34', 'n-35', 'n-36', 'n-39'].map((id) => `/news/${id}`),
  '/news/attachment?post=n-34&attachment=f-news-leaflet',
);

export const pages: AreaPages = {
  people: [1002, 1003, 1030],
  of(_state, person) {
    if (person.no === 1003) return READER;
    return [
      ...byRole(person, '/news/mine', '/news/new'),
      ...once(`/news/edit/${person.no === 1002 ? 'n-39' : 'n-36'}`),
    ];
  },
};
