import { useMemo } from 'react';

import { useIsOver } from '@/core/feature/isStillOf';
import { useSnapshot } from '@/core/feature/useSnapshot';

import { type ServicesBootstrap, supportsType } from './requestsBootstrap';
import { realServicesSource } from './requestsSource';
import { realOutboxPorts, useServicesEnv } from './servicesEnv';

const NOTHING = { data: null, receivedAt: null } as const;

/** The leave of a new year is another one. */
const withoutBalances = ({ today, ...data }: ServicesBootstrap): ServicesBootstrap => ({
  ...data,
  today: { ...today, leave_balance: [] },
});

/** What the request screens read, and how they send. */
export function useServices() {
  const env = useServicesEnv();
  const source = env?.source ?? realServicesSource();
  const view = useSnapshot('services', source, env);
  const { data: stored, receivedAt } = view.snapshot.gated ? NOTHING : view.snapshot;
  const isLastYears = useIsOver('year', receivedAt, () => view.now);
  const data = useMemo(() => (isLastYears && stored ? withoutBalances(stored) : stored), [isLastYears, stored]);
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
