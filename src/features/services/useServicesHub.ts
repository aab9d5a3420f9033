import { useMemo } from 'react';

import { useCtx } from '@/core/feature/useCtx';
import { useNav } from '@/core/feature/useNav';
import { useEntitlement } from '@/core/session/entitlements';
import { RESUBMITTABLE } from '@/core/sync/outbox/mutationQueue';
import { decidedHere } from '@/features/inbox/decidedHere';
import { useRqMe } from '@/features/requests/useRqMe';
import { useServices } from '@/features/requests/useServices';

import { hubPage } from './hubPage';
import { lessDecided } from './model/lessDecided';
import { openRequestsCount, withManagerCount } from './model/requestCounts';
import { useAreas } from './model/useAreas';

/** All that the Services tab shows; null while the app is locked. */
export function useServicesHub() {
  const view = useServices();
  const ctx = useCtx(view.now);
  const nav = useNav(view.inert);
  const crm = useEntitlement('crm');
  const { is_owner: decides, waiting: toDecide, mine } = useRqMe(!view.inert);
  const areas = useAreas(ctx);

  const { data: known, snapshot } = view;
  const decided = snapshot.gated ? 0 : decidedHere();
  const data = useMemo(() => known && lessDecided(known, decided), [known, decided]);
  const { requests, local } = snapshot.gated ? NO_REQUESTS : snapshot;
  const withOwner = (decides ? toDecide.length : 0) + mine.filter(({ status }) => status === 'pending').length;
  const withManager = useMemo(() => withManagerCount(data, requests), [data, requests]);
  const waiting = useMemo(() => openRequestsCount(data, requests, withOwner), [data, requests, withOwner]);
  const failed = local.filter(({ status }) => RESUBMITTABLE.includes(status)).length;

  // on the figures, not on the snapshot: that is a new one at every step of a sync
  const page = useMemo(
    () => hubPage(ctx, { data, areas, crm, withManager, waiting, failed }),
    [ctx, data, areas, crm, withManager, waiting, failed],
  );
  return snapshot.gated ? null : { view, ctx, nav, ...page };
}

export type ServicesHubRecord = NonNullable<ReturnType<typeof useServicesHub>>;

const NO_REQUESTS = { requests: [], local: [] } as const;
