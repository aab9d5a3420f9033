import { type ComponentProps, useEffect, useState } from 'react';

import { FRESH_MS } from '@/core/feature/freshness';
import { isStillOf } from '@/core/feature/isStillOf';
import { usePageReads } from '@/core/feature/pageReads';
import { useCtx } from '@/core/feature/useCtx';
import { useNow } from '@/core/feature/useNow';
import { freshnessVM } from '@/core/sync/statusLines';
import { useIsOnline } from '@/core/sync/syncStore';
import { clock } from '@/platform/clock/clock';

import type { EdgePill } from './EdgePill';

/** On a good line the new answer is there before anybody could read how old the last one is. */
const PATIENCE_MS = 1000;

/** When the page's oldest data came, if that is not now: nothing of yesterday may pass for today's. */
export function usePageAge(): ComponentProps<typeof EdgePill> | null {
  const { oldest, isSaid, hasFailed } = usePageReads();
  const isOnline = useIsOnline();
  const now = useNow();
  const ctx = useCtx(now);
  const isCurrent = isOnline && !hasFailed ? isStillOf('day', oldest, now) : now - Date.parse(oldest ?? '') < FRESH_MS;
  const at = isSaid || isCurrent ? null : oldest;
  const isLasting = useIsLasting(at !== null);
  if (at === null || (isOnline && !isLasting)) return null;
  const age = freshnessVM(ctx, { at, kind: isOnline && hasFailed ? 'warn' : 'quiet' });
  if (!age) return null;
  return isOnline
    ? { icon: 'clock', text: age.text }
    : { icon: 'wifioff', text: `${ctx.t('sync.offline')} · ${age.text}` };
}

function useIsLasting(holds: boolean): boolean {
  const [isLasting, setLasting] = useState(false);
  if (isLasting && !holds) setLasting(false);
  useEffect(() => (holds ? clock.after(PATIENCE_MS, () => setLasting(true)) : undefined), [holds]);
  return isLasting && holds;
}
