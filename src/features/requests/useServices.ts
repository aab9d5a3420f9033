import { useSnapshot } from '@/core/feature/useSnapshot';

import { supportsType } from './requestsBootstrap';
import { realServicesSource } from './requestsSource';
import { realOutboxPorts, useServicesEnv } from './servicesEnv';

/** What the request screens read, and how they send. */
export function useServices() {
  const env = useServicesEnv();
  const source = env?.source ?? realServicesSource();
  const view = useSnapshot('services', source, env);
  const data = view.snapshot.gated ? null : view.snapshot.data;
  return {
    ...view,
    data,
    supports: (mutation: string): boolean => supportsType(data, mutation),
    /** Asks for the requests alone, and shows no spinner for it. */
    pullQuietly(): void {
      if (view.online && !view.inert) void source.pull('requests');
    },
    outbox: env?.outbox ?? realOutboxPorts,
  };
}

export type ServicesView = ReturnType<typeof useServices>;
