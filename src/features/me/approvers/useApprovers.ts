import { useEffect, useState } from 'react';
import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';

import { failureOf, mayPass } from '@/core/feature/failureOf';
import { lastValue } from '@/core/feature/lastValue';
import type { SendEnd } from '@/core/feature/onlineWrite';
import { useIsLookedAt } from '@/core/feature/useInView';
import { useIsLocked } from '@/core/feature/useIsLocked';
import { useRecovery } from '@/core/feature/useRecovery';

import type { MePorts } from '../data/mePorts';
import { type ApproversChange, parseSampleApprovers, type SampleApprovers } from '../data/sampleApprovers';
import type { Me } from '../data/useMe';

interface ApproversState {
  readonly fetch: 'loading' | 'ok' | 'error';
  /** Stays while it is read again. */
  readonly data: SampleApprovers | null;
  /** It has failed for a reason that may pass. */
  readonly isDue?: boolean;
}

type Ports = Pick<MePorts, 'fetchSampleApprovers'>;

/** The list as both of its screens have it. */
export function createApproversStore(ports: Ports, first: ApproversState['fetch'] = 'loading') {
  const store = createStore<ApproversState>(() => ({ fetch: first, data: null }));
  /** Raised by every read and every change: what was asked before the last one is old. */
  let turn = 0;

  function set(data: SampleApprovers): void {
    turn++;
    store.setState({ fetch: 'ok', data, isDue: false });
  }

  /** What stands there stays until the answer is there. */
  async function recover(): Promise<void> {
    const mine = ++turn;
    let isDue = false;
    const data = await ports.fetchSampleApprovers().then(parseSampleApprovers, (error: unknown) => {
      isDue = mayPass(failureOf(error));
      return null;
    });
    if (mine !== turn) return;
    store.setState(data ? { fetch: 'ok', data, isDue } : { fetch: 'error', isDue });
  }

  function reload(): Promise<void> {
    store.setState({ fetch: 'loading' });
    return recover();
  }

  return {
    store,
    reload,
    recover,
    /** Whether the change was made. Without an answer the list tells, which is read again. */
    async isMade({ add, remove }: ApproversChange, end: SendEnd): Promise<boolean> {
      const answer = end.kind === 'done' ? parseSampleApprovers(end.answer) : null;
      if (answer) set(answer);
      else await reload();
      const { fetch, data } = store.getState();
      const ids = new Set(data?.approvers.map(({ id }) => id));
      return (
        end.kind === 'done' || (fetch === 'ok' && add.every((id) => ids.has(id)) && !remove.some((id) => ids.has(id)))
      );
    },
  };
}

/** For the life of the process; another employee gets another list. */
const keptFor = lastValue((_owner: string | null, ports: Ports) => createApproversStore(ports));

/** The list that was read last at once, and then the new one. A preview has one of its own. */
export function useApprovers({ snapshot, ports, inert, board }: Pick<Me, 'snapshot' | 'ports' | 'inert' | 'board'>) {
  const owner = snapshot.gated ? null : snapshot.owner;
  const fixed = board.approversFetch;
  const [previewOf] = useState(() => lastValue(createApproversStore));
  const { store, reload, recover, isMade } = inert ? previewOf(ports, fixed ?? 'loading') : keptFor(owner, ports);
  useEffect(() => {
    if (fixed === undefined || fixed === 'ok') void reload();
  }, [reload, fixed]);
  const state = useStore(store);
  const isLocked = useIsLocked();
  const mayAsk = useIsLookedAt() && !isLocked && !inert;
  useRecovery({ isDue: state.isDue === true, isBusy: state.fetch === 'loading', mayAsk, recover });
  return { ...state, reload, isMade };
}
