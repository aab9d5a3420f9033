import { useMemo } from 'react';

import type { ViewContext } from '@/core/format/viewContext';
import { useRqMe } from '@/features/requests/useRqMe';
import type { ServicesView } from '@/features/requests/useServices';

import { AREAS } from './areas';
import { type HubModel, hubVM } from './model/hubVM';
import { openRequestsCount, withManagerCount } from './model/requestCounts';

/** The Services tab as it stands; null while the phone has nothing for it. */
export function useHub(ctx: ViewContext, { snapshot, inert }: ServicesView): HubModel | null {
  const { is_owner: decides, waiting, mine } = useRqMe(!inert);
  // the list never changes, so their hooks keep their order
  const areas = AREAS.map((read) => read(ctx));
  const counts = useMemo(() => {
    if (snapshot.gated) return null;
    const { data, requests, local } = snapshot;
    const family = (decides ? waiting.length : 0) + mine.filter(({ status }) => status === 'pending').length;
    return {
      withManager: withManagerCount(data, requests),
      waiting: openRequestsCount(data, requests, family),
      failed: local.filter(({ status }) => status === 'failed').length,
    };
  }, [snapshot, decides, waiting, mine]);
  return counts && !snapshot.gated && snapshot.data ? hubVM(ctx, { data: snapshot.data, ...counts, areas }) : null;
}
