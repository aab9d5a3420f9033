import { lastValue } from '@/core/feature/lastValue';
import { createPathSource, type PathPorts } from '@/core/feature/pathSource';
import { realReadPorts } from '@/core/feature/readPorts';

import { type NewsBootstrap, type NewsLinks, newsLinks, parseNewsBootstrap } from './newsBootstrap';

/** What is asked of the server and not synced. Its context has the employee's links, and reads no post for them. */
export const createNewsPaths = (ports: PathPorts) =>
  createPathSource<NewsBootstrap, NewsLinks>(ports, {
    parse: parseNewsBootstrap,
    served: lastValue(newsLinks),
    serves: ({ feed, create }, path) => (path.startsWith('/news/receipts') ? feed : create) !== null,
  });

export type NewsPaths = ReturnType<typeof createNewsPaths>;

let paths: NewsPaths | undefined;
export const realNewsPaths = (): NewsPaths => (paths ??= createNewsPaths(realReadPorts));
