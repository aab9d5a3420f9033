/*
 * Declares the ports through which requests are sent, and a React context that can put other ones
 * in their place. Readers get the context's value through `useServicesEnv`.
 */
import { createContext, use } from 'react';

import type { FeatureEnv } from '@/core/feature/FeatureEnv';
import { realWritePorts, type WritePorts } from '@/core/feature/writePorts';

import type { QuotePorts } from './data/quoteClient';
import type { ServicesSource } from './requestsSource';

/** How requests are sent, corrected and taken back. */
export type OutboxPorts = Pick<WritePorts, 'enqueue' | 'resubmit' | 'discard' | 'statusOf' | 'outbox' | 'drainSoon'>;
export const realOutboxPorts: OutboxPorts = realWritePorts;

/**
 * Both ports are optional, so a provider may replace one without the other.
 */
export interface ServicesEnv extends FeatureEnv<ServicesSource> {
  readonly outbox?: OutboxPorts;
  readonly quote?: QuotePorts;
}

/** Null in the running app. */
export const ServicesEnvContext = createContext<ServicesEnv | null>(null);

export const useServicesEnv = (): ServicesEnv | null => use(ServicesEnvContext);
