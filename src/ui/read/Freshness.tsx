import { memo } from 'react';

import { useSaysAge } from '@/core/feature/pageReads';
import { tx, type ViewContext } from '@/core/format/viewContext';
import { freshnessVM } from '@/core/sync/statusLines';

import { OfflineLine } from './OfflineLine';
import type { ReadFace } from './ReadBody';

type Props = { ctx: ViewContext; read: Pick<ReadFace, 'status' | 'receivedAt' | 'online' | 'stale'> };

/** Above the data of a read screen: that the phone is offline, or that the last refresh has failed. */
export function Freshness({ ctx, read: { status, receivedAt, online, stale } }: Props) {
  return status === 'ready' && receivedAt && (stale || !online) ? (
    <Age ctx={ctx} at={receivedAt} online={online} />
  ) : null;
}

const Age = memo(function Age({ ctx, at, online }: { ctx: ViewContext; at: string; online: boolean }) {
  useSaysAge(at);
  // without a connection nothing has failed: it could not be tried
  const stamp = freshnessVM(ctx, { at, kind: online ? 'warn' : 'quiet' });
  return (
    <OfflineLine
      banner={online ? null : tx(ctx, 'sales.youre_offline_showing_the_last_update')}
      stamp={stamp?.text}
      warn={online}
    />
  );
});
