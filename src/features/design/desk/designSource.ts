import { createPathSource, type PathPorts, type PathSource } from '@/core/feature/pathSource';
import { realReadPorts } from '@/core/feature/readPorts';

import { READY_POSTS } from './apiPaths';
import { designServed, parseDesignBootstrap, studioServed } from './designServed';
import { linksUntil, stripSignedLinks } from './signedLinks';

export const createDesignSource = (ports: PathPorts) =>
  createPathSource(ports, {
    parse: parseDesignBootstrap,
    served: designServed,
    serves: (served, path) => (path.startsWith(READY_POSTS) ? served.readyPosts : served.requests),
    stored: stripSignedLinks,
    ownMoney: true,
  });

const createStudioSource = (ports: PathPorts) =>
  createPathSource(ports, {
    parse: parseDesignBootstrap,
    served: studioServed,
    serves: ({ studio }) => studio,
    stored: stripSignedLinks,
    ownMoney: true,
  });

export type DesignSource = ReturnType<typeof createDesignSource>;
export type StudioSource = ReturnType<typeof createStudioSource>;

export const realDesignSource = createDesignSource(realReadPorts);
export const realStudioSource = createStudioSource(realReadPorts);

/** A path anew from the server, for its links; null when that fails. */
export async function reload<Data>(
  source: Pick<PathSource, 'load'>,
  path: string,
  parse: (body: unknown) => Data | null,
) {
  const outcome = await source.load(path, { force: true });
  if (outcome.kind !== 'fresh') return null;
  const data = parse(outcome.body);
  return data && { data, until: linksUntil({ fetched: true, receivedAt: outcome.receivedAt }) };
}
