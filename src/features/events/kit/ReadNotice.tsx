import type { ViewContext } from '@/core/format/viewContext';
import { Freshness } from '@/ui/read/Freshness';
import type { ReadFace } from '@/ui/read/ReadBody';
import { SectionError } from '@/ui/read/SectionError';
import { SkeletonCard } from '@/ui/read/SkeletonCard';

/** How old the answer is; or, in its place, that it is on its way or did not come. */
export function ReadNotice({ ctx, read }: { ctx: ViewContext; read: ReadFace }) {
  const { t } = ctx;
  if (read.status === 'ready') return <Freshness ctx={ctx} read={read} />;
  if (read.status === 'loading' || read.status === 'gated') return <SkeletonCard lines={3} />;
  const title =
    read.status === 'offline_empty' ? 'events.needs_an_internet_connection' : 'common.check_connection_try_again';
  return <SectionError title={t(title)} retry={t('today.try_again')} onRetry={() => read.refresh()} />;
}
