import { designRequestsOf } from '../../dev/server/design/designRequest';
import { isInStudio } from '../../dev/server/design/studioViews';
import { idOf } from '../../dev/server/people';
import { type AreaPages, once, type Visit } from '../areaPages';

export const pages: AreaPages = {
  people: [1025, 1045],
  noPage: ['/design/ready'],
  of(state, person) {
    const all = designRequestsOf(state);
    if (person.no === 1045)
      return [
        ['/', '/ designer'],
        ...once(
          '/design/studio',
          '/design/studio/new',
          `/design/studio/new?card=${idOf(1002)}&ar=x&en=x`,
          '/design/studio/post',
        ),
        ...all
          .filter(isInStudio)
          .map(({ id, status, kind }): Visit => [`/design/studio/request/${id}`, `studio ${kind} ${status}`]),
      ];
    const own = all.filter(({ requester }) => requester === person);
    return [
      ...once('/design', '/design/new', ...['posts', 'boost', 'ready'].map((tab) => `/design/new?tab=${tab}`)),
      ...once(`/design/new?tab=posts&brand=b-cardeva`),
      ...own.map(({ id, status, kind }): Visit => [`/design/request/${id}`, `design ${kind} ${status}`]),
      ...own
        .filter(({ status }) => status === 'submitted')
        .map(({ id }): Visit => [`/design/edit/${id}`, 'design edit']),
      ...own
        .filter(({ comments }) => comments.length > 0)
        .map(({ id }): Visit => [`/design/thread/${id}`, 'design thread']),
    ];
  },
};
