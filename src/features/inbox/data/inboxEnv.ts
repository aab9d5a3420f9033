import { createContext, use } from 'react';

import type { FeatureEnv } from '@/core/feature/FeatureEnv';
import { realWritePorts, type WritePorts } from '@/core/feature/writePorts';

import type { InboxSource } from './inboxSource';

/** How a decision on a request is queued, and taken back. */
export type DecidePorts = Pick<WritePorts, 'enqueue' | 'discard' | 'statusOf' | 'drainSoon' | 'outbox' | 'changed'>;
export const realDecidePorts: DecidePorts = realWritePorts;

export interface InboxEnv extends FeatureEnv<InboxSource> {
  readonly decide?: DecidePorts;
  /** The review shows its reject sheet open. */
  readonly rejectOpen?: boolean;
}

/** Null in the running app. */
export const InboxEnvContext = createContext<InboxEnv | null>(null);

export const useInboxEnv = (): InboxEnv | null => use(InboxEnvContext);
