import { useSnapshot } from '@/core/feature/useSnapshot';

import { supportsType } from './requestsBootstrap';
import { realServicesSource } from './requestsSource';
import { realOutboxPorts, useServicesEnv } from './servicesEnv';

/** What the request screens read, and how they send. */
export function useServices() {
  const env = useServicesEnv();
  const view = useSnapshot('services', env?.source ?? realServicesSource(), env);
  const data = view.snapshot.gated ? null : view.snapshot.data;
  return {
    ...view,
    data,
    supports: (mutation: string): boolean => supportsType(data, mutation),
    outbox: env?.outbox ?? realOutboxPorts,
  };
}

export type ServicesView = ReturnType<typeof useServices>;
