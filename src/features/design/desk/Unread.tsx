import { isStillOf } from '@/core/feature/isStillOf';
import { useSaysAge } from '@/core/feature/pageReads';
import type { ReadState } from '@/core/feature/usePathRead';
import type { ViewContext } from '@/core/format/viewContext';
import { updatedAt } from '@/core/format/when';
import { OfflineLine } from '@/ui/read/OfflineLine';
import { SectionError } from '@/ui/read/SectionError';
import { SkeletonCard } from '@/ui/read/SkeletonCard';
import { NotFoundCard } from '@/ui/status/NotFoundCard';

interface Props {
  readonly ctx: ViewContext;
  readonly read: Pick<ReadState, 'status' | 'refresh'>;
}

/** Stands where a read has nothing to show; nothing once it has. */
export function Unread({ ctx: { t }, read: { status, refresh } }: Props) {
  if (status === 'ready') return null;
  if (status === 'loading' || status === 'gated') return <SkeletonCard lines={3} />;
  if (status === 'not_found') return <NotFoundCard />;
  const body = t(
    status === 'offline_empty' ? 'design.theres_no_earlier_copy_on_your' : 'design.we_couldnt_reach_the_design_portal',
  );
  return (
    <SectionError
      title={t('design.couldnt_load_your_requests')}
      body={body}
      retry={t('design.try_again')}
      onRetry={refresh}
    />
  );
}

/** How old a stored answer is, while no newer one can be had. */
export const StaleLine = ({
  ctx,
  read,
}: {
  ctx: ViewContext;
  read: Pick<ReadState, 'status' | 'stale' | 'online' | 'receivedAt'>;
}) => read.status === 'ready' && (read.stale || !read.online) && <Age ctx={ctx} at={read.receivedAt} />;

function Age({ ctx, at }: { ctx: ViewContext; at: string | null }) {
  // of another day the line is a bare date, which does not say what it is the date of
  useSaysAge(isStillOf('day', at, ctx.now) ? at : null);
  return <OfflineLine stamp={updatedAt(ctx, at)} />;
}
