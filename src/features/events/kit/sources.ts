import { createPathSource, type PathPorts } from '@/core/feature/pathSource';
import { realReadPorts } from '@/core/feature/readPorts';

import { activitiesServed, anyActivities, eventsServed, parseEventsBootstrap } from '../rights';

/** Two sources, since the server may close the one and leave the other open. Nothing here goes through the queue. */
export const createEventsSources = (ports: PathPorts) => ({
  events: createPathSource(ports, {
    parse: parseEventsBootstrap,
    served: (boot) => eventsServed(boot?.capabilities),
    serves: ({ view }) => view,
    mayWrite: ({ manage }) => manage,
  }),
  activities: createPathSource(ports, {
    parse: parseEventsBootstrap,
    served: (boot) => activitiesServed(boot?.capabilities),
    serves: anyActivities,
    mayWrite: ({ post }) => post,
  }),
});

let sources: ReturnType<typeof createEventsSources> | undefined;
export const realEventsSources = () => (sources ??= createEventsSources(realReadPorts));
