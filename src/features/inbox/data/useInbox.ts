import { useEffect, useMemo, useSyncExternalStore } from 'react';

import type { MarkReader } from '@/core/feature/markReader';
import { useSnapshot } from '@/core/feature/useSnapshot';

import { localReads, onLocalReadsChanged } from '../localReads';
import { realDecidePorts, useInboxEnv } from './inboxEnv';
import { realInboxSource } from './inboxSource';
import { markReaderOf } from './markReader';
import { usePullMissing } from './usePullMissing';

const NO_READER: MarkReader = { mark: () => undefined, flush: () => undefined };

/** What the screens of the inbox and of the approvals read, and how they change it. */
export function useInbox() {
  const env = useInboxEnv();
  const source = env?.source ?? realInboxSource();
  const { readAgain, ...inbox } = useSnapshot('inbox', source, env);
  const { inert, online } = inbox;
  usePullMissing(source, inbox.snapshot, online && !inert);

  const markReader = useMemo(() => (inert ? NO_READER : markReaderOf(source)), [inert, source]);
  useEffect(() => markReader.flush, [markReader]); // the screen goes, and what it has marked must not

  async function pullApprovals(): Promise<void> {
    if (inert) return;
    await source.pull('approvals');
    readAgain();
  }

  return {
    ...inbox,
    /** Marked a moment ago, and not queued yet. */
    readHere: useSyncExternalStore(onLocalReadsChanged, localReads, localReads),
    pullApprovals,
    markReader,
    decide: env?.decide ?? realDecidePorts,
    rejectOpen: env?.rejectOpen === true,
  };
}
