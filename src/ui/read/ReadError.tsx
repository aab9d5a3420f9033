import { useT } from '@/core/lang/useT';
import { useIsOnline } from '@/core/sync/syncStore';
import { lostWords } from '@/ui/status/lostWords';

import { SectionError } from './SectionError';

/** The answer did not come, or could not be read. */
export function ReadError({ title, onRetry }: { title?: string | null; onRetry?: () => void }) {
  const t = useT();
  const lost = lostWords(useIsOnline());
  return <SectionError title={title ?? t(lost.title)} body={t(lost.body)} retry={t('today.retry')} onRetry={onRetry} />;
}
